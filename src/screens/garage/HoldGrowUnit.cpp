/*
 * Shows the one step that TankSteps::Next names for an owned tank and starts it on a click. Init
 * stores the tank, switches the groups of widgets and fills in the group for a level or an
 * evolution; the click handlers later work on the stored tank. A level is bought right here, while
 * evolution and merging open screens of their own.
 */
#include "screens/garage/HoldGrowUnit.h"

#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/GameManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "data/tanks/PowerToast.h"
#include "data/Wallet.h"
#include "engine/animation/Tween.h"
#include "engine/drawing/Particles.h"
#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "framework/audio/AudioManager.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/UIExtention.h"
#include "framework/ui/UIManager.h"
#include "screens/garage/TabUnit.h"
#include "screens/garage/UiEvolution.h"
#include "screens/garage/UiMergeTank.h"
#include "sdk/analytics/LogEvent.h"
#include "sdk/analytics/LogServer.h"
#include "widgets/ButtonSprite.h"
#include "widgets/FillBar.h"
#include "widgets/resources/ShowPrice.h"
#include "widgets/resources/VisualResUI.h"
#include "widgets/shell/UITop.h"
#include "widgets/stats/HoldStarUi.h"

DESCRIBE(HoldGrowUnit, engine::Component, btnUpgrade, spUpgrade, iconPriceUpgrade, txtPriceUpgrade, objLevel, objStar,
         txtWay, fillLevel, txtLevel, notiUpgrade, FxUpgrade, btnEvolution, objEvolution, holdStar1, holdStar2,
         visualCard, fillEvolution, txtRequireEvolution, txtPriceEvolution, notiEvolution, btnMerge, objMaxLevel)

void HoldGrowUnit::onCreated() {
  BindClick(btnUpgrade, this, &HoldGrowUnit::OnClickUpgrade);
  BindClick(btnEvolution, this, &HoldGrowUnit::OnClickEvolution);
  BindClick(btnMerge, this, &HoldGrowUnit::OnClickMerge, LogEvent::ClickBtnInUiUpgrade("merge"));
}

void HoldGrowUnit::onDisabled() {
  // Brings a bar that is still moving to its end, so it does not stay partway when the panel is
  // switched off.
  if (fillLevel) engine::tween::complete(*fillLevel);
}

void HoldGrowUnit::Init(const ShownUnit& shown, bool hasDot) {
  using enum TankSteps::Growth;
  unit = shown.unit;
  const TankSteps::Growth next = TankSteps::Next(*unit);
  // Comes before the filling, because FillLevel asks whether the bar is active in the tree.
  setStateBtnUpgrade(next);
  // Both dots can take the same value, as at most one of the two buttons is seen at a time.
  for (const auto& dot : {notiUpgrade, notiEvolution}) dot->setActive(hasDot);
  if (next == Upgrade) ShowUpgrade();
  if (next == Evolution) ShowEvolution(shown.character->mix);
}

// Each widget is compared with the same step, so whatever belonged to the previous tank's step
// goes off in the same pass.
void HoldGrowUnit::setStateBtnUpgrade(TankSteps::Growth next) {
  using enum TankSteps::Growth;
  btnUpgrade->object().setActive(next == Upgrade);
  objLevel->setActive(next == Upgrade);
  btnEvolution->object().setActive(next == Evolution);
  objEvolution->setActive(next == Evolution);
  btnMerge->object().setActive(next == Merge);
  objMaxLevel->setActive(next == AtTop);
}

// ---- What is seen

void HoldGrowUnit::ShowUpgrade() {
  const DataResource price = ConfigStats::GetPriceUpgrade(*unit);
  UIExtention::SetSprite(iconPriceUpgrade, DataManager::Instance()->GetSprite(price));
  ShowPrice(txtPriceUpgrade, price);
  // The sprite depends on what the player can pay at this moment, so it is right only until the
  // wallet changes and Init runs again.
  SetButtonSprite(btnUpgrade, spUpgrade, Wallet::CanPay(price));
  UIExtention::SetText(txtLevel, "lv_x", unit->level);
  // The star comes with the last of these levels, so the way to it is one shorter.
  const bool hasStarAhead = unit->levelEvolution < ConfigStats::MOST_STARS;
  const int steps = hasStarAhead ? ConfigStats::LEVEL_PER_EVO - 1 : ConfigStats::LEVEL_PER_EVO;
  objStar->setActive(hasStarAhead);
  UIExtention::SetText(txtWay, hasStarAhead ? "next_star" : "max_level");
  // The remainder counts the levels since the last multiple of LEVEL_PER_EVO. If that were 11,
  // level 16 would leave 5, which is 5 of 10 steps while a star is ahead and 5 of 11 when none is.
  FillLevel(ShareOf(unit->level % ConfigStats::LEVEL_PER_EVO, steps));
}

// The level bar moves only while the same tank is shown; for another tank it jumps.
void HoldGrowUnit::FillLevel(float share) {
  // The exchange stands first so that the new type is stored even when the bar is hidden. On the
  // first call filledFor is empty and equals no type, so the bar jumps.
  const bool isKnown = std::exchange(filledFor, unit->type) == unit->type && fillLevel->object().activeInTree();
  MoveBar(*fillLevel, share, isKnown);
}

void HoldGrowUnit::ShowEvolution(int mix) {
  const DataTypeResource& card = DataManager::Instance()->dbCharacter().GetDatabaseCharacter(unit->type).evoType;
  // An evolution has two costs: these cards, and the price from GetPriceUpgrade that is shown at
  // the end. With 3 cards of 5 the label reads 3/5 and the bar gets the share of 3 in 5.
  const int cards = TankSteps::CardsHeld(*unit), require = ConfigStats::GetPriceEvolution(*unit);
  holdStar1->InitStar(unit->levelEvolution, true, mix);
  // One star more than the tank has now, as a preview of the result.
  holdStar2->InitStar(unit->levelEvolution + 1, true, mix);
  visualCard->Init(card);
  txtRequireEvolution->setText(engine::format("{0}/{1}", cards, require));
  fillEvolution->setFill(ShareOf(cards, require));
  ShowPrice(txtPriceEvolution, ConfigStats::GetPriceUpgrade(*unit));
}

// ---- What can be done

void HoldGrowUnit::OnClickUpgrade() {
  const std::string where = engine::format("{0}_{1}", LogServer::UpgradeUnit, unit->type.id);
  // The level, the effects and the task progress all sit in the callback given to Wallet::Pay, so
  // nothing is granted outside the payment. The tank's id is part of the logged place.
  Wallet::Pay(ConfigStats::GetPriceUpgrade(*unit), where, [this] {
    const auto hub = DataManager::Instance();
    FxUpgrade->restart();
    WithPowerToast([&] { hub->UpgradeUnit(unit->type); });
    AudioManager::Instance()->PlaySFX(EAudioClip::btnCraft);  // at every press; the fanfare once for several
    AudioManager::Instance()->PlaySFX(EAudioClip::upgradeTank);
    GameManager::OnAddProgressTask(ETaskName::UpgradeUnit, 1, true);
  });
}

void HoldGrowUnit::OnClickEvolution() {
  UIManager::Instance()->ShowUI<UiEvolution>(UIName::Evolution)->Init(unit->type);
}

void HoldGrowUnit::OnClickMerge() {
  // Takes the first target and would throw if there were none; the button is seen only when Next
  // answers Merge.
  const auto targets = DataManager::Instance()->dbCharacter().GetTargetMerge(*unit);
  UIManager::Instance()->ShowUI<UiMergeTank>(UIName::MergeTank)->Init(targets.at(0));
}
