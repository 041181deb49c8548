// Who the player is, and the copy of his account that another device can take over.
#include "data/account/AccountPart.h"
#include "data/account/AccountPush.h"
#include "data/account/API_SaveDataUser.h"
#include "data/account/API_SaveNewDataUser.h"
#include "data/account/API_SynchDataUser.h"
#include "data/DataManager.h"
#include "data/GameManager.h"
#include "data/modes/CommanderDataManager.h"
#include "data/modes/DungeonDataManager.h"
#include "data/modes/GachaDataManager.h"
#include "data/modes/MinigameDataManager.h"
#include "data/modes/SecretTreasureDataManager.h"
#include "data/modes/TowerOfTrialsDataManager.h"
#include "data/ranks/MilitaryManager.h"
#include "data/ranks/SkillTreeManager.h"
#include "data/ranks/VipManager.h"
#include "data/tanks/CharacterManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "engine/Engine.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/Text.h"
#include "framework/MasterHelper.h"
#include "framework/MGTime.h"
#include "framework/requests/ApiManager.h"
#include "framework/store/LoadOrNew.h"
#include "records/saved/DataOther.h"
#include "sdk/app/GameHelper.h"
#include "sdk/app/GameRes.h"
#include "sdk/app/PrefsBase.h"

namespace {

// Keeps the account record whole and saved, packs the player's state into one record for the
// server, and puts a server copy in place of the local state. An upload starts from the completed
// record, adds the tanks and the modes' records as JSON, and goes out through SaveDataUser. A
// download runs from RequestSynchData, which decides whether there is anything to choose, to
// SyncData, which checks the copy before TakeOver replaces tanks, modes and numbers. The sync flag
// and the mark of lost data are settled together, because HasSynchData reads both.
constexpr char FILE_DATA_INFOR[] = "orinfo.eredd";
constexpr int PushRequest = 0;  // the type of request under which the time of the last push is stored

// Whether there is another copy of the account. What this very device has saved before is nothing to choose, unless
// something was lost here.
bool isToChoose(const DataUser& copy) {
  const DataUser& me = DataManager::Instance()->GetMyInfo();
  // Both ids must match, so the same user on a second device counts as another copy. With user A
  // on device 1, a copy from A and device 2 is offered, while one from A and device 1 is offered
  // only after data was lost here.
  const bool isFromHere = copy.userId == me.userId && copy.deviceId == me.deviceId;
  return !copy.userId.empty() && (!isFromHere || SaveLoadUtil::HasLostData());
}

}

void DataManager::LoadMyInfor() {
  _dataUser = LoadOrNew(FILE_DATA_INFOR, DataUser{.name = GetDefaultName()});
}
void DataManager::SaveMyInfor() const {
  DataUser kept;
  // Only what SetDataSave carries over reaches the file, so a new field of the account that should
  // survive a restart has to be handled there.
  kept.SetDataSave(*_dataUser);
  SaveLoadUtil::SaveData(kept, FILE_DATA_INFOR);
}

std::string DataManager::GetDefaultName() {
  // Nothing checks whether the name is already in use, so two players can get the same one; the
  // userId is what tells accounts apart.
  return engine::format("Player#{0:000000}", engine::Random::shared().whole(0, 1'000'000));
}

DataUser& DataManager::Completed() {
  DataUser& user = *_dataUser;
  // One missing field is enough to refresh country, device id and platform together, while a name
  // or userId that is already there stays. An unknown country becomes "default" rather than
  // staying empty, since an empty one would send every later call through the filling and saving
  // again.
  const bool isWhole = !user.name.empty() && !user.userId.empty() && !user.country.empty() && !user.deviceId.empty() &&
                       !user.platform.empty();
  if (isWhole) return user;
  const GameHelper& device = GameHelper::Instance();
  if (user.name.empty()) user.name = GetDefaultName();
  if (user.userId.empty()) user.userId = engine::newId();
  user.country = device.countryCode.empty() ? "default" : device.countryCode;
  user.deviceId = device.Identity();
  user.platform = ApiManager::Platform;
  SaveMyInfor();
  return user;
}

DataUser& DataManager::GetMyInfo() {
  DataUser& user = Completed();
  // Power and rank are worked out anew on each call and aren't saved here. Rating needs a current
  // tank that is owned, so the tanks must be loaded first, or GetOwned throws.
  user.power = GetCurrentPower();
  user.rank = MilitaryManager::Instance()->GetCurRank();
  return user;
}

