#pragma once
#include <cstdint>
#include <filesystem>
#include <map>
#include <string>
#include <string_view>
#include <variant>

namespace engine {

// Small values under plain keys: switches, counters, what a server last said. They are saved with the other files that
// change in the same frame.
//
// A value keeps its type: reading it as another gives `otherwise`, as does a key that isn't there. No read stores
// anything.
class Preferences {
 public:
  using Value = std::variant<std::int32_t, float, std::string>;

  // Stands in them when their file was lost: whoever tells the player of losses must learn of this one too.
  static constexpr char WereLost[] = "has_lost_data";

  // Those of the player, in the persistent folder.
  static Preferences& shared();

  explicit Preferences(std::filesystem::path file = "preferences.json");

  // Authored values for the keys that the player's file doesn't hold: a JSON object of numbers and texts,
  // fractions with a point.
  void loadSettings(std::string_view text);

  std::int32_t readInt(std::string_view key, std::int32_t otherwise) const;
  float readFloat(std::string_view key, float otherwise) const;
  std::string readText(std::string_view key, std::string_view otherwise) const;
  bool has(std::string_view key) const;

  void writeInt(std::string_view key, std::int32_t value);
  void writeFloat(std::string_view key, float value);
  void writeText(std::string_view key, std::string_view value);
  void remove(std::string_view key);

  // Puts what has changed among the files that the end of the frame saves. Costs nothing when nothing has.
  void keep();

 private:
  using Values = std::map<std::string, Value, std::less<>>;

  const Value* find(std::string_view key) const;
  void write(std::string_view key, Value value);

  std::filesystem::path file_;
  Values values_, settings_;
  bool changed_ = false;
};

}
