#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Describe.h"

ENUM(TypeSave, None = 0, Encryption)

// The player's records on this device, one a file, enciphered unless told otherwise. Anything that can be described can
// be saved. A file that was damaged is read from its last whole version.
class SaveLoadUtil {
 public:
  // False, after one error line, when the device refuses; the old file is then still whole.
  template <class T>
  static bool SaveData(const T& data, const std::string& fileName, TypeSave typeSave = TypeSave::Encryption) {
    return Save(&data, engine::valueType<T>(), fileName, typeSave);
  }
  // Nothing when there is no such file, or none that can be read.
  template <class T>
  static std::optional<T> LoadData(const std::string& fileName, TypeSave typeSave = TypeSave::Encryption) {
    std::optional<T> data;
    if (!Load([&data] { return &data.emplace(); }, engine::valueType<T>(), fileName, typeSave)) data.reset();
    return data;
  }

  // Images that their owners lay out themselves, always enciphered.
  static bool SaveDataBytes(const std::vector<std::uint8_t>& data, const std::string& fileName);
  static std::optional<std::vector<std::uint8_t>> LoadDataBytes(const std::string& fileName);

  static void DeleteFile(const std::string& fileName);

  // Whether this run has met a file of which no version was whole. What the player has then isn't all he had, so it
  // must not replace the server's copy by itself.
  static bool HasLostData();
  // How many saves the device has refused in this run.
  static int CountRefused();

  // Two bytes a unit, the lower one first.
  static std::string ToUtf16Bytes(std::string_view text);

 private:
  static bool Save(const void* data, const engine::ValueType& type, const std::string& fileName, TypeSave typeSave);
  // `fresh` gives the place to read into, once for each version that is tried.
  static bool Load(const std::function<void*()>& fresh, const engine::ValueType& type, const std::string& fileName,
                   TypeSave typeSave);
};
