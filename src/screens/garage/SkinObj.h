/*
 * A cell of the skin page: Init fills it on every opening of the page, while IsSetup lasts across
 * openings.
 */
#pragma once

#include "engine/Component.h"

namespace engine {
class Button;
class Image;
class Label;
}
struct DB_SkinUnit;

// One skin of a tank in the list.
class SkinObj : public engine::Component {
  DESCRIBED(SkinObj)

  engine::Ref<engine::Object> objTick;  // worn
  engine::Ref<engine::Object> objLock;
  engine::Ref<engine::Image> imgBg, imgIcon;
  engine::Ref<engine::Image> imgBtn;  // the frame
  engine::Ref<engine::Label> txtName;
  engine::Ref<engine::Button> btn;

  // Set by the page once the click is bound, so a reused cell isn't bound twice.
  bool IsSetup = false;
  int idx = 0;
  const DB_SkinUnit* data = nullptr;

  void Init(int idx, const DB_SkinUnit& db, bool isSelect, bool isLocked);
  bool IsLocked() const;
};
