#include "screens/results/UiWinCampain.h"

#include "battle/drops/DropResManager.h"
#include "battle/levels/LevelManager.h"
#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/TutorialManager.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "engine/Owned.h"
#include "engine/Text.h"
#include "framework/GameManager.h"
#include "framework/store/SaveTogether.h"
#include "framework/ui/UIExtention.h"
#include "framework/ui/UIManager.h"
#include "platform/GameAccount.h"
#include "progression/ranks/MilitaryManager.h"
#include "screens/modes/UIUnlockGameMode.h"
#include "screens/results/GoldOffer.h"
#include "sdk/analytics/LogBuyPack.h"
#include "sdk/analytics/LogServer.h"
#include "sdk/app/PrefsBase.h"
#include "sdk/app/SDKManager.h"
#include "shop/packs/AbsIAPManager.h"
#include "widgets/resources/ListResUi.h"
#include "widgets/resources/ResourceCollectVisualizer.h"
#include "widgets/resources/ResUi.h"
#include "widgets/shell/UITop.h"
#include "widgets/stats/HoldStarUi.h"

DESCRIBE(UiWinCampain, UIBase, txtLevel, stars, txtGoldCollected, listRes, btnTapContinue, offer, btnAds, txtGoldDrop,
         txtCountAds, itemAdsReward, blocker)

namespace {
constexpr int BalancesOfMainPages = 0;  // a group of the top bar

constexpr char KeyRated[] = "cache_show_rate";  // levels that needn't ask for a rating any more: "4,22,"

const DataTypeResource Gold{RES_type::Gold, 0};
}

void UiWinCampain::Setup() {
  UIBase::Setup();
  btnTapContinue->clicked.add(this, &UiWinCampain::OnClickTapToContinue);
  btnAds->clicked.add(this, &UiWinCampain::ClickX2Coin);
}

void UiWinCampain::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  const SaveTogether together;
  const LevelManager& levels = *LevelManager::Instance();
  const DropResManager& drops = *DropResManager::Instance();
  blocker->hide();
  watchRwAds = false;
  goldCollected = drops.GetDropGold();
  TutorialManager::Instance()->EndTut(ETutorialStep::FirstBattle, levels.Level == 1);
  TutorialManager::Instance()->EndTut(ETutorialStep::WinLevel2, levels.Level == 2);
  TutorialManager::Instance()->EndTut(ETutorialStep::WinLevel3, levels.Level == 3);

  currentRank = MilitaryManager::Instance()->GetCurRank();
  GetRewardWin();
  ShowResult();
  UIManager::Instance()->RefreshUI();
  GameManager::ShowFull(LogServer::WinGameMode(GameManager::Instance()->gameMode), levels.Level,
                        engine::owned(this, &UiWinCampain::CheckShowRate));
  GameManager::OnWinCampaign(levels.Level, levels.LevelDiff, isPlayAgain);
}

// ---- The prize

void UiWinCampain::GetRewardWin() {
  const auto data = DataManager::Instance();
  const int level = LevelManager::Instance()->Level;
  const ELevelDiff difficulty = LevelManager::Instance()->LevelDiff;
  const int won = data->DbCampain->listProgressLevel.at(static_cast<std::size_t>(level - 1));
  isPlayAgain = static_cast<int>(difficulty) < won;
  std::vector<DataResource> reward = ConfigStats::GetRewardWinCampain(level, difficulty, !isPlayAgain);
  if (!isPlayAgain) {
    const bool isNewest = level == data->DbCampain->Level && static_cast<int>(difficulty) == won;
    isNewest ? data->NextLevel() : data->NewtDiff(level);
    if (isNewest) AddTutorialGifts(reward);
  }
  RandomDropItem();
  if (item) reward.insert(reward.begin(), item->free);

  std::vector<DataResource> totalReward = DropResManager::Instance()->droppedDataResourceList;
  std::vector<DataResource> shown = reward;
  for (const DataResource& drop : totalReward) {
    if (drop.type != Gold) shown.push_back(drop);
  }
  totalReward.insert(totalReward.end(), reward.begin(), reward.end());
  prize.Win(LogServer::WinCampain, std::move(totalReward));
  listRes->Init(shown, true);
}

void UiWinCampain::RandomDropItem() {
  item = WinItem::Draw(LevelManager::Instance()->Level, LevelManager::Instance()->LevelDiff, isPlayAgain);
  itemAdsReward->object().parent()->setActive(item.has_value());
  if (item) itemAdsReward->Init(item->forAd);
}

// The tutorial leads from the first win to the workshop, with enough to spend there, and from the second to a chest.
void UiWinCampain::AddTutorialGifts(std::vector<DataResource>& reward) {
  constexpr int Enough = 14000;
  const auto tutorial = TutorialManager::Instance();
  if (tutorial->IsTut(ETutorialStep::FirstTankDraw)) reward.push_back(TutorialManager::FirstChest());
  if (!tutorial->IsTut(ETutorialStep::UpgradeTank)) return;
  const auto gold = std::ranges::find(reward, Gold, &DataResource::type);
  if (gold == reward.end()) {
    reward.push_back(DataResource::Init(RES_type::Gold, 0, Enough));
  } else {
    gold->amount += Enough;
  }
}

