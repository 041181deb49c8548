#pragma once

#include <filesystem>

#include "server/GuildBook.h"

namespace server {

// Tells another service who is in which guild. Every game that shares the server's folder writes the guilds' file, so
// it is looked at for each question, and parsed when it has changed.
class Memberships {
 public:
  explicit Memberships(const std::filesystem::path& folder) : file(folder / GuildBook::File) {}

  int GuildIdOf(std::string_view userId);  // 0 for a player who is in none

 private:
  std::filesystem::path file;
  std::string parsed;
  GuildBook book;
};

}
