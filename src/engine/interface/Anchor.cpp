/*
 * Turns anchors and margins into JSON and back. Text goes through the word parser, lists through
 * one reader that accepts two or four numbers and throws otherwise. Both types are written as four
 * numbers, whichever short form they were read from.
 */
#include "engine/interface/Anchor.h"

#include <nlohmann/json.hpp>
#include <sstream>

namespace engine {

namespace {
std::vector<float> readNumbers(const Json& json) {
  std::vector<float> numbers;
  for (const Json& number : json) numbers.push_back(static_cast<float>(detail::readNumber(number)));
  if (numbers.size() != 2 && numbers.size() != 4) throw JsonError("expected two or four numbers");
  return numbers;
}

// Starts from the centre, and a word for one axis leaves the other alone: "wide top" gives min (0,
// 1) and max (1, 1). A later word overrides an earlier one on the same axis, and "fill" replaces
// both. Empty text stays the centre.
Anchor anchorNamed(const std::string& text) {
  Anchor anchor;
  std::istringstream words(text);
  for (std::string word; words >> word;) {
    if (word == "left" || word == "right") {
      anchor.min.x = anchor.max.x = word == "left" ? 0.f : 1.f;
    } else if (word == "bottom" || word == "top") {
      anchor.min.y = anchor.max.y = word == "bottom" ? 0.f : 1.f;
    } else if (word == "wide") {
      anchor.min.x = 0, anchor.max.x = 1;
    } else if (word == "tall") {
      anchor.min.y = 0, anchor.max.y = 1;
    } else if (word == "fill") {
      anchor = Anchor::fill();
    } else if (word != "center") {
      throw JsonError("\"" + word + "\" is no word for an anchor");
    }
  }
  return anchor;
}

template <class Edges>
void writeEdges(const Edges& edges, Json& json) {
  json = Json::array({edges.min.x, edges.min.y, edges.max.x, edges.max.y});
}

class AnchorValue final : public detail::TypedValue<Anchor> {
  void read(void* value, const Json& json, Reader&) const override {
    Anchor& anchor = *static_cast<Anchor*>(value);
    if (json.is_string()) {
      anchor = anchorNamed(json.get<std::string>());
      return;
    }
    const std::vector<float> n = readNumbers(json);
    anchor = n.size() == 2 ? Anchor::point({n[0], n[1]}) : Anchor{{n[0], n[1]}, {n[2], n[3]}};
  }
  void write(const void* value, Json& json) const override { writeEdges(*static_cast<const Anchor*>(value), json); }
};

class MarginValue final : public detail::TypedValue<Margin> {
  void read(void* value, const Json& json, Reader&) const override {
    Margin& margin = *static_cast<Margin*>(value);
    // Has to come before readNumbers, which would count a lone number as one entry and throw.
    if (json.is_number()) {
      const auto all = static_cast<float>(detail::readNumber(json));
      margin = {{all, all}, {all, all}};
      return;
    }
    const std::vector<float> n = readNumbers(json);
    // Two numbers stand for opposite edges alike: [10, 5] leaves 10 at the left and right and 5
    // below and above. For an anchor they are a single point instead.
    margin = n.size() == 2 ? Margin{{n[0], n[1]}, {n[0], n[1]}} : Margin{{n[0], n[1]}, {n[2], n[3]}};
  }
  void write(const void* value, Json& json) const override { writeEdges(*static_cast<const Margin*>(value), json); }
};
}

template <>
const ValueType& valueType<Anchor>() {
  static const AnchorValue type;
  return type;
}
template <>
const ValueType& valueType<Margin>() {
  static const MarginValue type;
  return type;
}

}
