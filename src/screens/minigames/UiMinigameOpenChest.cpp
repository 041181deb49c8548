/*
 * Lets the player tap one closed chest, keeps its content as the prize and then shows what the
 * others held. Show deals a visit, and OnOneChestOpened settles it before the animation starts;
 * RevealOthers follows and brings up the exits. From there the player closes with the one content,
 * or ClaimAllReward exchanges it for that of all chests. Both ways end in Hide, which pays out
 * what prize holds.
 */
#include "screens/minigames/UiMinigameOpenChest.h"

#include "data/modes/MinigameDataManager.h"
#include "data/RewardedAd.h"
#include "engine/animation/Skeleton.h"
#include "engine/drawing/Particles.h"
#include "engine/interface/Button.h"
#include "engine/Random.h"
#include "framework/audio/AudioManager.h"
#include "framework/MGTime.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/UIManager.h"
#include "sdk/analytics/LogServer.h"
#include "widgets/resources/ListResUi.h"

DESCRIBE(MinigameChestBehavior, engine::Component, button, skeletonView, openTap, open, idle, listResUi, glow, glow2,
         fxOpen, OnAnimationDone)
DESCRIBE(UiMinigameOpenChest, UIBase, chests, claimAllButton, hint)

void MinigameChestBehavior::Init() {
  glow->hide();
  glow2->hide();
  // Clears track 0, on which the idle and the opening animations play, so that a chest opened in
  // the last visit does not stay open.
  skeletonView->playNothing(0, 0);
  button->setUsable(false);
  listResUi->object().hide();
}

void MinigameChestBehavior::OnAnimationDone() {
  button->setUsable(true);
  skeletonView->play(0, idle, true);
}

void MinigameChestBehavior::OpenByTap(const std::vector<DataResource>& content) {
  AudioManager::Instance()->PlaySFX(EAudioClip::openChestMiniGame);
  ShowReward(openTap, content);
  start(Shine());
}

void MinigameChestBehavior::Reveal(const std::vector<DataResource>& content) {
  ShowReward(open, content);
}

void MinigameChestBehavior::ShowReward(const std::string& animation, const std::vector<DataResource>& content) {
  skeletonView->play(0, animation, false);
  listResUi->object().show();
  listResUi->Init(content);
}

// Done 0.8 seconds after the tap, before RevealOthers opens the other chests at one second.
engine::Routine MinigameChestBehavior::Shine() {
  glow->show();
  co_await engine::Seconds(0.6f);
  fxOpen->restart();
  co_await engine::Seconds(0.2f);
  glow2->show();
  AudioManager::Instance()->PlaySFX(EAudioClip::openChestMiniGame);
}

// ---- The screen

void UiMinigameOpenChest::Setup() {
  UIBase::Setup();
  BindClick(claimAllButton, this, &UiMinigameOpenChest::ClaimAllReward);
  for (int i = 0; i < ThreeChests::Count; ++i)
    chests.at(i)->button->clicked.add(this, [this, i] { OnOneChestOpened(i); });
}

void UiMinigameOpenChest::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  visit = ThreeChests::Deal();
  // The base class's Hide is called on purpose: this screen's own would start the rest before the
  // next visit and count a session, though no chest was offered.
  if (!visit) return UIBase::Hide();
  UIManager::Instance()->IsAction = true;  // a way to the shop would cost the visit
  MinigameDataManager::ShowTutMinigameOpenChest();
  UIManager::Instance()->HideUiActive(UIName::Tutorial);
  // Without a chest opened there is nothing to claim, so both exits stay away until RevealOthers
  // has finished.
  ShowExits(false);
  hint->show();
  for (const auto& chest : chests) chest->Init();
}

void UiMinigameOpenChest::Hide(bool hasShowOutAnim) {
  MinigameDataManager::SetLastTimeOpenChest(MGTime::GetUtcTime());
  UIManager::Instance()->IsAction = false;
  UIBase::Hide(hasShowOutAnim);
  ++MinigameDataManager::Record().SessionOpenChestCount;
  // A prize waits once a chest has been opened; a screen that hides before that shows no gift.
  if (prize.IsWaiting()) prize.HandOver().Show(ETypeReceiveGiftt::popup);
}

// The rest before the next visit begins when the screen closes; here it is for a game that is killed before.
void UiMinigameOpenChest::OnOneChestOpened(int chestIdx) {
  // Opening comes first, since the prize and both animations read the content of the visit
  // afterwards.
  visit->Open(engine::Random::shared(), chestIdx);
  prize.Win(LogServer::ClickReceiveAllMinigameOpenChest, visit->Content(chestIdx));
  MinigameDataManager::SetLastTimeOpenChest(MGTime::GetUtcTime());
  // The prize is kept by now, so a way out of the screen no longer costs the visit.
  UIManager::Instance()->IsAction = false;

  hint->hide();
  // The tapped chest is locked too, so that a visit is opened and won once.
  for (const auto& chest : chests) chest->button->setUsable(false);
  chests[chestIdx]->OpenByTap(visit->Content(chestIdx));
  start(RevealOthers(chestIdx));
}

engine::Routine UiMinigameOpenChest::RevealOthers(int chestIdx) {
  co_await engine::Seconds(1);
  for (int i = 0; i < ThreeChests::Count; ++i) {
    if (i != chestIdx) chests[i]->Reveal(visit->Content(i));
  }
  ShowExits(true);
}

void UiMinigameOpenChest::ClaimAllReward() {
  RewardedAd::Watch(this, LogServer::ClickReceiveAllMinigameOpenChest, [this] {
    // Exchanges instead of winning again: the content of all chests includes the opened one, which
    // would otherwise be paid twice.
    prize.Exchange(LogServer::ClickReceiveAllMinigameOpenChest, visit->AllContent());
    Hide();
  });
}

void UiMinigameOpenChest::ShowExits(bool areShown) {
  claimAllButton->object().setActive(areShown);
  closeBtn->object().setActive(areShown);
}
