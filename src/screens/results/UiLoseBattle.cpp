#include "screens/results/UiLoseBattle.h"

#include "battle/levels/LevelManager.h"
#include "battle/levels/LevelWithTank.h"
#include "battle/levels/modes/LevelDungeon.h"
#include "battle/levels/modes/LevelTowerOfTrials.h"
#include "data/DataManager.h"
#include "data/GameManager.h"
#include "data/ranks/SkillTreeManager.h"
#include "data/tanks/CharacterManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "data/tanks/TankSteps.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/animation/Tween.h"
#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/NumberText.h"
#include "framework/ui/UIExtention.h"
#include "framework/ui/UIManager.h"
#include "gacha/pulls/Gacha.h"
#include "gacha/wheel/SpinManager.h"
#include "progression/items/ItemManager.h"
#include "progression/tanks/TankMerge.h"
#include "screens/garage/UiUpgrade.h"
#include "screens/home/UiMain.h"
#include "screens/results/LeaveBattle.h"
#include "sdk/analytics/LogEvent.h"
#include "sdk/analytics/LogServer.h"
#include "shop/chests/ShopChest.h"
#include "widgets/ButtonSprite.h"
#include "widgets/FillBar.h"
#include "widgets/tanks/ScrollUnitResource.h"

DESCRIBE(UiLoseBattle, UIBase, beaten, txtBeaten, txtHint, btnTapToHome, btnUpgrade, btnSpin, btnShop, btnReplay, spWay)
DESCRIBE(UiLoseDungeon, UiLoseBattle)
DESCRIBE(UiLoseSecretTreasure, UiLoseBattle)
DESCRIBE(UiLoseTowerOfTrials, UiLoseBattle)

namespace {

// The page of the workshop that makes a tank noticeably stronger now, if any does: by the surest way that is open. The
// dots on the way there say less, as they also stand for other tanks, for spare items and for other factions.
std::optional<UiUpgrade::Tab> pageThatStrengthens(const DataUnit& tank) {
  const ItemManager& items = *ItemManager::Instance();
  constexpr float Noticeable = 0.02f;  // of the tank's power
  const EFactionUnit faction = DataManager::Instance()->dbCharacter().GetDatabaseCharacter(tank.type).faction;
  if (TankSteps::CanGrow(tank) || TankMerge::CanMerge(tank)) return UiUpgrade::Upgrade;
  if (items.HasItemEquip(tank) || items.HasCraftItemFor(tank) || items.GainWithinReach(tank) >= Noticeable)
    return UiUpgrade::Weapon;
  if (SkillTreeManager::Instance()->HasNotiSkillTree() || CharacterManager::Instance()->HasNotiFaction(faction))
    return UiUpgrade::Upgrade;
  return std::nullopt;
}

// The shop has a chest or a pull for him that he needn't pay for with money. It sells the pulls of tanks on the draw
// screen, which doesn't give the day's free one.
bool canShopHelp() {
  const auto sells = [](EGacha kind, EPullLayout place) {
    return !Gacha(kind).IsLockedInShop() && Gacha(kind).CanPull(place);
  };
  return ShopChest::HasAny() || sells(EGacha::ItemBlue, EPullLayout::Shop) || sells(EGacha::Item, EPullLayout::Shop) ||
         sells(EGacha::Tank, EPullLayout::DrawScreen);
}

}

void UiLoseBattle::Setup() {
  UIBase::Setup();
  const auto event = [this](const char* target) { return LogEvent::GotoOnLose(ModeInLog() + target); };
  BindClick(btnTapToHome, this, OnClickHome, event("_main"));
  BindClick(btnShop, this, OnClickShop, event("_shop"));
  BindClick(btnSpin, this, OnClickSpin, event("_spin"));
  BindClick(btnUpgrade, this, &UiLoseBattle::OnClickUpgrade, event("_upgrade"));
  if (btnReplay) BindClick(btnReplay, this, &UiLoseBattle::OnClickReplay, LogEvent::Replay(ModeInLog()));
}

void UiLoseBattle::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  ShowHowClose();
  GameManager::ShowFull(Placement(), LevelManager::Instance()->Level, {});
}

int UiLoseBattle::EnemiesInAll() const {
  return LevelManager::Instance()->TotalEnemy;
}

