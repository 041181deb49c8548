#include "screens/results/UiWinCampain.h"

#include "battle/drops/DropResManager.h"
#include "battle/levels/LevelManager.h"
#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/GameManager.h"
#include "data/GiftReceiver.h"
#include "data/packs/AbsIAPManager.h"
#include "data/ranks/MilitaryManager.h"
#include "data/StarsOfLevel.h"
#include "data/Wallet.h"
#include "engine/drawing/Particles.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "engine/Text.h"
#include "framework/ui/DataUIBase.h"
#include "framework/ui/UIExtention.h"
#include "framework/ui/UIManager.h"
#include "platform/GameAccount.h"
#include "progression/TutorialManager.h"
#include "screens/modes/UIUnlockGameMode.h"
#include "screens/results/AdOffer.h"
#include "screens/results/BattleField.h"
#include "screens/results/GoldOffer.h"
#include "screens/results/LeaveBattle.h"
#include "screens/results/ResultScreen.h"
#include "sdk/analytics/LogBuyPack.h"
#include "sdk/analytics/LogFirebase.h"
#include "sdk/analytics/LogServer.h"
#include "sdk/app/PrefsBase.h"
#include "sdk/app/SDKManager.h"
#include "widgets/resources/ListResUi.h"
#include "widgets/resources/ResUi.h"
#include "widgets/shell/DataTopUi.h"
#include "widgets/shell/UITop.h"
#include "widgets/stats/HoldStarUi.h"

DESCRIBE(UiWinCampain, UIBase, field, steam, txtLevel, stars, txtGoldCollected, listRes, btnTapContinue, offer,
         txtGoldDrop, itemAdsReward)

namespace {
constexpr char KeyRated[] = "cache_show_rate";  // levels that needn't ask for a rating any more: "4,22,"

const DataTypeResource Gold{RES_type::Gold, 0};

}

void UiWinCampain::Setup() {
  UIBase::Setup();
  btnTapContinue->clicked.add(this, &UiWinCampain::OnClickTapToContinue);
  offer->btnAds->clicked.add(this, &UiWinCampain::ClickX2Coin);
}

void UiWinCampain::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  TakeSettled();
  prize.Exchange(LogServer::WinCampain, ResultScreen::WithLoot(reward));  // loot has gone on falling since the last hit
  field->Show(LevelManager::Instance()->Level);
  steam->setColor(LevelManager::Instance()->MistColor());
  watchRwAds = false;
  goldCollected = DropResManager::Instance()->GetDropGold();
  ShowResult();
  UIManager::Instance()->RefreshUI();
  GameManager::ShowFull(LogServer::WinGameMode(GameManager::Instance()->gameMode), LevelManager::Instance()->Level, {});
}

// ---- The prize

void UiWinCampain::GetRewardWin() {
  const auto data = DataManager::Instance();
  const int level = LevelManager::Instance()->Level;
  const ELevelDiff difficulty = LevelManager::Instance()->LevelDiff;
  TutorialManager::Instance()->EndTut(ETutorialStep::FirstBattle, level == 1);
  TutorialManager::Instance()->EndTut(ETutorialStep::WinLevel2, level == 2);
  TutorialManager::Instance()->EndTut(ETutorialStep::WinLevel3, level == 3);
  currentRank = MilitaryManager::Instance()->GetCurRank();

  const int won = StarsOfLevel(level);
  // Tools start levels that the player hasn't opened. Winning one of those moves nothing on.
  isPlayAgain = static_cast<int>(difficulty) < won || level > data->DbCampain->Level;
  reward = ConfigStats::GetRewardWinCampain(level, difficulty, !isPlayAgain);
  if (!isPlayAgain) {
    const bool isNewest = level == data->DbCampain->Level && static_cast<int>(difficulty) == won;
    isNewest ? data->NextLevel() : data->NewtDiff(level);
    if (isNewest) AddTutorialGifts();
  }
  RandomDropItem();
  prize.Win(LogServer::WinCampain, ResultScreen::WithLoot(reward));
  GameManager::OnWinCampaign(level, difficulty, isPlayAgain);
}

void UiWinCampain::RandomDropItem() {
  item = WinItem::Draw(LevelManager::Instance()->Level, LevelManager::Instance()->LevelDiff, isPlayAgain);
  if (item) reward.insert(reward.begin(), item->free);
}

// The tutorial leads from the first win to the workshop, with enough to spend there, and from the second to a chest.
void UiWinCampain::AddTutorialGifts() {
  constexpr int Enough = 14000;
  const auto tutorial = TutorialManager::Instance();
  if (tutorial->IsTut(ETutorialStep::FirstTankDraw)) reward.push_back(TutorialManager::FirstChest());
  if (tutorial->IsTut(ETutorialStep::UpgradeTank)) GiftReceiver::addSameGift(reward, Wallet::Gold(Enough));
}

// ---- What is seen

void UiWinCampain::ShowResult() {
  constexpr float Counting = 1.2f;  // seconds
  const int level = LevelManager::Instance()->Level;
  UIExtention::SetText(txtLevel, "level_x", level);
  stars->InitStar(StarsOfLevel(level), true, 0, true);
  txtGoldDrop->setText(std::to_string(std::int64_t{goldCollected} * GoldOffer::Times));
  txtGoldCollected->setText("0");  // until the count begins in the next frame, it would show that of the last win
  engine::tween::count(*txtGoldCollected, 0, goldCollected, Counting, [this](std::int64_t gold) {
    txtGoldCollected->setText(std::to_string(gold));
  }).realTime();

  itemAdsReward->object().parent()->setActive(item.has_value());
  if (item) itemAdsReward->Init(item->forAd);
  std::vector<DataResource> shown = reward;
  for (const DataResource& drop : DropResManager::Instance()->droppedDataResourceList) {
    if (drop.type != Gold) shown.push_back(drop);
  }
  listRes->Reveal(shown);
}

