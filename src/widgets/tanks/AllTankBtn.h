#pragma once

#include "engine/Component.h"
#include "records/DataTypeResource.h"

namespace engine {
class Button;
class Image;
class Label;
}
struct DataBaseCharacter;

// A tank in a small cell, for choosing one of many. Whoever lists them sets the tick and the mark for one in use.
class AllTankBtn : public engine::Component {
  DESCRIBED(AllTankBtn)

  engine::Ref<engine::Button> btn;
  engine::Ref<engine::Image> icon, imgBtn, imgStar;
  engine::Ref<engine::Label> txtStar;
  engine::Ref<engine::Object> objTick, objLock, objSelected;

  DataTypeResource tank;
  bool IsSetup = false;

  // Its picture on the colour of its rarity, its stars, and a lock unless it is the player's.
  void Init(const DataBaseCharacter& character);
};
