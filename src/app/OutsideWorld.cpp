#include "app/OutsideWorld.h"

#include "data/DataManager.h"
#include "engine/PerRun.h"
#include "framework/requests/ApiManager.h"
#include "platform/CurlCarrier.h"
#include "platform/local/LocalDatabase.h"
#include "platform/local/LocalGameAccount.h"
#include "sdk/app/PrefsBase.h"
#include "server/LocalServer.h"
#include "server/Memberships.h"

DESCRIBE(OutsideWorld, engine::Component)

namespace {

// The first scene is loaded again after a sync, and the services stay as they are.
engine::PerRun<bool> isChosen;

// The database's one rule: a guild's room, "Chat_Guild/version/id", is for its members. A real server keeps its
// guilds where the local database can't look, so with one the account is believed.
bool mayUse(server::Memberships& guilds, const std::string& path) {
  if (!path.starts_with("Chat_Guild")) return true;
  const DataUser& me = DataManager::Instance()->GetMyInfo();
  const int guildId = ApiManager::HasRealServer() ? me.guildId : guilds.GuildIdOf(me.userId);
  return guildId > 0 && path.ends_with("/" + std::to_string(guildId));
}

}

void OutsideWorld::onCreated() {
  if (std::exchange(*isChosen, true)) return;
  const std::string folder = PrefsBase::getString("local_server_folder", "server");
  auto rule = std::bind_front(mayUse, server::Memberships(folder));
  engine::RealtimeDatabase::use(std::make_unique<engine::LocalDatabase>(folder, rule));
  if (ApiManager::HasRealServer()) {
    engine::Http::shared().use(std::make_unique<engine::CurlCarrier>());
  } else {
    engine::Http::shared().use(std::make_unique<LocalServer>(folder));
    engine::GameAccount::use(std::make_unique<engine::LocalGameAccount>("server"));
  }
}
