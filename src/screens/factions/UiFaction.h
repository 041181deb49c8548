#pragma once

#include <vector>

#include "engine/Color.h"
#include "framework/ui/UIBase.h"
#include "records/enums/Units.h"

namespace engine {
class Image;
class Label;
class Particles;
}
class FigureUi;
class PopupSelectTankFaction;
class SlotFactionContainer;
struct DataUnit;
struct DB_FactionSO;

// The pedestal of one slot: locked, waiting for a tank, or with one on it.
class SlotFaction : public engine::Component {
  DESCRIBED(SlotFaction)

  engine::Ref<engine::Image> imgStats;
  engine::Ref<engine::Label> txtRequire;
  engine::Ref<engine::Object> objLock, objPlus;
  engine::Ref<engine::Button> btnPlus;
  engine::Ref<engine::Object> noti;  // a tank is there for it
  engine::Ref<FigureUi> skeletonView;
  engine::Ref<engine::Particles> fxSlot;  // rises around a tank, in the faction's colour

  void Init(const DB_FactionSO& faction, std::size_t slotIdx, const DataUnit* dataUnit, bool isLock);

 private:
  void setFxSlot(bool isActive, engine::Color color);
};

// The hall of one faction: its skill, and the slots in which its tanks strengthen each other.
class UiFaction : public UIBase {
  DESCRIBED(UiFaction)

  engine::Ref<engine::Label> txtName;
  engine::Ref<engine::Image> imgBanner, imgEmblem;
  engine::Ref<engine::Image> imgSkill, imgSkillProgress;
  engine::Ref<engine::Label> txtSkillName, txtSkillDes, txtSkillDesCD, txtSkillLevel, txtSkillProgress;
  engine::Ref<engine::Object> objLockSkill;
  std::vector<engine::Ref<SlotFaction>> slot;
  engine::Ref<SlotFactionContainer> slotPf;  // the original of a bonus line, hidden
  engine::Ref<engine::Object> holdSlot;
  engine::Ref<PopupSelectTankFaction> popupSelectTank;

  void Setup() override;
  void Show(std::function<void()> onHideDone = {}) override;
  void RefreshUI() override;
  void Init(EFactionUnit faction);

 private:
  void initSlotFaction();
  void initSkill();
  void OnClickPlus(std::size_t slotIdx);

  const DB_FactionSO* dbFaction = nullptr;
  std::vector<engine::Ref<SlotFactionContainer>> listSlot;
};
