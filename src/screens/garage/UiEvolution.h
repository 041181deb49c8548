#pragma once

#include "engine/animation/Tween.h"
#include "framework/ui/UIBase.h"
#include "records/DataResource.h"
#include "records/saved/DataUnit.h"

namespace engine {
class Image;
class Label;
}
class FigureUi;
class HoldStarUi;
class VisualResUI;
struct DataBaseCharacter;

// After eleven levels a tank needs cards and gold to go on: its own cards first, then those that serve any tank. It
// gains a star, and now and then a skill.
class UiEvolution : public UIBase {
  DESCRIBED(UiEvolution)

  engine::Ref<engine::Image> imgDimmer;
  engine::Ref<engine::Object> objWindow;
  engine::Ref<FigureUi> ske;
  engine::Ref<VisualResUI> imgCardUnit, imgCardGeneral;
  engine::Ref<engine::Label> txtCardUnit, txtCardGeneral;
  engine::Ref<engine::Image> fillCard, iconPrice;
  engine::Ref<HoldStarUi> holdStar1, holdStar2;  // before and after
  engine::Ref<engine::Label> txtPower, txtPrice, txtRequire;
  engine::Ref<engine::Button> btnEvolution;
  std::vector<std::string> spEvolution;  // while something is missing, and when it can be done

  void Setup() override;
  void Show(std::function<void()> onHideDone = {}) override;
  void RefreshUI() override;
  void Hide(bool hasShowOutAnim = false) override;
  // One of the player's tanks.
  void Init(const DataTypeResource& unit);

 private:
  void SetTextPower();
  void InitCardRequire();
  void ShowTutorial();
  void OnClickEvolution();
  void Evolve();
  void StepAside();
  void ShowNewSkill();

  DataUnitRef currentUnit;
  const DataBaseCharacter* db = nullptr;
  int requireCard = 0;
  DataResource priceEvolution;
  engine::Tween closing;
};
