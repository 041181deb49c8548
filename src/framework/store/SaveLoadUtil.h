#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Content.h"
#include "engine/Describe.h"
#include "engine/Log.h"

ENUM(TypeSave, None = 0, Encryption)

// The player's records on this device, one a file, enciphered unless told otherwise. Anything that can be described can
// be saved. What changes within one frame reaches the disk as one, so a price is never taken without its goods, and a
// level is never passed without its prize.
class SaveLoadUtil {
 public:
  // Whoever loads the record finds it at once. An empty pointer writes nothing.
  template <class T>
  static void SaveData(const T& data, const std::string& fileName, TypeSave typeSave = TypeSave::Encryption) {
    if (const auto password = PasswordFor(typeSave)) SerializeObjectToFile(data, fileName, *password);
  }
  // Nothing when there is no such file, or none that can be read.
  template <class T>
  static std::optional<T> LoadData(const std::string& fileName, TypeSave typeSave = TypeSave::Encryption) {
    const auto password = PasswordFor(typeSave);
    return password ? DeserializeObjectFromFile<T>(fileName, *password) : std::nullopt;
  }
  // The same for what the game can do without: what the server tells again, and dates on which something was seen.
  template <class T>
  static std::optional<T> LoadDispensable(const std::string& fileName) {
    return Deserialize<T>(fileName, *PasswordFor(TypeSave::Encryption), Loss::IsFine);
  }

  // Byte images that their owners lay out themselves, always enciphered.
  static void SaveDataBytes(const std::vector<std::uint8_t>& data, const std::string& fileName);
  static std::optional<std::vector<std::uint8_t>> LoadDataBytes(const std::string& fileName);

  // The same four with a password of the caller's. An empty one means no cipher.
  template <class T>
  static void SerializeObjectToFile(const T& data, const std::string& fileName, const std::string& password) {
    Write(&data, engine::valueType<T>(), fileName, password);
  }
  template <class T>
  static std::optional<T> DeserializeObjectFromFile(const std::string& fileName, const std::string& password) {
    return Deserialize<T>(fileName, password, Loss::Matters);
  }
  static void ByteToFile(const std::vector<std::uint8_t>& byteData, const std::string& fileName,
                         const std::string& password);
  static std::optional<std::vector<std::uint8_t>> ByteFromFile(const std::string& fileName,
                                                               const std::string& password);

  // Loads on a later frame, unless the asker is gone by then.
  template <class T>
  static void LoadDataAsync(engine::Handled& asker, const std::string& fileName,
                            std::function<void(std::optional<T>)> onDone, TypeSave typeSave = TypeSave::Encryption) {
    engine::Log::information("Start Load " + fileName);
    engine::Content::later(asker, [fileName, typeSave, onDone = std::move(onDone)] {
      std::optional<T> data = LoadData<T>(fileName, typeSave);
      engine::Log::information("End Load " + fileName);
      onDone(std::move(data));
    });
  }

  // Whole files without cipher, by an absolute path or one below the persistent folder. Saving gives the full path.
  static std::optional<std::string> LoadFile(const std::string& filePath);
  static std::string SaveFile(std::string_view bytes, const std::string& filePath);
  static std::string GetWritablePath(const std::string& relativeFilePath);

  static void DeleteFile(const std::string& fileName);

  // The device refused to show a file. The game then plays on defaults, which must not replace what it can't see:
  // nothing is saved until the player gives that file up.
  static bool HasUnreadFile();
  static void GiveUpUnreadFiles();

  // Whether a file was met of which no version could be used. What the player has then isn't all he had, so it must not
  // replace the server's copy by itself. The mark outlasts the run, until he has chosen which of the two he keeps.
  static bool HasLostData();
  static void ForgetLostData();

 private:
  enum class Loss { Matters, IsFine };

  // Nothing for a value that names no way of saving.
  static std::optional<std::string> PasswordFor(TypeSave typeSave);
  template <class T>
  static std::optional<T> Deserialize(const std::string& fileName, const std::string& password, Loss loss) {
    std::optional<T> data;
    if (!Read([&data] { return &data.emplace(); }, engine::valueType<T>(), fileName, password, loss)) data.reset();
    return data;
  }
  static void Write(const void* data, const engine::ValueType& type, const std::string& fileName,
                    const std::string& password);
  // `fresh` gives the place to read into, once for each version that is tried.
  static bool Read(const std::function<void*()>& fresh, const engine::ValueType& type, const std::string& fileName,
                   const std::string& password, Loss loss);
};
