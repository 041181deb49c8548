#pragma once

#include "framework/ui/UIBase.h"
#include "records/DataTypeResource.h"

namespace engine {
class Image;
class Label;
}
class ChestButtons;
class ListResUi;

// What a kind of chest holds, with its amounts and odds. It can be opened from here too.
class UiChestPreview : public UIBase {
  DESCRIBED(UiChestPreview)

  engine::Ref<engine::Image> chestIcon, chestBackground;
  engine::Ref<engine::Label> chestNameText;
  engine::Ref<ListResUi> listResUi, smallChanceListResUi;  // their cells have a label "Note"
  engine::Ref<ChestButtons> buttons;

  void Init(const DataTypeResource& chestType);
  void RefreshUI() override;

 private:
  std::optional<DataTypeResource> chestType;
};
