/*
 * Finds a player's guild in the shared file; parsed is set after FromText succeeds, so damaged
 * text isn't taken for the book already held.
 */
#include "server/Memberships.h"

#include "engine/Files.h"
#include "server/Request.h"

namespace server {

int Memberships::GuildIdOf(std::string_view userId) {
  const auto take = [this](const std::string& text) {
    if (text == parsed) return true;
    book = FromText<GuildBook>(text);
    parsed = text;
    return true;
  };
  if (!engine::Files::read(file, take)) return 0;
  const Guild* const guild = book.GuildOf(userId);
  return guild ? guild->profile.id : 0;
}

}
