// What all screens of the guild do in the same way.
#pragma once

#include "engine/Owned.h"
#include "framework/ui/UIBase.h"
#include "records/saved/DataGuild.h"

// A callback for an answer that only matters while its screen or row can be seen.
template <class Callback>
auto whileShown(engine::Component* owner, Callback callback) {
  return engine::owned(owner, [owner, callback](auto answer) {
    if (owner->enabled()) callback(answer);
  });
}

namespace GuildScreens {

EPermissionGuild OwnRole();
void Confirm(std::string_view question, std::function<void()> onConfirm);
// The guild's screen, on whichever page the player's membership allows.
void ShowGuild();
// Turns the guild's screen to the page about the guild, if that screen is open.
void ShowInfoTab();
void ShowCard(const DataGuildRef& guild);
void ToastJoinAnswer(EStatusJoinGuild answer);

}
