/*
 * Holds the player's saved state and answers for names, pictures and amounts from the shared
 * tables. On creation it sets up the tables, loads the saves and only then hands out callbacks
 * that read them. Resources and plain numbers sit in three caches keyed by number, while the
 * campaign, the shop and the unit prices are objects; changes made through the setters are written
 * back as a whole image or object. Small flags of the interface go to the preferences instead. The
 * getters rely on loading having been done.
 */
#include "data/DataManager.h"

#include <nlohmann/json.hpp>

#include "data/ConfigStats.h"
#include "data/DataChapterSO.h"
#include "data/GameManager.h"
#include "data/modes/CommanderDataManager.h"
#include "data/modes/DungeonDataManager.h"
#include "data/modes/GachaDataManager.h"
#include "data/modes/MinigameDataManager.h"
#include "data/modes/SecretTreasureDataManager.h"
#include "data/modes/TowerOfTrialsDataManager.h"
#include "data/tanks/CharacterManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "engine/At.h"
#include "engine/drawing/Picture.h"
#include "engine/Log.h"
#include "engine/Numbers.h"
#include "framework/DetectQuality.h"
#include "framework/requests/ApiManager.h"
#include "framework/store/LoadOrNew.h"
#include "records/Clamped.h"
#include "records/tables/DataAvatarSO.h"
#include "records/tables/DataBaseItemSO.h"
#include "records/tables/DataCommanderTowerSO.h"
#include "records/tables/DataResSO.h"
#include "records/tables/DB_ChestSO.h"
#include "records/tables/DB_Drone.h"
#include "records/tables/DB_ShopSO.h"
#include "sdk/app/GameRes.h"

DESCRIBE(DataManager, engine::Component, detectQuality, dbRes, dbChapter, dbItem, dbDrone, dbChest, dbShop,
         DBCommanderTowerSO, dbAvatar, _iconStar, levelShowLogin)

namespace {

constexpr char FILE_DATA_CAMPAIN[] = "data_campain.eddaa";
constexpr char FILE_DATA_RES[] = "res.ldr";
constexpr char FILE_DATA_LONGVALUE[] = "dlaadst_taime_aaa.srewd";
constexpr char FILE_DATA_INTVALUE[] = "dladradstr_taimse_aaa.srewwnd";
constexpr char FILE_DATA_SHOP[] = "hdxfsrc.fyc";
constexpr char FILE_DATA_PRICEUNIT[] = "atcpriceunit.rba";

// Counted over all levels together, so one showing uses it up for good, even if levelShowLogin
// lists several levels.
constexpr int MAX_SHOW_UI_LOGIN = 1;
constexpr int OldestVersionWithPrices = 20;

// A file that cannot be loaded becomes an empty image, so the caches are given something to load
// in either case.
ByteImage loadImage(const char* file) {
  const auto bytes = SaveLoadUtil::LoadDataBytes(file);
  return bytes ? ByteImage(bytes->begin(), bytes->end()) : ByteImage{};
}

void replaceImage(const ByteImage& image, const char* file) {
  // Nothing to store means the old file must go, or its numbers would come back at the next start.
  if (image.empty()) return SaveLoadUtil::DeleteFile(file);
  SaveLoadUtil::SaveDataBytes(image, file);
}

std::string askAgainKey(int index) {
  return "dont_ask_again_today_" + std::to_string(index);
}
std::string viewAdsKey(int tab) {
  return "has_view_ads_in_tab_" + std::to_string(tab);
}

}

DataManager::DataManager()
    : dungeonDataManager(std::make_unique<DungeonDataManager>()),
      secretTreasureDataManager(std::make_unique<SecretTreasureDataManager>()),
      towerOfTrialsDataManager(std::make_unique<TowerOfTrialsDataManager>()),
      commanderDataManager(std::make_unique<CommanderDataManager>()),
      minigameDataManager(std::make_unique<MinigameDataManager>()),
      gachaDataManager(std::make_unique<GachaDataManager>()) {}

// Defined here because deleting through unique_ptr needs the complete manager types, which the
// includes above provide.
DataManager::~DataManager() = default;

// The order matters: the tables and chapters are set up before the saves load, and the callbacks
// come last, since they read what loading has filled.
void DataManager::onCreated() {
  Singleton::onCreated();
  CharacterManager::Instance()->dbCharacter->Setup();
  dbRes->Setup();
  dbItem->Setup();
  dbChapter->GenChapter(ConfigStats::MaxLevelCampain);
  LoadAllData();
  RegisterListener();
  RegisterNoti();
  const engine::Ref<DataManager> hub = this;
  *ApiManager::player = [hub] {
    const DataUser& user = hub->Completed();
    return ApiManager::Player{user.userId, user.country, user.socialId};
  };
  // Reads through the hub each time, so it stays right when the campaign is loaded anew and
  // DbCampain points to another object.
  GameRes::player->campaignLevel = [hub] { return hub->DbCampain->Level; };
  // A resource without a name is logged by its key: an error in the log must not cost the player the gift.
  GameRes::player->nameOf = [hub](const DataTypeResource& type) {
    const bool isNamed = DataTypeResource::IsItem(type) || hub->dbRes->GetDbRes(type);
    return isNamed ? hub->GetName(type) : DataTypeResource::GetKeyRes(type);
  };
}

