#pragma once

#include "engine/Template.h"
#include "framework/Singleton.h"
#include "framework/store/NumberTable.h"
#include "records/DataResource.h"
#include "records/enums/Events.h"
#include "records/saved/DataCampain.h"
#include "records/saved/DataShop.h"
#include "records/saved/DataUser.h"
#include "records/StoreKeys.h"

class CommanderDataManager;
class DataBaseItemSO;
class DatabaseCharacterSO;
class DetectQuality;
class DungeonDataManager;
class GachaDataManager;
class MinigameDataManager;
class SecretTreasureDataManager;
class TowerOfTrialsDataManager;
struct DataAvatarSO;
struct DataChapterSO;
struct DataCommanderTowerSO;
struct DataDfSkin;
struct DataOther;
struct DataResSO;
struct DB_ChestSO;
struct DB_Drone_SO;
struct DB_ShopSO;
struct Receipt;

// The hub of the player's state: tanks, balances, counters, the account, and the progress in every mode. It is loaded
// when the game's scene begins, and every change is in its file before the call that makes it returns.
//
// Created before all that ask it, and after ConfigStats and CharacterManager.
class DataManager : public Singleton<DataManager> {
  DESCRIBED(DataManager)
 public:
  DataManager();
  ~DataManager() override;

  // Authored tables.
  engine::Ref<DetectQuality> detectQuality;
  std::shared_ptr<DataResSO> dbRes;
  std::shared_ptr<DataChapterSO> dbChapter;
  std::shared_ptr<DataBaseItemSO> dbItem;
  std::shared_ptr<DB_Drone_SO> dbDrone;
  std::shared_ptr<DB_ChestSO> dbChest;
  std::shared_ptr<DB_ShopSO> dbShop;
  std::shared_ptr<DataCommanderTowerSO> DBCommanderTowerSO;
  std::shared_ptr<DataAvatarSO> dbAvatar;
  std::vector<std::string> _iconStar;
  std::vector<int> levelShowLogin{4, 10, 15};  // campaign levels after which signing in is offered

  // The player's records.
  engine::OrderedMap<DataTypeResource, DataUnitRef> AllDataTankOwn;
  std::shared_ptr<DataCampain> DbCampain;
  std::shared_ptr<DataShop> dataShop;
  std::optional<DataPriceUnitPlayer> dataPriceUnitPlayer;
  const std::unique_ptr<DungeonDataManager> dungeonDataManager;
  const std::unique_ptr<SecretTreasureDataManager> secretTreasureDataManager;
  const std::unique_ptr<TowerOfTrialsDataManager> towerOfTrialsDataManager;
  const std::unique_ptr<CommanderDataManager> commanderDataManager;
  const std::unique_ptr<MinigameDataManager> minigameDataManager;
  const std::unique_ptr<GachaDataManager> gachaDataManager;

  void onCreated() override;
  void onDestroyed() override;

  const DatabaseCharacterSO& dbCharacter() const;

  // Numbers of the player that need no record of their own.
  int GetIntValue(EKeyInt key, int dfValue = 0) const;
  void SetIntValue(EKeyInt key, int value);
  std::int64_t GetLongValue(EKeyLong key, std::int64_t dfValue = 0) const;
  void SetLongValue(EKeyLong key, std::int64_t value);
  int TotalLogin() const { return GetIntValue(EKeyInt::total_login); }
  bool IsEndTut() const { return GetIntValue(EKeyInt::step_tutorial) >= static_cast<int>(ETutorialStep::StarterOffer); }
  static bool HasChangeName();
  static void SetHasChangeName(bool value);

  // Balances. Nothing here refuses to spend what isn't there, so prices are taken through Wallet.
  int GetRes(const DataTypeResource& type, int defaultValue = 0) const;
  int GetRes(RES_type kind, std::int16_t id = 0, int defaultValue = 0) const {
    return GetRes({kind, id}, defaultValue);
  }
  // Adds to a balance, or sets it. `where` tells the log why.
  void AddRes(const DataTypeResource& type, int value, std::string_view where, bool isAdd = true);
  void AddRes(std::string_view where, const std::vector<DataResource>& resources, bool isAdd = true);

