#pragma once

#include "framework/ui/UIBase.h"

namespace engine {
class InputField;
class Label;
}
struct DB_GiftCode;

// The page of the events screen on which a gift code is typed.
class UiGiftCode : public UIBase {
  DESCRIBED(UiGiftCode)

  engine::Ref<engine::InputField> input;
  engine::Ref<engine::Label> txtNotice;
  engine::Ref<engine::Button> btnConfirm;

  void Setup() override;
  void Show(std::function<void()> onHideDone = {}) override;

 private:
  void OnClickConfirm();
  void OnVerified(const DB_GiftCode* code);
};

// The same for codes that run out. No screen leads here yet.
class UiGiftCodeLimited : public UiGiftCode {
  DESCRIBED(UiGiftCodeLimited)
};
