/*
 * Edits one line of text with what the keyboard sends. Finished letters go into text_, those still
 * being composed into draft_, and show() puts both into the label. onFrame() notices when the
 * keyboard comes or goes and then takes the draft into the text.
 */
#include "engine/interface/InputField.h"

#include "engine/interface/Hands.h"
#include "engine/Object.h"
#include "engine/PerRun.h"
#include "engine/Text.h"
#include "engine/Time.h"

namespace engine {

namespace {
// The last letters that a field kept when it lost the keyboard, which was still composing them. The keyboard may type
// them now, into whichever field has it.
PerRun<std::string> kept;
}

REGISTER_TYPE(InputField)
void InputField::describe(TypeBuilder<InputField>& type) {
  type.base<Control>();
  type.add<&InputField::label>("label");
  type.add<&InputField::hint>("hint");
  type.add<&InputField::caret>("caret");
  type.add<&InputField::limit>("limit");
  type.add<&InputField::text_>("text");
  type.add<&InputField::whenSubmitted>("whenSubmitted");
  type.add<&InputField::setText>("setText");
}

void InputField::setText(std::string text) {
  if (limit > 0) text = beginningOf(text, static_cast<std::size_t>(limit));
  draft_.clear();
  // Compared before the move, and signalled after show(), so listeners find the label up to date.
  const bool isNew = text != text_;
  text_ = std::move(text);
  show();
  if (isNew) changed();
}

std::string InputField::written() const {
  return std::string(trimmed(text_));
}

// Of a text that is longer than the field, whoever writes sees the end, and anybody else the beginning.
void InputField::show() {
  const std::string whole = text_ + draft_;
  if (hint) hint->setActive(whole.empty());
  if (!label) return;
  label->setText(escapeMarkup(whole));
  const float room = label->rect().size().x;
  // Drops one letter at a time, from the front for the writer and from the back otherwise, and
  // keeps at least one.
  for (std::u32string seen = characters(whole); label->textRect().size().x > room && seen.size() > 1;) {
    seen.erase(isWritten_ ? 0 : seen.size() - 1, 1);
    label->setText(escapeMarkup(toText(seen)));
  }
}

void InputField::onRelease(const Touch&, bool inside) {
  if (inside) takeKeyboard();
}

void InputField::onText(const std::string& typed) {
  // Letters that keepDraft() has already added are swallowed once: after "ni" was kept, the first
  // "ni" typed changes nothing and a second one is appended.
  setText(std::exchange(*kept, "") == typed ? text_ : text_ + typed);
}

void InputField::onDraft(const std::string& composed) {
  if (!composed.empty()) kept->clear();
  draft_ = composed;
  show();
}

void InputField::keepDraft() {
  if (draft_.empty()) return;
  *kept = draft_;
  // The sum is made before setText() clears the draft.
  setText(text_ + draft_);
}

void InputField::onKey(const std::string& name) {
  if (name == "Backspace") {
    // Marks go together with the letter that they follow, in one press.
    std::u32string letters = characters(text_);
    while (!letters.empty() && isMark(letters.back())) letters.pop_back();
    if (!letters.empty()) letters.pop_back();
    setText(toText(letters));
  } else if (name == "Return" || name == "Keypad Enter") {
    // Comes before the signals, so that listeners read the complete text.
    keepDraft();
    leaveKeyboard();
    submitted();
    whenSubmitted();
  } else if (name == "Escape") {
    leaveKeyboard();
  }
}

void InputField::onFrame() {
  if (isWritten_ != hasKeyboard()) {
    // Set before show(), which chooses the visible end by it.
    isWritten_ = hasKeyboard();
    keepDraft();
    show();
  }
  if (hasKeyboard()) {
    for (const Touch& touch : Touches::now()) {
      if (touch.began && Hands::at(touch.position).target != &object()) leaveKeyboard();
    }
  }
  if (!caret) return;
  caret->object().setActive(hasKeyboard() && std::fmod(Time::real(), 1.0) < 0.6);
  if (label && hasKeyboard()) caret->setX(label->penAfter(label->letters()).x);
}

}
