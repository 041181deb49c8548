/*
 * Draws the members of a guild as rows and opens a member's card on a click. Fill gives the list a
 * callback that sets a row's target screen and then its member. The click handler is added in
 * onCreated and reads what the row holds at that moment, so a reused row leads to its present
 * member.
 */
#include "screens/guild/HoldUserInfoInGuild.h"

#include "data/DataManager.h"
#include "engine/At.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "engine/interface/ReusedList.h"
#include "framework/ui/UIManager.h"
#include "screens/guild/GuildLook.h"
#include "screens/guild/UiUserInfo.h"
#include "widgets/players/PlayerLook.h"

DESCRIBE(HoldUserInfoInGuild, engine::Component, look, txtPoint, btnInfo)

void HoldUserInfoInGuild::Fill(engine::ReusedList& list, const DataGuildRef& guild, UIName card) {
  // The callback keeps its own copy of members, so the rows still match the count given here if
  // the guild's list changes later.
  list.show(engine::countOf(guild->members), [guild, members = guild->members, card](engine::Object& object, int i) {
    const auto row = object.get<HoldUserInfoInGuild>();
    row->card = card;
    row->Init(engine::at(members, i), guild);
  });
}

void HoldUserInfoInGuild::onCreated() {
  btnInfo->clicked.add(this, [this] {
    if (card == UIName::GuildUserInfo) UIBase::PlayClickBtnFx();  // the rows of a guild's card are silent
    if (data) UIManager::Instance()->ShowUI<UiUserInfo>(card)->Init(data, dataGuild);
  });
}

void HoldUserInfoInGuild::Init(std::shared_ptr<DataUser> member, DataGuildRef guild) {
  data = std::move(member);
  dataGuild = std::move(guild);
  const DataUser& me = DataManager::Instance()->GetMyInfo();
  object().name = "Member-" + data->userId;
  // The player's own row is drawn from his local data, while the role tag and the points come from
  // the member record.
  look->Show(data->userId == me.userId ? me : *data, GuildLook::RoleTag(data->permissionGuild));
  txtPoint->setText(std::to_string(data->pointActivityGuild));
}
