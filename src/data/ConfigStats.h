#pragma once

#include "data/Setting.h"
#include "framework/Singleton.h"
#include "records/enums/Battle.h"
#include "records/enums/Progression.h"
#include "records/ProjectileInfor.h"
#include "records/saved/DataUnit.h"
#include "records/tables/DataBaseCharacter.h"

struct CommanderLevelConfig;
struct DataItemAttributes;
struct DataSkillTree;
struct DB_Item;
struct DungeonLevelConfig;
struct EventLevelConfig;
struct GachaConfig;
struct MinigameConfig;
struct RewardCamnpainSO;
struct SecretTreasureLevelConfig;
struct TowerOfTrialsLevelConfig;

// The rules of the game in numbers: its settings, and every formula of combat, growth, prices and rewards. Combat is
// worked out in single precision, and each result that is a whole number is cut toward zero.
class ConfigStats : public Singleton<ConfigStats> {
  DESCRIBED(ConfigStats)
 public:
  static constexpr int cfMinChooseCardTank = 1;  // the fewest cards in a commander formation
  static constexpr int cfMaxChooseCardTank = 5;
  static constexpr int LEVEL_IN_CHAPTER = 8;
  static constexpr int MAX_LEVEL_PLAYER = 110;  // of a tank; a merged one goes on from there
  static constexpr int LEVEL_PER_EVO = 11;
  static constexpr int MOST_STARS = MAX_LEVEL_PLAYER / LEVEL_PER_EVO;  // of a tank; the last levels bring none
  static constexpr float HP_PER_EVO = 0.1f;                            // growth at the end of each 11 levels
  static constexpr float DAME_PER_EVO = 0.1f;

  // Settings.
  static constexpr Setting<int> MaxLevelCampain{"cf_max_level_campain", 304};
  static constexpr Setting<bool> limitBack{"limit_back", false};
  static constexpr Setting<bool> soundEnable{"cf_sound_enable", true};
  static constexpr Setting<int> RateDropTicketDungeon{"cf_rate_drop_ticket_dungeon", 30};
  static constexpr Setting<int> RateDropTicketSecretTreasure{"cf_rate_drop_ticket_secrettreasure", 30};
  static constexpr Setting<int> IncreaseRateDropRedCrystal{"cf_increase_rate_drop_redcystal", 3};  // percent
  static constexpr Setting<bool> NotiGameMode{"cf_noti_gamemode", true};
  static constexpr Setting<std::string> promoData{"cf_data_promo",
                                                  R"([{"type":24,"active":1,"lv":[3,10,13],"pos":[10]}])"};
  static constexpr Setting<bool> cfUseTimeOnline{"cf_use_time_online", true};
  static constexpr Setting<int> cfTimeRequestEvent{"cf_time_request_event", 7200};  // seconds
  static constexpr Setting<int> StateRequestPVP{"cf_state_request_pvp", 1};
  // A campaign level, in spite of its name.
  static constexpr Setting<int> cfRpMilitaryRankUnlockPVP{"cf_military_rank_pvp", 12};
  static constexpr Setting<int> cfRpLevelUnlockPVP{"cf_military_level_pvp", 12};
  static constexpr Setting<EMilitaryRank> cfRpMilitaryRankUnlockDungeon{"cf_military_rank_dungeon",
                                                                        EMilitaryRank::PRIVATE};
  static constexpr Setting<EMilitaryRank> cfRpMilitaryRankUnlockSecretTreasure{"cf_military_rank_secret_treasure",
                                                                               EMilitaryRank::PRIVATE};
  static constexpr Setting<EMilitaryRank> cfRpMilitaryRankUnlockRollDice{"cf_military_rank_roll_dice",
                                                                         EMilitaryRank::PRIVATE};
  static constexpr Setting<EMilitaryRank> cfRpMilitaryRankUnlockDrawCard{"cf_military_rank_draw_card",
                                                                         EMilitaryRank::CADET};
  static constexpr Setting<EMilitaryRank> cfRpMilitaryRankUnlockSlotMachine{"cf_military_rank_slot_machine",
                                                                            EMilitaryRank::PRIVATE};
  static constexpr Setting<EMilitaryRank> cfRpMilitaryRankUnlockOpenChest{"cf_military_rank_open_chest",
                                                                          EMilitaryRank::CADET};
  static constexpr Setting<int> cfLvUnlockBattleship{"cf_level_unlock_battleship", 40};
  static constexpr Setting<int> cfRateHpNAtk{"cf_rate_hp_atk", 100};  // percent, of all but the player's tanks
  static constexpr Setting<bool> cfShowBanner{"cf_show_banner", true};
  static constexpr Setting<int> cfLevelShowAdsFull{"cf_level_show_ads_full", 4};
  static constexpr Setting<std::string> cfTankCardPerGacha{"cf_tank_card_per_gacha", "[]"};
  static constexpr Setting<int> cfEnableTank3D{"cf_enable_tank3d", 0};
  static constexpr Setting<std::string> cfDetectMemorySize{"cf_detect_memory_size", "3000,5000,9000,16000"};  // MB
  static constexpr Setting<int> cfTypeGacha{"cf_type_gacha", 0};
  static constexpr Setting<int> cfDB_Level{"cf_db_level", 1};
  static constexpr Setting<int> cfControllerType{"cf_controller_type", 0};
  static constexpr Setting<int> cfSlerpValueChangeBarrel{"cf_slerp_value_barrel", 10};  // percent
  static constexpr Setting<int> cfGenMapType{"cf_gen_map_type", 1};
  static constexpr Setting<int> cfGenMapCamnpain{"cf_gen_map_camnpain", 1};
  static constexpr Setting<std::string> cfVerGuild{"cf_ver_guild", "-1"};
  static constexpr Setting<EMilitaryRank> cfRpMilitaryRankUnlockGuild{"cf_military_rank_guild",
                                                                      EMilitaryRank::FIRST_LIEUTENANT};
  static constexpr Setting<int> cfTypeSpawnItem{"cf_type_spawn_item", 1};
  static constexpr Setting<int> cfMoveForwardRate{"cf_move_forward_rate", 180};  // percent
  static constexpr Setting<int> cfMoveBackwardRate{"cf_move_backward_rate", 180};
  static constexpr Setting<int> cfTutorial{"cf_tutorial", 1};
  static constexpr Setting<std::string> cfStatsEnemyBoss{"cf_stats_enemyboss", ""};
  static constexpr Setting<int> cfTimeOutLevel{"cf_timeout_level", 4};
  static constexpr Setting<int> cfTimeOutLimit{"cf_timeout_limit", 180};  // seconds; 0: none

