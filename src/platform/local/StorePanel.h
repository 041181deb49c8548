#pragma once

#include "engine/Component.h"

namespace engine {

class Button;
class Label;

// The question that the trial store asks before a purchase. It covers everything else.
class StorePanel : public Component {
  DESCRIBED(StorePanel)

  Ref<Label> price;
  Ref<Button> yes, no;

  void ask(const std::string& priceText, std::function<void(bool)> answer);
};

}