void UiLoseBattle::ShowHowClose() {
  constexpr float Counting = 1.2f;  // seconds
  const int all = std::max(1, EnemiesInAll()), won = LevelManager::Instance()->TotalEnemyKill, left = all - won;
  txtBeaten->setText(Reached(won, all));
  beaten->setFill(0);
  engine::tween::fill(*beaten, ShareOf(won, all), Counting).realTime();
  const auto battle = LevelManager::Instance()->currentLevel.as<LevelWithTank>();
  // Whoever has just been told so and lost again needs something else than another try.
  const int level = LevelManager::Instance()->Level;
  const bool isClose = battle && battle->IsNearlyWon(left) && level != lastClose;
  if (isClose) lastClose = level;
  const Advice advice = GetAdvice(isClose, left);
  Light(advice.way);
  UIExtention::SetText(txtHint, advice.hint, left);
}

// Another try when it was close, else the surest way to a stronger tank that is open now. Where none is, the player
// needs gold, and tries again or wins some.
UiLoseBattle::Advice UiLoseBattle::GetAdvice(bool isClose, int left) const {
  const std::string_view close = left == 1 ? "lose_last" : "lose_close";
  if (isClose && btnReplay) return {btnReplay, close};
  const DataUnitRef beaten = LevelManager::Instance()->PlayersTank();
  const Advice best = pageThatStrengthens(*beaten)         ? Advice{btnUpgrade, "lose_far"}
                      : canShopHelp()                      ? Advice{btnShop, "lose_far_shop"}
                      : SpinManager::Instance()->HasNoti() ? Advice{btnSpin, "lose_far_wheel"}
                                                           : Advice{btnReplay, "lose_far_gold"};
  return {best.way, isClose ? close : best.hint};
}

// Return presses the way that is lit. Where no second try is offered, it leads home instead.
void UiLoseBattle::Light(const engine::Ref<engine::Button>& best) {
  for (const auto& way : {btnUpgrade, btnSpin, btnShop, btnReplay}) {
    if (!way) continue;
    SetButtonSprite(way, spWay, way == best);
    if (const auto size = way->object().get<engine::ClipPlayer>()) size->play(way == best ? "Lead" : "Aside");
    if (btnReplay) way->keys = way == best ? std::vector<std::string>{"Return"} : std::vector<std::string>{};
  }
}

void UiLoseBattle::AnimationBtnTap() {
  constexpr float Wait = 2, Growing = 0.5f;  // seconds
  engine::Object& home = btnTapToHome->object();
  engine::tween::stop(home);
  home.setLocalScale({});
  engine::tween::scale(home, 1, Growing).delay(Wait).realTime();
}

void UiLoseBattle::OnClickHome() {
  LeaveBattle();
}

void UiLoseBattle::OnClickShop() {
  LeaveBattle(UIName::Shop);
}

void UiLoseBattle::OnClickSpin() {
  LeaveBattle();
  UIManager::Instance()->ShowUI(UIName::Spin);
}

void UiLoseBattle::OnClickUpgrade() {
  const DataUnitRef tank = LevelManager::Instance()->PlayersTank();
  LeaveBattle();
  const auto screens = UIManager::Instance();
  screens->HideUiActive(UIName::Tutorial);  // at home the tutorial may point elsewhere
  screens->GetUiActive<UiMain>(UIName::Main)->OpenUpgrade(ScrollUnitResource::IndexOf(tank->type));
  if (const auto page = pageThatStrengthens(*tank)) screens->GetUiActive<UiUpgrade>(UIName::Upgrade)->OnClickTab(*page);
}

void UiLoseBattle::OnClickReplay() {
  LeaveBattleFor(GameManager::Instance()->gameMode);
}

// ---- The side modes

// With those of the floors that were never reached.
int UiLoseDungeon::EnemiesInAll() const {
  const auto dungeon = LevelManager::Instance()->currentLevel.as<LevelDungeon>();
  return dungeon ? dungeon->EnemiesOnAllFloors() : 0;
}

std::string UiLoseDungeon::Placement() const {
  return LogServer::LoseDungeon;
}

void UiLoseSecretTreasure::Show(std::function<void()> onHideDone) {
  UiLoseBattle::Show(std::move(onHideDone));
  AnimationBtnTap();
}

// Only a win uses the entry up, so an earlier stage is the surest way.
UiLoseBattle::Advice UiLoseSecretTreasure::GetAdvice(bool isClose, int left) const {
  return LevelManager::Instance()->Level > 1 ? Advice{nullptr, "lose_treasure"}
                                             : UiLoseBattle::GetAdvice(isClose, left);
}

std::string UiLoseSecretTreasure::Placement() const {
  return LogServer::LoseSecretTreasure;
}

std::string UiLoseTowerOfTrials::Placement() const {
  return LogServer::LoseTowerOfTrials(LevelTowerOfTrials::CurrentTower());
}
