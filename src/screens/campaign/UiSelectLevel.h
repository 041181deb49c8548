#pragma once

#include <vector>

#include "framework/ui/UIBase.h"
#include "records/DataResource.h"
#include "screens/campaign/MapPiece.h"

namespace engine {
class Label;
}
class BossTower;
class BtnChapter;
class BtnSelectLevel;
class FigureUi;
class ListRewardUi;
class MapStrip;
class PopupSelectLevel;

// The campaign's map: one chapter at a time, with its levels along a road, and a chest for the last of them.
class UiSelectLevel : public UIBase {
  DESCRIBED(UiSelectLevel)

  engine::Ref<MapStrip> strip;  // the lands, with the road
  engine::Ref<engine::Object> holdAllBtnLevel;
  engine::Ref<BtnSelectLevel> btnSelectLvPf;  // the original, hidden
  std::vector<engine::Ref<BossTower>> towers;
  engine::Ref<FigureUi> tank;  // the player's, at the newest level
  engine::Ref<engine::Label> txtChapterName, txtIndexChapter;
  engine::Ref<engine::Button> btnNext, btnBack;
  engine::Ref<engine::Object> notiBack;  // an earlier chapter's chest can be taken
  engine::Ref<engine::Button> btnPlay;   // the newest level
  engine::Ref<PopupSelectLevel> popupSelectLv;

  engine::Ref<engine::Button> btnShowListChapter;
  engine::Ref<engine::Object> holdListChapter;
  engine::Ref<engine::Object> contenChapter;
  engine::Ref<BtnChapter> btnChapterPf;        // the original, hidden
  engine::Ref<engine::Object> notiClaimChest;  // some chapter's chest can be taken

  engine::Ref<engine::Button> btnChest;
  engine::Ref<engine::Object> animChest, notiChest;  // a glow behind it and its dot, while it can be taken
  engine::Ref<engine::Label> txtDesChest;
  engine::Ref<ListRewardUi> listRewardChest;

  // Pairs of pictures: an empty and an earned star; a locked and an open level; any chapter and the one that is shown.
  std::vector<std::string> spStars, spBgBtnSelectLvNoBoss, spBgBtnSelectLvHasBoss, spSelectChapter;

  void Setup() override;
  void Show(std::function<void()> onHideDone = {}) override;
  void SelectLevel(int level);
  void OnClickPlay();
  void OnClickNext() { GotoChapter(curChapterId + 1); }
  void OnClickBack() { GotoChapter(curChapterId - 1); }
  void OnClickListChapter();
  void OnClickChest();

 private:
  static void Clicked(std::string_view what);
  void OnClickLevel(const BtnSelectLevel& button);
  void OnClickChapter(const BtnChapter& button);
  void GotoChapter(int chapter);
  void InitChapter();
  void InitLevels();
  void InitTank();
  std::vector<engine::Vec2> WayOfTank(int fromLevel, int toLevel);
  void InitChestCampaign();
  void InitListChapter();
  void ShowTutorial();

  int curChapterId = 0;
  MapPlaces places;   // of that chapter
  int tankLevel = 0;  // where the tank was seen last
  std::vector<engine::Ref<BtnSelectLevel>> listBtnSelectLv;
  std::vector<engine::Ref<BtnChapter>> listBtnChapter;
};
