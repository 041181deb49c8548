/*
 * Runs the spin wheel on two stores: the saved dataSpin, and named counters and times in
 * DataManager. TurnNormalWheel books a piece in the round's list before it builds the reward. The
 * special piece gives none, but sets index_spin and a start time. GetDataWheel then yields a
 * special wheel until SetRandomRewardSpin or RefreshIndexSpin sets the index back to 0. The
 * turning methods take no ticket, check no allowance and only return the rewards, so all that is
 * left to their caller.
 */
#include "gacha/wheel/SpinManager.h"

#include "data/account/AccountPart.h"
#include "data/DataManager.h"
#include "data/GameManager.h"
#include "data/ListenToSync.h"
#include "data/Wallet.h"
#include "engine/At.h"
#include "framework/MasterExtention.h"
#include "framework/MGTime.h"
#include "framework/store/LoadOrNew.h"
#include "progression/TutorialManager.h"
#include "records/saved/DataOther.h"
#include "records/saved/DataUser.h"
#include "sdk/ads/AdsHelper.h"
#include "sdk/analytics/LogServer.h"

DESCRIBE(SpinManager, engine::Component, _dbNormal, _dbSpecial1, _dbSpecial2, _dbSpinPack)

namespace {

// Asks for dataSpin when it is run, because OnSynchData can replace the object.
const AccountPart Wheel([](DataOther& account) { account.spin = SpinManager::Instance()->dataSpin; });

constexpr char FILE_DATA_SPIN[] = "xluvzg_ldgazno.umqlp";
constexpr std::int64_t MinuteResetSpecialSpin = 30;
constexpr int PiecesOfRound = 8;
constexpr int HeldBack = 2;  // pieces that come last in a round

int counter(EKeyInt key) {
  return DataManager::Instance()->GetIntValue(key);
}
void setCounter(EKeyInt key, int value) {
  DataManager::Instance()->SetIntValue(key, value);
}

}

void SpinManager::onCreated() {
  Singleton::onCreated();
  // Comes before the two registrations, as both handlers work on dataSpin.
  LoadDataSpin();
  GameManager::OnNewDay->add(this, &SpinManager::OnNewDay);
  ListenToSync(this, &SpinManager::OnSynchData, "CheckErr SynchData Spin = {0}");
}

void SpinManager::LoadDataSpin() {
  dataSpin = LoadOrNew<DataSpin>(FILE_DATA_SPIN);
}

void SpinManager::SaveDataSpin() const {
  SaveLoadUtil::SaveData(*dataSpin, FILE_DATA_SPIN);
}

bool SpinManager::HasNoti() const {
  const auto hub = DataManager::Instance();
  const bool isGolden = IndexSpin() != 0 && SpecialTimeLeft() >= 0;  // only then does the wheel take golden tickets
  return IsFreeSpin() || hub->GetRes(typeTicketNormal) > 0 || (isGolden && hub->GetRes(typeTicketSpecial) > 0) ||
         dataSpin->spinRwProgress >= SeriesForReward;
}

// The round's list, the progress of the series and the special period aren't touched here, so they
// carry over into the new day.
void SpinManager::OnNewDay() {
  dataSpin->listCountDailyAdsNormalPack.clear();
  dataSpin->dailyAdsWatched = 0;
  setCounter(EKeyInt::count_free_spin, 0);
  setCounter(EKeyInt::count_ads_spin, 0);
  SaveDataSpin();
}

void SpinManager::OnSynchData(DataUser& newData) {
  dataSpin = OrNew(newData.OtherData->spin);
  SaveDataSpin();
}

// ---- The day's allowances

int SpinManager::CountFreeSpin() const {
  return counter(EKeyInt::count_free_spin);
}

void SpinManager::UseFreeSpin() {
  setCounter(EKeyInt::count_free_spin, CountFreeSpin() + 1);
  SetLastSpinFree();
}

void SpinManager::SetLastSpinFree() {
  DataManager::Instance()->SetLongValue(EKeyLong::Spin, MGTime::GetUtcTime());
}

int SpinManager::CountAds() const {
  return counter(EKeyInt::count_ads_spin);
}

void SpinManager::UseAdsSpin() {
  setCounter(EKeyInt::count_ads_spin, CountAds() + 1);
}

