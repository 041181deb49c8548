#pragma once

#include "engine/Component.h"
#include "records/DataResource.h"

namespace engine {
class Button;
}
class ListResUi;

// A row of rewards with the button that claims them: a quest, or a step of an event.
class ClaimRow : public engine::Component {
  DESCRIBED(ClaimRow)

  engine::Ref<ListResUi> gifts;
  engine::Ref<engine::Button> btnClaim;
  std::vector<std::string> spClaim;  // not yet, claimable
  engine::Ref<engine::Object> objDone, noti;

  void onCreated() override;

 protected:
  void ShowRow(const std::vector<DataResource>& rewards, bool canClaim, bool isDone);
  virtual void OnClickClaim() = 0;
};
