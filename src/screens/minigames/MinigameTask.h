#pragma once

#include "engine/Component.h"

namespace engine {
class Button;
class Image;
class Label;
}
class ResUi;
struct DB_Task;

// A quest beside the dice or the slot machine.
class MinigameTask : public engine::Component {
  DESCRIBED(MinigameTask)

  engine::Ref<engine::Label> txtDes;
  engine::Ref<engine::Button> btnClaim;
  engine::Ref<engine::Image> background;
  std::vector<std::string> spClaim;  // not yet, claimable
  std::vector<std::string> spBg;     // open, claimed
  // These four are optional.
  engine::Ref<ResUi> ui;
  engine::Ref<engine::Label> txtAmount;
  engine::Ref<engine::Object> questDone, noti;

  void Init(const DB_Task& task);
  void onCreated() override;

 private:
  void OnClickClaim();

  const DB_Task* data = nullptr;
};