  // Authored tables.
  std::shared_ptr<DungeonLevelConfig> dungeonLevelConfig;
  std::shared_ptr<SecretTreasureLevelConfig> secretTreasureLevelConfig;
  std::shared_ptr<TowerOfTrialsLevelConfig> towerOfTrialsLevelConfig;
  std::shared_ptr<CommanderLevelConfig> commanderLevelConfig;
  std::shared_ptr<MinigameConfig> minigameConfig;
  std::shared_ptr<GachaConfig> gachaConfig;
  std::shared_ptr<EventLevelConfig> _eventLevelConfig;
  std::shared_ptr<RewardCamnpainSO> dbRewardCamnpain;
  std::vector<std::string> levelABTest;  // paths of campaign level sets
  std::vector<int> stepUpgradeGold;      // for each 11 levels of a tank

  // Settings that are read once, at the start of the run.
  int ControllerType = 0;
  float SlerpValueChangeBarrel = 0.1f;  // 0.01 to 1
  int GenMapType = 1;
  int TypeSpawnItem = 1;
  DB_StatsEnemyNBoss DbStatsEnemyNBoss;

  void onStarted() override;
  void SetControllerType() { ControllerType = cfControllerType; }
  void SetSlerpValueChangeBarrel();
  void SetGenMapType() { GenMapType = cfGenMapType; }
  void SetTypeSpawnItem() { TypeSpawnItem = cfTypeSpawnItem; }
  // Takes and keeps other tables for the growth of bosses and enemies; a text that can't be read changes nothing.
  void SetConfigStatsEnemyBoss(const std::string& config);
  // The path of the set of campaign levels that this player's A/B test group has.
  std::string GetDbLevelCampain() const;

  // What a battle keeps from its start to its end.
  struct BattleConfig {
    float MoveBackwardRate = 1.8f;
    float MoveForwardRate = 1.8f;
    bool CfShowBanner = true;
    int CfLevelShowAdsFull = 4;
  };
  static BattleConfig GetConfig();

