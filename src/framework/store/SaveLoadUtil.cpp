#include "framework/store/SaveLoadUtil.h"

#include <nlohmann/json.hpp>

#include "engine/Files.h"
#include "engine/Guard.h"
#include "engine/Log.h"
#include "engine/PerRun.h"
#include "engine/Preferences.h"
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

// Password and salt are settings of the build. A build that changes them can't read older files. They are asked for
// before a file is touched, so that a missing setting throws and no file counts as damaged for it.
constexpr char PASSWORD[] = "save_password", SALT[] = "save_salt";

std::string setting(std::string_view key) {
  auto value = PrefsBase::getString(key, "");
  if (value.empty()) throw std::runtime_error("settings.json has no " + std::string(key));
  return value;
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

std::optional<std::string> SaveLoadUtil::PasswordFor(TypeSave typeSave) {
  if (typeSave == TypeSave::Encryption) return setting(PASSWORD);
  if (typeSave == TypeSave::None) return "";
  return std::nullopt;
}

bool SaveLoadUtil::Write(const void* data, const engine::ValueType& type, const std::string& fileName,
                         const std::string& password) {
  engine::Json json;
  type.write(data, json);
  if (json.is_null()) return false;
  const std::string text = engine::writeJson(json);
  return SaveDataFS(fileName, password.empty() ? text : EncryptionHelper::Encrypt(text, password, setting(SALT)));
}

bool SaveLoadUtil::Read(const std::function<void*()>& fresh, const engine::ValueType& type, const std::string& fileName,
                        const std::string& password) {
  const std::string salt = setting(SALT);
  return LoadDataFS(fileName, [&](const std::string& bytes) {
    const auto text = password.empty() ? bytes : EncryptionHelper::Decrypt(bytes, password, salt);
    if (!text) Log::warning("Can't decrypt file " + fileName);
    if (!text || text->empty()) return false;
    engine::Reader reader;
    const auto json = engine::parseJson(*text, fileName);
    type.read(fresh(), json, reader);
    return !json.is_null();
  });
}

bool SaveLoadUtil::SaveDataBytes(const std::vector<std::uint8_t>& data, const std::string& fileName) {
  return ByteToFile(data, fileName, setting(PASSWORD));
}

std::optional<std::vector<std::uint8_t>> SaveLoadUtil::LoadDataBytes(const std::string& fileName) {
  return ByteFromFile(fileName, setting(PASSWORD));
}

bool SaveLoadUtil::ByteToFile(const std::vector<std::uint8_t>& byteData, const std::string& fileName,
                              const std::string& password) {
  const std::string bytes(byteData.begin(), byteData.end());
  return SaveDataFS(fileName, password.empty() ? bytes : EncryptionHelper::Encrypt(byteData, password, setting(SALT)));
}

std::optional<std::vector<std::uint8_t>> SaveLoadUtil::ByteFromFile(const std::string& fileName,
                                                                    const std::string& password) {
  const std::string salt = setting(SALT);
  std::optional<std::string> plain;
  const auto take = [&](const std::string& bytes) {
    plain = password.empty() ? bytes : EncryptionHelper::DecryptToByte(bytes, password, salt);
    return plain.has_value();
  };
  if (!LoadDataFS(fileName, take)) return {};
  return std::vector<std::uint8_t>(plain->begin(), plain->end());
}

std::optional<std::string> SaveLoadUtil::LoadFile(const std::string& filePath) {
  return filePath.empty() ? std::nullopt : Files::read(filePath);
}

std::string SaveLoadUtil::SaveFile(std::string_view bytes, const std::string& filePath) {
  if (filePath.empty()) return "";
  Files::write(filePath, bytes);
  return GetWritablePath(filePath);
}

std::string SaveLoadUtil::GetWritablePath(const std::string& relativeFilePath) {
  return Files::folder() / relativeFilePath;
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
