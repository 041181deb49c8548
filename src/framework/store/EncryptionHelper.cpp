/*
 * Enciphers texts or bytes and turns them back. Each public function gets its key from keyFor and
 * ends in run, which works in both directions; the text versions add a conversion to or from
 * UTF-16. A failing cipher gives nothing, but a key that can't be derived throws.
 */
#include "framework/store/EncryptionHelper.h"

#include <openssl/err.h>
#include <openssl/evp.h>

#include "engine/Log.h"
#include "engine/Text.h"

namespace {

// Part of the format of saved files: another count derives another key, and files already written
// can no longer be read.
constexpr int Rounds = 1000;
constexpr int BlockSize = 16;
using Key = std::array<unsigned char, 32>;

std::string toUtf16Bytes(std::string_view text) {
  std::string bytes;
  // The euro sign, U+20AC, becomes the bytes AC 20. A character above U+FFFF takes two units, so
  // four bytes.
  for (const char16_t unit : engine::toUtf16(text)) {
    bytes += static_cast<char>(unit & 0xff);
    bytes += static_cast<char>(unit >> 8);
  }
  return bytes;
}

std::string fromUtf16Bytes(std::string_view bytes) {
  std::u16string units;
  // An odd byte at the end is left out: five bytes give two units.
  for (std::size_t i = 0; i + 1 < bytes.size(); i += 2) {
    // The casts to unsigned char keep a byte of 0x80 or more from turning negative and setting the
    // upper bits of the unit.
    units +=
        static_cast<char16_t>(static_cast<unsigned char>(bytes[i]) | static_cast<unsigned char>(bytes[i + 1]) << 8);
  }
  return engine::toText(units);
}

// The first half of the key is the initialisation vector too. Deriving a key takes long, so the last one is kept.
const Key& keyFor(std::string_view password, std::string_view salt) {
  static std::string lastPassword, lastSalt;
  // Callers get a reference to this one key, and deriving for another password or salt overwrites
  // it.
  static Key key{};
  // The kept texts start out empty, so an empty password would match before any key was derived;
  // it is therefore derived each time.
  if (lastPassword == password && lastSalt == salt && !password.empty()) return key;
  const std::string bytes = toUtf16Bytes(salt);
  if (PKCS5_PBKDF2_HMAC_SHA1(password.data(), static_cast<int>(password.size()),
                             reinterpret_cast<const unsigned char*>(bytes.data()), static_cast<int>(bytes.size()),
                             Rounds, static_cast<int>(key.size()), key.data()) != 1) {
    throw std::runtime_error("the key of saved files can't be derived");
  }
  lastPassword = password;
  lastSalt = salt;
  return key;
}

// The numbers are those that EVP_CipherInit_ex expects for its direction, so they must stay.
enum class Direction { Decrypt = 0, Encrypt = 1 };

std::optional<std::string> run(Direction direction, std::string_view bytes, const Key& key) {
  const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> cipher(EVP_CIPHER_CTX_new(),
                                                                               EVP_CIPHER_CTX_free);
  // Padding adds 1 to 16 bytes when enciphering: 10 bytes become 16, and 16 become 32. One spare
  // block is therefore enough, and what isn't used is cut off at the end.
  std::string result(bytes.size() + BlockSize, '\0');
  auto* const out = reinterpret_cast<unsigned char*>(result.data());
  int length = 0, rest = 0;
  // The order is fixed: the final call writes the last block behind what the update wrote. When
  // deciphering it also checks the padding, which is where a wrong key or damaged bytes usually
  // show.
  if (EVP_CipherInit_ex(cipher.get(), EVP_aes_256_cbc(), nullptr, key.data(), key.data(),
                        static_cast<int>(direction)) != 1 ||
      EVP_CipherUpdate(cipher.get(), out, &length, reinterpret_cast<const unsigned char*>(bytes.data()),
                       static_cast<int>(bytes.size())) != 1 ||
      EVP_CipherFinal_ex(cipher.get(), out + length, &rest) != 1) {
    engine::Log::warning(std::string("The cipher failed: ") + ERR_error_string(ERR_get_error(), nullptr));
    return {};
  }
  result.resize(static_cast<std::size_t>(length + rest));
  return result;
}

}

std::optional<std::string> EncryptionHelper::Encrypt(std::string_view text, std::string_view password,
                                                     std::string_view salt) {
  return run(Direction::Encrypt, toUtf16Bytes(text), keyFor(password, salt));
}

std::optional<std::string> EncryptionHelper::Decrypt(std::string_view bytes, std::string_view password,
                                                     std::string_view salt) {
  const auto plain = DecryptToByte(bytes, password, salt);
  return plain ? std::optional(fromUtf16Bytes(*plain)) : std::nullopt;
}

std::optional<std::string> EncryptionHelper::Encrypt(const std::vector<std::uint8_t>& data, std::string_view password,
                                                     std::string_view salt) {
  // The temporary text lives until run returns, so the view of it stays valid throughout.
  return run(Direction::Encrypt, std::string(data.begin(), data.end()), keyFor(password, salt));
}

std::optional<std::string> EncryptionHelper::DecryptToByte(std::string_view bytes, std::string_view password,
                                                           std::string_view salt) {
  return run(Direction::Decrypt, bytes, keyFor(password, salt));
}
