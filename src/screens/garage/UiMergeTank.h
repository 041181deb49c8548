#pragma once

#include "data/Receipt.h"
#include "engine/animation/Tween.h"
#include "framework/ui/UIBase.h"

namespace engine {
class Image;
class Label;
class Skeleton;
}
class FigureUi;
class HoldStarUi;
class HoldTopInforUnit;
struct DataBaseCharacter;

// One of the three tanks of a merge, on its stand and in the show.
struct GroupTankMerge {
  DESCRIBED(GroupTankMerge)
  engine::Ref<engine::Label> txtName;
  engine::Ref<engine::Image> imgFaction;
  engine::Ref<engine::Label> txtLevel;  // only the two sources have this and the lock
  engine::Ref<engine::Object> objLock;
  engine::Ref<HoldStarUi> holdStar;
  engine::Ref<FigureUi> ske_preview, ske_merge;

  void setInfor(const DataTypeResource& tank, bool isFullStar) const;
};

// Two tanks at the top level become a third. The merge is made and saved before its show begins.
class UiMergeTank : public UIBase {
  DESCRIBED(UiMergeTank)

  std::vector<GroupTankMerge> groupTankMerge;  // the two sources, then the target
  int priceMerge = 0;                          // gems
  engine::Ref<engine::Label> txtPriceMerge, txtGem;
  engine::Ref<engine::Button> btnMerge;
  std::vector<std::string> spBtnMerge;  // while something is missing, and when it can be done

  engine::Ref<engine::Object> popupWarning, objTickDontAsk;
  engine::Ref<engine::Button> btnClosePopupWarning, btnCfMerge, btnDontAsk;

  engine::Ref<engine::Object> panelMerge;
  engine::Ref<engine::Skeleton> skeMerge;
  std::string eEndMerge;  // the event with which its animation ends
  engine::Ref<engine::Frame> recInforUp, recInforDown;
  engine::Ref<HoldTopInforUnit> infor;
  engine::Ref<engine::Label> txtMainHpStats, txtMainAtkStats, txtMainShieldStats;
  engine::Ref<engine::Button> btnContinue;

  void Setup() override;
  void Show(std::function<void()> onHideDone = {}) override;
  void RefreshUI() override;
  void Hide(bool hasShowOutAnim = false) override;
  void Init(const DataTypeResource& unitMergerTarget);

 private:
  void OnClickMerge();
  void SetDontAsk(bool isSet);
  void StartMerge();
  void setupInforTankMerge();
  void OnEndMerge();
  void ShowResult();
  void OnClickContinue();

  const DataBaseCharacter* target = nullptr;
  Receipt receipt;  // of the merge that is being shown
  engine::Tween nextStep;
};