// With AdsPerDay at 5, a count of 4 becomes 5, goes back to 0 and gives a ticket, while
// dailyAdsWatched grows by 5. Because that is no longer 0, CanEarnTicket can then refuse a second
// ticket until OnNewDay clears it.
void SpinManager::WatchAdsForTicket() {
  if (!CanEarnTicket()) return;
  UseAdsSpin();
  if (CountAds() < AdsPerDay) return;
  setCounter(EKeyInt::count_ads_spin, 0);
  dataSpin->dailyAdsWatched += AdsPerDay;
  SaveDataSpin();
  DataManager::Instance()->ReceiveRes(ETypeReceiveGiftt::popup, LogServer::AdsSpin, {{typeTicketNormal, 1}});
}

bool SpinManager::CanEarnTicket() const {
  return dataSpin->dailyAdsWatched == 0 || !AdsHelper::isRemoveAds(1);
}

int SpinManager::GetCountAdsNormalTicketPack(int idx) const {
  return ValueOf(dataSpin->listCountDailyAdsNormalPack, idx);
}

void SpinManager::SetCountAdsNormalTicketPack(int idx, std::uint8_t v, bool isAdd) {
  std::uint8_t& count = ValueIn(dataSpin->listCountDailyAdsNormalPack, idx);
  // The count is one byte, so a sum is kept modulo 256.
  count = static_cast<std::uint8_t>(isAdd ? count + v : v);
  SaveDataSpin();
}

// ---- The normal wheel

int SpinManager::IndexSpin() const {
  return counter(EKeyInt::index_spin);
}

const std::vector<WheelPiece>& SpinManager::GetDataWheel() const {
  return IndexSpin() == 0 ? dataNormal() : IndexSpin() == 1 ? dataSpecial1() : dataSpecial2();
}

void SpinManager::StartSeries() {
  // Stops at SeriesForReward: further series add nothing until the reward has been claimed.
  dataSpin->spinRwProgress = std::min(dataSpin->spinRwProgress + 1, SeriesForReward);
  SaveDataSpin();
}

WheelTurn SpinManager::TurnNormalWheel(engine::Random& luck) {
  const auto tutorialPiece = TakeTutorialPiece();
  const int index = tutorialPiece ? *tutorialPiece : GetRandomNormalPieceIndex(luck);
  std::vector<int>& won = dataSpin->listIndexSpinnedInDay;
  won.push_back(index);
  // A full round is cleared at once, so IsWon is false for every piece after the eighth turn.
  if (engine::countOf(won) >= PiecesOfRound) won.clear();
  SaveDataSpin();
  // Runs from 0 up to SpinsOnBar and then starts again: 9 becomes 10, and 10 becomes 0.
  setCounter(EKeyInt::count_spin, CountSpin() < SpinsOnBar ? CountSpin() + 1 : 0);

  // Reads dataNormal and not GetDataWheel, so the index still fits when an earlier turn of the
  // same series has started a special period.
  const WheelPiece& piece = engine::at(dataNormal(), index);
  DataResource reward = piece.GetReward(luck);
  reward._icon = piece.icon;
  reward._bg = piece.bg;
  if (tutorialPiece) reward.type.id = 0;  // a main weapon
  if (reward.type.resType != RES_type::SpecialSpin) return {index, {reward}};
  SetIndexSpecialSpin();
  return {index, {}};
}

// The tutorial's free draw may be made at the wheel, which then gives the first item.
std::optional<int> SpinManager::TakeTutorialPiece() {
  const auto tutorial = TutorialManager::Instance();
  if (!tutorial->IsTut(ETutorialStep::FreeDraw)) return std::nullopt;
  // Ended before the search, so the tutorial step is over even if the wheel has no such piece. The
  // turn is then an ordinary one.
  tutorial->EndTut(ETutorialStep::FreeDraw);
  for (int index = 0; const WheelPiece& piece : dataNormal()) {
    if (piece.resType == RES_type::RandomItem_Common && piece.id == -1) return index;
    ++index;
  }
  return std::nullopt;
}

