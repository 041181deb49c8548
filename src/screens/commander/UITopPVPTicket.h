// What the counter of the tournament's tickets has beyond the others in the top bar.
#pragma once

#include "widgets/shell/DataTopUi.h"

// Adds how many there can be: "3/5".
class UITopPVPTicketModifier : public engine::Component, public IUITopTextModifier {
  DESCRIBED(UITopPVPTicketModifier)

  std::string ModifyText(const std::string& modifiedText) const override;
};

// Says when the next one comes, while any is missing. It gives none.
class UITopPVPTicketTimer : public engine::Component {
  DESCRIBED(UITopPVPTicketTimer)

  engine::Ref<engine::Label> txtTimeRefreshTicket;

  void onFrame() override;
};
