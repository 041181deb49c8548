#pragma once

#include "framework/ui/UIBase.h"
#include "records/saved/DataGuild.h"

namespace engine {
class Label;
}
class FigureUi;
class GuildEmblem;
class PlayerLook;
class TankCardUI;

// The card of any player, only to read: who he is, his guild, and his formation in the commander mode.
class UiUserInfo : public UIBase {
  DESCRIBED(UiUserInfo)

  engine::Ref<PlayerLook> look;
  engine::Ref<engine::Object> holdGuildInfo;
  engine::Ref<engine::Object> holdNotGuild;  // only on a member's card: a rival may have a guild that we don't know
  engine::Ref<GuildEmblem> emblem;
  engine::Ref<engine::Label> txtNameGuild, txtPowerPvP;
  engine::Ref<engine::Object> holdPowerPvP, holdFormation, holdNotFormation;
  engine::Ref<engine::Label> txtLeaderMana, txtLeaderCd;
  engine::Ref<FigureUi> leader;        // the first tank of the formation, in full view
  engine::Ref<TankCardUI> tankCardPb;  // for the others

  void Init(std::shared_ptr<DataUser> data, DataGuildRef dataGuild);  // empty for a player without a guild
  void RefreshUI() override;

 protected:
  std::shared_ptr<DataUser> dataUser;

 private:
  void ShowGuild();
  void ShowFormation();
  void ShowLeader(const DataUnit& tank);

  DataGuildRef dataGuild;
  std::vector<engine::Ref<TankCardUI>> listCardTank;
};
