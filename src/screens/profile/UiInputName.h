/*
 * Declares the screen for a new name, with a free button and a gem button of which Show leaves one
 * visible.
 */
#pragma once

#include "framework/ui/UIBase.h"

namespace engine {
class InputField;
class Label;
}

// Renames the player: once for nothing, then for gems.
class UiInputName : public UIBase {
  DESCRIBED(UiInputName)

  engine::Ref<engine::InputField> inputField;
  engine::Ref<engine::Button> confirmButton, btnGem;
  engine::Ref<engine::Label> txtGem;
  int priceChangeName = 0;  // gems

  void Setup() override;
  void Show(std::function<void()> onHideDone = {}) override;

 private:
  void ConfirmFree();
  void ConfirmGem();
  bool IsUnchanged() const;
  bool CheckLength() const;
  void Rename();

  // Read from the stored count in Show; Rename stores it plus one.
  int countChangeName = 0;
};
