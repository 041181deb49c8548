#include "gacha/pulls/Gacha.h"

#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/Wallet.h"
#include "engine/At.h"
#include "framework/store/SaveTogether.h"
#include "gacha/pulls/GachaConfig.h"
#include "gacha/pulls/GachaDataManager.h"
#include "sdk/analytics/LogServer.h"

// Which fields of the config and of the record belong to a gacha.
struct Gacha::Terms {
  const char *tag, *adsPlacement;
  std::int16_t ticketId;
  int levelToPass;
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
  static constexpr std::array<Terms, 3> All{{{LogServer::GachaTank,
                                              LogServer::WatchAdsGachaTank,
                                              6,
                                              2,
                                              &C::gemGachaTankX1,
                                              &C::gemGachaTankX10,
                                              &C::freeGachaTankPerDay,
                                              &C::freeAdsGachaTankPerDay,
                                              &C::gachaCountToGetEpicTank,
                                              &C::baseGachaTankRate,
                                              &C::cummulativeGachaTankRatePerRoll,
                                              &C::gachaTankMilestoneWeekly,
                                              &C::gachaTankMilestoneRewardWeekly,
                                              &D::cummulativeRateGachaTank,
                                              &D::freeGachaTankUsed,
                                              &D::freeAdsGachaTankUsed,
                                              &D::weeklyGachaTankCount,
                                              &D::totalGachaTankCount,
                                              &D::tankGachaCountToGetEpic,
                                              &D::weeklyGachaTankMileStoneClaimed},

                                             {LogServer::GachaItem,
                                              LogServer::WatchAdsGachaItem,
                                              7,
                                              3,
                                              &C::gemGachaEquipmentX1,
                                              &C::gemGachaEquipmentX10,
                                              &C::freeGachaItemPerDay,
                                              &C::freeAdsGachaItemPerDay,
                                              &C::gachaCountToGetEpicEquipment,
                                              &C::baseGachaEquipmentRate,
                                              &C::cummulativeGachaEquipmentRatePerRoll,
                                              &C::gachaEquipmentMilestoneWeekly,
                                              &C::gachaEquipmentMilestoneRewardWeekly,
                                              &D::cummulativeRateGachaEquipment,
                                              &D::freeGachaItemUsed,
                                              &D::freeAdsGachaItemUsed,
                                              &D::weeklyGachaItemCount,
                                              &D::totalGachaItemCount,
                                              &D::itemGachaCountToGetEpic,
                                              &D::weeklyGachaItemMileStoneClaimed},

                                             {LogServer::GachaItemBlue,
                                              LogServer::WatchAdsGachaItemBlue,
                                              10,
                                              3,
                                              &C::gemGachaEquipmentBlueX1,
                                              &C::gemGachaEquipmentBlueX10,
                                              &C::freeGachaItemBluePerDay,
                                              &C::freeAdsGachaItemBluePerDay,
                                              &C::gachaCountToGetBlueEquipment,
                                              &C::baseGachaEquipmentBlueRate,
                                              &C::cummulativeGachaEquipmentBlueRatePerRoll,
                                              &C::gachaEquipmentBlueMilestoneWeekly,
                                              &C::gachaEquipmentBlueMilestoneRewardWeekly,
                                              &D::cummulativeRateGachaBlueEquipment,
                                              &D::freeGachaItemBlueUsed,
                                              &D::freeAdsGachaItemBlueUsed,
                                              &D::weeklyGachaItemBlueCount,
                                              &D::totalGachaItemBlueCount,
                                              &D::itemGachaCountToGetBlue,
                                              &D::weeklyGachaItemBlueMileStoneClaimed}}};
  return engine::at(All, static_cast<int>(kind));
}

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
bool Gacha::IsLocked() const {
  return DataManager::Instance()->DbCampain->Level <= LevelToPass();
}
int Gacha::LevelToPass() const {
  return terms.levelToPass;
}
ETutorialStep Gacha::TutorialStep() const {
  return kind == EGacha::Tank ? ETutorialStep::FirstTankDraw : ETutorialStep::FreeDraw;
}

