#pragma once

#include <string>

#include "engine/Component.h"
#include "sdk/language/MutilLanguage.h"

// Stands beside a label and writes a text of the player's language into it, anew when he chooses another.
class TextMutil : public engine::Component {
  DESCRIBED(TextMutil)

  std::string key;
  StateCapText stateCap = StateCapText::None;
  FormatText stateFormat = FormatText::None;
  std::string objectFormat;  // what fills the text's marker
  bool setOnStart = true;

  // Whether it writes its own text by itself. A label that the code fills must not be written over.
  void Initialized(bool setOnStart) { this->setOnStart = setOnStart; }
  // False without a key.
  bool setText();
  bool setText(std::string newKey);
  // A share of the authored font size, cut to a whole number.
  void Resize(float share);

  void onCreated() override;
  void onStarted() override;

 private:
  int fontSize = 0;  // authored
};