void UiWinCampain::RefreshUI() {
  const bool isOffered = GoldOffer::Left() > 0 && !watchRwAds && (goldCollected > 0 || item);
  offer->Show(GoldOffer::Left(), isOffered);
  offer->object().setActive(isOffered);
}

void UiWinCampain::ClickX2Coin() {
  std::vector<DataResource> extras;
  if (item) extras.push_back(item->forAd);
  GoldOffer::Watch(this, LogFirebase::Clickx4OnWin, goldCollected, [this] { watchRwAds = true; }, extras);
}

// ---- What follows

void UiWinCampain::CelebratePromotion() {
  if (currentRank != MilitaryManager::Instance()->GetCurRank()) UIManager::Instance()->ShowUI(UIName::RankUpMilitary);
}

void UiWinCampain::ShowNewMode() {
  offersSignIn = !UIUnlockGameMode::CheckShowNewMode(LevelManager::Instance()->Level);
}

bool UiWinCampain::IsRatingDue(int level) {
  const auto sdk = SDKManager::Instance();
  return sdk && sdk->isShowRate(level) && !HasShowRate(level);
}

// For a player who has answered before, this level is noted as settled.
void UiWinCampain::CheckShowRate() {
  const int level = LevelManager::Instance()->Level;
  if (!IsRatingDue(level) || SDKManager::Instance()->showRate()) return;
  SetCacheShowRate(level);
  offersSignIn = false;
}

void UiWinCampain::SetCacheShowRate(int level) {
  PrefsBase::setString(KeyRated, PrefsBase::getString(KeyRated, "") + std::to_string(level) + ",");
}

bool UiWinCampain::HasShowRate(int level) {
  return engine::hasField(PrefsBase::getString(KeyRated, ""), ',', std::to_string(level));
}

void UiWinCampain::OfferSignIn() {
  const int level = LevelManager::Instance()->Level;
  if (!offersSignIn || !engine::GameAccount::current().exists()) return;
  if (!DataManager::Instance()->CanShowUILogin(level)) return;
  DataManager::SetShowUILogin(level);
  UIManager::Instance()->ShowUI(UIName::Login);
}

bool UiWinCampain::IsCovered() const {
  const auto sdk = SDKManager::Instance();
  return (sdk && sdk->isAskingForRate()) || UIManager::Instance()->GetLastUiActive() != this;
}

// ---- Leaving

void UiWinCampain::OnClickTapToContinue() {
  if (!goingOn.running()) goingOn = start(GoOn());
}

// The prompts come only now, so that he has seen his victory and could take its offer, and each when he has closed the
// last one. One that leads elsewhere hides this screen, which ends the routine.
engine::Routine UiWinCampain::GoOn() {
  // Offers wait in their queue until the player is back in the menus, so they never meet the prompts of this screen.
  if (const auto packs = AbsIAPManager::Find()) {
    const auto levels = LevelManager::Instance();
    packs->ShowPack(levels->Level, levels->LevelDiff, LogBuyPack::WinCampain, UIName::WinCampain);
  }
  for (const auto prompt : {&UiWinCampain::CelebratePromotion, &UiWinCampain::ShowNewMode, &UiWinCampain::CheckShowRate,
                            &UiWinCampain::OfferSignIn}) {
    (this->*prompt)();
    while (IsCovered()) co_await engine::NextFrame();
  }
  UIManager::Instance()->ShowTop(DataUIBase::MainPages);  // with the balances that are about to grow
  const Receipt paid = prize.HandOver();
  Leave();
  paid.Show(ETypeReceiveGiftt::none);
  const auto packs = AbsIAPManager::Find();
  if (packs) packs->ShowPromo(LogBuyPack::WinCampain);  // after a new tank
  const bool isPageCovered = !paid.newTanks.empty() || (packs && packs->IsPromoShown());
  if (!isPageCovered) FlyRewards();
}

// From where they stood, over the page that has come, to the balances on it.
void UiWinCampain::FlyRewards() {
  constexpr int Icons = 8;
  const auto balances = UIManager::Instance()->topUI.as<UITop>();
  if (!balances) return;
  for (const auto& cell : listRes->ListRes()) {
    const auto counter = balances->GetCounter(cell->data.type);
    if (counter && cell->object().active()) counter->Collect(*cell->object().get<engine::Frame>(), Icons);
  }
}

// The player goes on from the map, unless the next step of the tutorial begins at home.
void UiWinCampain::Leave() {
  LeaveBattle();
  const TutorialManager& tutorial = *TutorialManager::Instance();
  constexpr ETutorialStep AtHome[] = {ETutorialStep::UpgradeTank, ETutorialStep::FirstTankDraw,
                                      ETutorialStep::FreeDraw};
  if (std::ranges::none_of(AtHome, [&tutorial](ETutorialStep step) { return tutorial.IsTut(step); })) {
    UIManager::Instance()->ShowUI(UIName::SelectMode);
  }
}

void UiWinCampain::Hide(bool hasShowOutAnim) {
  UIBase::Hide(hasShowOutAnim);
  prize.HandOver().Show(ETypeReceiveGiftt::none);
}
