/*
 * Runs two gem passes whose tiers open with progress and whose claims are saved in one file per
 * pass. Claim relies on CanClaim, which compares the tier with GetProgress and then looks at the
 * claims and, for the premium lane, at the purchase counter of the pack. hasNoti asks the same
 * question for the notification dots, so a dot and a claim can't disagree. Claims and purchases
 * post both dots anew. A received account replaces the claims in memory and on disk.
 */
#include "shop/passes/BattlePassManager.h"

#include "data/account/AccountPart.h"
#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/ListenToSync.h"
#include "data/packs/AbsIAPManager.h"
#include "engine/At.h"
#include "framework/NotiEventDispatcher.h"
#include "framework/store/LoadOrNew.h"
#include "records/saved/DataOther.h"
#include "records/saved/DataUser.h"
#include "sdk/analytics/LogServer.h"

DESCRIBE(DB_GroupGift, void, _data)
DESCRIBE(DB_GiftBattlePass, void, require, freeGifts, premiumGifts)
DESCRIBE(DB_BattlePassSO, void, _data)
DESCRIBE(BattlePassManager, engine::Component, gemChapter, gemDaily)

namespace {

const AccountPart Claims([](DataOther& account) {
  // The list is copied but its records are shared, so a claim made later also shows in the account
  // that was filled here.
  account.packBattlePasses = BattlePassManager::Instance()->listDataPack;
});

constexpr char FILE_BATTLE_PASS[] = "data_battlepass_";
// Loading at the start and the clean-up after a sync go through this list. A further pass also
// needs its own case in GetDBBattlePass and GetProgress.
constexpr std::array Passes{PackType::BattlePass1Pack, PackType::BattlePass2Pack};

// The name of the enum value is part of the file name, so renaming a pass would cut it off from
// its saved claims.
std::string fileOf(PackType pass) {
  return FILE_BATTLE_PASS + std::string(engine::nameOf(pass)) + ".thdm";
}

}

void BattlePassManager::onCreated() {
  Singleton::onCreated();
  // The account is sent to the server as soon as the game starts, and must hold the claims by then.
  for (const PackType pass : Passes) GetDataPackBattlePass(pass);

  auto& dots = NotiEventDispatcher::Instance();
  dots.RegisterCallback(ENotiEvent::Noti_BattlePass1, [this] { return hasNotiBattleGemChapter(); });
  dots.RegisterCallback(ENotiEvent::Noti_BattlePass2, [this] { return hasNotiBattleGemDaily(); });
  ListenToSync(this, &BattlePassManager::onSyncData, "CheckErr SynchData Pack BattlePass = {0}");
  // A purchase can open the premium lane of tiers already reached, so the dots are posted again
  // after it.
  AbsIAPManager::OnBuyPack->add(this, [](const PackOrder&) { posNoti(); });
}

void BattlePassManager::onDestroyed() {
  // Both callbacks hold this object's pointer and must not outlive it.
  NotiEventDispatcher::Instance().RemoveCallBack(ENotiEvent::Noti_BattlePass1);
  NotiEventDispatcher::Instance().RemoveCallBack(ENotiEvent::Noti_BattlePass2);
}

std::shared_ptr<DB_BattlePassSO> BattlePassManager::GetDBBattlePass(PackType pass) const {
  if (pass == PackType::BattlePass1Pack) return gemChapter;
  return pass == PackType::BattlePass2Pack ? gemDaily : nullptr;
}

std::shared_ptr<DataPackBattlePass> BattlePassManager::GetDataPackBattlePass(PackType pass) {
  for (const auto& data : listDataPack) {
    if (data->packType == pass) return data;
  }
  // Reached only when the pass isn't in the list yet; from then on the listed record is used and
  // the file isn't read again. The caller gets that very record and has to save what it changes. A
  // sync replaces the list, so a pointer kept from before it is out of date.
  const DataPackBattlePass fresh{.packType = pass};
  return listDataPack.emplace_back(LoadOrNew(fileOf(pass), fresh));
}

