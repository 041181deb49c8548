#pragma once

#include <string>

#include "engine/Component.h"

struct ChapterData;

// The sky, the hills and the ground of a land, behind whatever stands in front of them.
class LandUi : public engine::Component {
  DESCRIBED(LandUi)

  bool hasField = false;  // on which tanks can stand

  // That of a chapter. It comes over the one before it in so many seconds.
  void Show(const ChapterData& chapter, float seconds = 0);
  // That of the chapter in which a level of the campaign lies.
  void ShowLevel(int level);
  // The hills have moved past by so many units; the near ones twice as far as the far ones.
  void Pass(float way);

  // "waterloo" for "maps/waterloo/waterloo-3".
  static std::string NameOf(const std::string& chapterImage);

 private:
  std::string shown;  // the picture of the chapter
  engine::Ref<engine::Object> land, before;
};
