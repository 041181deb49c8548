#pragma once

#include <span>
#include <string_view>

#include "engine/Handle.h"
#include "framework/ui/MutilLanguage.h"

namespace engine {
class Image;
class Label;
}

// Fills labels and images. The size of a text is a share of the one that the label was made with, so sizes don't build
// up. A fault is one error line; the caller goes on.
class UIExtention {
 public:
  using Text = engine::Ref<engine::Label>;

  // The text of a key in the player's language. An empty key changes nothing, one without a text empties the label.
  static void SetText(const Text& text, std::string_view key, StateCapText stateCap = StateCapText::None,
                      FormatText stateFormat = FormatText::None, engine::FormatValue obFormat = "");
  // The same with its marker filled: SetText(txtLevel, "lv_x", 5). A fraction would be the size instead.
  template <std::convertible_to<engine::FormatValue> Value>
    requires(!std::floating_point<Value>)
  static void SetText(const Text& text, std::string_view key, const Value& value) {
    SetText(text, key, StateCapText::None, FormatText::F_String, value);
  }
  template <class... Values>
  static void SetText(const Text& text, std::string_view key, float sizeRate,
                      StateCapText stateCap = StateCapText::None, FormatText stateFormat = FormatText::None,
                      const Values&... obFormat) {
    const std::initializer_list<engine::FormatValue> values{engine::FormatValue(obFormat)...};
    Write(text, key, sizeRate, stateCap, stateFormat, std::span(values.begin(), values.size()));
  }

  // A name, a number or a text that is made already.
  static void SetValue(const Text& text, engine::FormatValue value);
  static void SetValue(const Text& text, engine::FormatValue value, float sizeRate);
  static void SetSize(const Text& text, float sizeRate = 1);

  // Skipped where the image is missing or the path is empty.
  static void SetSprite(const engine::Ref<engine::Image>& image, std::string_view path);

  // From index `min` to `max`, both included, as far as the list goes.
  static int SumRange(std::span<const int> collection, int min, int max);
  // Of the first element that fits; -1 when none does.
  template <class List, class Predicate>
  static int IndexOf(const List& collection, const Predicate& predicate) {
    const auto found = std::ranges::find_if(collection, predicate);
    return found == std::end(collection) ? -1 : static_cast<int>(std::distance(std::begin(collection), found));
  }

 private:
  static void Write(const Text& text, std::string_view key, float sizeRate, StateCapText stateCap,
                    FormatText stateFormat, std::span<const engine::FormatValue> obFormat);
};
