#pragma once

#include <optional>
#include <string>
#include <string_view>

// The cipher of saved files: AES-256 in CBC mode, its key and its vector derived from a password. Bytes are held in
// texts. What can't be done gives nothing and one warning.
class EncryptionHelper {
 public:
  static std::optional<std::string> Encrypt(std::string_view bytes, std::string_view password, std::string_view salt);
  static std::optional<std::string> Decrypt(std::string_view bytes, std::string_view password, std::string_view salt);
};
