#pragma once

#include "framework/ui/UIBase.h"
#include "records/saved/DataGuild.h"

namespace engine {
class ReusedList;
}
class GuildLook;

// The card of any guild, only to read.
class UIGuildInfoView : public UIBase {
  DESCRIBED(UIGuildInfoView)

  engine::Ref<GuildLook> look;
  engine::Ref<engine::ReusedList> listMember;

  // Shows what is known at once, and what the server knows when that comes. Without a guild the card closes.
  void Init(const DataGuildRef& guild);
  void RefreshUI() override;

 private:
  void SetData(const DataGuildRef& guild);

  DataGuildRef data;
};
