/*
 * Fills a plate with a commander's name, elo, picture and badge, and with the tanks of his
 * formation. The formation is set by a call of its own, so a plate can do without it. Show brings
 * back the picture that ShowNobody hides, so one plate can go from unknown to known.
 */
#include "screens/commander/CommanderPlate.h"

#include "commander/Formation.h"
#include "data/modes/CommanderLevelConfig.h"
#include "data/tanks/CharacterManager.h"
#include "data/tanks/Portrait.h"
#include "engine/At.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "framework/ui/UIExtention.h"
#include "widgets/players/AvatarObj.h"
#include "widgets/players/PlayerLook.h"

DESCRIBE(CommanderPlate, engine::Component, txtName, txtElo, avatar, eloIcon, tankIcons)

void CommanderPlate::Show(const DataUser& player, int elo) {
  const CommanderLevelConfig& rules = CommanderLevelConfig::Current();
  PlayerLook::ShowName(*txtName, player.name);
  txtElo->setText(std::to_string(elo));
  avatar->object().show();
  avatar->Init(player.avaId, player.frameId);
  UIExtention::SetSprite(eloIcon, engine::at(rules.rankIcon, rules.GetPVPRank(elo)));
}

void CommanderPlate::ShowFormation(std::string_view formation, bool isOwn) {
  const std::vector<DataTypeResource> tanks = Formation::Parse(formation);
  for (std::size_t i = 0; i < tankIcons.size(); ++i) {
    // With three tanks and five icons the last two icons are hidden. Tanks beyond the last icon
    // aren't shown.
    tankIcons[i]->object().setActive(i < tanks.size());
    if (i >= tanks.size()) continue;
    // Only the player's own tanks can be looked up here. Of another's tank just the type is known,
    // so its portrait is made from that alone.
    const DataUnit tank = isOwn ? *CharacterManager::GetOwnedOrNew(tanks[i]) : DataUnit{.type = tanks[i]};
    UIExtention::SetSprite(tankIcons[i], PortraitOf(tank));
  }
}

void CommanderPlate::ShowNobody() {
  txtName->setText("?");
  txtElo->setText("?");
  avatar->object().hide();
}
