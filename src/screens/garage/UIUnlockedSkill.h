#pragma once

#include "framework/ui/UIBase.h"

namespace engine {
class Image;
class Label;
}
class HoldStarUi;
struct DataSkillInfor;
struct DataUnit;

// A tank has learned something new.
class UIUnlockedSkill : public UIBase {
  DESCRIBED(UIUnlockedSkill)

  engine::Ref<engine::Image> imIcon;
  engine::Ref<engine::Label> txName, txDes;
  engine::Ref<HoldStarUi> holdStarUi;

  void Init(const DataSkillInfor& data, const DataUnit& currentUnit);
  // Types out what the skill does. The entrance calls it at its end.
  void ShowTextDes();

 private:
  std::string strDes;
};
