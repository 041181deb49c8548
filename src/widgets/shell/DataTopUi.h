#pragma once

#include "engine/animation/Tween.h"
#include "engine/Component.h"
#include "records/DataTypeResource.h"

namespace engine {
class Button;
class Frame;
class Image;
class Label;
class Particles;
}

// Stands beside a counter and rewrites its text.
class IUITopTextModifier {
 public:
  virtual ~IUITopTextModifier() = default;
  virtual std::string ModifyText(const std::string& text) const = 0;
};

// A counter of the top bar: how much the player has of one thing.
class DataTopUi : public engine::Component {
  DESCRIBED(DataTopUi)

  DataTypeResource type;
  engine::Ref<engine::Label> txtValue;
  // A counter may do without each of the next three.
  engine::Ref<engine::Image> visualIcon;
  engine::Ref<engine::Button> btnPlus;  // leads to more gold, gems, blue crystals or tank cards
  engine::Ref<engine::Particles> fx;    // when the amount rises

  void Setup();
  void SetupDataTop(const DataTypeResource& type);
  // Counts to what the player has by now. What he has just been given is counted once he closes its window.
  void UpdateText();
  // Lets icons fly here from where they were won. They land when it has been counted.
  void Collect(const engine::Frame& from, int icons) const;

 private:
  void ShowValue(int value);
  void ClickPlus();

  const IUITopTextModifier* txtModifier = nullptr;  // on the same object, if there is one
  int value = 0;                                    // shown
  engine::Tween counting;
};
