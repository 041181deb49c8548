/*
 * Keeps the layer names and a matrix with one mask per layer, and fills both from the content.
 * load() resets them first and reads the names before the pairs, because the pairs are looked up
 * by name. The value type at the end lets a LayerMask be read and written as a list of those
 * names.
 */
#include "engine/Layers.h"

#include <nlohmann/json.hpp>

#include "engine/Content.h"

namespace engine {

namespace {
std::array<std::string, 32> names;

std::array<LayerMask, 32> everythingTouches() {
  std::array<LayerMask, 32> matrix;
  matrix.fill(LayerMask::all());
  return matrix;
}
}

std::array<LayerMask, 32> Layers::matrix_ = everythingTouches();

// { "names": { "Ground": 6, ... }, "apart": [["Debris", "Player"], ...] }: all pairs touch but those named.
void Layers::load() {
  names.fill({});
  matrix_ = everythingTouches();
  const auto file = Content::json("layers", Missing::IsFine);
  if (!file) return;
  for (const auto& [name, number] : at(*file, "names").items()) names.at(number.get<std::size_t>()) = name;
  for (const Json& pair : at(*file, "apart")) {
    // The first name is set apart from each of the others, but these still touch one another:
    // ["A", "B", "C"] parts A from B and A from C. A single name is set apart from itself.
    for (const Json& other : pair) {
      if (&other != &pair[0]) setTouch(named(pair[0].get<std::string>()), named(other.get<std::string>()), false);
    }
    if (pair.size() == 1) setTouch(named(pair[0].get<std::string>()), named(pair[0].get<std::string>()), false);
  }
}

int Layers::named(std::string_view name) {
  const auto found = std::find(names.begin(), names.end(), name);
  // Unused layers have an empty name, so a search for an empty one would find the first of them.
  if (name.empty() || found == names.end()) throw JsonError("there is no layer \"" + std::string(name) + "\"");
  return static_cast<int>(found - names.begin());
}

std::string_view Layers::nameOf(int layer) {
  return names.at(static_cast<std::size_t>(layer));
}

// Changes both rows, since touch() looks only into the row of its first argument.
void Layers::setTouch(int a, int b, bool touch) {
  const auto set = [touch](LayerMask& mask, int layer) {
    mask = touch ? mask | LayerMask::of(layer) : mask.without(LayerMask::of(layer));
  };
  set(matrix_.at(static_cast<std::size_t>(a)), b);
  set(matrix_.at(static_cast<std::size_t>(b)), a);
}

namespace {
class LayerMaskValue final : public detail::TypedValue<LayerMask> {
  void read(void* value, const Json& json, Reader&) const override {
    // Filled aside and stored last, so that an unknown name, which throws, leaves the value as it
    // was.
    LayerMask mask;
    for (const Json& name : json) mask = mask | LayerMask::of(Layers::named(detail::readText(name)));
    *static_cast<LayerMask*>(value) = mask;
  }
  void write(const void* value, Json& json) const override {
    json = Json::array();
    for (int layer = 0; layer < 32; ++layer) {
      if (static_cast<const LayerMask*>(value)->has(layer)) json.push_back(Layers::nameOf(layer));
    }
  }
};
}

template <>
const ValueType& valueType<LayerMask>() {
  static const LayerMaskValue type;
  return type;
}

}
