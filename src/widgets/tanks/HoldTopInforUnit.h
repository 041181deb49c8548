#pragma once

#include "engine/Component.h"
#include "records/saved/DataUnit.h"
#include "records/tables/DataBaseCharacter.h"

namespace engine {
class Image;
class Label;
}
class HoldStarUi;

// Says which tank this is. Every part may be missing.
class HoldTopInforUnit : public engine::Component {
  DESCRIBED(HoldTopInforUnit)

  engine::Ref<engine::Label> txtNameUnit, txtLevel, txtFaction, txtPower, txtRarity;
  engine::Ref<engine::Image> imgFaction;
  engine::Ref<HoldStarUi> holdStar;

  void Init(const DataBaseCharacter& character, const DataUnit& unit, int power = 0, bool isAnimStar = false);
};
