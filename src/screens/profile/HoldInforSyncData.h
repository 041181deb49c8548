#pragma once

#include "engine/Component.h"

namespace engine {
class Button;
class Label;
}
class FigureUi;
class HoldTopInforUnit;
class PlayerLook;
struct DataUser;

// One of the two accounts between which the player chooses: who, how far, when it was saved, and the tank in use.
class HoldInforSyncData : public engine::Component {
  DESCRIBED(HoldInforSyncData)

  engine::Ref<PlayerLook> look;
  engine::Ref<HoldTopInforUnit> holdTopInforUnit;
  engine::Ref<FigureUi> figure;
  engine::Ref<engine::Label> txtLastSave, txtTankOwn, txtLevelCampaign;
  engine::Ref<engine::Button> btnSelect;
  engine::Ref<engine::Object> objSelect, objUnselect;

  std::shared_ptr<DataUser> dataUser;
  bool IsSelect = false;

  void Init(std::shared_ptr<DataUser> data, bool isSelect);
  void SetSelect(bool isSelect);
};
