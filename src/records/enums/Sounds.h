#pragma once

#include "engine/Describe.h"

// Sounds with a name of their own; the others are chosen by number.
ENUM(EAudioClip, playerExplosion = 0, enemyExplosion, bossExplosion, tank_move, impact, BossWarning, win, lose,
     upgradeTank, evolveTank, spin, receive, pickItem, slotMachine, clickBtn, equipItem, unequipItem, packageOffer,
     enterUpgradeUI, openChestPopupShow, openChest, openChestShowReward, skillTreePopup, upgradeSkillTree, mergeTank,
     getMergeTank, unlockTank, planeFly, drawCardMiniGame, openChestMiniGame, gachaTankCard, gachaGoldCard,
     gachaGemCard, gachaOtherCard, gachaItemCard, btnCraft, showItemCraft, upgradeItem, recyclingItem, luckyDice,
     cardDeal, cardCollect, blackhole, slotDraw, slotReceive, main, selectModeUI, PvPModeUI, PvPMatchingUI, laughHaha,
     talk, HeroTalkBack, SeaBossLaugh, AllyLeaderTalk, intut_sound1, intut_sound2, intut_sound3, intut_sound4,
     intut_sound5, intut_sound6, RivalTalk, slotMachineWin, receiveBigReward, inUpgradeDrone)