const DatabaseCharacterSO& DataManager::dbCharacter() const {
  return *CharacterManager::Instance()->dbCharacter;
}

// Fills each store the getters depend on. The shop and campaign methods use their objects without
// a null check, so none of them may run before this.
void DataManager::LoadAllData() {
  LoadMyInfor();
  LoadAllDataUnitOwn();
  LoadCurrentDataUnit();
  LoadDataRes();
  LoadDataCampain();
  dungeonDataManager->LoadDataDungeon();
  secretTreasureDataManager->LoadDataSecretTreasure();
  towerOfTrialsDataManager->LoadDataTowerOfTrials();
  commanderDataManager->LoadDataCommander();
  minigameDataManager->LoadDataMinigame();
  gachaDataManager->LoadDataGacha();
  LoadLongValue();
  LoadIntValue();
  LoadDataShop();
  LoadDataPriceUnitPlayer();
}

void DataManager::LoadDataRes() {
  cacheRes.load(loadImage(FILE_DATA_RES));
}

void DataManager::LoadLongValue() {
  cacheLongValue.load(loadImage(FILE_DATA_LONGVALUE));
}

void DataManager::LoadIntValue() {
  cacheIntValue.load(loadImage(FILE_DATA_INTVALUE));
}

// The default is returned only when the key has no entry; a stored 0 is a real value and wins over
// it.
int DataManager::GetIntValue(EKeyInt key, int dfValue) const {
  return cacheIntValue.get(static_cast<std::uint32_t>(key)).value_or(dfValue);
}
// Each call writes the whole cache to its file, so setting many values in a loop costs as many
// writes.
void DataManager::SetIntValue(EKeyInt key, int value) {
  cacheIntValue.set(static_cast<std::uint32_t>(key), value);
  SaveLoadUtil::SaveDataBytes(cacheIntValue.image(), FILE_DATA_INTVALUE);
}
std::int64_t DataManager::GetLongValue(EKeyLong key, std::int64_t dfValue) const {
  return cacheLongValue.get(static_cast<std::uint32_t>(key)).value_or(dfValue);
}
void DataManager::SetLongValue(EKeyLong key, std::int64_t value) {
  cacheLongValue.set(static_cast<std::uint32_t>(key), value);
  SaveLoadUtil::SaveDataBytes(cacheLongValue.image(), FILE_DATA_LONGVALUE);
}

// Swaps all three caches and their files together, so that memory and disk agree afterwards. An
// empty image deletes its file.
void DataManager::ReplaceNumbers(const ByteImage& ints, const ByteImage& longs, const ByteImage& resources) {
  cacheIntValue.load(ints);
  cacheLongValue.load(longs);
  cacheRes.load(resources);
  replaceImage(ints, FILE_DATA_INTVALUE);
  replaceImage(longs, FILE_DATA_LONGVALUE);
  replaceImage(resources, FILE_DATA_RES);
}

bool DataManager::HasChangeName() {
  return Instance()->GetIntValue(EKeyInt::has_change_name) == 1;
}
void DataManager::SetHasChangeName(bool value) {
  // The bool is stored as 1 or 0, which is what HasChangeName compares with.
  Instance()->SetIntValue(EKeyInt::has_change_name, value);
}

int DataManager::GetRes(const DataTypeResource& type, int defaultValue) const {
  return cacheRes.get(type.Code()).value_or(defaultValue);
}

void DataManager::AddRes(const DataTypeResource& type, int value, std::string_view where, bool isAdd) {
  AddRes(where, {{.type = type, .amount = value}}, isAdd);
}

