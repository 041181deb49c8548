#pragma once

#include "engine/Component.h"

struct DataSkillInfor;

namespace engine {
class Image;
class Label;
}

// A skill's icon with a shade that empties while it gets ready, or with a lock and the stage that opens it.
class ObjSkillUI : public engine::Component {
  DESCRIBED(ObjSkillUI)

  engine::Ref<engine::Image> imSkill;
  engine::Ref<engine::Image> imFill;
  engine::Ref<engine::Object> objLock;
  engine::Ref<engine::Label> txtLevelLock;
  engine::Ref<engine::Label> txCount;
  engine::Ref<engine::Image> imStar;

  bool isUnlock = false;
  int index = 0;  // of the tank's automatic skill that it shows

  // `level` is the tank's, `star` a picture's path.
  void InitSkill(const DataSkillInfor& data, int level, int skillIndex, const std::string& star);
  void SetBlurImage(float percentTime);
  void SetTextTime(float time);  // seconds

 private:
  int shownTenths = -1;
  std::string decimalMark;
};
