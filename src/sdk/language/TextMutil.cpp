/*
 * Enters itself in the list of MutilLanguage when created and fills its label when started, if
 * setOnStart allows. The key is kept, so setText without an argument writes the same text afresh.
 */
#include "sdk/language/TextMutil.h"

#include "engine/interface/Label.h"
#include "engine/Numbers.h"
#include "engine/Object.h"

DESCRIBE(TextMutil, engine::Component, key, stateCap, stateFormat, objectFormat, setOnStart)

using engine::Label;

void TextMutil::onCreated() {
  std::erase(MutilLanguage::Instance().listTxt, nullptr);  // labels that have gone
  MutilLanguage::Instance().listTxt.push_back(this);
}

void TextMutil::onStarted() {
  if (setOnStart) setText();
}

bool TextMutil::setText() {
  if (key.empty()) return false;
  object().get<Label>()->setText(MutilLanguage::getStringWithKey(key, stateCap, stateFormat, objectFormat));
  return true;
}
bool TextMutil::setText(std::string newKey) {
  key = std::move(newKey);
  return setText();
}

void TextMutil::Resize(float share) {
  const auto label = object().get<Label>();
  // Read only once, so shares don't multiply: 40 resized twice by 0.5 is 20 both times.
  if (fontSize == 0) fontSize = label->fontSize();
  label->setFontSize(engine::toInt(static_cast<float>(fontSize) * share));
}
