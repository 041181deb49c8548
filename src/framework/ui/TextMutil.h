#pragma once

#include <string>

#include "engine/Component.h"
#include "framework/ui/MutilLanguage.h"

// The kinds of label. Only the first is written by a TextMutil; for the others it just keeps the key.
ENUM(TypeText, Text_UI = 0, Text_Rich_ui, Text_Rich, Text_UI_Label)

// Stands beside a label and writes a text of the player's language into it, anew when he chooses another.
class TextMutil : public engine::Component {
  DESCRIBED(TextMutil)

  std::string key;
  TypeText typeText = TypeText::Text_UI;
  StateCapText stateCap = StateCapText::None;
  FormatText stateFormat = FormatText::None;
  std::string objectFormat;  // what fills the text's marker; a number has a point before its decimals
  bool setOnStart = true, setOnAwake = false;
  float sizeRate = 1;  // of the replacement font, for this label

  // Whether it writes its own text by itself. A label that the code fills must not be written over.
  void Initialized(bool isSetStart, bool isSetAwake = false);
  // False without a key, or when the text can't be written.
  bool setText();
  bool setText(std::string newKey);
  // A share of the authored font size, cut to a whole number.
  void Resize(float share);

  bool isView() const { return enabled(); }

  void onCreated() override;
  void onStarted() override;

 private:
  int GetFontSize();
  void changeFont();

  int fontSize = 0;          // authored
  bool isChangeFont = true;  // it hasn't had the replacement font yet
  bool fixedSize = false;    // by Resize
};