  // One hit. The longer a streak without a miss or a critical hit, the likelier the next one; a miss is drawn first.
  static DataCBAttack CalculatorDamage(const Stats& target, const ProjectileInfor& shot);
  static bool IsMiss(const Stats& target, const ProjectileInfor& shot);
  static float GetDodgeChance(const Stats& target, const ProjectileInfor& shot);
  static int DmgOnhit(const Stats& target, const ProjectileInfor& shot, bool& isCrit);
  static bool isCritDamage(const ProjectileInfor& shot);
  static int GetDamageAmor(const Stats& target, const ProjectileInfor& shot);
  static int GetDamageCrit(int dmg, const ProjectileInfor& shot);
  static int GetDamage(const ProjectileInfor& shot) { return shot.damage; }
  // Whether a shot may kill at once, whether its luck lets it, and whether the target is weak enough for it.
  static bool isKillInstantly(const ProjectileInfor& shot);
  static bool KillInstantly(const ProjectileInfor& shot);
  static bool OnKillThresold(const ProjectileInfor& shot, int health, const Stats& target);
  // What a hidden stat of the shot adds by chance, as a share of the damage; a boss has a share of its own.
  static int SideDamage(const ProjectileInfor& shot, int damage, EHiddenSkill kind, RES_type target);
  // A share of the damage that armour can't lessen, given with this chance.
  static int GetTrueDamage(float dmgIncoming, float amount, float rate);

  // All effects of a kind, and the first of them. Nothing when the map has none.
  static const HiddenStatsList* GetHiddenStats(const HiddenStatsMap& map, EHiddenSkill kind);
  static const HiddenStats* FirstOf(const HiddenStatsMap& map, EHiddenSkill kind);
  // What all effects of a kind add to a value.
  static float SetTankHiddenStats(const HiddenStatsMap& map, EHiddenSkill kind, float baseValue);

  // A unit's numbers at its level.
  static int EffectiveLevel(const DataUnit& unit, const DataBaseCharacter& character);
  static int EffectiveEvolution(const DataUnit& unit, const DataBaseCharacter& character);
  static Stats GetUnitStats(const DataUnit& unit);
  static Stats GetUnitStats(const DataUnit& unit, const DataBaseCharacter& character);
  static Stats GetStatsEnemy(const DataUnit& unit, ELevelDiff diff);
  static Stats GetStatsEnemy(const DataTypeResource& type, int level, float rateHp, float rateDmg);
  static std::vector<Stats> GetEnemyStatsInWave(const std::vector<DataTypeResource>& types, int level, float rateHp,
                                                float rateDmg);

  // The stats of a tank with all that it wears and that its player has earned. With boosters, this call uses them up.
  static Stats GetStats(const DataUnit& unit, int vip, const DataSkillTree* skillTree,
                        const HiddenStatsList& factionStats, bool applyBoost);
  static Stats GetPlayerStats(const DataUnit& unit, bool applyBoost);
  static void GetItemStats(Stats& stats, const Stats& base, const std::vector<DataItemRef>& items);
  // The two parts of that: what an item adds by itself, and what it adds to wear several of a set.
  static void AddItem(Stats& stats, const Stats& base, const DataItem& item);
  static void AddSets(Stats& stats, const Stats& base, const std::vector<DataItemRef>& items);
  static std::vector<DataItemAttributes> GetItemAttributes(const DB_Item& dbItem, const DataItem& item);
  static float SumAttributesValue(EItemAttributes type, float a, float b);
  static void AddAttributes(Stats& stats, EItemAttributes type, float value);
  static void AddHiddenStats(Stats& stats, const Stats& base, const HiddenStatsRef& hiddenStats);
  // One number for how strong it is.
  static int GetPower(const Stats& stats);
  static int GetPowerItem(const DataItem& item);
  static int GetPowerItem(const DataItem& item, const DB_Item& dbItem);

  // Growing a tank.
  static int ConvertLvToEvolution(int level) { return level / LEVEL_PER_EVO + 1; }
  static bool CheckEvolution(const DataUnit& unit);     // the next step is an evolution
  static bool HasEvolutionAhead(const DataUnit& unit);  // that, or a later one
  static bool CheckCanMerge(const DataUnit& unit, const std::vector<DataTypeResource>& targets);
  static DataResource GetPriceUpgrade(const DataUnit& unit);
  static int GetPriceUpgrade(int level, int mix);      // in gold
  static int GetPriceEvolution(const DataUnit& unit);  // in cards
  static DataResource GetPriceUnlock(const DataUnit& unit);

  // What a campaign win gives. `isNewReward` asks for the reward of a first win, even if the level was won before.
  static std::vector<DataResource> GetRewardWinCampain(int level, ELevelDiff diff, bool isNewReward);
  static std::vector<DataResource> GetRewardChestCampaign(int chapter, int state);
  // The gold that the first tank still lacks for its first evolution, when the second level is won.
  static int GetGoldBonusTutorial(int level, ELevelDiff diff);
};
