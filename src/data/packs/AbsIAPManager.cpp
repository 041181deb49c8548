/*
 * Holds the rules about packs that need no state of their own and are built on the virtual methods
 * of the interface.
 */
#include "data/packs/AbsIAPManager.h"

#include "records/Clamped.h"
#include "records/tables/DB_Event.h"

GameManager::Event<const PackOrder&> AbsIAPManager::OnBuyPack;

engine::Ref<AbsIAPManager> AbsIAPManager::Find() {
  const auto game = GameManager::Instance();
  return game ? game->GetManager<AbsIAPManager>(EManager::IAP) : nullptr;
}

void AbsIAPManager::OfferDuring(PackType type, const DB_Event& event) {
  const PackData* const pack = GetPromoData(type);
  // Event times are in milliseconds, the show time in seconds. A show time longer than the event
  // moves the activation ahead of the start, so that both end together: for an event from second
  // 10000 to 13600 and a show time of 7200, it is second 6400.
  if (pack) SetTimeActive(type, std::min(event.startTime, event.CloseTime() - pack->showTime * 1000));
}

bool AbsIAPManager::CanClaimPackChapter(const DB_PackChapter& row) const {
  return row.IsUnlocked() && !IsClaimPackChapter(row.idx);
}

bool AbsIAPManager::CanClaimPackBoss(PackType type, const DB_BossPackGift& boss) const {
  return GetNumOfPurchase(type) > 0 && boss.IsCleared() && !IsClaimPackBoss(type, boss.id);
}

std::vector<DataResource> AbsIAPManager::GetRewardPackEvolution(const PackData& data, int idx,
                                                                const DataTypeResource& typeEvo) {
  // This is a copy, so the swap below leaves the catalogue as it is. Only the type changes; the
  // amount of cards stays.
  std::vector<DataResource> gifts = Clamped(data.groupData, idx).gifts;
  for (DataResource& gift : gifts) {
    if (gift.type.resType == RES_type::Evolution_Player) gift.type = typeEvo;
  }
  return gifts;
}