  // Grants gifts of any kind and presents them on the reward screen: all, or with `none` only new tanks. The answer is
  // what there is to show, without the tanks and skins that a reward screen presents on their own.
  std::vector<DataResource> ReceiveRes(ETypeReceiveGiftt typePopup, std::string_view where,
                                       const std::vector<DataResource>& gifts, std::function<void()> hidePopupCb = {});
  // The grant alone, for those who present it later or in their own way.
  Receipt Grant(std::string_view where, const std::vector<DataResource>& gifts);
  // The tanks among gifts that the player doesn't have.
  std::vector<DataUnit> GetListUnitFromReward(const std::vector<DataResource>& gifts) const;

  // A resource as two numbers, "4_0", and back. A text that doesn't begin with two throws.
  static std::string GetParseResType(const DataTypeResource& type);
  static DataTypeResource ParseResType(std::string_view parse);

  // How things are shown; pictures by their paths. An empty one for what has none.
  std::string GetName(const DataTypeResource& type) const;
  std::string GetSprite(const DataTypeResource& type) const;
  std::string GetSprite(const DataResource& resource) const;
  std::string GetBg(const DataTypeResource& type, int star) const;
  std::string GetBg(const DataResource& resource) const;
  std::string GetIconStar(int index) const;

  // Tanks. An operation that changes a tank expects it to be owned, and checks no price.
  bool IsOwned(const DataTypeResource& tank) const;
  DataUnitRef GetOwned(const DataTypeResource& tank) const;  // throws when it isn't
  DataUnitRef GetCurrentDataUnit() const;                    // the one that goes into battle
  void SaveCurrentDataTank(const DataTypeResource& tank);
  void SaveDataTank(const DataUnitRef& tank);  // a new tank gets its default skins
  void UpgradeUnit(const DataTypeResource& tank);
  void EvolutionUnit(const DataTypeResource& tank);
  void ClaimStoryGift(const DataTypeResource& tank);
  void SetDroneToDataUnit(const DataTypeResource& tank, const DataDroneRef& drone);  // or none
  std::vector<std::uint8_t> GetDefaultSkin(const DataTypeResource& tank) const;
  // Adds to the skins that the tank has when it is unlocked.
  void SetDefaultSkin(const DataTypeResource& tank, const std::vector<int>& skins);
  void UnlockSkin(const DataTypeResource& tank, std::uint8_t skin);  // and puts it on
  void SelectSkin(const DataTypeResource& tank, std::uint8_t skin);
  bool HasSkin(const DataTypeResource& skin) const;  // by its gift; the tank may still have to come

  // The templates and objects of units, thinned to what the device can draw.
  engine::TemplateRef LoadCharacter(const DataUnit& unit) const;
  void LoadCharacterAsync(engine::Handled& asker, const DataUnit& unit,
                          std::function<void(engine::TemplateRef)> onDone) const;
  engine::Ref<engine::Object> SpawnCharacter(const DataUnit& unit, engine::Object* parent, engine::Vec2 position) const;
  static engine::Ref<engine::Object> SpawnCharacter(std::string_view path, engine::Object* parent,
                                                    engine::Vec2 position);
  engine::Ref<engine::Object> SpawnUIUnit(const DataUnit& unit, engine::Object& hold) const;
  // Nothing happens when the holder is gone by then.
  static void SpawnUIUnitAsync(std::string path, engine::Object& hold,
                               std::function<void(engine::Ref<engine::Object>)> cb);

  int GetCurrentPower() const;
  static int GetPower(const DataUser& user, const DataUnit& tank);

  // Campaign.
  void NextLevel();  // the newest one is won; at the end of the campaign it only gets a star
  // When the campaign has grown, the next win in what was its last level opens the one after it. This opens it for
  // whoever has nothing left to win there.
  void CheckNextLevel();
  void NewtDiff(int level);
  void SetClaimChapter(std::int16_t chapter, std::uint8_t state);
  void SaveDataCampain() const;

