#pragma once

#include "engine/Component.h"
#include "records/enums/Guilds.h"
#include "records/enums/Progression.h"

namespace engine {
class Image;
class Label;
}
struct DataGuild;

// A guild's figure on its background.
class GuildEmblem : public engine::Component {
  DESCRIBED(GuildEmblem)

  engine::Ref<engine::Image> imgAva, imgBg;

  void Show(int avaId, int backgroundId);
};

// All that is told of a guild on its own page and on its card, but the members.
class GuildLook : public engine::Component {
  DESCRIBED(GuildLook)

  engine::Ref<GuildEmblem> emblem;
  engine::Ref<engine::Image> imgLevel, imgRequireRank;
  engine::Ref<engine::Label> txtName, txtId, txtMember, txtPower, txtLevel, txtPoint, txtVerification, txtRequireRank,
      txtDescription;

  void Show(const DataGuild& guild);

  // Markup that follows a member's name.
  static std::string RoleTag(EPermissionGuild role);
  static std::string Seats(std::size_t taken, int maxMember);
  // A description as others wrote it, fit for a label.
  static std::string Description(std::string_view written);
  static void ShowRank(const engine::Ref<engine::Image>& icon, const engine::Ref<engine::Label>& name,
                       EMilitaryRank rank);
};
