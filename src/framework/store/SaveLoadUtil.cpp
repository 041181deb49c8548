#include "framework/store/SaveLoadUtil.h"

#include <nlohmann/json.hpp>

#include "engine/Files.h"
#include "engine/Guard.h"
#include "engine/Log.h"
#include "engine/PerRun.h"
#include "engine/Preferences.h"
#include "engine/Text.h"
#include "framework/store/EncryptionHelper.h"
#include "framework/store/SaveTogether.h"
#include "sdk/app/PrefsBase.h"

using engine::Files;
using engine::Log;

namespace {

constexpr char KeyLostData[] = "has_lost_data";

struct Store {
  Files::Changes waiting;  // for the end of a SaveTogether, or for the device to take them
  int together = 0;        // how many SaveTogether are open
  bool hasUnreadFile = false;
};
engine::PerRun<Store> store;

// Password and salt are settings of the build. A build that changes them can't read older files.
std::string setting(std::string_view key) {
  auto value = PrefsBase::getString(key, "");
  if (value.empty()) throw std::runtime_error("settings.json has no " + std::string(key));
  return value;
}

// The cipher is made before a file is touched, so that a missing setting throws here and no file counts as damaged for
// it.
struct Cipher {
  const std::string password = setting("save_password"), salt = setting("save_salt");

  auto encrypted(std::string_view bytes) const { return EncryptionHelper::Encrypt(bytes, password, salt); }
  auto decrypted(std::string_view bytes) const { return EncryptionHelper::Decrypt(bytes, password, salt); }
};

std::string fromUtf16Bytes(std::string_view bytes) {
  std::u16string units;
  for (std::size_t i = 0; i + 1 < bytes.size(); i += 2) {
    units +=
        static_cast<char16_t>(static_cast<unsigned char>(bytes[i]) | static_cast<unsigned char>(bytes[i + 1]) << 8);
  }
  return engine::toText(units);
}

bool change(const std::string& fileName, std::optional<std::string> bytes) {
  store->waiting[fileName] = std::move(bytes);
  return store->together > 0 || SaveLoadUtil::SaveWaiting();
}

bool SaveDataFS(const std::string& fileName, std::optional<std::string> bytes) {
  return bytes && change(fileName, std::move(bytes));
}

bool LoadDataFS(const std::string& fileName, const Files::Check& take) {
  if (const auto waiting = store->waiting.find(fileName); waiting != store->waiting.end()) {
    return waiting->second && take(*waiting->second);
  }
  try {
    if (Files::read(fileName, take)) return true;
    Log::information(fileName + " not exist, returning null");
  } catch (const engine::FileLost& error) {
    Log::error(error.what());
    PrefsBase::setInt(KeyLostData, 1);
    engine::Preferences::save();
  } catch (const engine::FileError& error) {
    Log::error(error.what());
    store->hasUnreadFile = true;
  }
  return false;
}

bool isKnown(TypeSave typeSave) {
  return typeSave == TypeSave::None || typeSave == TypeSave::Encryption;
}

}

SaveTogether::SaveTogether() {
  ++store->together;
}

SaveTogether::~SaveTogether() {
  if (--store->together == 0 && SaveLoadUtil::SaveWaiting()) engine::Preferences::save();
}

bool SaveLoadUtil::SaveWaiting() {
  if (store->waiting.empty()) return true;
  if (store->hasUnreadFile) return false;
  try {
    Files::save(store->waiting);
  } catch (const std::exception& error) {
    Log::error(error.what());
    return false;
  }
  store->waiting.clear();
  return true;
}

void SaveLoadUtil::DiscardWaiting() {
  store->waiting.clear();
}

bool SaveLoadUtil::HasUnsaved() {
  return !store->waiting.empty();
}

std::string SaveLoadUtil::ToUtf16Bytes(std::string_view text) {
  std::string bytes;
  for (const char16_t unit : engine::toUtf16(text)) {
    bytes += static_cast<char>(unit & 0xff);
    bytes += static_cast<char>(unit >> 8);
  }
  return bytes;
}

bool SaveLoadUtil::SerializeObjectToFile(const void* data, const engine::ValueType& type, const std::string& fileName,
                                         TypeSave typeSave) {
  engine::Json json;
  type.write(data, json);
  if (json.is_null() || !isKnown(typeSave)) return false;
  const std::string text = engine::writeJson(json);
  return SaveDataFS(fileName, typeSave == TypeSave::None ? text : Cipher().encrypted(ToUtf16Bytes(text)));
}

bool SaveLoadUtil::DeserializeObjectFromFile(const std::function<void*()>& fresh, const engine::ValueType& type,
                                             const std::string& fileName, TypeSave typeSave) {
  if (!isKnown(typeSave)) return false;
  const Cipher cipher;
  return LoadDataFS(fileName, [&](const std::string& bytes) {
    const auto plain = typeSave == TypeSave::None ? bytes : cipher.decrypted(bytes);
    if (!plain) Log::warning("Can't decrypt file " + fileName);
    if (!plain || plain->empty()) return false;
    engine::Reader reader;
    const auto json = engine::parseJson(typeSave == TypeSave::None ? *plain : fromUtf16Bytes(*plain), fileName);
    type.read(fresh(), json, reader);
    return !json.is_null();
  });
}

bool SaveLoadUtil::SaveDataBytes(const std::vector<std::uint8_t>& data, const std::string& fileName) {
  return SaveDataFS(fileName, Cipher().encrypted({reinterpret_cast<const char*>(data.data()), data.size()}));
}

std::optional<std::vector<std::uint8_t>> SaveLoadUtil::LoadDataBytes(const std::string& fileName) {
  const Cipher cipher;
  std::optional<std::string> plain;
  if (!LoadDataFS(fileName, [&](const std::string& bytes) { return bool(plain = cipher.decrypted(bytes)); })) return {};
  return std::vector<std::uint8_t>(plain->begin(), plain->end());
}

std::optional<std::string> SaveLoadUtil::LoadFile(const std::string& filePath) {
  return filePath.empty() ? std::nullopt : Files::read(filePath);
}

std::string SaveLoadUtil::SaveFile(std::string_view bytes, const std::string& filePath) {
  if (filePath.empty()) return "";
  Files::write(filePath, bytes);
  return Files::folder() / filePath;
}

void SaveLoadUtil::DeleteFile(const std::string& fileName) {
  if (!fileName.empty()) change(fileName, std::nullopt);
}

bool SaveLoadUtil::HasUnreadFile() {
  return store->hasUnreadFile;
}

bool SaveLoadUtil::HasLostData() {
  return store->hasUnreadFile || PrefsBase::getInt(KeyLostData, 0) == 1;
}
void SaveLoadUtil::ForgetLostData() {
  engine::Preferences::shared().remove(KeyLostData);
}
