/*
 * Gathers compile-time constants for layers, text colours and text sizes, with helpers that work
 * on the layers. A team is turned into the layer of its units or shots, and several layers can be
 * packed into one int, a bit for each, which HasLayerIdx reads back.
 */
#pragma once

#include <initializer_list>
#include <string_view>

#include "records/enums/Units.h"

// The physics layers of the two teams, the colours in which parts of a text stand out, and how large those over a
// battle are.
struct Const {
  // Each number is also a bit position in a 32-bit mask, so it must stay within 0 to 31 and be
  // unique.
  static constexpr int Layer_Ground = 6;
  static constexpr int Layer_Player = 7;
  static constexpr int Layer_Enemies = 8;
  static constexpr int Layer_WheelPlayer = 9;
  static constexpr int Layer_WheelEnemies = 10;
  static constexpr int Layer_Explosion = 11;  // wrecks
  static constexpr int Layer_ProjectilePlayer = 12;
  static constexpr int Layer_ProjectileEnemies = 13;
  static constexpr int Layer_ShieldPlayer = 14;
  static constexpr int Layer_ShieldEnemies = 15;
  static constexpr int Layer_WorldBoundary = 19;
  static constexpr int Layer_Ranks = 20;  // where enemies queue, and the player's ram stops
  static constexpr std::string_view Tag_Ground = "Ground";

  // Six hex digits, red, green and blue, without a leading "#".
  static constexpr std::string_view COLOR_GREEN = "67E61B";
  static constexpr std::string_view COLOR_YELLOW = "FAC004";
  static constexpr std::string_view COLOR_WHILE = "FFFFFF";
  static constexpr std::string_view COLOR_SILVER = "8E8E8E";

  static constexpr float SCALE_TXT_DMG = 5;
  static constexpr float SCALE_TXT_CRIT = 6;
  static constexpr float SCALE_TXT_MISS = 4;
  static constexpr float SCALE_TXT_HEAL = 4;
  static constexpr float SCALE_TXT_EFFECT = 3;
  static constexpr float SCALE_TXT_TRUEDAMAGE = 5;
  static constexpr float SCALE_TXT_BLOCKED = 5;

  // Any team but Friendly gets the enemies' layer.
  static constexpr int GetLayerProjectile(ETeam team) {
    return team == ETeam::Friendly ? Layer_ProjectilePlayer : Layer_ProjectileEnemies;
  }
  static constexpr int GetLayerCharacter(ETeam team) { return team == ETeam::Friendly ? Layer_Player : Layer_Enemies; }
  // Layers 7 and 8 give 128 | 256 = 384. An empty list gives 0, a mask that holds no layer.
  static constexpr int GetLayerMark(std::initializer_list<int> layers) {
    unsigned mask = 0;
    // The & 31 keeps the shift within the width of the mask, and the unsigned 1 lets bit 31 be set
    // without signed overflow.
    for (const int layer : layers) mask |= 1u << (layer & 31);
    return static_cast<int>(mask);
  }
  // With the mask 384, layer 8 gives 384 >> 8 = 1, so true; layer 9 gives 0.
  static constexpr bool HasLayerIdx(int layer, int mask) { return (static_cast<unsigned>(mask) >> (layer & 31)) & 1; }
};
