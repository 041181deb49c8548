#pragma once

#include "engine/Component.h"
#include "records/enums/Screens.h"
#include "records/saved/DataGuild.h"

namespace engine {
class Button;
class Label;
class ReusedList;
}
class PlayerLook;

// A member of a guild, as a row that leads to his card.
class HoldUserInfoInGuild : public engine::Component {
  DESCRIBED(HoldUserInfoInGuild)

  engine::Ref<PlayerLook> look;
  engine::Ref<engine::Label> txtPoint;
  engine::Ref<engine::Button> btnInfo;

  // One row for each member, in the server's order. `card` is the screen that a row opens.
  static void Fill(engine::ReusedList& list, const DataGuildRef& guild, UIName card);

  void onCreated() override;

 private:
  void Init(std::shared_ptr<DataUser> member, DataGuildRef guild);

  std::shared_ptr<DataUser> data;
  DataGuildRef dataGuild;
  UIName card = UIName::UserInfo;
};