void BattlePassManager::SaveDataPackBattlePass(const DataPackBattlePass& data) const {
  SaveLoadUtil::SaveData(data, fileOf(data.packType));
}

int BattlePassManager::GetProgress(PackType pass) {
  const auto hub = DataManager::Instance();
  // Level - 1 makes a chapter count only when the level after its last one is reached. With 10
  // levels in a chapter, level 10 gives 9 / 10 = 0 and level 11 gives 10 / 10 = 1.
  return pass == PackType::BattlePass1Pack ? (hub->DbCampain->Level - 1) / ConfigStats::LEVEL_IN_CHAPTER
                                           : hub->TotalLogin();
}

bool BattlePassManager::CanClaim(PackType pass, std::int16_t tier, Lane lane) {
  // The pass must be one of the two, because for others GetDBBattlePass answers null and this line
  // dereferences it.
  if (engine::at(GetDBBattlePass(pass)->_data, tier).require > GetProgress(pass)) return false;
  if (lane == Lane::Free) return !GetDataPackBattlePass(pass)->IsFreeClaim(tier);
  const auto packs = AbsIAPManager::Find();
  // Without a pack manager a purchase can't be confirmed, so the premium lane stays closed.
  return packs && packs->GetNumOfPurchase(pass) > 0 && !GetDataPackBattlePass(pass)->IsPremiumClaim(tier);
}

bool BattlePassManager::Claim(PackType pass, std::int16_t tier, Lane lane) {
  if (!CanClaim(pass, tier, lane)) return false;
  const bool isFree = lane == Lane::Free;
  const DB_GiftBattlePass& gifts = engine::at(GetDBBattlePass(pass)->_data, tier);
  DataPackBattlePass& claims = *GetDataPackBattlePass(pass);

  // The claim is marked and saved before the gifts are granted, so a second call for the same gift
  // is already refused by CanClaim.
  isFree ? claims.ClaimFree(tier) : claims.ClaimPremium(tier);
  SaveDataPackBattlePass(claims);
  DataManager::Instance()->ReceiveRes(ETypeReceiveGiftt::popup,
                                      isFree ? LogServer::BattlePassFree : LogServer::BattlePassPremium,
                                      (isFree ? gifts.freeGifts : gifts.premiumGifts)._data);
  // Posted last, so the dots are judged with this claim already counted.
  posNoti();
  return true;
}

bool BattlePassManager::hasNoti(PackType pass) {
  const std::vector<DB_GiftBattlePass>& tiers = GetDBBattlePass(pass)->_data;
  // The ascending order lets the loop stop at the first tier out of reach. With requirements 1, 3
  // and 5 and a progress of 3, only the first two tiers are asked.
  for (std::int16_t tier = 0; tier < engine::countOf(tiers) && tiers[tier].require <= GetProgress(pass); ++tier) {
    if (CanClaim(pass, tier, Lane::Free) || CanClaim(pass, tier, Lane::Premium)) return true;
  }
  return false;
}

void BattlePassManager::posNoti() {
  NotiEventDispatcher::Instance().PostEventNoti(ENotiEvent::Noti_BattlePass1);
  NotiEventDispatcher::Instance().PostEventNoti(ENotiEvent::Noti_BattlePass2);
}

// The new claims are on disk before any old ones go.
void BattlePassManager::onSyncData(DataUser& newData) {
  listDataPack = newData.OtherData->packBattlePasses;
  // Null entries must go, because this class dereferences each record without a check.
  std::erase(listDataPack, nullptr);
  for (const auto& data : listDataPack) SaveDataPackBattlePass(*data);
  for (const PackType pass : Passes) {
    // A pass missing from the account would otherwise get its old claims back from this file at
    // the next GetDataPackBattlePass.
    if (std::ranges::count(listDataPack, pass, &DataPackBattlePass::packType) == 0)
      SaveLoadUtil::DeleteFile(fileOf(pass));
  }
}
