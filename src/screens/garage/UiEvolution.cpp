/*
 * Carries out a tank's evolution, from showing its price to presenting what it brings. Init picks
 * the tank and RefreshUI draws cards, price, power and stars. A press pays through Wallet, which
 * is handed Evolve; on success the window steps aside for the cheering, then the screen closes and
 * a new skill or a card offer follows. When the player is short, the press leads to where the
 * missing resource is found. The tank, its table entry and the required cards are kept as members
 * and shared by these steps.
 */
#include "screens/garage/UiEvolution.h"

#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/GameManager.h"
#include "data/packs/AbsIAPManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "data/tanks/PowerToast.h"
#include "data/tanks/TankSteps.h"
#include "data/Wallet.h"
#include "engine/animation/Tween.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "framework/audio/AudioManager.h"
#include "framework/ui/ToastPowerHolder.h"
#include "framework/ui/UIExtention.h"
#include "framework/ui/UIManager.h"
#include "framework/ui/UIToast.h"
#include "progression/TutorialManager.h"
#include "screens/garage/TabUnit.h"
#include "screens/garage/UIUnlockedSkill.h"
#include "sdk/analytics/LogBuyPack.h"
#include "sdk/analytics/LogEvent.h"
#include "sdk/analytics/LogServer.h"
#include "widgets/ButtonSprite.h"
#include "widgets/FillBar.h"
#include "widgets/resources/ShowPrice.h"
#include "widgets/resources/VisualResUI.h"
#include "widgets/shell/UiTutorial.h"
#include "widgets/Shop.h"
#include "widgets/stats/HoldStarUi.h"
#include "widgets/tanks/FigureUi.h"

DESCRIBE(UiEvolution, UIBase, imgDimmer, objWindow, ske, imgCardUnit, imgCardGeneral, txtCardUnit, txtCardGeneral,
         fillCard, iconPrice, holdStar1, holdStar2, txtPower, txtPrice, txtRequire, btnEvolution, spEvolution)

void UiEvolution::Setup() {
  UIBase::Setup();
  btnEvolution->clicked.add(this, &UiEvolution::OnClickEvolution);
}

void UiEvolution::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  // StepAside leaves the window hidden and the dimmer clear, so both are restored at each showing.
  imgDimmer->setAlpha(1);
  objWindow->show();
}

void UiEvolution::Hide(bool hasShowOutAnim) {
  // When the screen is closed early, the delayed step must not follow and open the skill popup
  // over something else.
  closing.stop();
  UIBase::Hide(hasShowOutAnim);
}

void UiEvolution::Init(const DataTypeResource& unit) {
  currentUnit = DataManager::Instance()->GetOwned(unit);
  // The bar starts empty for a newly chosen tank, and RefreshUI moves it from there. A plain
  // refresh doesn't empty it.
  fillCard->setFill(0);
  RefreshUI();
  ShowTutorial();
}

// ---- What is seen

void UiEvolution::RefreshUI() {
  if (!currentUnit) return;
  const auto hub = DataManager::Instance();
  // Set before the calls below, because the card pictures and the stars read it. The required
  // cards are also needed later, at the press.
  db = &hub->dbCharacter().GetDatabaseCharacter(currentUnit->type);
  requireCard = ConfigStats::GetPriceEvolution(*currentUnit);
  priceEvolution = ConfigStats::GetPriceUpgrade(*currentUnit);

  SetTextPower();
  ske->ShowTank(currentUnit->type, currentUnit->skin);
  InitCardRequire();
  const int cards = TankSteps::CardsHeld(*currentUnit);
  UIExtention::SetSprite(iconPrice, hub->GetSprite(priceEvolution));
  ShowPrice(txtPrice, priceEvolution);
  txtRequire->setText(engine::format("{0}/{1}", cards, requireCard));
  MoveBar(*fillCard, ShareOf(cards, requireCard));
  SetButtonSprite(btnEvolution, spEvolution, TankSteps::CanGrow(*currentUnit));
  holdStar1->InitStar(currentUnit->levelEvolution, true, db->mix);
  // The second row shows the stars after the step: 3 now, 4 there.
  holdStar2->InitStar(currentUnit->levelEvolution + 1, true, db->mix);
}

void UiEvolution::SetTextPower() {
  const auto power = [](const DataUnit& unit) {
    return ConfigStats::GetPower(ConfigStats::GetPlayerStats(unit, false));
  };
  // The next level is tried on a copy, so the player's unit stays unchanged.
  DataUnit higher = currentUnit->Copy();
  ++higher.level;
  const int now = power(*currentUnit), gain = power(higher) - now;
  // The whole number is written into the pattern beforehand, so it doesn't pass through a float
  // format. Power 1500 with 1620 ahead gives \"1500\" and a green \"+120\"; a gain of 0 or less
  // adds nothing.
  txtPower->setText(std::to_string(now) + TabUnit::Gain(static_cast<float>(gain), engine::format("+{0}", gain)));
}