// With isAdd the amounts are added to what the player has; without it they replace it. The list is
// copied because the entries to skip are removed from it.
void DataManager::AddRes(std::string_view where, const std::vector<DataResource>& resources, bool isAdd) {
  std::vector<DataResource> changes = resources;
  std::erase_if(changes, [](const DataResource& change) { return change.amount == 0; });
  // A list of nothing but zeros ends here, with no log entry, no event and no write.
  if (changes.empty()) return;
  for (const DataResource& change : changes) {
    // Read anew for each entry, so the same type listed twice adds up: 100, then 20 and 30, gives
    // 150.
    const int before = GetRes(change.type);
    // The addition stops at the limits of int, where a plain sum would overflow, which is
    // undefined.
    const int after = isAdd ? engine::addSaturated(before, change.amount) : change.amount;
    // The log gets the real difference: setting 500 over 200 logs 300, while the event below
    // carries the 500 that was passed in.
    GameRes::LogAddRes(change.type, before, after - before, where);
    // Stored before the event goes out, so a listener that asks GetRes already gets the new
    // amount.
    cacheRes.set(change.type.Code(), after);
    GameManager::OnAddRes(change.type, change.amount);
  }
  // Written once after the loop, so a reward of many parts costs a single write. Listeners run
  // before it reaches the disk.
  SaveLoadUtil::SaveDataBytes(cacheRes.image(), FILE_DATA_RES);
}

std::string DataManager::GetParseResType(const DataTypeResource& type) {
  return std::to_string(static_cast<int>(type.resType)) + "_" + std::to_string(type.id);
}

// The reverse of GetParseResType: "3_7" is kind 3 with id 7. Fields after the second are ignored.
DataTypeResource DataManager::ParseResType(std::string_view parse) {
  const std::vector<std::string> fields = engine::fieldsOf(parse, '_');
  const auto kind = engine::readWhole(fields[0]), id = fields.size() > 1 ? engine::readWhole(fields[1]) : std::nullopt;
  // The id is stored in 16 bits, so "3_70000" is refused rather than cut to another id. The kind
  // is only checked to be a whole number, not to be a known one. Callers must be ready for the
  // exception.
  if (!kind || !id || !std::in_range<std::int16_t>(*id)) {
    throw std::invalid_argument("\"" + std::string(parse) + "\" names no resource");
  }
  return {static_cast<RES_type>(*kind), static_cast<std::int16_t>(*id)};
}

std::string DataManager::GetName(const DataTypeResource& type) const {
  if (DataTypeResource::IsItem(type)) return dbItem->GetDbItem(type).GetName();
  return dbRes->At(type).name;
}

// Items take their icon from the item table and all else from the resource table, where a missing
// row gives an empty name instead of an error.
std::string DataManager::GetSprite(const DataTypeResource& type) const {
  if (DataTypeResource::IsItem(type)) return dbItem->GetDbItem(type).icon;
  const DB_Res* const res = dbRes->GetDbRes(type);
  return res ? res->icon : "";
}
std::string DataManager::GetSprite(const DataResource& resource) const {
  // An icon set on the resource itself wins over the one of its type; GetBg does the same with the
  // background.
  return resource._icon.empty() ? GetSprite(resource.type) : resource._icon;
}

std::string DataManager::GetBg(const DataTypeResource& type, int star) const {
  // Only items use the star, along with their rarity; other resources have one fixed background.
  if (DataTypeResource::IsItem(type)) return dbItem->GetBgItem(dbItem->GetDbItem(type).rarity, star);
  const DB_Res* const res = dbRes->GetDbRes(type);
  return res ? res->bg : "";
}
std::string DataManager::GetBg(const DataResource& resource) const {
  return resource._bg.empty() ? GetBg(resource.type, resource.star) : resource._bg;
}

std::string DataManager::GetIconStar(int index) const {
  return Clamped(_iconStar, index);
}

void DataManager::NextLevel() {
  // No level is left to open at the end of the campaign, so a win there adds a star to the last
  // level instead.
  if (DbCampain->Level >= ConfigStats::MaxLevelCampain) return NewtDiff(DbCampain->Level);
  GameRes::IncreaseLevel(Level_type::Normal);
  DbCampain->NextLevel();
  SaveDataCampain();
}
void DataManager::CheckNextLevel() {
  constexpr int AllStars = 3;
  const DataCampain& campaign = *DbCampain;
  // Opens the next level only when the newest one has all three stars. The list must not be empty,
  // since back is undefined then; the test on Level comes first and spares the lookup at the end
  // of the campaign.
  if (campaign.Level >= ConfigStats::MaxLevelCampain || campaign.listProgressLevel.back() < AllStars) return;
  DbCampain->OpenLevel();
  SaveDataCampain();
}
void DataManager::NewtDiff(int level) {
  DbCampain->AddStar(level, 1);
  SaveDataCampain();
}
void DataManager::SetClaimChapter(std::int16_t chapter, std::uint8_t state) {
  DbCampain->SetClaimChapter(chapter, state);
  SaveDataCampain();
}
void DataManager::LoadDataCampain() {
  DbCampain = LoadOrNew<DataCampain>(FILE_DATA_CAMPAIN);
  // Run for a loaded save as well as a new one, before anything reads the campaign.
  DbCampain->Init();
}

