#include "shop/passes/BattlePassManager.h"

#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "framework/GameManager.h"
#include "framework/NotiEventDispatcher.h"
#include "framework/store/LoadOrNew.h"
#include "records/saved/DataOther.h"
#include "records/saved/DataUser.h"
#include "shop/packs/AbsIAPManager.h"

DESCRIBE(DB_GroupGift, void, _data)
DESCRIBE(DB_GiftBattlePass, void, require, freeGifts, premiumGifts)
DESCRIBE(DB_BattlePassSO, void, _data)
DESCRIBE(BattlePassManager, engine::Component, gemChapter, gemDaily)

namespace {

std::string fileOf(PackType pass) {
  return "data_battlepass_" + std::string(engine::nameOf(pass)) + ".thdm";
}

}

void BattlePassManager::onCreated() {
  Singleton::onCreated();
  auto& dots = NotiEventDispatcher::Instance();
  dots.RegisterCallback(ENotiEvent::Noti_BattlePass1, [this] { return hasNoti(PackType::BattlePass1Pack); });
  dots.RegisterCallback(ENotiEvent::Noti_BattlePass2, [this] { return hasNoti(PackType::BattlePass2Pack); });
  GameManager::OnSyncData->add(this, &BattlePassManager::onSyncData);
}

void BattlePassManager::onDestroyed() {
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
  const DataPackBattlePass fresh{.packType = pass};
  return listDataPack.emplace_back(LoadOrNew(fileOf(pass), fresh));
}

void BattlePassManager::SaveDataPackBattlePass(const DataPackBattlePass& data) const {
  SaveLoadUtil::SaveData(data, fileOf(data.packType));
}

int BattlePassManager::GetProgress(PackType pass) {
  const auto hub = DataManager::Instance();
  return pass == PackType::BattlePass1Pack ? (hub->DbCampain->Level - 1) / ConfigStats::LEVEL_IN_CHAPTER
                                           : hub->TotalLogin();
}

bool BattlePassManager::hasNoti(PackType pass) {
  const auto packs = GameManager::Instance()->GetManager<AbsIAPManager>(EManager::IAP);
  const bool isBought = packs && packs->GetNumOfPurchase(pass) > 0;
  const int progress = GetProgress(pass);
  const auto data = GetDataPackBattlePass(pass);
  const auto& tiers = GetDBBattlePass(pass)->_data;
  for (std::int16_t tier = 0; std::cmp_less(tier, tiers.size()); ++tier) {
    if (tiers[static_cast<std::size_t>(tier)].require > progress) return false;
    if (!data->IsFreeClaim(tier) || (isBought && !data->IsPremiumClaim(tier))) return true;
  }
  return false;
}

void BattlePassManager::onSyncData(DataUser& newData) {
  for (const auto& data : listDataPack) SaveLoadUtil::DeleteFile(fileOf(data->packType));
  listDataPack = newData.OtherData->packBattlePasses;
  for (const auto& data : listDataPack) SaveDataPackBattlePass(*data);
}
