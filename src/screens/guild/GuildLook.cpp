/*
 * Draws a guild's emblem and details from its record, and offers helpers for role tags, seats,
 * descriptions and ranks, so that other screens can write them in the same way. Pictures, level
 * thresholds and role colors are looked up through GuildManager at each call, and nothing is kept
 * in between.
 */
#include "screens/guild/GuildLook.h"

#include "data/ranks/MilitaryManager.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "framework/ui/Colored.h"
#include "framework/ui/Localized.h"
#include "framework/ui/UIExtention.h"
#include "social/guild/GuildManager.h"
#include "widgets/FillBar.h"
#include "widgets/players/PlayerLook.h"

DESCRIBE(GuildEmblem, engine::Component, imgAva, imgBg)
DESCRIBE(GuildLook, engine::Component, emblem, imgLevel, imgRequireRank, txtName, txtId, txtMember, txtPower, txtLevel,
         txtPoint, txtVerification, txtRequireRank, txtDescription)

void GuildEmblem::Show(int avaId, int backgroundId) {
  UIExtention::SetSprite(imgAva, GuildManager::Instance()->GetAva(avaId));
  UIExtention::SetSprite(imgBg, GuildManager::Instance()->GetBg(backgroundId));
}

void GuildLook::Show(const DataGuild& guild) {
  const auto guilds = GuildManager::Instance();
  const int needed = guilds->GetRequireLevelPoint(guild.level);
  // The number of entries in rqPoint is the top level: with 10 entries, level 9 can still rise and
  // level 10 shows the text for the maximum. cmp_less compares the signed level with the unsigned
  // size by value, so a negative level doesn't turn into a huge one.
  const bool canRise = std::cmp_less(guild.level, guilds->dbLevelGuild->rqPoint.size());
  emblem->Show(guild.avaId, guild.backgroundId);
  imgLevel->setFill(ShareOf(guild.pointActivity, needed));
  txtName->setText(PlayerLook::OneLine(guild.name));
  txtId->setText(engine::format("ID: {0}", guild.id));
  txtMember->setText(Localized("member_x", Seats(guild.members.size(), guild.maxMember)));
  txtPower->setText(std::to_string(guild.GetPower()));
  txtLevel->setText(canRise ? Localized("guild_level_x", guild.level, guild.pointActivity, needed)
                            : Localized("max_level"));
  txtPoint->setText(std::to_string(guild.pointActivity));
  UIExtention::SetText(txtVerification, GuildManager::GetVerificationKey(guild.verificationType));
  ShowRank(imgRequireRank, txtRequireRank, guild.rqMilitary);
  // The text that stands in for an empty description is not shortened.
  txtDescription->setText(guild.description.empty() ? Localized("guild_no_motto") : Description(guild.description));
}

std::string GuildLook::RoleTag(EPermissionGuild role) {
  const auto guilds = GuildManager::Instance();
  const std::string key = guilds->GetPermissionKey(role);
  // Begins with a space so that it can be put straight after a name. A role without a key gives
  // empty brackets, as nothing is looked up for it.
  return " " + Colored(guilds->GetColorPermission(role), "[" + (key.empty() ? "" : Localized(key)) + "]");
}

std::string GuildLook::Seats(std::size_t taken, int maxMember) {
  return engine::format("{0}/{1}", taken, maxMember);
}

std::string GuildLook::Description(std::string_view written) {
  constexpr std::size_t Longest = 120;
  return PlayerLook::OneLine(written, Longest);
}

void GuildLook::ShowRank(const engine::Ref<engine::Image>& icon, const engine::Ref<engine::Label>& name,
                         EMilitaryRank rank) {
  const DB_Military& military = MilitaryManager::Instance()->GetDbMilitary(rank);
  UIExtention::SetSprite(icon, military.iconRank);
  UIExtention::SetText(name, military.name);
}
