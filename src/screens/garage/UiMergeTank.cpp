/*
 * Runs the screen on which two source tanks become a third. Init chooses the target, whose resMix
 * names the sources, and RefreshUI does nothing until then. A press on the merge button goes
 * through OnClickMerge, with or without the warning popup, to StartMerge, which makes the merge
 * first and only then starts the show. The show is a chain held together by nextStep and the
 * skeleton's end event: StartMerge, OnEndMerge, ShowResult. It ends when the continue button
 * closes the screen and hands over the receipt.
 */
#include "screens/garage/UiMergeTank.h"

#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/tanks/CharacterManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "data/Wallet.h"
#include "engine/animation/Skeleton.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "framework/audio/AudioManager.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/Localized.h"
#include "framework/ui/Toast.h"
#include "framework/ui/UIExtention.h"
#include "framework/ui/UIManager.h"
#include "progression/tanks/TankMerge.h"
#include "screens/garage/TabUnit.h"
#include "widgets/ButtonSprite.h"
#include "widgets/resources/ShowPrice.h"
#include "widgets/stats/HoldStarUi.h"
#include "widgets/tanks/FigureUi.h"
#include "widgets/tanks/HoldTopInforUnit.h"

DESCRIBE(GroupTankMerge, void, txtName, txtLevel, imgFaction, objLock, holdStar, ske_preview, ske_merge)
DESCRIBE(UiMergeTank, UIBase, groupTankMerge, priceMerge, txtPriceMerge, txtGem, btnMerge, spBtnMerge, popupWarning,
         objTickDontAsk, btnClosePopupWarning, btnCfMerge, btnDontAsk, panelMerge, skeMerge, eEndMerge, recInforUp,
         recInforDown, infor, txtMainHpStats, txtMainAtkStats, txtMainShieldStats, btnContinue)

namespace {

constexpr int MergeQuestion = 0;  // among the questions that the player can switch off for a day
// Index of the target in groupTankMerge, and so also the number of sources before it: a loop that
// stays below it visits 0 and 1.
constexpr std::size_t Target = 2;

}

// A source shows how many of the levels and stars that it needs it has, the target the stars that it will have.
void GroupTankMerge::setInfor(const DataTypeResource& tank, bool isFullStar) const {
  const auto hub = DataManager::Instance();
  const DataBaseCharacter& db = hub->dbCharacter().GetDatabaseCharacter(tank);
  const DataUnitRef unit = CharacterManager::GetOwnedOrNew(tank);
  txtName->setText(LocalizedName(db.name));
  if (txtLevel) txtLevel->setText(engine::format("Lv.{0}/{1}", unit->level, ConfigStats::MAX_LEVEL_PLAYER));
  UIExtention::SetSprite(imgFaction, hub->dbCharacter().GetDbFaction(db.faction).icon);
  if (objLock) objLock->setActive(!hub->IsOwned(tank));
  holdStar->InitStar(isFullStar ? ConfigStats::MOST_STARS : unit->levelEvolution, true, db.mix);
  if (isFullStar) holdStar->ShowMissing(unit->levelEvolution);
  ske_preview->ShowTank(tank, unit->skin);
  ske_merge->ShowTank(tank, unit->skin);
}

void UiMergeTank::Setup() {
  UIBase::Setup();
  BindClick(btnMerge, this, &UiMergeTank::OnClickMerge);
  BindClick(btnClosePopupWarning, this, [this] { popupWarning->hide(); });
  BindClick(btnCfMerge, this, &UiMergeTank::StartMerge);
  BindClick(btnDontAsk, this, [this] { SetDontAsk(!DataManager::IsDontAskAgainToday(MergeQuestion)); });
  BindClick(btnContinue, this, &UiMergeTank::OnClickContinue);
  // The show goes on only when the animation reports the event named in eEndMerge. If that name
  // doesn't match, OnEndMerge isn't called and the continue button stays at scale zero.
  skeMerge->onEvent.add(this, [this](engine::SkeletonEntry&, const std::string& event) {
    if (event == eEndMerge) OnEndMerge();
  });
}

void UiMergeTank::Show(std::function<void()> onHideDone) {
  constexpr float OffScreen = 500;
  UIBase::Show(std::move(onHideDone));
  // Puts everything that ShowResult brings in back to its start, so that a screen shown again
  // doesn't open with the end of the last show in place.
  recInforUp->setY(OffScreen);
  recInforDown->setY(-OffScreen);
  btnContinue->object().setLocalScale({0, 0});
  panelMerge->hide();
  popupWarning->hide();
}

void UiMergeTank::Hide(bool hasShowOutAnim) {
  // Stops the step that is waiting or running, so that the show doesn't go on behind a closed
  // screen.
  nextStep.stop();
  UIBase::Hide(hasShowOutAnim);
}

