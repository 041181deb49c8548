#pragma once

#include "engine/Component.h"
#include "records/saved/DataGuild.h"

namespace engine {
class Button;
class Label;
}
class GuildEmblem;

// A guild, as a row of a list.
class HoldGuildInfor : public engine::Component {
  DESCRIBED(HoldGuildInfor)

  engine::Ref<GuildEmblem> emblem;
  engine::Ref<engine::Label> txtName, txtMember, txtPower, txtLevel, txtPoint, txtTerms;
  engine::Ref<engine::Button> btnShowInfo;
  engine::Ref<engine::Button> btnJoin, btnCancel;  // on the guild screen; the popup's list only informs

  void onCreated() override;
  void Init(DataGuildRef guild);

 private:
  void ActiveButtonRequest();
  void OnclickJoin();
  void OnclickCancel();
  void OnClickInfo();
  // A callback that is dropped once this row is hidden or shows another guild.
  template <class Callback>
  auto WhileSameGuild(Callback callback);

  DataGuildRef data;
};
