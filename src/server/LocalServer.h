#pragma once

#include <filesystem>

#include "platform/Http.h"
#include "server/Accounts.h"
#include "server/EventLog.h"
#include "server/Events.h"
#include "server/GiftCodes.h"
#include "server/Guilds.h"
#include "server/Mails.h"
#include "server/Tournament.h"

// Stands in for the game server, on this device and behind the real requests. It has no timer: each of its parts
// settles what has fallen due when it is next asked. Nothing leaves the device through it.
class LocalServer : public engine::HttpCarrier {
 public:
  // Where it keeps its files: in the player's folder, unless the path is absolute. Players who share one meet.
  explicit LocalServer(const std::filesystem::path& folder);

  engine::HttpAnswer Answer(const engine::HttpRequest& request);
  // The game hears the answer on its next frame, as from any carrier.
  void carry(engine::HttpRequest request, Answered answered) override { answered(Answer(request)); }

 private:
  server::Routes routes;

  // Its parts. Each adds its own paths to the routes.
  server::Accounts accounts;
  server::Mails mails;
  server::GiftCodes giftCodes;
  server::Events events;
  server::Tournament tournament;
  server::Guilds guilds;

  server::EventLog eventLog;  // has a host of its own
};
