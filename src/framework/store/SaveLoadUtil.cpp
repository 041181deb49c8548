/*
 * Turns described values and raw bytes into files and back, with the cipher in between. Saving
 * encrypts unless the password is empty and hands the bytes to SaveDataFS. Loading passes
 * LoadDataFS a check that decrypts and parses inside Files::read, so the result is filled in as a
 * side effect of the check. A lost file sets a mark in the preferences, while a refused one holds
 * back the files until GiveUpUnreadFiles is called.
 */
#include "framework/store/SaveLoadUtil.h"

#include <nlohmann/json.hpp>

#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Preferences.h"
#include "framework/store/EncryptionHelper.h"

using engine::Files;
using engine::Log;
using engine::Preferences;

namespace {

// The mark of any lost file.
constexpr auto& KeyLostData = Preferences::WereLost;

// The player's files that the device has refused to show in this run.
engine::PerRun<std::set<std::string>> unreadFiles;

// Password and salt are settings of the build. A build that changes them can't read older files. They are asked for
// before a file is touched, so that a missing setting throws and no file counts as damaged for it.
constexpr char PASSWORD[] = "save_password", SALT[] = "save_salt";

// An empty value counts as a missing one, since both come back as "".
std::string setting(std::string_view key) {
  auto value = Preferences::shared().readText(key, "");
  if (value.empty()) throw std::runtime_error("settings.json has no " + std::string(key));
  return value;
}

// An empty optional has to stop here: Files::keep takes it as an order to delete, as DeleteFile
// shows, and the older save would go.
void SaveDataFS(const std::string& fileName, std::optional<std::string> bytes) {
  if (bytes) Files::keep(fileName, std::move(bytes));
}

// Whether there is a file and `take` could use it.
bool LoadDataFS(const std::string& fileName, const Files::Check& take, bool lossMatters) {
  try {
    if (Files::read(fileName, take)) return true;
    Log::information(fileName + " not exist, returning null");
  } catch (const engine::FileLost& error) {
    Log::error(error.what());
    if (lossMatters) Preferences::shared().writeInt(KeyLostData, 1);
  } catch (const engine::FileError& error) {
    Log::error(error.what());
    // A dispensable file that is refused must not block the saving of all the others.
    if (!lossMatters) return false;
    unreadFiles->insert(fileName);
    Files::holdBack(true);
  }
  return false;
}

}

// An empty password and no password differ: "" saves as plain text, while nullopt makes SaveData
// and LoadData do nothing.
std::optional<std::string> SaveLoadUtil::PasswordFor(TypeSave typeSave) {
  if (typeSave == TypeSave::Encryption) return setting(PASSWORD);
  if (typeSave == TypeSave::None) return "";
  return std::nullopt;
}

void SaveLoadUtil::Write(const void* data, const engine::ValueType& type, const std::string& fileName,
                         const std::string& password) {
  engine::Json json;
  type.write(data, json);
  // The file that is there already stays as it is.
  if (json.is_null()) return;
  const std::string text = engine::writeJson(json);
  SaveDataFS(fileName, password.empty() ? text : EncryptionHelper::Encrypt(text, password, setting(SALT)));
}

bool SaveLoadUtil::Read(const std::function<void*()>& fresh, const engine::ValueType& type, const std::string& fileName,
                        const std::string& password, Loss loss) {
  const std::string salt = setting(SALT);
  const auto take = [&](const std::string& bytes) {
    const auto text = password.empty() ? bytes : EncryptionHelper::Decrypt(bytes, password, salt);
    if (!text) Log::warning("Can't decrypt file " + fileName);
    // False rejects this version of the file, not the whole load.
    if (!text || text->empty()) return false;
    engine::Reader reader;
    const auto json = engine::parseJson(*text, fileName);
    // fresh() is called here, not before the check, so that each version starts from a new object
    // and keeps nothing of a rejected one.
    type.read(fresh(), json, reader);
    return !json.is_null();
  };
  return LoadDataFS(fileName, take, loss == Loss::Matters);
}

void SaveLoadUtil::SaveDataBytes(const std::vector<std::uint8_t>& data, const std::string& fileName) {
  ByteToFile(data, fileName, setting(PASSWORD));
}

std::optional<std::vector<std::uint8_t>> SaveLoadUtil::LoadDataBytes(const std::string& fileName) {
  return ByteFromFile(fileName, setting(PASSWORD));
}

void SaveLoadUtil::ByteToFile(const std::vector<std::uint8_t>& byteData, const std::string& fileName,
                              const std::string& password) {
  // The string carries its length, so zero bytes within the data survive.
  const std::string bytes(byteData.begin(), byteData.end());
  SaveDataFS(fileName, password.empty() ? bytes : EncryptionHelper::Encrypt(byteData, password, setting(SALT)));
}

std::optional<std::vector<std::uint8_t>> SaveLoadUtil::ByteFromFile(const std::string& fileName,
                                                                    const std::string& password) {
  const std::string salt = setting(SALT);
  std::optional<std::string> plain;
  const auto take = [&](const std::string& bytes) {
    // Each try overwrites `plain`. Unlike in Read, an empty result is accepted and ends as an
    // empty vector.
    plain = password.empty() ? bytes : EncryptionHelper::DecryptToByte(bytes, password, salt);
    return plain.has_value();
  };
  if (!LoadDataFS(fileName, take, true)) return {};
  return std::vector<std::uint8_t>(plain->begin(), plain->end());
}

// Nothing is caught here, so a FileError reaches the caller and leaves neither mark nor hold.
std::optional<std::string> SaveLoadUtil::LoadFile(const std::string& filePath) {
  return filePath.empty() ? std::nullopt : Files::read(filePath);
}

std::string SaveLoadUtil::SaveFile(std::string_view bytes, const std::string& filePath) {
  if (filePath.empty()) return "";
  Files::write(filePath, bytes);
  return GetWritablePath(filePath);
}

std::string SaveLoadUtil::GetWritablePath(const std::string& relativeFilePath) {
  // An absolute path replaces the folder when joined with /, so it comes back unchanged.
  return Files::folder() / relativeFilePath;
}

void SaveLoadUtil::DeleteFile(const std::string& fileName) {
  if (!fileName.empty()) Files::keep(fileName, std::nullopt);
}

bool SaveLoadUtil::HasUnreadFile() {
  return Files::isHeldBack();
}

// A file that still can't be read goes, or the next start would ask about it again.
void SaveLoadUtil::GiveUpUnreadFiles() {
  if (!HasUnreadFile()) return;
  for (const std::string& file : *unreadFiles) {
    try {
      // Only the attempt counts: a file that can be read by now is kept.
      Files::read(file);
    } catch (const engine::FileError&) {
      DeleteFile(file);
    }
  }
  // Written before the hold is lifted, so that HasLostData stays true without a gap.
  Preferences::shared().writeInt(KeyLostData, 1);
  Files::holdBack(false);
}

bool SaveLoadUtil::HasLostData() {
  return HasUnreadFile() || Preferences::shared().readInt(KeyLostData, 0) == 1;
}

// Clears the mark alone. While a file is still held as unread, HasLostData goes on answering true.
void SaveLoadUtil::ForgetLostData() {
  Preferences::shared().remove(KeyLostData);
}
