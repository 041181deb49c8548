#pragma once

#include <deque>
#include <vector>

#include "data/GiftScreen.h"
#include "engine/animation/Tween.h"
#include "framework/ui/UIBase.h"

namespace engine {
class Graphic;
class Label;
}
class BtnSkillUi;
class HoldTopInforUnit;
class ListResUi;

// Shows what the player has just got: new skins one by one, then new tanks, then a list of all else. It grants nothing.
class UiReceiveGift : public UIBase, public GiftScreen {
  DESCRIBED(UiReceiveGift)

  // A few things in a window, or many on the whole screen.
  engine::Ref<engine::Object> popup, fullScreen;
  engine::Ref<ListResUi> listResInPopup, listResInFullScreen;
  engine::Ref<engine::Button> bntClosePopup, btnCloseFullScreen;

  // A new tank, or one in a new skin.
  engine::Ref<engine::Object> popupOpenUnit;
  engine::Ref<engine::Object> holdUnit;
  engine::Ref<HoldTopInforUnit> infor;
  engine::Ref<engine::Label> txtTitle, txtMainHpStats, txtMainAtkStats, txtMainShieldStats;
  engine::Ref<engine::Graphic> BgUnlockUnit;  // glows in the colour of its rarity
  engine::Ref<BtnSkillUi> btnSkillPf;         // the original, hidden
  engine::Ref<engine::Object> holdSkill;
  engine::Ref<engine::Button> btnTapContinue;
  engine::Ref<engine::Button> btnViewInfor;  // to its place in the workshop

  // What flies from the window to the top bar in the end.
  std::vector<DataTypeResource> shouldVisualizeResource;

  void Setup() override;
  void Hide(bool hasShowOutAnim = false) override;
  void ShowGift(ETypeReceiveGiftt type, std::vector<DataResource> gifts, std::vector<DataUnitRef> newTanks) override;

 private:
  void Continue();
  void OpenSkin(const DataResource& skin);
  void OpenUnlockUnit(const DataUnitRef& unit);
  void Reveal(const DataUnit& unit, std::string_view title);
  void showGift();
  void SetActiveView(const engine::Ref<engine::Object>& view);
  void OnClickViewInfor();
  void playSoundBigReward();
  void FlyToTop();

  ETypeReceiveGiftt typePopup = ETypeReceiveGiftt::none;
  std::vector<DataResource> gifts;          // still to be listed
  std::deque<DataResource> listSkinUnlock;  // still to be revealed
  std::deque<DataUnitRef> listUnlockUnit;
  DataUnit curDataTank;  // revealed
  bool isNewSkin = false;
  std::vector<engine::Ref<BtnSkillUi>> listBtnSkill;
  engine::Tween tw_PlayMusicBG;  // the music waits for the fanfare
};
