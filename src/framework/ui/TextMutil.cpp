/*
 * Enters itself in a shared list when created, gives its label the replacement font once, and
 * writes the text of its key. Two flags decide whether it writes at creation and at the start;
 * Initialized sets them for code that fills the label itself. Sizes are worked out from the
 * authored size, which is read from the label before the first change.
 */
#include "framework/ui/TextMutil.h"

#include "engine/interface/Label.h"
#include "engine/Log.h"
#include "engine/Numbers.h"
#include "engine/Object.h"
#include "framework/ui/NumberText.h"

DESCRIBE(TextMutil, engine::Component, key, typeText, stateCap, stateFormat, objectFormat, setOnStart, setOnAwake,
         sizeRate)

using engine::Label;

void TextMutil::onCreated() {
  std::erase(MutilLanguage::Instance().listTxt, nullptr);  // labels that have gone
  MutilLanguage::Instance().listTxt.push_back(this);
  if (setOnAwake) setText();
}

void TextMutil::onStarted() {
  changeFont();
  if (setOnStart) setText();
}

void TextMutil::Initialized(bool isSetStart, bool isSetAwake) {
  setOnStart = isSetStart;
  setOnAwake = isSetAwake;
  changeFont();
}

bool TextMutil::setText() {
  if (key.empty()) return false;
  // For the other kinds of label, having a key counts as success.
  if (typeText != TypeText::Text_UI) return true;
  try {
    changeFont();
    const std::string value = WithDecimals(objectFormat);
    object().get<Label>()->setText(MutilLanguage::getStringWithKey(key, stateCap, stateFormat, value));
    return true;
  } catch (const std::exception& error) {
    engine::Log::error(std::string("mysdk: ex=") + error.what());
    return false;
  }
}
bool TextMutil::setText(std::string newKey) {
  key = std::move(newKey);
  return setText();
}

void TextMutil::Resize(float share) {
  object().get<Label>()->setFontSize(engine::toInt(static_cast<float>(GetFontSize()) * share));
  // Keeps a later changeFont from replacing this size with its own.
  fixedSize = true;
}

int TextMutil::GetFontSize() {
  // Zero stands for "not read yet". Reading it after a change would make the shares build up.
  if (fontSize == 0) fontSize = object().get<Label>()->fontSize();
  return fontSize;
}

void TextMutil::changeFont() {
  const MutilLanguage& language = MutilLanguage::Instance();
  // Returns before the flag is cleared, so a later call can still bring the font once there is
  // one.
  if (!isChangeFont || !language.isChangeFont || !language.fontReplace) return;
  isChangeFont = false;
  if (typeText != TypeText::Text_UI) return;
  const auto label = object().get<Label>();
  label->setFont(language.fontReplace);
  if (!fixedSize) label->setFontSize(engine::toInt(static_cast<float>(GetFontSize()) * language.fontSize * sizeRate));
}
