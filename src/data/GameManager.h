#pragma once

#include "engine/Signal.h"
#include "framework/Singleton.h"
#include "records/enums/Ads.h"
#include "records/enums/Battle.h"
#include "records/enums/Events.h"
#include "records/enums/Quests.h"

struct DataGuild;
struct DataItem;
struct DataResource;
struct DataTypeResource;
struct DataUser;
struct DB_Item;
class ItemManager;

ENUM(EManager, Data = 0, IAP)

// A component below the game manager that is reached through it.
class IManager {
 public:
  virtual ~IManager() = default;
  virtual EManager GetManagerType() const = 0;
};

// Takes the game from its loaded scene to the main screen. Holds what the battle is, and the signals by which one part
// of the game tells the others what has happened.
//
//   GameManager::OnNewDay->add(this, &DroneManager::OnNewDay);
//   GameManager::OnNewDay();
class GameManager : public Singleton<GameManager> {
  DESCRIBED(GameManager)
 public:
  template <class... Arguments>
  using Event = engine::PerRun<engine::Signal<Arguments...>>;

  static Event<> OnStartGame;  // once a run, when everything is loaded
  static Event<> OnNewDay;     // before it, in the first run of a date
  static Event<> OnNewWeek;    // before the new day
  static Event<> OnStartGameplay;
  static Event<GameMode, LevelPassStatus, int, ELevelDiff, const std::string&> OnEndGameplay;  // level, difficulty, why
  // What a grant gives, before it is shown. Whoever keeps a kind of it that is no balance takes his, and strikes out
  // what the player has already.
  static Event<std::vector<DataResource>&> OnReceiveGifts;
  static Event<const DataTypeResource&, int> OnAddRes;
  static Event<ETaskName, int, bool> OnAddProgressTask;  // value, and whether it is added or set
  static Event<int, int> OnUnlockUnit;                   // the tanks' generation, and how many
  static Event<int, int> OnEvolutionUnit;                // the step reached, and how many
  static Event<int, int> OnUpgradeUnit;
  static Event<const DataTypeResource&, int> OnKillUnitInGameplay;
  static Event<int, ELevelDiff, bool> OnWinCampaign;  // level, and whether it had been won before
  static Event<const DataItem&> OnUpgradeItem;
  static Event<const DB_Item&, const DataItem&, bool> OnAddItem;  // whether it is the last of several
  static Event<ItemManager&, const DataItem&> OnEquipItem;
  static Event<const DataGuild&> OnJoinGuild;
  static Event<DataUser&> OnSyncData;  // the server's copy takes the place of what is on this device
  static Event<>& OnRefreshUI;

  engine::Ref<engine::Object> scene;  // what ActiveScene and OffScene switch

  GameMode gameMode = GameMode::Campain;  // of the running battle, or the last one
  GameState gameState = GameState::MENU;
  SubState subState = SubState::NONE;

  // The manager that stands for a key, as what it is; empty when there is none.
  template <class T>
  engine::Ref<T> GetManager(EManager eManager) const {
    return GetManager(eManager).as<T>();
  }

  // When a request of a type last succeeded, in Unix milliseconds; 0 is the push of the account.
  static std::int64_t GetTimestampRequest(int type);
  static void SetTimestampRequest(int type, std::int64_t value);
  static bool HasPushDataUser();
  static void SetHasPushDataUser(bool value);

  // An interstitial. The action runs when it is over, or at once when none is shown.
  static bool ShowFull(const std::string& txt, int level, std::function<void()> action, int consecutiveLose = -1);
  // A rewarded ad. The answer is that of the ad manager; after a 0 the callback hears AD_REWARD_OK or AD_REWARD_FAIL.
  static int ShowGift(int lv, const std::string& showWhere, AdCallBack cb);
  static void ShowBanner();
  static void HideBanner();

  static void LogEvent(std::string_view eventName);

  // Signs in, unless the player has done so. The callback hears of this or a later sign-in: 1 if it succeeded.
  void LoginSocial(std::function<void(int)> cb);

  // ActiveScene shows the scene with the main screen. OffScene hides the scene and all screens.
  void ActiveScene();
  void OffScene();

  void onCreated() override;
  void onStarted() override;

 private:
  void StartGame(int choosersOpen);
  void OnLoginGameDone(int status, const std::string& id, const std::string& name);
  void PosEventOnStartGame();
  engine::Ref<IManager> GetManager(EManager eManager) const;

  std::function<void(int)> OnLoginDone;  // the callback of the last LoginSocial
};
