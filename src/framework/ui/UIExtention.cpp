#include "framework/ui/UIExtention.h"

#include "engine/Guard.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "engine/Object.h"
#include "sdk/language/TextMutil.h"

void UIExtention::SetText(const Text& text, std::string_view key, StateCapText stateCap, FormatText stateFormat,
                          engine::FormatValue obFormat) {
  if (key.empty()) return;
  engine::guarded(text.get(), "SetText",
                  [&] { text->setText(MutilLanguage::getStringWithKey(key, stateCap, stateFormat, obFormat)); });
}

void UIExtention::Write(const Text& text, std::string_view key, float sizeRate, StateCapText stateCap,
                        FormatText stateFormat, std::span<const engine::FormatValue> obFormat) {
  if (key.empty()) return;
  SetSize(text, sizeRate);
  engine::guarded(text.get(), "SetText",
                  [&] { text->setText(MutilLanguage::getStringWithKey2(key, stateCap, stateFormat, obFormat)); });
}

void UIExtention::SetValue(const Text& text, engine::FormatValue value) {
  engine::guarded(text.get(), "SetValue", [&] { text->setText(engine::format("{0}", value)); });
}
void UIExtention::SetValue(const Text& text, engine::FormatValue value, float sizeRate) {
  SetSize(text, sizeRate);
  SetValue(text, value);
}

void UIExtention::SetSize(const Text& text, float sizeRate) {
  engine::guarded(text.get(), "SetSize", [&] {
    const auto made = text->object().get<TextMutil>();
    (made ? *made : text->object().add<TextMutil>()).Resize(sizeRate);
  });
}

void UIExtention::SetSprite(const engine::Ref<engine::Image>& image, std::string_view path) {
  if (image && !path.empty()) image->setPicture(engine::Picture::load(path));
}
