/*
 * Runs the gacha screen on two levels: the screen picks one of two panels by a remote setting, and
 * the panel picks one of its tabs. Show and RefreshUI pass down through curTabGacha on each level,
 * which is set while showing, so a refresh needs an earlier Show. The screen also turns the music
 * down while it is open and saves the gacha state when it hides.
 */
#include "screens/gacha/UiTabGacha.h"

#include "data/ConfigStats.h"
#include "engine/At.h"
#include "engine/interface/Button.h"
#include "framework/audio/AudioManager.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/UIManager.h"
#include "gacha/pulls/GachaManager.h"
#include "screens/gacha/TabGachaBase.h"
#include "widgets/shell/UIController.h"

DESCRIBE(BtnTabGacha, void, btn, objActive, objDeactive, noti)
DESCRIBE(UiTabGacha1, UIBase, tabGacha, btnGachaTank, btnGachaItem)
DESCRIBE(UiTabGacha2, UiTabGacha1)
DESCRIBE(UiTabGacha, UIBase, uiTabGacha1, uiTabGacha2)

namespace {
constexpr int TankTab = 0, ItemTab = 1;
constexpr float QuietMusic = 0.1f;
}

void BtnTabGacha::SetActiveBtn(bool isActive) const {
  objActive->setActive(isActive);
  objDeactive->setActive(!isActive);
}

// ---- A panel

void UiTabGacha1::Setup() {
  UIBase::Setup();
  // All tabs start hidden, since OnClickBtn hides just the one it leaves.
  for (const auto& tab : tabGacha) tab->object().hide();
  BindClick(btnGachaTank.btn, this, [this] { OnClickBtn(TankTab); });
  BindClick(btnGachaItem.btn, this, [this] { OnClickBtn(ItemTab); });
}

void UiTabGacha1::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  const auto isDue = [this](int index) { return engine::at(tabGacha, index)->IsTutorialDue(); };
  // A tutorial that is due comes first, tanks before equipment; otherwise the tab that was last
  // chosen opens again, which is the tank tab at first.
  OnClickBtn(isDue(TankTab) ? TankTab : isDue(ItemTab) ? ItemTab : curIndex);
  CheckNotiGacha();
}

// Both panels listen to the same two buttons.
void UiTabGacha1::OnClickBtn(int index) {
  if (!enabled()) return;
  // Pressing the button of the open tab does not hide it, but runs its Show again.
  if (curTabGacha && curIndex != index) curTabGacha->Hide();
  curIndex = index;
  curTabGacha = engine::at(tabGacha, index);
  btnGachaTank.SetActiveBtn(index == TankTab);
  btnGachaItem.SetActiveBtn(index == ItemTab);
  curTabGacha->Show();
}

void UiTabGacha1::RefreshUI() {
  curTabGacha->RefreshUI();
  CheckNotiGacha();
}

void UiTabGacha1::CheckNotiGacha() {
  btnGachaTank.noti->setActive(GachaManager::Instance()->HasNotiGachaTank());
  btnGachaItem.noti->setActive(GachaManager::Instance()->HasNotiGachaItem());
}

// The panel just switches its object off and leaves out the base class's Hide.
void UiTabGacha1::Hide(bool) {
  object().hide();
}

// ---- The screen

void UiTabGacha::Show(std::function<void()> onHideDone) {
  constexpr float FadeSeconds = 2;
  UIBase::Show(std::move(onHideDone));
  AudioManager::Instance()->AdjustVolumeMusicBG(AudioManager::MusicAudioDefault, QuietMusic, FadeSeconds);
  // It is none of the main pages, although it lies among them, under their tab bar.
  if (const auto tabBar = UIManager::Instance()->controllerUI) tabBar->Hide();

  // A value that becomes 0 in a byte selects the cards; every other value selects the slot
  // machines.
  const auto useGachaIndex = static_cast<std::uint8_t>(ConfigStats::cfTypeGacha());
  const bool hasCards = useGachaIndex == 0;
  curTabGacha = hasCards ? uiTabGacha1 : uiTabGacha2;
  (hasCards ? uiTabGacha2 : uiTabGacha1)->Hide();
  curTabGacha->Show();
}

void UiTabGacha::RefreshUI() {
  curTabGacha->RefreshUI();
}

void UiTabGacha::Hide(bool hasShowOutAnim) {
  // The reverse of the fade in Show, but with a duration of 0 in place of two seconds.
  AudioManager::Instance()->AdjustVolumeMusicBG(QuietMusic, AudioManager::MusicAudioDefault, 0);
  Gacha::Save();
  UIBase::Hide(hasShowOutAnim);
}

// Those who lead here close what was open, so the way out is home.
void UiTabGacha::OnClickClose() {
  UIBase::OnClickClose();
  UIManager::Instance()->ShowUI(UIName::Main);
}
