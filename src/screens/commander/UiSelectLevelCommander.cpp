/*
 * Runs the lobby of the commander mode. Show clears the last search, draws what is known and asks
 * the server for the top players and, when needed, the schedule; the answers come later through
 * OnTopPlayer and OnTournamentInfo. From then on onFrame compares the tournament's status with the
 * clock and calls SetupStatus when it changes. A battle goes from PlayCommander through
 * FindOpponent to Meet, which changes the scene. Meanwhile isPlay is true, which blocks a second
 * start and the way back, until EndSearch clears it.
 */
#include "screens/commander/UiSelectLevelCommander.h"

#include "battle/lane/LevelCommander.h"
#include "commander/BotFormation.h"
#include "commander/CommanderTickets.h"
#include "commander/Formation.h"
#include "commander/Test_UI.h"
#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/modes/CommanderDataManager.h"
#include "engine/At.h"
#include "engine/interface/Button.h"
#include "engine/interface/Frame.h"
#include "engine/interface/Label.h"
#include "engine/Owned.h"
#include "engine/Time.h"
#include "framework/audio/AudioManager.h"
#include "framework/MasterHelper.h"
#include "framework/MGTime.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/DataUIBase.h"
#include "framework/ui/Localized.h"
#include "framework/ui/TimeLeft.h"
#include "framework/ui/Toast.h"
#include "framework/ui/UIManager.h"
#include "screens/commander/BattleLogPopup.h"
#include "screens/commander/CommanderChestController.h"
#include "screens/commander/CommanderPlate.h"
#include "screens/commander/FindMatchScreen.h"
#include "screens/commander/RankingListCommander.h"
#include "screens/commander/UIChooseTank.h"
#include "widgets/shell/UITop.h"
#include "widgets/shell/UiTutorial.h"

DESCRIBE(UiSelectLevelCommander, UIBase, btnPlay, btnChooseTank, btnBackToMain, btnBattleLog, btnShop, btnInfo,
         btnCloseInfo, plate, txtPower, txtRankName, txtPlace, txtCountDown, txtTicket, txtCurrency, txtFinding,
         loadingOverlay, lockedOverlay, infoPanel, battleLogPopup, chestController, rankingList, uiChooseTank,
         findMatchScreen, rateMatchBotThreshold)

using EStatusRequest = CommanderManager::EStatusRequest;

namespace {

void showOwnTop() {
  UIManager::Instance()->ShowTop(DataUIBase::Of(UIName::SelectLevelCommander)->topIdx);
}

}

void UiSelectLevelCommander::Setup() {
  UIBase::Setup();
  BindClick(btnPlay, this, &UiSelectLevelCommander::PlayCommander);
  BindClick(btnChooseTank, this, &UiSelectLevelCommander::ShowChooseTank);
  BindClick(btnBackToMain, this, &UiSelectLevelCommander::BackToMain);
  BindClick(btnBattleLog, this, [this] { battleLogPopup->Show(); });
  BindClick(btnShop, this, &UiSelectLevelCommander::ShowShopPVP);
  BindClick(btnInfo, this, [this] { ShowInfo(true); });
  BindClick(btnCloseInfo, this, [this] { ShowInfo(false); });
}

void UiSelectLevelCommander::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  hasToldOfFailure = false;
  // A search that led into a battle leaves isPlay set, so it is cleared here. This has to come
  // before InitTournamentData, because SetupStatus keeps the play button hidden while isPlay is
  // true.
  EndSearch();
  // The top bar can lead away from the lobby while one of its panels is open.
  battleLogPopup->Close();
  ShowInfo(false);

  RefreshUI();
  rankingList->ReinitData();
  InitTournamentData();
  // The ranking above is drawn from the data at hand. OnTopPlayer draws it again when the answer
  // is a success.
  CommanderManager::Instance()->GetTopPlayer(engine::owned(this, &UiSelectLevelCommander::OnTopPlayer));
}

// Both requests of an opening may fail, and the player is told once.
void UiSelectLevelCommander::TellOfFailure() {
  // exchange sets the flag and returns its old value, so the first failure finds false and shows
  // the toast, and the second finds true.
  if (!std::exchange(hasToldOfFailure, true)) ShowToast("pvp_no_server");
}

// ---- The player

void UiSelectLevelCommander::RefreshUI() {
  chestController->Init();
  UpdatePlayerInfo();
  rankingList->Refresh();
  txtCurrency->setText(std::to_string(DataManager::Instance()->GetRes(RES_type::CommanderCurrency)));
  txtTicket->setText(
      engine::format("{0}/{1}", CommanderTickets::Held(), CommanderLevelConfig::Current().maxTicketCount));
  // Without a ticket the button can't be used, but it stays in view. Whether it is shown at all is
  // decided by SetupStatus.
  btnPlay->setUsable(CommanderTickets::Held() >= 1);
}

