#pragma once

#include <span>
#include <vector>

#include "framework/ui/UIBase.h"
#include "records/DataTypeResource.h"
#include "records/enums/Battle.h"

namespace engine {
class Image;
class Label;
}
class BtnSelectBooster;
class BtnSelectLevelDiff;
class FigureUi;
class LandUi;
class ListRewardUi;

// One level of the campaign: its difficulties, what each gives, and the button into battle. It stands on the map.
class PopupSelectLevel : public UIBase {
  DESCRIBED(PopupSelectLevel)

  engine::Ref<engine::Label> txtLevel;
  std::vector<engine::Ref<BtnSelectLevelDiff>> btnSelectDiff;  // by ELevelDiff
  std::vector<engine::Ref<BtnSelectBooster>> btnBooster;
  engine::Ref<engine::Label> boosterDes;  // what the booster does that was last switched on
  engine::Ref<ListRewardUi> listReward;
  engine::Ref<engine::Button> btnPlayGame;
  engine::Ref<engine::Label> txtHint;  // why it can't be played

  // The foes who wait in the level, before a picture of its land.
  engine::Ref<LandUi> land;
  engine::Ref<engine::Object> holdFoes, holdFoesBehind;
  engine::Ref<FigureUi> foePf;  // the original, hidden
  engine::Ref<FigureUi> boss;   // the largest, and the last

  // Pictures, by ELevelDiff: of a difficulty that is won, and of one that isn't.
  std::vector<std::string> spBgDeactive, spBgActive, spIconDeactive, spIconActive;
  std::vector<std::string> spStar;     // open, won
  std::vector<std::string> spBtnPlay;  // not playable, playable

  void Setup() override;
  void Hide(bool hasShowOutAnim = false) override;
  using UIBase::Show;
  void Show(int levelSelect);
  void OnClickDiff(ELevelDiff d);
  void OnClickPlay();

 private:
  void ShowFoes();
  void LineUp(std::span<const DataTypeResource> kinds, std::vector<engine::Ref<FigureUi>>& figures,
              const engine::Ref<engine::Object>& rank);
  int Won() const;  // difficulties of this level
  bool IsOpen() const;
  bool IsPlayable() const;

  std::vector<engine::Ref<FigureUi>> foes, foesBehind;
  int level = 0;
  ELevelDiff levelDiff = ELevelDiff::Easy;
  bool isPlay = false;  // Play was pressed, and the curtain is closing
};
