/*
 * Collects click names that are complete as they stand, followed by functions for those with a
 * part known only at run time. The constants are usable at compile time and the functions return
 * new strings, so nothing here has state or an order of calls. Several values begin with another
 * whole value, so logged names should be compared in full and not by their beginning.
 */
#pragma once

#include <string>
#include <string_view>

#include "records/enums/Battle.h"
#include "records/enums/Packs.h"
#include "records/enums/Progression.h"

// Names of clicks; some are also places from which a rewarded ad is asked for.
struct LogFirebase {
  // This name and the next two share a beginning, and the last word tells which answer was chosen:
  // ads, no or gem.
  static constexpr char ClickAdsSecondChange[] = "click_second_change_ads";
  static constexpr char ClickNoSecondChange[] = "click_second_change_no";
  static constexpr char ClickGemSecondChange[] = "click_second_change_gem";
  static constexpr char Clickx4OnWin[] = "click_x4_win";
  // The four spin names fit the pattern of LogEvent::ClickSpin, so ClickSpin("free") gives the
  // same text as ClickFreeSpin.
  static constexpr char ClickAdsSpin[] = "click_spin_ads";
  static constexpr char ClickTicketSpinNormal[] = "click_spin_normal";
  static constexpr char ClickTicketSpinSpecial[] = "click_spin_special";
  static constexpr char ClickFreeSpin[] = "click_spin_free";
  static constexpr char ClickWatchAdsGold[] = "click_ads_gold";
  // The doubled reward has a separate name for each of four modes, while the x4 name above doesn't
  // tell the mode.
  static constexpr char Clickx2OnWinCampaign[] = "click_x2_win_campaign";
  static constexpr char Clickx2OnWinDungeon[] = "click_x2_win_dungeon";
  static constexpr char Clickx2OnWinSecretTreasure[] = "click_x2_win_secrettreasure";
  static constexpr char Clickx2OnWinTowerOfTrial[] = "click_x2_win_toweroftrial";
  static constexpr char ClickUpgradeUi[] = "click_upgrade_ui";
  static constexpr char ClickSelectInMain[] = "click_select_in_main";
  static constexpr char ClickTabUpgrade[] = "click_tab_upgrade";
  static constexpr char ClickTabWeapon[] = "click_tab_weapon";
  static constexpr char ClickTabSkin[] = "click_tab_skin";
  static constexpr char ClickTabStory[] = "click_tab_story";
  // The value leaves out the word Unit, as do the next two. It is also the beginning of
  // click_upgrade_ui, which is a different click.
  static constexpr char ClickUpgradeUnit[] = "click_upgrade";
  static constexpr char ClickEvolutionUnit[] = "click_evolution";
  static constexpr char ClickUnlockUnit[] = "click_unlock";
  static constexpr char ClickSelectInUpgrade[] = "click_select_in_upgrade";
  static constexpr char ClickAutoSelectItem[] = "click_auto_equip";
  // The value is spelled differently from the name, so search logged data for click_auto_unquip.
  static constexpr char ClickAutoUnSelectItem[] = "click_auto_unquip";
  static constexpr char ClickAdsUnlockUnit[] = "click_ads_unlock_unit";
  static constexpr char ClickListChapter[] = "click_list_chapter";
  static constexpr char PlayGame[] = "play_game";
  static constexpr char Win[] = "win";
  static constexpr char Lose[] = "lose";
  // Stands alone without a suffix, while LogEvent::Replay adds an underscore and the caller's
  // text.
  static constexpr char Replay[] = "replay";
  // The values of the four constants from ClickShopPack on begin with this one, so counting by
  // prefix would mix them in.
  static constexpr char ClickShop[] = "click_shop";
  static constexpr char ClickSpinUi[] = "click_spin_ui";
  static constexpr char ClickBackHome[] = "click_back_home";
  static constexpr char ClickShopPack[] = "click_shop_pack";
  static constexpr char ClickShopGoldGem[] = "click_shop_goldgem";
  static constexpr char ClickShopChest[] = "click_shop_chest";
  static constexpr char ClickShopMiscItem[] = "click_shop_misc_item";
  static constexpr char ClickQuickPlay[] = "click_quick_play";
  static constexpr char ClickLevelPlay[] = "click_level_play";
  static constexpr char ClickPlusGoldGem[] = "click_plus_gold_gem";
  static constexpr char ClickPlusCrystalBlue[] = "click_plus_crystal_blue";
  static constexpr char ClickMail[] = "click_mail";
  static constexpr char ClickQuestUi[] = "click_quest_ui";
  static constexpr char ClickBattlePassUi[] = "click_battlepass_ui";
  static constexpr char ClickVipUi[] = "click_vip_ui";
  static constexpr char ClickMilitaryUi[] = "click_military_ui";
  static constexpr char ClickSkillTree[] = "click_skilltree";
  static constexpr char ClickAllTank[] = "click_all_tank";
  // The value says merger where the name says awakening; logged data holds only the value.
  static constexpr char ClickAwakeningTank[] = "click_merger_tank";
  static constexpr char ClickFanpage[] = "click_fanpage";
  static constexpr char ClickremoveAds[] = "click_removeads";
  static constexpr char ClickSelectSkin[] = "click_select_skin";
  static constexpr char ClickCraftItem[] = "click_craft_item";
  static constexpr char ClickGiftMonth[] = "click_giftmonth";
  static constexpr char ClickProfile[] = "click_profile";
  static constexpr char ClickChat[] = "click_chat";
  static constexpr char ClickTankMain[] = "click_tank_main";

  // The functions from here on put a value into the name, so they can't be constants like those
  // above.
  static std::string ClickWatchAdsBooster(EBoostType booster);
  static std::string ClickWatchAdsTicket(GameMode mode);
  static std::string ClickXUnlockUnit(std::string_view x);
  static std::string ClickPlusEvolutionPlayer(int x);
  static std::string ClickPlayBtn(std::string_view where);
  static std::string ClickMiniGame(std::string_view where);
  static std::string ClickBtnPackMain(PackType pack);
};
