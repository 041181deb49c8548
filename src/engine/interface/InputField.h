#pragma once

#include "engine/Calls.h"
#include "engine/interface/Control.h"
#include "engine/interface/Label.h"
#include "engine/Signal.h"

namespace engine {

// A line that the player writes. Touched, it takes the keyboard; the Return key or a touch elsewhere ends that.
class InputField final : public Control {
  DESCRIBED(InputField)

  Ref<Label> label;
  Ref<Object> hint;  // seen while there is no text
  Ref<Frame> caret;  // blinks where the next letter comes
  int limit = 0;     // in UTF-16 units; 0: none

  const std::string& text() const { return text_; }
  std::string written() const;  // without the blanks around it: a phone's keyboard adds one to a word that it completes
  void setText(std::string text);

  Signal<> changed;
  Signal<> submitted;  // with the Return key
  Calls whenSubmitted;

  void onStarted() override { show(); }
  void onRelease(const Touch& touch, bool inside) override;
  void onKey(const std::string& name) override;
  void onText(const std::string& typed) override;
  void onDraft(const std::string& composed) override;
  void onFrame() override;

 private:
  void show();
  void keepDraft();
  std::string text_;
  std::string draft_;       // what the keyboard is still composing
  bool isWritten_ = false;  // it had the keyboard in the last frame
};

}
