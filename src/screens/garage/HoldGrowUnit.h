#pragma once

#include "data/tanks/TankSteps.h"
#include "engine/Component.h"
#include "records/DataResource.h"
#include "records/saved/DataUnit.h"

namespace engine {
class Button;
class Image;
class Label;
class Particles;
}
class HoldStarUi;
class VisualResUI;
struct ShownUnit;

// The next step of a tank that the player owns: a level for gold, an evolution at every eleventh level, and at the
// highest level a merge with another tank.
class HoldGrowUnit : public engine::Component {
  DESCRIBED(HoldGrowUnit)

  engine::Ref<engine::Button> btnUpgrade;
  std::vector<std::string> spUpgrade;  // too dear, payable
  engine::Ref<engine::Image> iconPriceUpgrade;
  engine::Ref<engine::Label> txtPriceUpgrade;
  engine::Ref<engine::Object> objLevel;  // the way to the next evolution, at last to the highest level
  engine::Ref<engine::Object> objStar;   // at its end
  engine::Ref<engine::Label> txtWay;
  engine::Ref<engine::Image> fillLevel;
  engine::Ref<engine::Label> txtLevel;
  engine::Ref<engine::Object> notiUpgrade;
  engine::Ref<engine::Particles> FxUpgrade;

  engine::Ref<engine::Button> btnEvolution;
  engine::Ref<engine::Object> objEvolution;      // what it takes
  engine::Ref<HoldStarUi> holdStar1, holdStar2;  // before and after
  engine::Ref<VisualResUI> visualCard;
  engine::Ref<engine::Image> fillEvolution;
  engine::Ref<engine::Label> txtRequireEvolution, txtPriceEvolution;
  engine::Ref<engine::Object> notiEvolution;

  engine::Ref<engine::Button> btnMerge;
  engine::Ref<engine::Object> objMaxLevel;

  void Init(const ShownUnit& shown, bool hasDot);

  void onCreated() override;
  void onDisabled() override;

 private:
  void setStateBtnUpgrade(TankSteps::Growth next);
  void ShowUpgrade();
  void ShowEvolution(int mix);
  void FillLevel(float share);
  void OnClickUpgrade();
  void OnClickEvolution();
  void OnClickMerge();

  DataUnitRef unit;
  std::optional<DataTypeResource> filledFor;  // the tank whose progress the bar shows
};