// ---- Paying

int Gacha::FreePerDay() const {
  return Config().*terms.freePerDay;
}
int Gacha::FreeLeft() const {
  return std::max(0, FreePerDay() - Record().*terms.freeUsed);
}
int Gacha::AdsPerDay() const {
  return Config().*terms.adsPerDay;
}
int Gacha::AdsLeft() const {
  return std::max(0, AdsPerDay() - Record().*terms.adsUsed);
}
DataTypeResource Gacha::Ticket() const {
  return {RES_type::TicketPlayMode, terms.ticketId};
}
int Gacha::Tickets() const {
  return DataManager::Instance()->GetRes(Ticket());
}
int Gacha::Price(int count) const {
  return Config().*(count == 1 ? terms.gemX1 : terms.gemX10);
}

DataResource Gacha::Cost(EPayment payment, int count) const {
  return payment == EPayment::Gems ? Wallet::Gems(Price(count)) : DataResource{.type = Ticket(), .amount = count};
}

PullOffer Gacha::Offer(EPullLayout layout) const {
  const bool sellsForGems = layout != EPullLayout::WithoutGems;
  PullOffer offer;
  offer.ticketX10 = CanPay(EPayment::Ticket, 10);
  offer.gemsX10 = sellsForGems && !offer.ticketX10;
  offer.free = layout != EPullLayout::DrawScreen && FreeLeft() > 0;
  offer.ticket = !offer.free && Tickets() > 0;
  if (layout == EPullLayout::DrawScreen || layout == EPullLayout::Shop) {
    offer.ad = true;
    offer.gems = !offer.ticket;
  } else if (!offer.free && !offer.ticket) {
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

void Gacha::Pay(EPayment payment, int count, const std::function<void()>& pull) const {
  if (!CanPay(payment, count)) return;
  const SaveTogether together;
  if (payment == EPayment::Gems || payment == EPayment::Ticket) {
    Wallet::Pay(Cost(payment, count), Tag(), pull);
  } else {
    Record().*(payment == EPayment::Free ? terms.freeUsed : terms.adsUsed) += count;
    pull();
  }
  Save();
}

bool Gacha::HasNoti() const {
  return !IsLocked() && (CanPay(EPayment::Gems, 1) || Tickets() > 0 || FreeLeft() > 0);
}

// ---- Counting

int Gacha::TotalCount() const {
  return Record().*terms.totalCount;
}

void Gacha::AddCount(int count) const {
  DataGacha& record = Record();
  for (const auto counter : {terms.weeklyCount, terms.totalCount, terms.sinceGuarantee}) record.*counter += count;
  if (kind == EGacha::Tank) record.tankGachaCountToGetLegend += count;
}

float Gacha::Chance() const {
  return Record().*terms.chance;
}
void Gacha::AddRate() const {
  Record().*terms.chance += Config().*terms.ratePerRoll;
}
void Gacha::ResetRate() const {
  Record().*terms.chance = Config().*terms.baseRate;
}
int Gacha::PullsToGuarantee() const {
  return Config().*terms.countToGuarantee - Record().*terms.sinceGuarantee;
}
void Gacha::ResetGuarantee() const {
  Record().*terms.sinceGuarantee = 0;
}

std::optional<PullMilestone> Gacha::NextMilestone() const {
  const int next = Record().*terms.milestonesClaimed;
  const std::vector<int>& milestones = Config().*terms.milestones;
  if (!engine::hasIndex(milestones, next)) return std::nullopt;
  return PullMilestone{Record().*terms.weeklyCount, milestones[next],
                       engine::at(Config().*terms.milestoneRewards, next)};
}

void Gacha::ClaimMilestone(std::string_view where) const {
  const auto milestone = NextMilestone();
  if (!milestone || !milestone->IsReached()) return;
  const SaveTogether together;
  ++(Record().*terms.milestonesClaimed);
  Save();
  DataManager::Instance()->ReceiveRes(ETypeReceiveGiftt::popup, where, {milestone->reward});
}