void UiEvolution::InitCardRequire() {
  const auto show = [](VisualResUI& picture, engine::Label& amount, const DataTypeResource& card) {
    picture.Init(card);
    amount.setText(std::to_string(DataManager::Instance()->GetRes(card)));
  };
  show(*imgCardUnit, *txtCardUnit, db->evoType);
  show(*imgCardGeneral, *txtCardGeneral, {RES_type::Evolution, 0});
}

void UiEvolution::ShowTutorial() {
  const auto tutorial = TutorialManager::Instance();
  if (!tutorial->IsTut(ETutorialStep::EvolveTank)) return;
  // Without the means to evolve, the step is ended rather than pointing the player at a button he
  // can't use.
  if (!TankSteps::CanGrow(*currentUnit)) return tutorial->EndTut(ETutorialStep::EvolveTank);
  UIManager::Instance()->ShowUI<UiTutorial>(UIName::Tutorial)->SetupTouch(*btnEvolution->object().get<engine::Frame>());
}

// ---- The step itself

void UiEvolution::OnClickEvolution() {
  // After a successful press the window is hidden while the screen stays open, and this keeps a
  // second press from paying again.
  if (!currentUnit || !objWindow->active()) return;
  const auto manager = UIManager::Instance();
  if (TutorialManager::Instance()->IsTut(ETutorialStep::EvolveTank)) {
    TutorialManager::Instance()->EndTut(ETutorialStep::EvolveTank);
    manager->HideUiActive(UIName::Tutorial);
  }
  // Both are read before the payment, so they describe what the player held at the press.
  const bool isShort = !TankSteps::CanGrow(*currentUnit);
  const bool lacksCards = TankSteps::CardsHeld(*currentUnit) < requireCard;
  const std::string where = engine::format("{0}_{1}", LogServer::EvolutionUnit, currentUnit->type.id);
  if (Wallet::Pay(TankSteps::Price(*currentUnit), where, [this] { Evolve(); })) return StepAside();
  // The payment didn't go through although nothing was lacking, so there is nowhere to send the
  // player.
  if (!isShort) return;
  // Missing cards go first. With 12 of 20 cards the player lands at the gacha even if gold is
  // short too; with 20 of 20 only the price can be missing, and the shop opens.
  if (!lacksCards) return Shop::Visit(Shop::GoldAndGems);
  manager->HideAllUiActive();
  manager->ShowUI(UIName::GachaTab);
}

void UiEvolution::Evolve() {
  const auto hub = DataManager::Instance();
  GameManager::LogEvent(LogEvent::ClickEvolution(std::to_string(hub->GetCurrentDataUnit()->type.id)));
  // The evolution runs inside the toast's callback, and the star count reported below is read
  // after it.
  WithPowerToast([&] { hub->EvolutionUnit(currentUnit->type); });
  AudioManager::Instance()->PlaySFX(EAudioClip::evolveTank);
  GameManager::OnEvolutionUnit(currentUnit->levelEvolution, 1);
}

// The tank cheers under a shower of stars in the workshop below. Until that has been seen, this screen stays open but
// clear, so that neither a press nor the next popup comes between.
void UiEvolution::StepAside() {
  constexpr float Cheering = 1.2f;  // seconds
  objWindow->hide();
  imgDimmer->setAlpha(0);
  // The handle is kept so that Hide can cancel the wait.
  closing = engine::tween::later(*this, Cheering, [this] {
    UIManager::Instance()->toastUI->toastPowerHolder->HideAll();  // or it would lie over the next popup
    // This screen closes and the others are refreshed before the next popup opens on top of them.
    Hide();
    UIManager::Instance()->RefreshUI();
    ShowNewSkill();
  });
}

// The cards for the next evolution are offered once the new skill, if there is one, has been seen.
void UiEvolution::ShowNewSkill() {
  // The card type is copied into the lambda, which may run only when the skill popup closes and so
  // doesn't lean on this screen's state.
  const auto offerCards = [cards = db->evoType] {
    const auto packs = AbsIAPManager::Find();
    // Nothing is offered when no pack manager is found or the tutorial is still going on.
    if (packs && TutorialManager::Instance()->IsEndTut()) packs->ShowPackEvolution(cards, LogBuyPack::EvoComplete);
  };
  // Only an exact match counts: a skill that requires level 5 is presented on reaching 5, while at
  // 6 it isn't found and the cards are offered at once.
  const auto skill = std::ranges::find(db->skillInfor, currentUnit->level, &DataSkillInfor::requireLevel);
  if (skill == db->skillInfor.end()) return offerCards();
  UIManager::Instance()->ShowUI<UIUnlockedSkill>(UIName::UIUnlockedSkill, offerCards)->Init(*skill, *currentUnit);
}
