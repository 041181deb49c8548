/*
 * Puts texts, sizes and pictures on a screen's labels and images. Writing to a label goes through
 * takeOver, which finds or adds a TextMutil and stops it from writing its own key at creation or
 * start. The same component remembers the authored size, so sizes are set through it as well.
 * Exceptions on the way are logged and end there.
 */
#include "framework/ui/UIExtention.h"

#include "engine/At.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "engine/Log.h"
#include "engine/Numbers.h"
#include "engine/Object.h"
#include "framework/ui/TextMutil.h"

namespace {

// A label that can't be filled must not keep the rest of its screen from being filled.
void attempt(const auto& step) {
  try {
    step();
  } catch (const std::exception& error) {
    engine::Log::error(std::string("mysdk: ex=") + error.what());
  }
}

// From now on the code fills this label, and its own key doesn't.
TextMutil& takeOver(engine::Label& label) {
  const auto made = label.object().get<TextMutil>();
  TextMutil& own = made ? *made : label.object().add<TextMutil>();
  // The second flag is false by default, so both are cleared. This also brings the replacement
  // font before a text or size is set.
  own.Initialized(false);
  return own;
}

void fill(const UIExtention::Text& text, std::string content) {
  takeOver(*text);
  text->setText(std::move(content));
}

}

void UIExtention::SetText(const Text& text, std::string_view key, StateCapText stateCap, FormatText stateFormat,
                          engine::FormatValue obFormat) {
  if (key.empty()) return;
  attempt([&] { fill(text, MutilLanguage::getStringWithKey(key, stateCap, stateFormat, obFormat)); });
}

void UIExtention::Write(const Text& text, std::string_view key, float sizeRate, StateCapText stateCap,
                        FormatText stateFormat, std::span<const engine::FormatValue> obFormat) {
  if (key.empty()) return;
  // The size is a step of its own: if it fails, the text is still written.
  SetSize(text, sizeRate);
  attempt([&] { fill(text, MutilLanguage::getStringWithKey2(key, stateCap, stateFormat, obFormat)); });
}

void UIExtention::SetValue(const Text& text, engine::FormatValue value) {
  attempt([&] { fill(text, engine::format("{0}", value)); });
}
void UIExtention::SetValue(const Text& text, engine::FormatValue value, float sizeRate) {
  SetSize(text, sizeRate);
  SetValue(text, value);
}

void UIExtention::SetSize(const Text& text, float sizeRate) {
  // A label made with size 40 gets 20 from a rate of 0.5, and 20 again when asked twice.
  attempt([&] { takeOver(*text).Resize(sizeRate); });
}

void UIExtention::SetSprite(const engine::Ref<engine::Image>& image, std::string_view path) {
  if (image && !path.empty()) image->setPicture(engine::Picture::load(path));
}

int UIExtention::SumRange(std::span<const int> collection, int min, int max) {
  int sum = 0;
  // Indices past the end are left out: {1, 2, 3} from 1 to 5 gives 5. With `min` above `max` the
  // sum is 0.
  for (int i = min; i <= max && i < engine::countOf(collection); ++i) {
    sum = engine::addSaturated(sum, engine::at(collection, i));
  }
  return sum;
}
