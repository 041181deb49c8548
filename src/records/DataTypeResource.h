#pragma once

#include <string>

#include "records/enums/Resources.h"

// Names one thing that a player can own, spend, win or be shown: its kind, and which one of that kind.
// Authored files may write it short: "Gold", "Evolution_Player 3".
struct DataTypeResource {
  RES_type resType = RES_type::Char_Player;
  std::int16_t id = 0;

  bool operator==(const DataTypeResource&) const = default;
  bool IsSameTypeWith(const DataTypeResource& target) const { return *this == target; }

  // One number for both, as saved balances have it.
  std::uint32_t Code() const {
    return static_cast<std::uint8_t>(resType) | static_cast<std::uint32_t>(static_cast<std::uint16_t>(id)) << 8;
  }
  // Which skin of the tank `id` a kind such as SkinCharPlayer_1 gives; 0, the tank's own look, for any other kind.
  int SkinNumber() const;
  // The text key, such as "char_player_12".
  static std::string GetKeyRes(const DataTypeResource& type);
  static std::string GetKeyRes(RES_type type, std::int16_t id) { return GetKeyRes({type, id}); }

  // The families of kinds, by the start of their names.
  static bool IsItem(const DataTypeResource& type);
  static bool IsChar(const DataTypeResource& type);
  static bool IsEvolution(const DataTypeResource& type);
  static bool IsSkinUnit(const DataTypeResource& type);
  static bool IsRandomItem(const DataTypeResource& type);
};

// The kind's name as it stands in keys and file names; for a number without a name, the number.
std::string KindName(RES_type type);

template <>
const engine::ValueType& engine::valueType<DataTypeResource>();
