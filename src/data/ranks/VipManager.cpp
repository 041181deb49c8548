/*
 * Turns VIP points into levels and answers what a level gives. The saved record holds the level
 * reached, the points left over towards the next one and the gifts claimed. It is loaded on
 * creation, replaced by a sync and written after a change.
 */
#include "data/ranks/VipManager.h"

#include "data/ListenToSync.h"
#include "engine/At.h"
#include "engine/Numbers.h"
#include "engine/Text.h"
#include "framework/store/LoadOrNew.h"
#include "records/Clamped.h"
#include "records/saved/DataOther.h"
#include "records/saved/DataUser.h"

DESCRIBE(DB_VipBonus, void, des, type, value, isPercent)
DESCRIBE(DB_Vip, void, require, value, firstGift)
DESCRIBE(VipManager, engine::Component, _dbVip, _iconVip)

namespace {
constexpr char FILE_DATA_VIP[] = "datasdfvip.vae";
}

void VipManager::onCreated() {
  Singleton::onCreated();
  // The other methods use dataVip without a null check, so it is loaded before the sync listener
  // is added.
  LoadDataVip();
  ListenToSync(this, &VipManager::OnSynchData, "CheckErr SynchData vip = {0}");
}

// The level is also the index of the next entry to fill. With requirements 100 and 200, 350 points
// at level 0 become level 2 with 50 left. At the highest level points just pile up.
void VipManager::AddVip(int point) {
  dataVip->pointVip = engine::addSaturated(dataVip->pointVip, point);
  const int highest = engine::countOf(_dbVip);
  while (dataVip->vip < highest && dataVip->pointVip >= Clamped(_dbVip, dataVip->vip).require) {
    dataVip->pointVip -= Clamped(_dbVip, dataVip->vip).require;
    ++dataVip->vip;
  }
  SaveDataVip();
}

float VipManager::GetVipBonus(int vip, EVipBonus type, float baseValue) const {
  // Here -1 gives no bonus; it doesn't stand for the player's own level.
  const DB_Vip* const level = vip > 0 ? GetDbVip(vip) : nullptr;
  if (!level) return 0;
  const auto perk = std::ranges::find(level->value, type, &DB_VipBonus::type);
  if (perk == level->value.end()) return 0;
  // A percent perk of 20 on a base of 50 adds 10; a flat one ignores the base.
  return perk->isPercent ? perk->value * baseValue / 100 : perk->value;
}

const DB_Vip* VipManager::GetDbVip(int vip) const {
  if (vip == -1) vip = dataVip->vip;
  // Level 1 is entry 0.
  return vip < 1 ? nullptr : &Clamped(_dbVip, vip - 1);
}

std::string VipManager::GetIconVip(int vip) const {
  return Clamped(_iconVip, vip);
}

bool VipManager::IsClaimFirst(int index) const {
  const auto gift = std::ranges::find(dataVip->state, index, &DataStateVip::vip);
  return gift != dataVip->state.end() && gift->state == 1;
}

void VipManager::SetClaimFirst(int index, bool isClaim) {
  auto gift = std::ranges::find(dataVip->state, index, &DataStateVip::vip);
  // Inserting can invalidate the old iterator, so the returned one is used.
  if (gift == dataVip->state.end()) gift = dataVip->state.insert(gift, {.vip = index});
  gift->state = isClaim;
  SaveDataVip();
}

bool VipManager::HasNoti() const {
  // Keeps the loop inside the table if the saved level exceeds it.
  const int reached = std::min(dataVip->vip, engine::countOf(_dbVip));
  for (int i = 0; i < reached; ++i) {
    if (!IsClaimFirst(i) && !Clamped(_dbVip, i).firstGift.empty()) return true;
  }
  return false;
}

void VipManager::LoadDataVip() {
  dataVip = LoadOrNew<DataVip>(FILE_DATA_VIP);
}

void VipManager::SaveDataVip() const {
  SaveLoadUtil::SaveData(*dataVip, FILE_DATA_VIP);
}

void VipManager::OnSynchData(DataUser& newData) {
  dataVip = OrNew(newData.OtherData->vip);
  SaveDataVip();
}