void DataManager::SaveDataCampain() const {
  SaveLoadUtil::SaveData(*DbCampain, FILE_DATA_CAMPAIN);
}

bool DataManager::IsClaimDailyGold(int index) const {
  return ValueOf(dataShop->stateDailyGold, index) == 1;
}
void DataManager::SetClaimDailyGold(int index, bool isClaim) {
  // ValueIn hands back a reference to the stored state, so the assignment changes dataShop itself;
  // ValueOf above only reads.
  ValueIn(dataShop->stateDailyGold, index) = isClaim;
  SaveDataShop();
}
int DataManager::GetCountAdsGold(int index) const {
  return ValueOf(dataShop->countAdsGold, index);
}
void DataManager::SetCountAdsGold(int index, std::uint8_t value, bool isAdd) {
  std::uint8_t& count = ValueIn(dataShop->countAdsGold, index);
  // The sum is made in int and cut back to 8 bits, so it wraps past 255: 250 and 10 more give 4.
  count = static_cast<std::uint8_t>(isAdd ? count + value : value);
  SaveDataShop();
}
bool DataManager::HasNotiShopGoldGem() const {
  for (int i = 0; i < engine::countOf(dbShop->dataGold); ++i) {
    // Only offers with a free daily part can raise the notice; one that is still unclaimed is
    // enough.
    if (engine::at(dbShop->dataGold, i).dailyFree > 0 && !IsClaimDailyGold(i)) return true;
  }
  return false;
}
void DataManager::LoadDataShop() {
  dataShop = LoadOrNew<DataShop>(FILE_DATA_SHOP);
}

void DataManager::SaveDataShop() const {
  SaveLoadUtil::SaveData(*dataShop, FILE_DATA_SHOP);
}

void DataManager::LoadDataPriceUnitPlayer() {
  // May leave the pointer null, which GetDataPriceUnitPlayerConfig takes to mean that there are no
  // prices yet.
  dataPriceUnitPlayer = SaveLoadUtil::LoadDispensable<DataPriceUnitPlayer>(FILE_DATA_PRICEUNIT);
}

void DataManager::SaveDataPriceUnitPlayer() const {
  // Needs a table to be there, as the pointer is followed unchecked; the call below comes right
  // after one is set.
  SaveLoadUtil::SaveData(*dataPriceUnitPlayer, FILE_DATA_PRICEUNIT);
}

void DataManager::GetDataPriceUnitPlayerConfig(const std::string& data) {
  try {
    // Parsed into a local table first, so text that throws leaves the current prices and their
    // file as they were.
    auto table = engine::fromJson<DataPriceUnitPlayer>(engine::parseJson(data, "cf_price_unit"));
    const bool isNewer =
        !dataPriceUnitPlayer || (table.verapp > OldestVersionWithPrices && table.ver != dataPriceUnitPlayer->ver);
    if (!isNewer) return;
    dataPriceUnitPlayer = std::move(table);
    SaveDataPriceUnitPlayer();
  } catch (const std::exception& error) {
    engine::Log::error(std::string("CheckErr Exception get price unit player config: ") + error.what());
  }
}

bool DataManager::IsDontAskAgainToday(int index) {
  return PrefsBase::getInt(askAgainKey(index), 0) == 1;
}
void DataManager::SetDontAskAgainToday(int index, bool isAsk) {
  // True is stored as 1 and means that the player is not to be asked, whatever the parameter's
  // name suggests.
  PrefsBase::setInt(askAgainKey(index), isAsk);
}

bool DataManager::CanShowUILogin(int level) const {
  // The levels already shown, each followed by a comma, as in "5,". The login also needs a level
  // listed in levelShowLogin, a user with no social id and a count below the limit.
  const std::string shown = PrefsBase::getString("show_ui_login", "");
  return std::ranges::count(levelShowLogin, level) > 0 && _dataUser->socialId.empty() &&
         PrefsBase::getInt("count_show_ui_login", 0) < MAX_SHOW_UI_LOGIN &&
         !engine::contains(shown, std::to_string(level) + ",");
}
void DataManager::SetShowUILogin(int level) {
  // Records the level and the count together, as CanShowUILogin checks both; call it once for each
  // showing, because a second call adds the level again.
  PrefsBase::setString("show_ui_login", PrefsBase::getString("show_ui_login", "") + std::to_string(level) + ",");
  PrefsBase::setInt("count_show_ui_login", PrefsBase::getInt("count_show_ui_login", 0) + 1);
}

bool DataManager::HasViewAdsInTab(int tab) {
  return PrefsBase::getInt(viewAdsKey(tab), 0) > 0;
}
void DataManager::ViewAdsInTab(int tab) {
  // Sets a flag rather than counting, so watching again in the same tab changes nothing.
  PrefsBase::setInt(viewAdsKey(tab), 1);
}
