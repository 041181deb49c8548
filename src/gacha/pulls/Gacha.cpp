/*
 * Runs the three gachas with one set of methods, by looking up in a table which config and record
 * fields each of them uses. A pull goes through Offer, which chooses the buttons, then CanPay and
 * Pay, which takes the price and runs the caller's draw. That draw moves the counters with
 * AddCount, AddRate and the resets. These change the shared DataGacha in memory without saving;
 * Pay and ClaimMilestone save at their end or before granting, and other callers have to call Save
 * themselves.
 */
#include "gacha/pulls/Gacha.h"

#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/modes/GachaConfig.h"
#include "data/modes/GachaDataManager.h"
#include "data/Wallet.h"
#include "engine/At.h"
#include "sdk/analytics/LogServer.h"

// Which fields of the config and of the record belong to a gacha.
struct Gacha::Terms {
  const char *tag, *adsPlacement;
  std::int16_t ticketId;
  int levelToPass, levelToPassInShop;
  // These are pointers to members, not values: `config.*terms.gemX1` reads the field from the
  // config at the time of the call, so the table can be constant.
  int GachaConfig::*gemX1, GachaConfig::*gemX10, GachaConfig::*freePerDay, GachaConfig::*adsPerDay;
  int GachaConfig::* countToGuarantee;
  float GachaConfig::*baseRate, GachaConfig::*ratePerRoll;
  std::vector<int> GachaConfig::* milestones;
  std::vector<DataResource> GachaConfig::* milestoneRewards;
  float DataGacha::* chance;
  int DataGacha::*freeUsed, DataGacha::*adsUsed, DataGacha::*weeklyCount, DataGacha::*totalCount;
  int DataGacha::*sinceGuarantee, DataGacha::*milestonesClaimed;

  static const Terms& Of(EGacha kind);
};

const Gacha::Terms& Gacha::Terms::Of(EGacha kind) {
  using C = GachaConfig;
  using D = DataGacha;
  static constexpr Terms Tank{
      .tag = LogServer::GachaTank,
      .adsPlacement = LogServer::WatchAdsGachaTank,
      .ticketId = 6,
      .levelToPass = 2,
      .levelToPassInShop = 2,
      .gemX1 = &C::gemGachaTankX1,
      .gemX10 = &C::gemGachaTankX10,
      .freePerDay = &C::freeGachaTankPerDay,
      .adsPerDay = &C::freeAdsGachaTankPerDay,
      .countToGuarantee = &C::gachaCountToGetEpicTank,
      .baseRate = &C::baseGachaTankRate,
      .ratePerRoll = &C::cummulativeGachaTankRatePerRoll,
      .milestones = &C::gachaTankMilestoneWeekly,
      .milestoneRewards = &C::gachaTankMilestoneRewardWeekly,
      .chance = &D::cummulativeRateGachaTank,
      .freeUsed = &D::freeGachaTankUsed,
      .adsUsed = &D::freeAdsGachaTankUsed,
      .weeklyCount = &D::weeklyGachaTankCount,
      .totalCount = &D::totalGachaTankCount,
      .sinceGuarantee = &D::tankGachaCountToGetEpic,
      .milestonesClaimed = &D::weeklyGachaTankMileStoneClaimed,
  };
  // The shop block opens one level later here: a player at level 4 can use the gacha, but needs
  // level 5 for the block in the shop.
  static constexpr Terms Item{
      .tag = LogServer::GachaItem,
      .adsPlacement = LogServer::WatchAdsGachaItem,
      .ticketId = 7,
      .levelToPass = 3,
      .levelToPassInShop = 4,
      .gemX1 = &C::gemGachaEquipmentX1,
      .gemX10 = &C::gemGachaEquipmentX10,
      .freePerDay = &C::freeGachaItemPerDay,
      .adsPerDay = &C::freeAdsGachaItemPerDay,
      .countToGuarantee = &C::gachaCountToGetEpicEquipment,
      .baseRate = &C::baseGachaEquipmentRate,
      .ratePerRoll = &C::cummulativeGachaEquipmentRatePerRoll,
      .milestones = &C::gachaEquipmentMilestoneWeekly,
      .milestoneRewards = &C::gachaEquipmentMilestoneRewardWeekly,
      .chance = &D::cummulativeRateGachaEquipment,
      .freeUsed = &D::freeGachaItemUsed,
      .adsUsed = &D::freeAdsGachaItemUsed,
      .weeklyCount = &D::weeklyGachaItemCount,
      .totalCount = &D::totalGachaItemCount,
      .sinceGuarantee = &D::itemGachaCountToGetEpic,
      .milestonesClaimed = &D::weeklyGachaItemMileStoneClaimed,
  };
  static constexpr Terms ItemBlue{
      .tag = LogServer::GachaItemBlue,
      .adsPlacement = LogServer::WatchAdsGachaItemBlue,
      .ticketId = 10,
      .levelToPass = 3,
      .levelToPassInShop = 3,
      .gemX1 = &C::gemGachaEquipmentBlueX1,
      .gemX10 = &C::gemGachaEquipmentBlueX10,
      .freePerDay = &C::freeGachaItemBluePerDay,
      .adsPerDay = &C::freeAdsGachaItemBluePerDay,
      .countToGuarantee = &C::gachaCountToGetBlueEquipment,
      .baseRate = &C::baseGachaEquipmentBlueRate,
      .ratePerRoll = &C::cummulativeGachaEquipmentBlueRatePerRoll,
      .milestones = &C::gachaEquipmentBlueMilestoneWeekly,
      .milestoneRewards = &C::gachaEquipmentBlueMilestoneRewardWeekly,
      .chance = &D::cummulativeRateGachaBlueEquipment,
      .freeUsed = &D::freeGachaItemBlueUsed,
      .adsUsed = &D::freeAdsGachaItemBlueUsed,
      .weeklyCount = &D::weeklyGachaItemBlueCount,
      .totalCount = &D::totalGachaItemBlueCount,
      .sinceGuarantee = &D::itemGachaCountToGetBlue,
      .milestonesClaimed = &D::weeklyGachaItemBlueMileStoneClaimed,
  };
  // The tables are static, so the reference that a Gacha keeps to its terms stays valid. A kind
  // other than Tank and Item gets the blue terms, so a new kind needs its own case.
  return kind == EGacha::Tank ? Tank : kind == EGacha::Item ? Item : ItemBlue;
}

