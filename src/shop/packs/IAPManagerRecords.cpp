// The saved records of the packs: claimed chapter and boss gifts, and the windows of the evolution pack.
#include "data/account/AccountPart.h"
#include "data/ConfigStats.h"
#include "data/tanks/CharacterManager.h"
#include "framework/MGTime.h"
#include "framework/store/LoadOrNew.h"
#include "records/saved/DataOther.h"
#include "records/saved/DataUser.h"
#include "shop/packs/IAPManager.h"

namespace {

// Keeps three records, each in its own file: chapter claims, boss claims and the time windows in
// which evolution packs are on offer. LoadRecords fills them from disk, each setter saves the
// record it changed, and SynchRecords replaces all three with those of a received account. The
// other methods dereference the chapter and evolution records without a check, so one of these two
// must have run first.
constexpr char FILE_DATA_PACK_CHAPTER[] = "data_pack_chapter.pppa";
constexpr char FILE_DATA_PACK_BOSS[] = "data_pack_boss.pppa";
constexpr char FILE_DATA_PACK_EVOLUTION[] = "data_pack_evolution.dixuw";

// Finds the first record whose field equals the key, and skips null entries. The answer shares
// ownership with the list, so a change made through it is a change to the listed record.
template <class Record, class Key>
std::shared_ptr<Record> recordOf(const std::vector<std::shared_ptr<Record>>& records, const Key& key,
                                 Key Record::* field) {
  const auto found =
      std::ranges::find_if(records, [&](const auto& record) { return record && (*record).*field == key; });
  return found == records.end() ? nullptr : *found;
}

const AccountPart Records([](DataOther& account) {
  const auto packs = AbsIAPManager::Find();
  // Without a manager the three fields of the account are left as they were.
  if (!packs) return;
  account.bossPack = packs->GetDataBossPack();
  account.evolutionPack = packs->GetDataEvolutionPack();
  account.chapterPack = packs->GetDataPackChapter();
});

}

void IAPManager::LoadRecords() {
  dataPackChapter = LoadOrNew<DataPackChapter>(FILE_DATA_PACK_CHAPTER);
  dataBossPack = *LoadOrNew<decltype(dataBossPack)>(FILE_DATA_PACK_BOSS);
  dataEvolutionPack = LoadOrNew<DataEvolutionPack>(FILE_DATA_PACK_EVOLUTION);
}

void IAPManager::SynchRecords(const DataUser& newData) {
  dataBossPack = newData.OtherData->bossPack;
  // A missing record is replaced here, because the next line already dereferences it.
  dataEvolutionPack = OrNew(newData.OtherData->evolutionPack);
  std::erase(dataEvolutionPack->listPackActive, nullptr);
  dataPackChapter = OrNew(newData.OtherData->chapterPack);
  SaveLoadUtil::SaveData(dataBossPack, FILE_DATA_PACK_BOSS);
  SaveLoadUtil::SaveData(*dataEvolutionPack, FILE_DATA_PACK_EVOLUTION);
  SaveLoadUtil::SaveData(*dataPackChapter, FILE_DATA_PACK_CHAPTER);
}

// ---- Claims

bool IAPManager::IsClaimPackChapter(int idx) const {
  return dataPackChapter->GetIsClaim(idx);
}

void IAPManager::SetClaimPackChapter(int idx, bool isClaim) {
  dataPackChapter->SetClaim(idx, isClaim);
  SaveLoadUtil::SaveData(*dataPackChapter, FILE_DATA_PACK_CHAPTER);
}

bool IAPManager::IsClaimPackBoss(PackType type, int idx) const {
  const auto record = recordOf(dataBossPack, type, &DataBossPack::type);
  // A boss pack without a record counts as unclaimed.
  return record && record->GetIsClaim(idx);
}

void IAPManager::SetClaimPackBoss(PackType type, int idx, bool isClaim) {
  auto record = recordOf(dataBossPack, type, &DataBossPack::type);
  // The record is created at the first claim and put into the list, so the save below includes it.
  if (!record) record = dataBossPack.emplace_back(std::make_shared<DataBossPack>(DataBossPack{.type = type}));
  record->SetClaim(idx, isClaim);
  SaveLoadUtil::SaveData(dataBossPack, FILE_DATA_PACK_BOSS);
}

// ---- Evolution windows

// After its last star a tank has no use for cards.
bool IAPManager::HasStarAhead(const DataTypeResource& cards) {
  // The id of the cards is also the id of the tank, so only the resource type is exchanged for the
  // lookup.
  return ConfigStats::HasEvolutionAhead(*CharacterManager::GetOwnedOrNew({RES_type::Char_Player, cards.id}));
}

bool IAPManager::CheckActivePackEvo(const DataEvoPackActive& data) const {
  const std::int64_t now = MGTime::GetUtcTime();
  // The start is exclusive and the end inclusive. With a ShowTimeEvoPack of 60, a window started
  // at 1000 is active from 1001 to 61000. The product is computed in 64 bits so that a long
  // duration can't overflow.
  return HasStarAhead(data.typeEvo) && data.lastTimeActive < now &&
         now <= data.lastTimeActive + std::int64_t{ShowTimeEvoPack} * 1000;
}

std::shared_ptr<DataEvoPackActive> IAPManager::GetDataEvoPackActive(const DataTypeResource& typeEvo) {
  auto& windows = dataEvolutionPack->listPackActive;
  auto window = recordOf(windows, typeEvo, &DataEvoPackActive::typeEvo);
  if (!window)
    window = windows.emplace_back(std::make_shared<DataEvoPackActive>(DataEvoPackActive{.typeEvo = typeEvo}));
  // A new or expired window starts now and keeps its idxActive. The setter finds the same shared
  // record, so the window returned below already has the new time.
  if (!CheckActivePackEvo(*window)) SetDataPackEvoActive(typeEvo, window->idxActive, MGTime::GetUtcTime());
  return window;
}

void IAPManager::SetDataPackEvoActive(const DataTypeResource& typeEvo, std::uint8_t v, std::int64_t lastTimeActive) {
  const auto window = recordOf(dataEvolutionPack->listPackActive, typeEvo, &DataEvoPackActive::typeEvo);
  // Never creates a window: for an unknown typeEvo nothing is changed or saved.
  // GetDataEvoPackActive adds its window to the list before it calls this.
  if (!window) return;
  window->idxActive = v;
  window->lastTimeActive = lastTimeActive;
  SaveLoadUtil::SaveData(*dataEvolutionPack, FILE_DATA_PACK_EVOLUTION);
}
