#pragma once

#include "engine/Component.h"
#include "records/DataTypeResource.h"

namespace engine {
class Button;
class Image;
class Label;
}
class VisualResUI;

// A button that shows how much of its price has been gathered.
class BtnFillValue : public engine::Component {
  DESCRIBED(BtnFillValue)

  engine::Ref<engine::Button> btn;
  engine::Ref<VisualResUI> icon;
  engine::Ref<engine::Label> txtValue;
  engine::Ref<engine::Image> fill;

  void Init(const DataTypeResource& data, int value, int require);
};