// The default initialisers in the header bind config and counters here, so the config and the
// player's record must be loaded before a Gacha is made. One that is kept would not follow DbGacha
// to a new record.
Gacha::Gacha(EGacha kind) : kind(kind), terms(Terms::Of(kind)) {}

const GachaConfig& Gacha::Config() {
  return *ConfigStats::Instance()->gachaConfig;
}
DataGacha& Gacha::Record() {
  return *DataManager::Instance()->gachaDataManager->DbGacha;
}
void Gacha::Save() {
  DataManager::Instance()->gachaDataManager->SaveDataGacha();
}

std::string_view Gacha::Tag() const {
  return terms.tag;
}
std::string Gacha::AdsPlacement() const {
  return terms.adsPlacement;
}
// Equality still counts as locked: with a level to pass of 2, the gacha opens when the campaign
// level becomes 3.
bool Gacha::IsLocked() const {
  return DataManager::Instance()->DbCampain->Level <= LevelToPass();
}
bool Gacha::IsLockedInShop() const {
  return DataManager::Instance()->DbCampain->Level <= LevelToPassInShop();
}
int Gacha::LevelToPass() const {
  return terms.levelToPass;
}
int Gacha::LevelToPassInShop() const {
  return terms.levelToPassInShop;
}
// Both item gachas share the FreeDraw step.
ETutorialStep Gacha::TutorialStep() const {
  return kind == EGacha::Tank ? ETutorialStep::FirstTankDraw : ETutorialStep::FreeDraw;
}

// ---- Paying

int Gacha::FreePerDay() const {
  return config.*terms.freePerDay;
}
int Gacha::FreeLeft() const {
  // The limit comes from the config and the used count from the record, so a lowered limit could
  // otherwise give a negative number.
  return std::max(0, FreePerDay() - counters.*terms.freeUsed);
}
int Gacha::AdsPerDay() const {
  return config.*terms.adsPerDay;
}
int Gacha::AdsLeft() const {
  return std::max(0, AdsPerDay() - counters.*terms.adsUsed);
}
DataTypeResource Gacha::Ticket() const {
  return {RES_type::TicketPlayMode, terms.ticketId};
}
int Gacha::Tickets() const {
  return DataManager::Instance()->GetRes(Ticket());
}
// Any count but 1 gets the price of ten, which is why only 1 and 10 may be passed.
int Gacha::Price(int count) const {
  return config.*(count == 1 ? terms.gemX1 : terms.gemX10);
}

// Every payment but Gems is priced in tickets, one for each pull. Free and Ad must therefore be
// dealt with before this is called, as CanPay and Pay do.
DataResource Gacha::Cost(EPayment payment, int count) const {
  return payment == EPayment::Gems ? Wallet::Gems(Price(count)) : DataResource{.type = Ticket(), .amount = count};
}

