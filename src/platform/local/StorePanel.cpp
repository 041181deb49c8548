/*
 * Shows a price and passes on whether yes or no was clicked. The panel is destroyed before the
 * answer is given.
 */
#include "platform/local/StorePanel.h"

#include "engine/interface/Button.h"
#include "engine/interface/Label.h"

namespace engine {

DESCRIBE(StorePanel, Component, price, yes, no)

void StorePanel::ask(const std::string& priceText, std::function<void(bool)> answer) {
  price->setText(priceText);
  for (const Ref<Button>& button : {yes, no}) {
    button->clicked.add(this, [this, answer, agrees = button == yes] {
      object().destroy();
      answer(agrees);
    });
  }
}

}
