#pragma once

#include "widgets/info/TabResInforBase.h"

namespace engine {
class Label;
}
class ResUi;

// What a plain resource is for.
class TabResInfor : public TabResInforBase {
  DESCRIBED(TabResInfor)

  engine::Ref<ResUi> resPreview;
  engine::Ref<engine::Label> txtName, txtDes;

  void Show(const DataResource& d) override;
};