void UiSelectLevelCommander::UpdatePlayerInfo() {
  const int elo = CommanderDataManager::Data().elo;
  plate->Show(DataManager::Instance()->GetMyInfo(), elo);
  plate->ShowFormation(MasterHelper::JsonSerializeObject(CommanderDataManager::Data().formation), true);
  const auto rank = static_cast<EPVPRankName>(CommanderLevelConfig::Current().GetPVPRank(elo));
  txtRankName->setText(LocalizedName(CommanderLevelConfigExtension::ERankNameToString(rank)));

  int power = 0;
  for (const DataUnitRef& tank : Formation::OwnTanks())
    power += ConfigStats::GetPower(ConfigStats::GetPlayerStats(*tank, false));
  txtPower->setText(UITop::ConvertMoneyToString(power));

  const int place = CommanderDataManager::Current().UpdatePlayerRank();
  // The text is fixed, so it has to be changed together with RankingListCommander::Longest.
  txtPlace->setText(place > RankingListCommander::Longest ? "200+" : std::to_string(place));
}

void UiSelectLevelCommander::OnTopPlayer(EStatusRequest answer) {
  // The lobby may have been left before the answer came. Nothing is drawn then, as the next Show
  // does it anyway.
  if (!enabled()) return;
  if (answer == EStatusRequest::Failure) TellOfFailure();
  if (answer != EStatusRequest::Success) return;
  UpdatePlayerInfo();
  rankingList->ReinitData();
}

// ---- The tournament

// A game that runs on past the end of a week needs the next week's schedule.
void UiSelectLevelCommander::InitTournamentData() {
  const bool isKnown = _isTournamentDataFetched && CommanderManager::GetCurrentTournamentStatus() != Status::Closed;
  loadingOverlay->setActive(!isKnown);
  if (isKnown) return SetupStatus();
  // The button stays away while the schedule is awaited. OnTournamentInfo calls SetupStatus, which
  // brings it back if the status allows it.
  btnPlay->object().hide();
  CommanderManager::Instance()->GetTournamentInfo(engine::owned(this, &UiSelectLevelCommander::OnTournamentInfo));
}

void UiSelectLevelCommander::OnTournamentInfo(EStatusRequest answer) {
  // This and the hiding of the overlay come before the check on enabled, so an answer that arrives
  // after the lobby was left still counts, and the next opening needn't ask again.
  if (answer == EStatusRequest::Success) _isTournamentDataFetched = true;
  loadingOverlay->hide();
  if (!enabled()) return;
  if (answer == EStatusRequest::Failure) TellOfFailure();
  chestController->Init();  // a new tournament has filled them again
  // Runs after a failure too, and then goes by the status that can be told from the schedule at
  // hand.
  SetupStatus();
}

void UiSelectLevelCommander::SetupStatus() {
  _tournamentStatus = CommanderManager::GetCurrentTournamentStatus();
  lockedOverlay->setActive(_tournamentStatus == Status::Closed);
  // During a search txtFinding stands in the button's place, so a change of status mustn't bring
  // the button back. Test_UI::MirrorsPlayer lifts the need for a running tournament, here and in
  // PlayCommander; the two conditions have to agree.
  btnPlay->object().setActive(!isPlay && (_tournamentStatus == Status::Running || Test_UI::MirrorsPlayer()));
  if (_tournamentStatus != Status::Closed && !CommanderDataManager::Data().hasCompletedTutorial) PointAtFormation();
}

void UiSelectLevelCommander::PointAtFormation() {
  // ShowInfo hides btnBackToMain, which is how an open info panel is noticed. Returning here skips
  // CompleteTutorial, so the hint is still due at a later SetupStatus.
  if (!btnBackToMain->enabled() || UIManager::Instance()->GetLastUiActive() != this) return;  // something covers it
  UIManager::Instance()
      ->ShowUI<UiTutorial>(UIName::Tutorial)
      ->SetupTouch(*engine::Frame::of(btnChooseTank->object()), -1, 0.25f);
  // The tutorial counts as completed once the hint is shown, not when the player follows it.
  CommanderDataManager::Current().CompleteTutorial();
}

void UiSelectLevelCommander::onFrame() {
  if (CommanderTickets::Regenerate()) UIManager::Instance()->RefreshUI();
  if (isPlay) txtFinding->setText(FindMatchScreen::WithDots("pvp_finding", engine::Time::now()));
  const bool isLoading = loadingOverlay->active();
  // The status moves on with the clock while the lobby is open. Comparing it with the stored one
  // keeps SetupStatus from running in every frame, and during loading the answer will call it
  // instead.
  if (!isLoading && _tournamentStatus != CommanderManager::GetCurrentTournamentStatus()) SetupStatus();
  txtCountDown->setText(isLoading ? "" : CountDownText());
}