// Picks evenly among the pieces not yet won in this round. Chance doesn't weight the pick here, it
// only decides which two pieces are held back. With 8 pieces, the first turn chooses among 6 and
// the sixth has one left. From the seventh on, the two held back are open too. A wheel without
// pieces makes at(0) throw.
int SpinManager::GetRandomNormalPieceIndex(engine::Random& luck) {
  const std::vector<WheelPiece>& pieces = dataNormal();
  std::vector<int>& won = dataSpin->listIndexSpinnedInDay;
  std::vector<int> candidates;
  for (int index = 0; index < engine::countOf(pieces); ++index) {
    if (!IsWon(index)) candidates.push_back(index);
  }
  // Reached when the wheel has fewer than PiecesOfRound pieces, as the list then never gets long
  // enough for TurnNormalWheel to clear it. With the list empty, the second call doesn't come back
  // here.
  if (candidates.empty() && !won.empty()) {
    won.clear();
    return GetRandomNormalPieceIndex(luck);
  }
  if (engine::countOf(won) < PiecesOfRound - HeldBack && engine::countOf(candidates) > HeldBack) {
    // In ascending order, so that the resize cuts off the two highest chances. Among equal ones,
    // the later pieces are held back.
    std::ranges::stable_sort(candidates, {}, [&](int index) { return pieces[index].Chance; });
    candidates.resize(candidates.size() - HeldBack);
  }
  MasterExtention::Shuffle(candidates, luck);
  return candidates.at(0);
}

bool SpinManager::IsWon(int index) const {
  return std::ranges::count(dataSpin->listIndexSpinnedInDay, index) > 0;
}

int SpinManager::CountSpin() const {
  return counter(EKeyInt::count_spin);
}

DataResource SpinManager::ProgressReward() {
  return Wallet::Gems(50);
}

void SpinManager::ClaimProgressReward() {
  if (dataSpin->spinRwProgress < SeriesForReward) return;
  // Set back and saved before the gift is handed out, so that a second claim finds nothing.
  dataSpin->spinRwProgress = 0;
  SaveDataSpin();
  DataManager::Instance()->ReceiveRes(ETypeReceiveGiftt::popup, LogServer::SpinProgress, {ProgressReward()});
}

// ---- The special period

int SpinManager::LastIndexSpecialSpin() const {
  return counter(EKeyInt::last_special_spin);
}

std::int64_t SpinManager::LastTimeHasSpecialSpin() const {
  return DataManager::Instance()->GetLongValue(EKeyLong::HasSpecialSpin);
}

// The two special wheels take turns.
void SpinManager::SetIndexSpecialSpin() {
  // Any last wheel but 1 leads to wheel 1. A special piece won during a running period changes the
  // wheel and starts the half hour anew.
  const int wheel = LastIndexSpecialSpin() == 1 ? 2 : 1;
  setCounter(EKeyInt::last_special_spin, wheel);
  setCounter(EKeyInt::index_spin, wheel);
  DataManager::Instance()->SetLongValue(EKeyLong::HasSpecialSpin, MGTime::GetUtcTime());
}

WheelTurn SpinManager::SetRandomRewardSpin(engine::Random& luck, int turns) {
  // Fetched before EndSpecialSpin, after which GetDataWheel would give the normal wheel.
  const std::vector<WheelPiece>& pieces = GetDataWheel();
  WheelTurn turn;
  for (int i = 0; i < turns; ++i) {
    turn.index = GetRandomPieceIndex(luck, pieces);
    turn.rewards.push_back(engine::at(pieces, turn.index).GetReward(luck));
  }
  EndSpecialSpin();
  return turn;
}

// Chances of 10, 30 and 60 give the sums 10, 40 and 100. A draw of 0.25 becomes 25, and the first
// sum not below it is 40, so index 1 is picked. The chances needn't add up to 100. An empty list
// gives 0, which is no valid index in it.
int SpinManager::GetRandomPieceIndex(engine::Random& luck, const std::vector<WheelPiece>& pieces) {
  double accumulatedWeight = 0;
  std::vector<double> weights;  // each is the sum of the chances up to its piece
  for (const WheelPiece& piece : pieces) weights.push_back(accumulatedWeight += piece.Chance);
  return static_cast<int>(std::ranges::lower_bound(weights, luck.unit() * accumulatedWeight) - weights.begin());
}

// Negative once the period has run out. Exactly 0 still counts as running, here and in HasNoti.
std::int64_t SpinManager::SpecialTimeLeft() const {
  return LastTimeHasSpecialSpin() + MinuteResetSpecialSpin * engine::Millis::Minute - MGTime::GetUtcTime();
}

void SpinManager::RefreshIndexSpin() {
  if (IndexSpin() != 0 && SpecialTimeLeft() < 0) EndSpecialSpin();
}

void SpinManager::EndSpecialSpin() {
  // last_special_spin stays as it is, since the next special piece needs it to choose the other
  // wheel.
  setCounter(EKeyInt::index_spin, 0);
}