// ---- What is seen

void UiWinCampain::ShowResult() {
  constexpr float Counting = 1.2f;  // seconds
  const int level = LevelManager::Instance()->Level;
  const int won = DataManager::Instance()->DbCampain->listProgressLevel.at(static_cast<std::size_t>(level - 1));
  UIExtention::SetText(txtLevel, "level_x", StateCapText::None, FormatText::F_Int, level);
  stars->InitStar(won, true, 0, true);
  txtGoldDrop->setText(std::to_string(goldCollected * GoldOffer::Times));
  engine::tween::count(*txtGoldCollected, 0, goldCollected, Counting, [this](std::int64_t gold) {
    txtGoldCollected->setText(std::to_string(gold));
  }).realTime();
}

void UiWinCampain::RefreshUI() {
  txtCountAds->setText(GoldOffer::CountLeft());
  offer->setActive(GoldOffer::Left() > 0 && !watchRwAds && (goldCollected > 0 || item));
}

void UiWinCampain::ClickX2Coin() {
  std::vector<DataResource> extras;
  if (item) extras.push_back(item->forAd);
  GoldOffer::Watch(this, "click_x4_win", goldCollected, [this] { watchRwAds = true; }, extras);
}

// Once an advertisement, if there was one, is over.
void UiWinCampain::CheckShowRate() {
  const int level = LevelManager::Instance()->Level;
  const bool isModeNew = UIUnlockGameMode::CheckShowNewMode(level);
  if ((!IsRatingDue(level) || AskForRating(level)) && !isModeNew) OfferSignIn(level);
  // Offers wait in their queue until the player is back in the menus, so they never meet the prompts of this screen.
  if (const auto packs = AbsIAPManager::Find()) {
    packs->ShowPack(level, LevelManager::Instance()->LevelDiff, LogBuyPack::WinCampain, UIName::WinCampain);
  }
  if (currentRank != MilitaryManager::Instance()->GetCurRank()) UIManager::Instance()->ShowUI(UIName::RankUpMilitary);
}

bool UiWinCampain::IsRatingDue(int level) {
  const auto sdk = SDKManager::Instance();
  return sdk && sdk->isShowRate(level) && !HasShowRate(level);
}

// Once it has been answered, no level asks again.
bool UiWinCampain::AskForRating(int level) {
  if (SDKManager::Instance()->showRate()) return true;
  PrefsBase::setString(KeyRated, PrefsBase::getString(KeyRated, "") + std::to_string(level) + ",");
  return false;
}

bool UiWinCampain::HasShowRate(int level) {
  return ("," + PrefsBase::getString(KeyRated, "")).find("," + std::to_string(level) + ",") != std::string::npos;
}

void UiWinCampain::OfferSignIn(int level) {
  if (!engine::GameAccount::current().exists() || !DataManager::Instance()->CanShowUILogin(level)) return;
  DataManager::SetShowUILogin(level);
  UIManager::Instance()->ShowUI(UIName::Login);
}

// ---- Leaving

void UiWinCampain::OnClickTapToContinue() {
  blocker->show();
  UIManager::Instance()->ShowTop(BalancesOfMainPages);
  FlyRewards();
  constexpr float Flight = 1.5f;  // seconds
  engine::tween::later(*this, Flight, [this] { Leave(); }).realTime();
}

void UiWinCampain::FlyRewards() {
  constexpr int Icons = 8;
  const auto flights = ResourceCollectVisualizer::Instance();
  const auto balances = UIManager::Instance()->topUI;
  if (!flights || !balances) return;
  for (const auto& cell : listRes->ListRes()) {
    const auto counter = balances->GetCounter(cell->data.type);
    if (!cell->object().activeInTree() || !counter || !counter->activeInTree()) continue;
    flights->VisualizeResourceCollect(cell->data.type, *cell->object().get<engine::Frame>(),
                                      *counter->get<engine::Frame>(), Icons);
  }
}

// The guide leads on from home, everybody else from the map.
void UiWinCampain::Leave() {
  const auto screens = UIManager::Instance();
  const Receipt receipt = prize.HandOver();
  screens->HideAll();
  LevelManager::Instance()->ClearCurrentLevel();
  screens->ShowUI(UIName::Main);
  const TutorialManager& tutorial = *TutorialManager::Instance();
  constexpr ETutorialStep AtHome[] = {ETutorialStep::UpgradeTank, ETutorialStep::FirstTankDraw,
                                      ETutorialStep::FreeDraw};
  if (std::ranges::none_of(AtHome, [&tutorial](ETutorialStep step) { return tutorial.IsTut(step); })) {
    screens->ShowUI(UIName::SelectMode);
  }
  receipt.Show(ETypeReceiveGiftt::unlockUnit);
}

void UiWinCampain::Hide(bool hasShowOutAnim) {
  UIBase::Hide(hasShowOutAnim);
  prize.HandOver().Show(ETypeReceiveGiftt::none);
}
