/*
 * Carries raw bytes through JSON as one Base64 text. Null and an empty image stand for each other
 * in both directions.
 */
#include "records/saved/ByteImage.h"

#include <nlohmann/json.hpp>

namespace {

class ByteImageValue final : public engine::detail::TypedValue<ByteImage> {
 public:
  void read(void* value, const engine::Json& json, engine::Reader&) const override {
    auto& image = *static_cast<ByteImage*>(value);
    // Cleared before the checks, so null or a wrong value leaves no old bytes behind.
    image.clear();
    if (json.is_null()) return;
    // Quotes at most 40 characters of the wrong value, which keeps the message short.
    if (!json.is_string()) throw engine::JsonError("must be Base64, but is " + engine::writeJson(json).substr(0, 40));
    const auto bytes = engine::fromBase64(json.get_ref<const std::string&>());
    image.assign(bytes.begin(), bytes.end());
  }
  void write(const void* value, engine::Json& json) const override {
    const auto& image = *static_cast<const ByteImage*>(value);
    if (image.empty()) {
      json = nullptr;
    } else {
      json = engine::toBase64(image);
    }
  }
};

}

template <>
const engine::ValueType& engine::valueType<ByteImage>() {
  static const ByteImageValue type;
  return type;
}
