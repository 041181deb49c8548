#pragma once

#include "engine/Describe.h"

// Every screen that can be opened.
ENUM(UIName, None = 0, Main, Shop, Event, Guild, FreeReward, Upgrade, GameplayCampain, SelectLevel, ItemInforUpgrade,
     WinCampain, LoseCampain, SecondChange, SettingInGame, Spin, PackBuySpecialSpinTicket, ReceiveGift, InputName,
     Profile, Evolution, ChestOpen, BuyNormalSpinTicket, SettingMain, Tutorial, Loading, GiftMonth, Mail,
     GameplayDungeon, WinDungeon, Quest, LoseDungeon, GameplaySecretTreasure, WinSecretTreasure, LoseSecretTreasure,
     BattlePass, SelectMode, Vip, GameplayTowerOfTrials, WinTowerOfTrials, LoseTowerOfTrials, MilitaryRank, SkillTree,
     AllTank, MergeTank, SelectTank, ChestPreview, Confirmation, BuyBooster, BuyTicket, BuyCrystalBlue,
     GameplayCommander, WinCommander, LoseCommander, SelectLevelCommander, GuildInfoView, GuildCreate, GuildList,
     GuildListPopup, GuildSetting, GuildRecruitment, GuildInfo, GuildUserInfo, GuildChangeAva, UserInfo, Chat,
     GameplayGuildBoss, WinGuildBoss, ShopCommander, ResInfor, UnlockGameMode, IntroTutorial, UIUnlockedSkill,
     CraftItem, MinigameDrawCard, MinigameSlotMachine, MinigameRollDice, MinigameOpenChest, Gacha, GachaShort,
     RankUpMilitary, BeginnerQuest, DailyGift, RateGacha, Minigame12Slot, Login, UIGamePlayBossSecret, UIHalloween,
     UIWinHalloween, GachaTab, UISelectDrone, BattleShipMode, BattleShipEndGame, GameplayBattleship,
     UIPopUpUpgradeDrone, SweepMode, Faction, SelectFaction, PackBattlePass)
