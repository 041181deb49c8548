#pragma once

#include "engine/Component.h"

namespace engine {
class Button;
class Image;
class Label;
}

// A chapter in the list of all.
class BtnChapter : public engine::Component {
  DESCRIBED(BtnChapter)

  engine::Ref<engine::Button> btn;
  engine::Ref<engine::Image> bg;
  engine::Ref<engine::Label> txtChapter, txtProgress;
  engine::Ref<engine::Object> notiClaimChest;

  bool IsSetup = false;
  int ChapterId = 0;

  // In place of the progress, a dot says that its chest can be taken.
  void Init(std::string_view spBg, int id, int progress, bool isActive);
};