void DataManager::SetSocialInfor(const std::string& name, const std::string& socialId, bool isSave) {
  _dataUser->name = name;
  // The social id becomes the userId only for an account that has none. With userId "a1", signing
  // in as "g7" changes socialId to "g7" and leaves userId at "a1", so the account keeps its
  // identity.
  if (_dataUser->userId.empty()) _dataUser->userId = socialId;
  _dataUser->socialId = socialId;
  _dataUser->platform = ApiManager::Platform;
  if (isSave) SaveMyInfor();
}
void DataManager::SetName(const std::string& name, bool isSave) {
  _dataUser->name = name;
  if (isSave) SaveMyInfor();
}
void DataManager::SetAvatar(int avaId, int frameId, bool isSave) {
  _dataUser->avaId = avaId;
  _dataUser->frameId = frameId;
  if (isSave) SaveMyInfor();
}
void DataManager::SetGuildInfor(int guildId, EPermissionGuild permission, bool isSave) {
  _dataUser->guildId = guildId;
  _dataUser->permissionGuild = permission;
  if (isSave) SaveMyInfor();
}

DataUser DataManager::GetAllDataToPushServer() {
  // This is a copy, so the fields cleared and filled below don't touch the live account.
  DataUser user = GetMyInfo();
  user.status = user.pointActivityGuild = 0;
  user.lastSave = 0;
  user.FormationPvP.reset();
  user.verApp = std::to_string(ApiManager::VersionOfApp);
  user.vip = VipManager::Instance()->dataVip->vip;
  user.lvCommon = GameRes::LevelCommon();
  user.levelCampain = DbCampain->Level;
  user.skillTree = MasterHelper::JsonSerializeObject(*SkillTreeManager::Instance()->data);
  std::vector<DataUnitRef> tanks;
  for (const auto& [type, tank] : AllDataTankOwn) tanks.push_back(tank);
  user.allUnit = MasterHelper::JsonSerializeObject(tanks);
  user.eloPvP = commanderDataManager->DbCommander->elo;
  user.formationPvP = MasterHelper::JsonSerializeObject(commanderDataManager->DbCommander->formation);
  user.otherData = MasterHelper::JsonSerializeObject(GetOtherData());
  return user;
}

DataOther DataManager::GetOtherData() const {
  DataOther other;
  other.campain = DbCampain;
  other.dungeon = dungeonDataManager->DbDungeon;
  other.secretTreasure = secretTreasureDataManager->DbSecretTreasure;
  other.towerOfTrials = towerOfTrialsDataManager->DbTowerOfTrials;
  other.shop = dataShop;
  other.vip = VipManager::Instance()->dataVip;
  other.curUnit = GetCurrentDataUnit();
  other.intValue = cacheIntValue.image();
  other.longValue = cacheLongValue.image();
  other.resValue = cacheRes.image();
  other.dfSkin = GetDataDfSkin();
  other.minigame = minigameDataManager->DbMinigame;
  other.gacha = gachaDataManager->DbGacha;
  other.faction = CharacterManager::Instance()->dataFactions;
  // These run after the fields above are set, so each part can add its own data to a record that
  // is otherwise filled.
  for (const AccountPart::Fill fill : AccountPart::All()) fill(other);
  return other;
}

std::vector<DataDfSkin> DataManager::GetDataDfSkin() const {
  std::vector<DataDfSkin> all;
  for (const DataBaseCharacter& tank : dbCharacter().dataPlayer) {
    const std::string skins = PrefsBase::getString(SkinKey(tank.resType), "");
    if (!skins.empty()) all.push_back({tank.resType.resType, tank.resType.id, skins});
  }
  return all;
}

void DataManager::SaveDataUser(std::function<void(int)> cb, bool isLimitRq) {
  if (SaveLoadUtil::HasLostData()) {  // the player has yet to choose between this account and the server's copy
    if (cb) cb(0);
    return;
  }
  if (isLimitRq && MGTime::IsRecent(GameManager::GetTimestampRequest(PushRequest), TIMESPAN_SAVE_DATAUSER)) {
    if (cb) cb(-2);
    return;
  }
  API_SaveDataUser::Instance().RequestData(
      [cb = std::move(cb)](int answer) {
        // The time is stored only after a success, so a failed push doesn't make the next limited
        // one wait.
        if (answer == 1) {
          GameManager::SetHasPushDataUser(true);
          GameManager::SetTimestampRequest(PushRequest, MGTime::GetUtcTime());
        }
        if (cb) cb(answer);
      },
      ApiManager::TimeOut);
}

bool DataManager::HasSynchData() {
  // Lost data reopens the question even when the flag is 1, so settling it takes both setting the
  // flag and forgetting the loss.
  return PrefsBase::getInt("check_synch_data", 0) == 1 && !SaveLoadUtil::HasLostData();
}
void DataManager::SetHasSynchData(bool value) {
  PrefsBase::setInt("check_synch_data", value);
}

