/*
 * Fills a player's card from a DataUser and an optional guild. Init settles which data the card
 * shows and then calls RefreshUI, which can run again at any time and redraws the look, the guild
 * and the formation from the two stored records.
 */
#include "screens/guild/UiUserInfo.h"

#include "commander/Formation.h"
#include "data/DataManager.h"
#include "engine/interface/Label.h"
#include "framework/MasterHelper.h"
#include "framework/ui/Localized.h"
#include "screens/guild/GuildLook.h"
#include "widgets/players/PlayerLook.h"
#include "widgets/shell/UITop.h"
#include "widgets/tanks/FigureUi.h"
#include "widgets/tanks/TankCardUI.h"

DESCRIBE(UiUserInfo, UIBase, look, holdGuildInfo, holdNotGuild, emblem, txtNameGuild, txtPowerPvP, holdPowerPvP,
         holdFormation, holdNotFormation, txtLeaderMana, txtLeaderCd, leader, tankCardPb)

// The player's own entry in a list holds no tanks, so his card is made from his whole account.
void UiUserInfo::Init(std::shared_ptr<DataUser> data, DataGuildRef dataGuild) {
  const auto hub = DataManager::Instance();
  // data is dereferenced at once, so the caller must pass a user.
  const bool isOwn = data->userId == hub->GetMyInfo().userId;
  dataUser = isOwn ? std::make_shared<DataUser>(hub->GetAllDataToPushServer()) : std::move(data);
  // The own record has just been built and is always initialised; another player's only if it
  // still lacks its SkillTree.
  if (isOwn || !dataUser->SkillTree) dataUser->InitData();
  this->dataGuild = std::move(dataGuild);
  RefreshUI();
}

void UiUserInfo::RefreshUI() {
  if (!dataUser) return;
  look->Show(*dataUser);
  ShowGuild();
  ShowFormation();
}

void UiUserInfo::ShowGuild() {
  holdGuildInfo->setActive(dataGuild != nullptr);
  // This object is optional, unlike holdGuildInfo, so it is checked before use.
  if (holdNotGuild) holdNotGuild->setActive(!dataGuild);
  if (!dataGuild) return;
  emblem->Show(dataGuild->avaId, dataGuild->backgroundId);
  txtNameGuild->setText(PlayerLook::OneLine(dataGuild->name) + GuildLook::RoleTag(dataUser->permissionGuild));
}

void UiUserInfo::ShowFormation() {
  const std::vector<DataUnitRef> tanks = Formation::TanksOf(*dataUser);
  holdPowerPvP->setActive(!tanks.empty());
  holdFormation->setActive(!tanks.empty());
  holdNotFormation->setActive(tanks.empty());
  leader->object().setActive(!tanks.empty());
  // The rest needs at least one tank: front() has no meaning on an empty list, and size() - 1
  // would wrap round to a huge count.
  if (tanks.empty()) return;
  ShowLeader(*tanks.front());
  // The leader has its own view, so the cards begin with the second tank: four tanks give three
  // cards, and card 0 shows tanks[1].
  MasterHelper::InitListObj(tanks.size() - 1, tankCardPb, listCardTank, holdFormation,
                            [&](TankCardUI& card, std::size_t i) {
                              card.object().show();
                              card.Init(*tanks[i + 1], true, {});
                            });
  std::int64_t power = 0;
  // The sum runs over the whole formation, the leader included, in 64 bits.
  for (const DataUnitRef& tank : tanks) power += DataManager::GetPower(*dataUser, *tank);
  txtPowerPvP->setText(Localized("pvp_power_x", UITop::ConvertMoneyToString(power)));
}

void UiUserInfo::ShowLeader(const DataUnit& tank) {
  const LevelCommanderTankInfor battle = LevelCommanderTankInfor::Of(tank);
  txtLeaderMana->setText(std::to_string(battle.tankManaCost));
  txtLeaderCd->setText(engine::format("{0}s", battle.tankCd));
  leader->ShowTank(tank.type, tank.skin);
  leader->Cheer();
}
