/*
 * Holds the fixed reason texts as compile-time constants and declares the builders for texts that
 * depend on a mode, event, tower, booster or key. Everything here is static, so callers need no
 * instance. The constants are character arrays, the builders return a new std::string, and
 * WinGameMode hands out some of the constants itself. The name of a constant often differs from
 * its text, so search for the text when matching a log entry with the code.
 */
#pragma once

#include <string>
#include <string_view>

#include "records/enums/Battle.h"
#include "records/enums/Events.h"
#include "records/enums/Progression.h"

// Why a player gained or spent something, as the log of resources tells it.
struct LogServer {
  // A static constexpr member is implicitly inline, so it needs no definition in a source file.
  // Two of these arrays compared with == compare addresses and not letters; turn one into a
  // std::string_view first.
  static constexpr char SecondChangeGem[] = "second_change_gem";
  static constexpr char DropItem[] = "drop_item";
  static constexpr char ChestItem[] = "chest_item";
  static constexpr char SpinNormal[] = "spin_normal";
  static constexpr char SpinSpecial[] = "spin_special";
  static constexpr char RockDrone[] = "rock_drone";
  // WinGameMode returns this for GameMode::Campain, so a change here reaches that path too.
  // AdsBonusCampaign and ChestCampaign spell the word differently in their texts, and a search for
  // one form misses the other.
  static constexpr char WinCampain[] = "win_campain";
  static constexpr char LoseCampain[] = "lose_campain";
  static constexpr char PlayCampain[] = "lose_campain";  // as the log has always known it
  static constexpr char StartDungeon[] = "start_dungeon";
  static constexpr char WinDungeon[] = "win_dungeon";
  static constexpr char LoseDungeon[] = "lose_dungeon";
  static constexpr char ResetDungeonTicket[] = "reset_dungeon_ticket";
  static constexpr char WinSecretTreasure[] = "win_secret_treasure";
  // The text carries an ending that the name doesn't show, so it can't be derived from
  // WinSecretTreasure by swapping the first word.
  static constexpr char LoseSecretTreasure[] = "lose_secret_treasure_timeout";
  static constexpr char ResetSecretTreasureTicket[] = "reset_st_ticket";
  static constexpr char ClickReceiveAllMinigameOpenChest[] = "receive_all_minigame_openchest";
  static constexpr char ClickLeaveMinigameDrawCard[] = "leave_minigame_drawcard";
  static constexpr char WinMinigameDrawCard[] = "win_minigame_drawcard";
  static constexpr char ClickRetrieveRewardMinigameDrawCard[] = "retrieve_reward_drawcard";
  static constexpr char MinigameRollDiceReward[] = "receive_minigame_rolldice";
  static constexpr char RollDice[] = "roll_dice";
  static constexpr char SlotMachine[] = "slot_machine";
  static constexpr char Minigame16Slot[] = "16_slot";
  // Written without the underscore that SlotMachine has between its words; the two texts share no
  // common stem to filter by.
  static constexpr char SpinSlotMachine[] = "spin_slotmachine";
  static constexpr char DailyRewardHalloween[] = "daily_halloween";
  static constexpr char GachaTank[] = "gacha_tank";
  static constexpr char GachaItem[] = "gacha_item";
  static constexpr char GachaItemBlue[] = "gacha_item_blue";
  // The three WatchAds texts are the gacha texts with "ads_" in front: "gacha_tank" becomes
  // "ads_gacha_tank". Keep the pairs in step when one of them changes.
  static constexpr char WatchAdsGachaTank[] = "ads_gacha_tank";
  static constexpr char WatchAdsGachaItem[] = "ads_gacha_item";
  static constexpr char WatchAdsGachaItemBlue[] = "ads_gacha_item_blue";
  static constexpr char MilestoneGachaTank[] = "milestone_gacha_tank";
  static constexpr char MilestoneGachaEquipment[] = "milestone_gacha_equipment";
  static constexpr char MilestoneGachaEquipmentBlue[] = "milestone_gacha_equipment_blue";
  static constexpr char FreeDailyCommonChest[] = "free_daily_common_chest";
  static constexpr char FindMatchPVP[] = "find_match_pvp";
  static constexpr char AutoRefreshPVPTicket[] = "auto_refresh_pvp_ticket";
  static constexpr char UpgradeUnit[] = "upgrade_tank";
  static constexpr char EvolutionUnit[] = "evo_tank";
  // Ends in an underscore, as FreeReward does, so whatever is appended needs no separator of its
  // own. BuyGold and its neighbours are complete texts.
  static constexpr char BuyPack[] = "buy_pack_";
  static constexpr char BuyGold[] = "buy_gold";
  static constexpr char FreeReward[] = "free_reward_";
  static constexpr char BuyNormalSpinTicket[] = "buy_normal_spinticket";
  static constexpr char BuyCystalBlue[] = "buy_cystal_blue";
  static constexpr char UnlockUnit[] = "unlock_tank";
  static constexpr char SpinProgress[] = "spin_progress";
  static constexpr char AdsSpin[] = "ads_spin";
  static constexpr char AdsGold[] = "ads_gold";
  // This says "unit" where UnlockUnit says "tank", so putting "ads_" before the text of UnlockUnit
  // doesn't give this one.
  static constexpr char AdsUnlockUnit[] = "ads_unlock_unit";
  static constexpr char AdsBonusLevel[] = "ads_bonus_level";
  static constexpr char AdsSecondChange[] = "ads_second_change";
  static constexpr char AdsFreeReward[] = "ads_free_reward";
  static constexpr char AdsGiftMonth[] = "ads_gift_month";
  static constexpr char AdsBonusEvent[] = "ads_bonus_event";
  static constexpr char AdsNormalSpinTicket[] = "ads_normal_spin_ticket";
  static constexpr char AdsCystalBlue[] = "ads_cystal_blue";
  static constexpr char AdsUnlockTank3D[] = "ads_unlock_tank3d";
  static constexpr char AdsBonusSecretTreasure[] = "ads_bonus_secrettreasure";
  static constexpr char AdsBonusDungeon[] = "ads_bonus_dungeon";
  static constexpr char AdsBonusCampaign[] = "ads_bonus_campaign";
  // Differs from the tower results, which contain "tower_of_trials" with underscores and a plural.
  static constexpr char AdsBonusTowerOfTrial[] = "ads_bonus_toweroftrial";
  static constexpr char AdsPlayHalloween[] = "ads_play_halloween";
  static constexpr char AdsUnlockDrone[] = "ads_unlock_drone";
  static constexpr char GiftMonth[] = "gift_month";
  static constexpr char GiftCode[] = "gift_code";
  static constexpr char Mail[] = "mail";
  static constexpr char Quest[] = "quest";
  static constexpr char Vip[] = "vip";
  static constexpr char UnlockSkillTree[] = "unlock_skill_tree";
  static constexpr char Merge[] = "merge_tank";
  static constexpr char UnlockSkin[] = "unlock_skin";
  static constexpr char UnlockGiftPackChapter[] = "gift_pack_chapter";
  static constexpr char SubPack[] = "sub_pack";
  static constexpr char BossPack[] = "boss_pack";
  static constexpr char ChapterPackFree[] = "chapter_pack_free";
  static constexpr char RemoveAds[] = "remove_ads";
  static constexpr char FreeGold[] = "free_gold";
  // Doesn't begin with "open_", so it is distinct from the texts that OpenChest makes.
  static constexpr char OpenCommanderChest[] = "commander_chest";
  static constexpr char CreateGuild[] = "create_guild";
  static constexpr char EndCommander[] = "end_commander";
  static constexpr char WinTank3D[] = "win_tank3d";
  static constexpr char RecyclingItem[] = "recycling_item";
  static constexpr char UpgradeItem[] = "upgrade_item";
  static constexpr char ChestCampaign[] = "chest_campaign";
  static constexpr char ClaimGiftStory[] = "story_gift";
  static constexpr char DailyGift[] = "daily_gift";
  static constexpr char ChangeName[] = "change_name";
  static constexpr char EnemyHalloween[] = "enemy_halloween";
  static constexpr char SpinHalloween[] = "spin_halloween";
  static constexpr char BattlePassFree[] = "battlepass_free";
  static constexpr char BattlePassPremium[] = "battlepass_premium";
  static constexpr char UnlockDrone[] = "unlock_drone";

  static std::string WinGameMode(GameMode mode);  // empty for a mode that has none
  // Halloween with a progress of 3 gives "win_halloween_progress3".
  static std::string WinEventBossSecret(EEventName event, int progress);
  static std::string WinTowerOfTrials(ETowerType tower);
  static std::string LoseTowerOfTrials(ETowerType tower);
  static std::string BuyBooster(EBoostType booster);
  // The key goes in unchanged, without lower-casing or a check: "gem" gives "buy_item_gem", and an
  // empty key leaves just the prefix.
  static std::string BuyItem(std::string_view resourceKey);
  static std::string BuyTicket(GameMode mode);
  // The same text that BuyItem would make from the key "pvp", so the log can't tell these two
  // apart.
  static std::string BuyItemShopPVP();
  static std::string Event(EEventName event);
  static std::string AdsTicket(GameMode mode);
  // Lower-cases the booster's name, whereas BuyBooster keeps it as nameOf gives it.
  static std::string AdsBooster(EBoostType booster);
  static std::string OpenChest(std::string_view what);
};
