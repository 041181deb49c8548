#include "framework/store/SaveLoadUtil.h"

#include <nlohmann/json.hpp>

#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/PerRun.h"
#include "engine/Text.h"
#include "framework/store/EncryptionHelper.h"
#include "sdk/app/PrefsBase.h"

using engine::Files;
using engine::Log;

namespace {

engine::PerRun<bool> lostData;
engine::PerRun<int> refusedSaves;

// Settings of the build: who changes them can't read older files.
std::string setting(std::string_view key) {
  auto value = PrefsBase::getString(key, "");
  if (value.empty()) throw std::runtime_error("settings.json has no " + std::string(key));
  return value;
}

// Made before a file is touched: without its settings no file may count as damaged.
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

bool write(const std::string& fileName, const std::optional<std::string>& bytes) {
  if (!bytes) return false;
  try {
    Files::write(fileName, *bytes);
    return true;
  } catch (const engine::FileError& error) {
    Log::error(error.what());
    ++*refusedSaves;
    return false;
  }
}

bool read(const std::string& fileName, const Files::Check& take) {
  try {
    if (Files::read(fileName, take)) return true;
    Log::information(fileName + " not exist, returning null");
  } catch (const engine::FileError& error) {
    Log::error(error.what());
    *lostData = true;
  }
  return false;
}

}

std::string SaveLoadUtil::ToUtf16Bytes(std::string_view text) {
  std::string bytes;
  for (const char16_t unit : engine::toUtf16(text)) {
    bytes += static_cast<char>(unit & 0xff);
    bytes += static_cast<char>(unit >> 8);
  }
  return bytes;
}

bool SaveLoadUtil::Save(const void* data, const engine::ValueType& type, const std::string& fileName,
                        TypeSave typeSave) {
  engine::Json json;
  type.write(data, json);
  const std::string text = engine::writeJson(json);
  return write(fileName, typeSave == TypeSave::None ? text : Cipher().encrypted(ToUtf16Bytes(text)));
}

bool SaveLoadUtil::Load(const std::function<void*()>& fresh, const engine::ValueType& type, const std::string& fileName,
                        TypeSave typeSave) {
  const Cipher cipher;
  return read(fileName, [&](const std::string& bytes) {
    const auto plain = typeSave == TypeSave::None ? bytes : cipher.decrypted(bytes);
    if (!plain) Log::warning("Can't decrypt file " + fileName);
    if (!plain || plain->empty()) return false;
    engine::Reader reader;
    type.read(fresh(), engine::parseJson(typeSave == TypeSave::None ? *plain : fromUtf16Bytes(*plain), fileName),
              reader);
    return true;
  });
}

bool SaveLoadUtil::SaveDataBytes(const std::vector<std::uint8_t>& data, const std::string& fileName) {
  return write(fileName, Cipher().encrypted({reinterpret_cast<const char*>(data.data()), data.size()}));
}

std::optional<std::vector<std::uint8_t>> SaveLoadUtil::LoadDataBytes(const std::string& fileName) {
  const Cipher cipher;
  std::optional<std::string> plain;
  if (!read(fileName, [&](const std::string& bytes) { return bool(plain = cipher.decrypted(bytes)); })) return {};
  return std::vector<std::uint8_t>(plain->begin(), plain->end());
}

void SaveLoadUtil::DeleteFile(const std::string& fileName) {
  if (!fileName.empty()) Files::remove(fileName);
}

bool SaveLoadUtil::HasLostData() {
  return *lostData;
}
int SaveLoadUtil::CountRefused() {
  return *refusedSaves;
}
