#pragma once

#include "engine/Component.h"
#include "records/saved/DataUnit.h"
#include "records/tables/DataBaseCharacter.h"

namespace engine {
class Image;
class Label;
}
class HoldStarUi;

// Says which tank this is, with those of its parts that the layout has.
class HoldTopInforUnit : public engine::Component {
  DESCRIBED(HoldTopInforUnit)

  engine::Ref<engine::Label> txtNameUnit;
  engine::Ref<engine::Image> imgFaction;
  engine::Ref<HoldStarUi> holdStar;
  engine::Ref<engine::Object> objLock;  // beside the name of one that isn't the player's
  // The signs over a tank have its level and its faction's name. The power is left out at home and in offers, and the
  // rarity is named in the workshop, the collection's detail and offers.
  engine::Ref<engine::Label> txtLevel, txtFaction, txtPower, txtRarity;

  void Init(const DataBaseCharacter& character, const DataUnit& unit, int power = 0, bool isAnimStar = false);
};