// Settles the ten-pull buttons first, where tickets for all ten replace the gem button, and then
// the single pull. free is decided before ticket, and ticket before gems, because each later flag
// depends on the earlier ones.
PullOffer Gacha::Offer(EPullLayout layout) const {
  const bool sellsForGems = layout != EPullLayout::WithoutGems;
  PullOffer offer;
  offer.ticketX10 = CanPay(EPayment::Ticket, 10);
  offer.gemsX10 = sellsForGems && !offer.ticketX10;
  offer.free = layout != EPullLayout::DrawScreen && FreeLeft() > 0;
  offer.ticket = !offer.free && Tickets() > 0;
  if (layout == EPullLayout::DrawScreen || layout == EPullLayout::Shop) {
    offer.ad = true;
    // In the shop a free pull hides the ticket, so gems appear beside it: with 1 free pull and 3
    // tickets the player sees free, ad and gems. Once the free pull is used, the ticket takes the
    // place of gems.
    offer.gems = !offer.ticket;
  } else if (!offer.free && !offer.ticket) {
    // With no free pull or ticket, a Tab player who can't afford one pull gets the ad while ads
    // are left. Without any, the gem button is shown although he can't pay, so gems being true
    // says nothing about his balance.
    offer.ad = AdsLeft() > 0 && !(sellsForGems && CanPay(EPayment::Gems, 1));
    offer.gems = sellsForGems && !offer.ad;
  }
  return offer;
}

bool Gacha::CanPay(EPayment payment, int count) const {
  if (payment == EPayment::Free) return FreeLeft() >= count;
  if (payment == EPayment::Ad) return AdsLeft() >= count;
  return Wallet::CanPay(Cost(payment, count));
}

bool Gacha::CanPull(EPullLayout layout) const {
  const PullOffer offer = Offer(layout);
  // free and ticket are only offered when they can be used, but gems may be offered to a player
  // who lacks them, so the price is checked again.
  return offer.free || offer.ticket || (offer.gems && CanPay(EPayment::Gems, 1));
}

// Does nothing when the payment can't be made, and then `pull` isn't run either, so callers must
// not count on its effects.
void Gacha::Pay(EPayment payment, int count, const std::function<void()>& pull) const {
  if (!CanPay(payment, count)) return;
  if (payment == EPayment::Gems || payment == EPayment::Ticket) {
    Wallet::Pay(Cost(payment, count), Tag(), pull);
  } else {
    counters.*(payment == EPayment::Free ? terms.freeUsed : terms.adsUsed) += count;
    pull();
  }
  // Comes after the pull, so that the used free pull or ad and the counters moved by the draw are
  // written in one go.
  Save();
}

bool Gacha::HasNoti() const {
  return !IsLocked() && (CanPull(EPullLayout::Tab) || CanClaimMilestone());
}

// ---- Counting

int Gacha::TotalCount() const {
  return counters.*terms.totalCount;
}

// Has to run before the guarantees are checked, so that the pull itself is included. With a
// guarantee at 30 and 29 pulls counted, adding 1 brings PullsToGuarantee to 0, and the 30th pull
// is the guaranteed one. It can be const because counters is a reference.
void Gacha::AddCount(int count) const {
  for (const auto counter : {terms.weeklyCount, terms.totalCount, terms.sinceGuarantee}) counters.*counter += count;
  if (kind == EGacha::Tank) counters.tankGachaCountToGetLegend += count;
}

float Gacha::Chance() const {
  return counters.*terms.chance;
}
// The chance grows by a fixed step for each miss: from a base of 0.05 with a step of 0.01, three
// misses make it 0.08.
void Gacha::AddRate() const {
  counters.*terms.chance += config.*terms.ratePerRoll;
}
void Gacha::ResetRate() const {
  counters.*terms.chance = config.*terms.baseRate;
}
// Zero or less means that the guarantee is due; it stays due until ResetGuarantee is called.
int Gacha::PullsToGuarantee() const {
  return config.*terms.countToGuarantee - counters.*terms.sinceGuarantee;
}
void Gacha::ResetGuarantee() const {
  counters.*terms.sinceGuarantee = 0;
}

int Gacha::PullsToLegend() const {
  return config.gachaCountToGetLegendTank - counters.tankGachaCountToGetLegend;
}

void Gacha::ResetLegend() const {
  counters.tankGachaCountToGetLegend = 0;
}

std::optional<PullMilestone> Gacha::NextMilestone() const {
  // The number of claimed milestones is also the index of the next one, so they are claimed
  // strictly in order. The list of rewards needs an entry for each threshold.
  const int next = counters.*terms.milestonesClaimed;
  const std::vector<int>& milestones = config.*terms.milestones;
  if (!engine::hasIndex(milestones, next)) return std::nullopt;
  return PullMilestone{counters.*terms.weeklyCount, milestones[next], engine::at(config.*terms.milestoneRewards, next)};
}

bool Gacha::CanClaimMilestone() const {
  const auto milestone = NextMilestone();
  return milestone && milestone->IsReached();
}

void Gacha::ClaimMilestone(std::string_view where) const {
  const auto milestone = NextMilestone();
  if (!milestone || !milestone->IsReached()) return;
  // Counted as claimed before the reward is handed out, so whatever ReceiveRes sets off already
  // sees the following milestone as next. The milestone is a copy, so it still holds the reward
  // just earned. One call claims one, even if the pulls reach several.
  ++(counters.*terms.milestonesClaimed);
  Save();
  DataManager::Instance()->ReceiveRes(ETypeReceiveGiftt::popup, where, {milestone->reward});
}
