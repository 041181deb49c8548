#pragma once

#include "engine/Text.h"
#include "framework/ui/UIBase.h"

namespace engine {
class Label;
}

// Asks before something that can't be undone, and, where the caller keeps the answer, whether to ask again.
//
//   const auto question = UIManager::Instance()->ShowUI<UiConfirmation>(UIName::Confirmation);
//   question->SetDescription("sure_leave_guild");
//   question->Init([] { leave(); }, {}, {});
class UiConfirmation : public UIBase {
  DESCRIBED(UiConfirmation)

  engine::Ref<engine::Button> confirmButton, rejectButton, shouldAskButton;
  engine::Ref<engine::Object> tick;  // don't ask again
  engine::Ref<engine::Label> description;
  engine::Ref<engine::Object> reconfirmGroup;

  void Setup() override;
  void Show(std::function<void()> onHideDone = {}) override;
  // For this showing, and before Init.
  void SetDescription(std::string_view key);
  void SetDescription(std::string_view key, engine::FormatValue obFormat);
  const std::string& Description() const;
  // After a yes, the last callback hears whether to ask again. Without that callback the choice isn't offered.
  void Init(std::function<void()> onConfirm, std::function<void()> onReject,
            std::function<void(bool)> saveReconfirmationStateCallback);

 private:
  void SetShouldAsk(bool value);

  bool shouldAsk = true;
  bool descriptionSet = false;
};