void DataManager::RequestSynchData(std::function<void(int, std::shared_ptr<DataUser>)> cb) {
  // An account without a social id ends here too, since there is nothing to find a copy by. The
  // callback is called without a test, so it must not be empty.
  if (HasSynchData() || _dataUser->socialId.empty()) return cb(2, nullptr);
  API_SynchDataUser::Instance().RequestData(
      Completed(),
      [cb = std::move(cb)](std::shared_ptr<DataUser> copy) {
        if (!copy) return cb(0, nullptr);
        if (isToChoose(*copy)) {
          // The copy was found by this id, which the server may not repeat. Whoever takes it stays signed in.
          copy->socialId = DataManager::Instance()->GetMyInfo().socialId;
          return cb(1, std::move(copy));
        }
        SetHasSynchData(true);
        SaveLoadUtil::ForgetLostData();  // there is no other copy to choose
        cb(2, nullptr);
      },
      ApiManager::TimeOut);
}

void DataManager::RequestSaveNewDataUser(std::function<void(int)> cb) {
  API_SaveNewDataUser::Instance().RequestData(
      [cb = std::move(cb)](int answer) {
        // Any other answer leaves the flag and the mark of lost data alone, so the player can be
        // asked again.
        if (answer == 1) {
          SetHasSynchData(true);
          SaveLoadUtil::ForgetLostData();
        }
        cb(answer);
      },
      ApiManager::TimeOut);
}

bool DataManager::SyncData(DataUser& copy) {
  const bool isRead = copy.InitData() && !copy.otherData.empty();
  // Tanks that the table doesn't know are dropped before the check for an empty list. A copy with
  // tanks 0 and 99, where the table lacks 99, goes on with tank 0; one with 99 alone counts as
  // damaged.
  std::erase_if(copy.AllUnit, [this](const DataUnitRef& tank) {
    return std::ranges::count(dbCharacter().dataPlayer, tank->type, &DataBaseCharacter::resType) == 0;
  });
  if (!isRead || copy.AllUnit.empty()) {
    engine::Log::error("CheckErr SynchData: the server's copy is damaged, so nothing is replaced");
    return false;
  }
  copy.IgnoreDataSaveLocal();
  // Earlier changes are saved by themselves, because an error takes back all that isn't saved.
  if (!engine::Engine::save() && !SaveLoadUtil::HasUnreadFile()) return false;
  if (!TakeOver(copy)) return false;
  SaveLoadUtil::GiveUpUnreadFiles();
  // The account counts as reconciled only once the new state is on disk. A failed save returns
  // before the flag is set and the loss forgotten.
  if (!engine::Engine::save()) return false;
  SetHasSynchData(true);
  SaveLoadUtil::ForgetLostData();
  return true;
}

// All files change together. After an error none does, and the hub reads them again.
bool DataManager::TakeOver(DataUser& copy) {
  try {
    OnSynchData(copy);
  } catch (const std::exception& error) {
    engine::Log::error(engine::format("CheckErr SynchData DataManager = {0}", error.what()));
    // The unsaved writes must go before the reload, or LoadAllData could read a mix of old and new
    // files.
    engine::Files::forgetUnsaved();
    LoadAllData();
    return false;
  }
  // Reached only when every record was replaced, so GameManager doesn't hear of a takeover that
  // was undone.
  GameManager::OnSyncData(copy);
  return true;
}

void DataManager::OnSynchData(const DataUser& newData) {
  const DataOther& other = *newData.OtherData;
  SaveLoadUtil::SaveData(newData, FILE_DATA_INFOR);
  _dataUser->SetDataSave(newData);
  ReplaceTanks(newData.AllUnit, other.dfSkin);
  // IsOwned asks the new set here, so the tanks have to be replaced first. A current tank that was
  // filtered out or is absent gives way to the first one owned, which exists because SyncData
  // refuses a copy without tanks.
  SaveCurrentDataTank(other.curUnit && IsOwned(other.curUnit->type) ? other.curUnit->type
                                                                    : AllDataTankOwn.begin()->first);
  commanderDataManager->SynchData(newData);
  DbCampain = OrNew(other.campain);
  DbCampain->Init();
  SaveDataCampain();
  dungeonDataManager->SynchData(newData);
  secretTreasureDataManager->SynchData(newData);
  towerOfTrialsDataManager->SynchData(newData);
  minigameDataManager->SynchData(newData);
  gachaDataManager->SynchData(newData);
  dataShop = OrNew(other.shop);
  SaveDataShop();
  // Coming last, the copy's counters and balances prevail over any that the steps above may have
  // set.
  ReplaceNumbers(other.intValue, other.longValue, other.resValue);
}
