/*
 * Asks a question in a fixed order of calls: Show resets the state, SetDescription may give a
 * text, and Init binds the callbacks. Either answer runs its callback, if it has one, and then
 * hides the popup.
 */
#include "widgets/UiConfirmation.h"

#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "framework/ui/UIExtention.h"

DESCRIBE(UiConfirmation, UIBase, confirmButton, rejectButton, shouldAskButton, tick, description, reconfirmGroup)

void UiConfirmation::Setup() {
  UIBase::Setup();
  shouldAskButton->clicked.add(this, [this] { SetShouldAsk(!shouldAsk); });
}

void UiConfirmation::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  SetShouldAsk(true);
  // Lets Init tell whether a text was given for this showing. If not, it puts in the general one.
  descriptionSet = false;
}

void UiConfirmation::SetShouldAsk(bool value) {
  shouldAsk = value;
  tick->setActive(!shouldAsk);
}

void UiConfirmation::SetDescription(std::string_view key) {
  UIExtention::SetText(description, key);
  descriptionSet = true;
}

void UiConfirmation::SetDescription(std::string_view key, engine::FormatValue obFormat) {
  UIExtention::SetText(description, key, obFormat);
  descriptionSet = true;
}

const std::string& UiConfirmation::Description() const {
  return description->text();
}

void UiConfirmation::Init(std::function<void()> onConfirm, std::function<void()> onReject,
                          std::function<void(bool)> saveReconfirmationStateCallback) {
  if (!descriptionSet) UIExtention::SetText(description, "confirm_action_des");
  reconfirmGroup->setActive(saveReconfirmationStateCallback != nullptr);
  // The buttons may still hold the callbacks of an earlier question, which would run along with
  // the new ones.
  confirmButton->clicked.clear();
  rejectButton->clicked.clear();
  confirmButton->clicked.add(
      this, [this, onConfirm = std::move(onConfirm), saveState = std::move(saveReconfirmationStateCallback)] {
        if (onConfirm) onConfirm();
        // Only a yes hands on the choice. After a no it is dropped, and the next showing starts
        // with asking again.
        if (saveState) saveState(shouldAsk);
        Hide();
      });
  rejectButton->clicked.add(this, [this, onReject = std::move(onReject)] {
    if (onReject) onReject();
    Hide();
  });
}