void UiMergeTank::Init(const DataTypeResource& unitMergerTarget) {
  // Keeps a pointer into the character database and not a copy, so the record has to stay in place
  // as long as the screen uses it.
  target = &DataManager::Instance()->dbCharacter().GetDatabaseCharacter(unitMergerTarget);
  RefreshUI();
}

void UiMergeTank::RefreshUI() {
  if (!target) return;
  // groupTankMerge needs three entries with the target last, as at() throws when one is missing.
  for (std::size_t i = 0; i < Target; ++i) groupTankMerge.at(i).setInfor(target->resMix.at(i), true);
  groupTankMerge.at(Target).setInfor(target->resType, false);
  for (const auto& price : {txtPriceMerge, txtGem}) ShowPrice(price, Wallet::Gems(priceMerge));
  // The same two conditions as in OnClickMerge, so that the picture and the press agree. There
  // they are tested one by one, to tell the player which of them fails.
  const bool canMerge = !TankMerge::FindObstacle(*target) && Wallet::CanPay(Wallet::Gems(priceMerge));
  SetButtonSprite(btnMerge, spBtnMerge, canMerge);
}

// ---- Asking

void UiMergeTank::OnClickMerge() {
  // While the panel of the show is active, a merge has already been made, so further presses are
  // dropped.
  if (!target || panelMerge->active()) return;
  if (const auto obstacle = TankMerge::FindObstacle(*target))
    return ShowToast(obstacle->reason, LocalizedName(obstacle->source->name));
  if (!Wallet::CanPay(Wallet::Gems(priceMerge))) return ShowToast("not_enought_resources");
  if (DataManager::IsDontAskAgainToday(MergeQuestion)) return StartMerge();
  popupWarning->show();
  // Starts without the tick, which is right because this point is reached only when the question
  // isn't switched off for today.
  objTickDontAsk->hide();
}

void UiMergeTank::SetDontAsk(bool isSet) {
  DataManager::SetDontAskAgainToday(MergeQuestion, isSet);
  objTickDontAsk->setActive(isSet);
}

// ---- The merge and its show

void UiMergeTank::StartMerge() {
  constexpr float Pause = 0.1f;  // seconds
  popupWarning->hide();
  // An empty result ends it here: the popup is gone, but no show begins. After this line the merge
  // is done and the rest is display.
  const auto merged = TankMerge::Merge(*target, priceMerge);
  if (!merged) return;
  receipt = *merged;
  panelMerge->show();
  skeMerge->play(0, "Idle", true);
  // Includes the target itself: figures 0 and 1 are switched on, figure 2 is switched off.
  for (std::size_t i = 0; i <= Target; ++i) groupTankMerge.at(i).ske_merge->object().setActive(i != Target);
  setupInforTankMerge();
  nextStep = engine::tween::later(*this, Pause, [this] {
    skeMerge->play(0, "Merge", false);
    AudioManager::Instance()->PlaySFX(EAudioClip::mergeTank);
  });
}

void UiMergeTank::setupInforTankMerge() {
  // Has to run after the merge, so that the values are read from the state that it left.
  const ShownUnit merged = ShownUnit::Of(*target);
  infor->Init(*target, *merged.unit, merged.Power());
  txtMainHpStats->setText(merged.WithGain(&Stats::health));
  txtMainAtkStats->setText(merged.WithGain(&Stats::damage));
  txtMainShieldStats->setText(merged.WithGain(&Stats::armor));
}

void UiMergeTank::OnEndMerge() {
  constexpr float Pause = 0.2f;  // seconds
  nextStep = engine::tween::later(*this, Pause, [this] {
    // Cheer returns the time that it takes, which becomes the delay before the result slides in.
    const float cheering = groupTankMerge.at(Target).ske_merge->Cheer();
    nextStep = engine::tween::later(*this, cheering, [this] { ShowResult(); });
  });
}

void UiMergeTank::ShowResult() {
  constexpr float UpperY = -160, LowerY = 130;
  constexpr float Sliding = 0.3f, Growing = 0.5f;  // seconds
  AudioManager::Instance()->PlaySFX2(EAudioClip::getMergeTank);
  // Both panels slide together for 0.3 s, then the screens are refreshed, and the button grows
  // last over 0.5 s. The player can thus leave only once the result is in view.
  nextStep = engine::tween::sequence(*this)
                 .append(engine::tween::moveY(*recInforUp, UpperY, Sliding))
                 .join(engine::tween::moveY(*recInforDown, LowerY, Sliding))
                 .call([] { UIManager::Instance()->RefreshUI(); })
                 .append(engine::tween::scale(btnContinue->object(), 1, Growing));
}

// The reward screen introduces the new tank with its skills. Any sooner, it would cover the show.
void UiMergeTank::OnClickContinue() {
  Hide();
  // Takes the receipt out and leaves an empty one, so that the same rewards aren't shown from here
  // twice.
  std::exchange(receipt, {}).Show(ETypeReceiveGiftt::none);
}
