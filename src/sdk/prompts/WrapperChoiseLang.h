#pragma once

#include <vector>

#include "engine/Component.h"

namespace engine {
class Button;
}

// One language to choose.
struct LanguageChoice {
  DESCRIBED(LanguageChoice)
  std::string lang;  // as the files of texts are named
  engine::Ref<engine::Button> btn;
  engine::Ref<engine::Object> objChoose;  // seen while it is the chosen one
};

// Asks a new player for his language. The texts change at once to the language that he touches.
class WrapperChoiseLang : public engine::Component {
  DESCRIBED(WrapperChoiseLang)

  std::vector<LanguageChoice> languages;  // the first one stands for those that are missing
  engine::Ref<engine::Button> btClose;

  void onClose();
  void onStarted() override;

 private:
  void Choose(const std::string& lang);

  bool isCallAction = false;  // closed already
};
