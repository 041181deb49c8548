#pragma once

#include "engine/animation/Tween.h"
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
  engine::Ref<engine::Image> iconPriceUpgrade;
  engine::Ref<engine::Label> txtPriceUpgrade;
  engine::Ref<engine::Object> objLevel;  // the way to the next evolution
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

  void Init(const ShownUnit& shown);
  // The red dots, which only the player's current tank has.
  void ShowNoti();

  bool IsUpgrade() const;
  bool CanUpgrade() const;  // the player has the gold
  bool IsEvolution() const;
  bool CanEvolve() const;  // the player has the cards and the gold

  void onCreated() override;
  void onDisabled() override;

 private:
  enum class State { Upgrade, Evolution, Merge, MaxLevel };
  State NextStep() const;
  void setStateBtnUpgrade(State state);
  void ShowUpgrade();
  void ShowEvolution(int mix);
  void FillLevel(float share);
  void ShowPrice(const engine::Ref<engine::Label>& label, const DataResource& price) const;
  int Cards() const;
  void OnClickUpgrade();
  void OnClickEvolution();
  void OnClickMerge();

  DataUnitRef unit;
  DataTypeResource filledFor;  // the tank whose progress the bar shows
  engine::Tween filling;
};
