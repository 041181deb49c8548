#pragma once

#include <bit>
#include <cstring>
#include <optional>

#include "records/saved/ByteImage.h"

// A table of numbers that is its own file: each key with its value, lowest byte first, in the order in which the keys
// came. Small enough to be searched in a line.
template <class Value, std::size_t KeySize>
class NumberTable {
  static_assert(std::endian::native == std::endian::little);
  static constexpr std::size_t Stride = KeySize + sizeof(Value);

 public:
  const ByteImage& image() const { return image_; }
  void load(ByteImage image) {
    image_ = std::move(image);
    image_.resize(image_.size() / Stride * Stride);
  }

  std::optional<Value> get(std::uint32_t key) const {
    const std::size_t place = find(key);
    if (place == image_.size()) return std::nullopt;
    Value value;
    std::memcpy(&value, &image_[place + KeySize], sizeof value);
    return value;
  }

  void set(std::uint32_t key, Value value) {
    const std::size_t place = find(key);
    if (place == image_.size()) {
      image_.resize(place + Stride);
      std::memcpy(&image_[place], &key, KeySize);
    }
    std::memcpy(&image_[place + KeySize], &value, sizeof value);
  }

 private:
  std::size_t find(std::uint32_t key) const {
    std::size_t place = 0;
    while (place < image_.size() && std::memcmp(&image_[place], &key, KeySize) != 0) place += Stride;
    return place;
  }

  ByteImage image_;
};