  // The shop's day.
  bool IsClaimDailyGold(int index) const;
  void SetClaimDailyGold(int index, bool isClaim);
  int GetCountAdsGold(int index) const;
  void SetCountAdsGold(int index, std::uint8_t value, bool isAdd);
  bool HasNotiShopGoldGem() const;
  void SaveDataShop() const;
  // A newer table of tank prices takes the place of the one held.
  void GetDataPriceUnitPlayerConfig(const std::string& data);

  // Small switches.
  static bool IsDontAskAgainToday(int index);
  static void SetDontAskAgainToday(int index, bool isAsk);
  bool CanShowUILogin(int level) const;
  static void SetShowUILogin(int level);
  static bool HasViewAdsInTab(int tab);
  static void ViewAdsInTab(int tab);

  // The account. Asking for it fills in what is missing, and rates the current tank.
  DataUser& GetMyInfo();
  static std::string GetDefaultName();
  void SetSocialInfor(const std::string& name, const std::string& socialId, bool isSave = true);
  void SetName(const std::string& name, bool isSave = true);
  void SetAvatar(int avaId, int frameId, bool isSave = true);
  void SetGuildInfor(int guildId, EPermissionGuild permission, bool isSave = true);
  void SaveMyInfor() const;
  // The whole account, as the server keeps it.
  DataUser GetAllDataToPushServer();
  // Pushes the account to the server. The callback hears 1 for done, 0 for failed, and -2 when `isLimitRq` is set and
  // the last push was too recent.
  void SaveDataUser(std::function<void(int)> cb, bool isLimitRq);

  // Whether the account on the server and the one on this device have been reconciled.
  static bool HasSynchData();
  static void SetHasSynchData(bool value);
  // The callback hears 0 for failed, 1 when the server has a copy, and 2 when there is nothing to reconcile.
  void RequestSynchData(std::function<void(int, std::shared_ptr<DataUser>)> cb);
  void RequestSaveNewDataUser(std::function<void(int)> cb);
  // Puts the server's copy in the place of everything here; the scenes must be loaded anew after it. False when it is
  // damaged, and then nothing has changed, or when it couldn't all be taken over and saved.
  bool SyncData(DataUser& copy);

  void ResetDataShopOnNewDay();

 private:
  void LoadAllData();
  void LoadMyInfor();
  void LoadAllDataUnitOwn();
  void LoadCurrentDataUnit();
  void LoadDataRes();
  void LoadDataCampain();
  void LoadLongValue();
  void LoadIntValue();
  void LoadDataShop();
  void LoadDataPriceUnitPlayer();
  void SaveDataPriceUnitPlayer() const;
  void WriteTank(const DataUnit& tank) const;

  void RegisterListener();
  void RegisterNoti();
  static void RemoveNoti();
  void OnStart();
  void OnNewDay();
  void OnNewWeek();
  void OnAddRes(const DataTypeResource& type, int amount);
  bool TakeOver(DataUser& copy);
  void OnSynchData(const DataUser& newData);

  DataUser& Completed();
  DataOther GetOtherData() const;
  std::vector<DataDfSkin> GetDataDfSkin() const;
  static std::string SkinKey(const DataTypeResource& tank);
  void ReplaceTanks(const std::vector<DataUnitRef>& tanks, const std::vector<DataDfSkin>& skins);
  void ReplaceNumbers(const ByteImage& ints, const ByteImage& longs, const ByteImage& resources);

  std::shared_ptr<DataUser> _dataUser;
  DataTypeResource _myDataTank;           // which of the owned tanks is the current one
  NumberTable<std::int32_t, 3> cacheRes;  // the balances, by kind and id
  NumberTable<std::int32_t, 2> cacheIntValue;
  NumberTable<std::int64_t, 2> cacheLongValue;
};
