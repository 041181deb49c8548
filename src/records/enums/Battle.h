#pragma once

#include "engine/Describe.h"

ENUM(GameMode, Campain = 0, Survival, BossMode, P1vP1, Dungeon, SecretTreasure, TowerOfTrials, Commander, GuildBoss,
     EventBossSecret, Battleship)

ENUM(GameState, MENU = 0, PLAYING, PAUSE, GAMEOVER)

// During INTROBOSS a boss shows itself, and controllers and automatic attacks wait.
ENUM(SubState, NONE = 0, INTROBOSS)

ENUM(ELevelDiff, Easy = 0, Normal, Hard)

// The result of a level, as the battle reports it and logs record it by name.
ENUM(LevelPassStatus, Play = 0, PlayRe, PlayAgain, Win, WinAgain, Lose, LoseAgain, Skip, End4Re, EndOther)

// Waves: while one enters, while its units live, until the next one enters, after the last.
ENUM(SpawnState, Spawning = 0, Watting, Counting, End)

// The towers of trials: open to all, or to one faction.
ENUM(ETowerType, TowerAll = 1, TowerNeutral, TowerDark, TowerLight)

// How much the device can draw.
ENUM(EQuality, VeryLow = 0, Low, Medium, Hight)

// The floating texts over a unit.
ENUM(TextType, DAMAGE = 0, CRIT, MISS, REGEN, EFFECT, TRUEDAMAGE, BLOCKED)
