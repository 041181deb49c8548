#include "app/OutsideWorld.h"

#include "engine/PerRun.h"
#include "platform/CurlCarrier.h"
#include "platform/local/LocalDatabase.h"
#include "platform/local/LocalGameAccount.h"
#include "sdk/app/PrefsBase.h"
#include "server/LocalServer.h"

DESCRIBE(OutsideWorld, engine::Component)

namespace {

// The first scene is loaded again after a sync, and the services stay as they are.
engine::PerRun<bool> isChosen;

// No host on the internet has a name that ends like this.
bool hasRealServer() {
  return !PrefsBase::getString("server_host", ".invalid").ends_with(".invalid");
}

}

void OutsideWorld::onCreated() {
  if (std::exchange(*isChosen, true)) return;
  const std::string folder = PrefsBase::getString("local_server_folder", "server");
  engine::RealtimeDatabase::use(std::make_unique<engine::LocalDatabase>(folder));
  if (hasRealServer()) {
    engine::Http::shared().use(std::make_unique<engine::CurlCarrier>());
  } else {
    engine::Http::shared().use(std::make_unique<LocalServer>(folder));
    engine::GameAccount::use(std::make_unique<engine::LocalGameAccount>("server"));
  }
}
