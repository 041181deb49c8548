#pragma once

#include <deque>
#include <vector>

#include "data/GiftScreen.h"
#include "engine/animation/Tween.h"
#include "framework/ui/UIBase.h"

namespace engine {
class Image;
class Label;
}
class BtnSkillUi;
class HasUnits;
class HoldTankUi;
class HoldTopInforUnit;
class ListResUi;
struct DataBaseCharacter;
struct DB_SkinUnit;

// What flies from a popup of gifts to the top bar when it closes.
struct DropResourceVisualizeConfig {
  DESCRIBED(DropResourceVisualizeConfig)

  std::vector<DataTypeResource> shouldVisualizeResource;
};

// Shows what the player has just got: new skins one by one, then new tanks, then a list of all else. It grants nothing.
class UiReceiveGift : public UIBase, public GiftScreen {
  DESCRIBED(UiReceiveGift)

  // A few things, which are large, or many.
  engine::Ref<engine::Object> popup, fullScreen;
  engine::Ref<ListResUi> listResInPopup, listResInFullScreen;
  engine::Ref<engine::Button> bntClosePopup, btnCloseFullScreen;

  // A new tank.
  engine::Ref<engine::Object> popupOpenUnit;
  engine::Ref<engine::Object> holdUnit;
  engine::Ref<HoldTopInforUnit> infor;
  engine::Ref<engine::Label> txtMainHpStats, txtMainAtkStats, txtMainShieldStats;
  engine::Ref<engine::Image> BgUnlockUnit;
  std::vector<std::string> spBgUnlockUnit;  // each tank names one
  engine::Ref<engine::Image> rays;          // in the colour of its rarity
  engine::Ref<BtnSkillUi> btnSkillPf;       // the original, hidden
  engine::Ref<engine::Object> holdSkill;
  engine::Ref<engine::Button> btnTapContinue;
  engine::Ref<engine::Button> btnViewInfor;  // to its place in the workshop

  // A new skin.
  engine::Ref<engine::Object> popupOpenSkinUnit;
  engine::Ref<engine::Object> holdSkin;
  engine::Ref<engine::Label> txtNameSkinUnit;
  engine::Ref<engine::Object> objEffect, objEffect1;  // with the tank's greeting, and after it
  engine::Ref<engine::Button> btnTapContinueOpenSkin, btnViewInforSkin;

  DropResourceVisualizeConfig dropResourceVisualizeConfig;

  void Setup() override;
  void Hide(bool hasShowOutAnim = false) override;
  bool StandsAlone() const override { return true; }  // gifts that come together are seen one after the other
  void ShowGift(ETypeReceiveGiftt type, std::vector<DataResource> gifts, std::vector<DataUnitRef> newTanks,
                bool isPlaySound = true) override;
  // The tank that is shown greets the player again.
  void IntroPreview();

 private:
  void Continue();
  void OpenUnlockListSkin();
  void openskin(const DB_SkinUnit& dbSkin);
  engine::Routine IntroSkin();
  void OpentListUnlockUnit();
  void OpenUnlockUnit(const DataUnit& unit);
  void ShowModel(HoldTankUi& model);
  void showGift();
  void SpreadOut(std::size_t count) const;
  void SetActiveView(const engine::Ref<engine::Object>& view);
  void OnClickViewInfor();
  void OnClickSkinInfor();
  static engine::Ref<HasUnits> OpenWorkshop(const DataTypeResource& type);
  void Close();
  void playSoundBigReward();
  void FlyToTop();

  ETypeReceiveGiftt typePopup = ETypeReceiveGiftt::none;
  std::vector<DataResource> gifts;          // still to be listed
  std::deque<DataResource> listSkinUnlock;  // still to be revealed
  std::deque<DataUnitRef> listUnlockUnit;
  bool isPlaySound = true;
  engine::Ref<ListResUi> flying;                  // whose gold and gems will fly to the top bar
  std::function<void()> wayOn;                    // that the player has chosen at a reveal
  DataUnitRef curDataTank;                        // the tank that was last revealed
  const DataBaseCharacter* dbCharSkin = nullptr;  // the tank whose skin was last revealed
  int skinIdx = 0;
  engine::Ref<HoldTankUi> holdTankUi;
  engine::RoutineHandle introSkin;
  std::vector<engine::Ref<BtnSkillUi>> listBtnSkill;
  engine::Tween fanfare;  // the music waits for its end
};
