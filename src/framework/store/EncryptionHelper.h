#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// The cipher of saved files: AES-256 in CBC mode, its key and its vector derived from a password. Enciphered bytes
// are held in texts. What can't be done gives nothing and one warning.
class EncryptionHelper {
 public:
  // A text is enciphered as UTF-16, the lower byte first.
  static std::optional<std::string> Encrypt(std::string_view text, std::string_view password, std::string_view salt);
  static std::optional<std::string> Decrypt(std::string_view bytes, std::string_view password, std::string_view salt);

  // Bytes are enciphered as they are.
  static std::optional<std::string> Encrypt(const std::vector<std::uint8_t>& data, std::string_view password,
                                            std::string_view salt);
  static std::optional<std::string> DecryptToByte(std::string_view bytes, std::string_view password,
                                                  std::string_view salt);
};