std::string UiSelectLevelCommander::CountDownText() const {
  const CommanderTournamentInfo& schedule = CommanderManager::Instance()->TournamentInfo();
  // Each status counts down to the moment that ends it: Preview to the start, Running to the end,
  // Ended to the closing. With a start at 10000 and the clock at 4000, the remaining 6000 are
  // formatted.
  const auto until = [](const char* key, std::int64_t time) {
    return Localized(key, TimeLeft::Tournament(time - MGTime::GetUtcTime()));
  };
  if (_tournamentStatus == Status::Preview) return until("pvp_start_in", schedule.startTime);
  if (_tournamentStatus == Status::Running) return until("pvp_end_in", schedule.endTime);
  if (_tournamentStatus == Status::Ended) return until("pvp_close_in", schedule.closeTime);
  return Localized("pvp_closed");
}

// Once an opponent is asked for, a battle follows, which would close a gift before the player has seen it.
bool UiSelectLevelCommander::StandsAlone() const {
  return isPlay || battleLogPopup->overlay->activeInTree();
}

// ---- What is pressed

void UiSelectLevelCommander::PlayCommander() {
  // That a ticket is left is not asked here; RefreshUI makes the button unusable at 0.
  if (isPlay || (_tournamentStatus != Status::Running && !Test_UI::MirrorsPlayer())) return;
  isPlay = true;
  btnPlay->object().hide();
  txtFinding->object().show();
  CommanderTickets::Spend();
  // Comes after Spend, so that the counter and the button already reflect the spent ticket.
  RefreshUI();
  findMatchScreen->object().show();
  findMatchScreen->Init();
  start(FindOpponent());
}

float UiSelectLevelCommander::GetRateMatchBot() {
  constexpr std::array ByRank{0.8f, 0.7f, 0.f, 0.5f, 0.3f, 0.1f};
  const int rank = CommanderLevelConfig::Current().GetPVPRank(CommanderDataManager::Data().elo);
  // The rank is the index, from 0 to 5. A rank outside the table gives 0.
  return engine::hasIndex(ByRank, rank) ? engine::at(ByRank, rank) : 0;
}

engine::Routine UiSelectLevelCommander::FindOpponent() {
  // With a threshold of 0.4, ranks 0, 1 and 3 (0.8, 0.7 and 0.5) meet generated opponents, while
  // ranks 2, 4 and 5 ask the server. At -1 even a rate of 0 is above it.
  if (GetRateMatchBot() > rateMatchBotThreshold) {
    co_await engine::RealSeconds(2);
    start(Meet(BotFormation::Opponent()));
  } else {
    co_await engine::RealSeconds(3);
    CommanderManager::Instance()->FindPlayer(engine::owned(this, &UiSelectLevelCommander::OnFindPlayer));
  }
}

// The ticket stays spent when the request fails.
void UiSelectLevelCommander::OnFindPlayer(EStatusRequest answer, const std::optional<DataUser>& player) {
  if (answer == EStatusRequest::Success) {
    // A success may come without a player. A generated opponent takes the place then, so the
    // search still ends in a battle.
    start(Meet(player ? *player : BotFormation::Opponent()));
    return;
  }
  ShowToast("request_faild");
  // Has to come before SetupStatus, which shows the play button again only when isPlay is false.
  EndSearch();
  showOwnTop();
  SetupStatus();
}

void UiSelectLevelCommander::EndSearch() {
  isPlay = false;
  txtFinding->object().hide();
  findMatchScreen->object().hide();
  AudioManager::Instance()->PlayMusicUIPvP();
}

// The opponent is taken by value because the routine goes on after its caller has returned, when a
// reference could point to nothing. The callback for the scene change holds its own copy for the
// same reason.
engine::Routine UiSelectLevelCommander::Meet(DataUser opponent) {
  findMatchScreen->Match(opponent);
  co_await engine::RealSeconds(2);
  UIManager::Instance()->ChangeScene(engine::owned(this, [this, opponent] {
    findMatchScreen->object().hide();
    LevelCommander::Start(opponent, 0);
  }));
}

void UiSelectLevelCommander::ShowChooseTank() {
  const auto screens = UIManager::Instance();
  // The hint that PointAtFormation shows is aimed at the button that leads here, so it is done
  // with now.
  screens->HideUiActive(UIName::Tutorial);
  screens->ShowTop(DataUIBase::None);
  // The top bar was just taken away, and showOwnTop brings it back when the panel has closed.
  uiChooseTank->Show(showOwnTop);
}

void UiSelectLevelCommander::ShowShopPVP() {
  UIManager::Instance()->ShowUI(UIName::ShopCommander);
}

void UiSelectLevelCommander::ShowInfo(bool show) {
  infoPanel->setActive(show);
  btnBackToMain->object().setActive(!show);
}

void UiSelectLevelCommander::BackToMain() {
  if (!isPlay) Hide();
}

void UiSelectLevelCommander::Hide(bool hasShowOutAnim) {
  // EndSearch started the lobby's music when it was opened, so leaving has to switch back.
  AudioManager::Instance()->PlayMusicBgUI();
  UIBase::Hide(hasShowOutAnim);
}
