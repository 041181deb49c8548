#pragma once

#include <string>
#include <string_view>

// Another game of ours that this one points to. It is kept as one line of text.
struct MoreGameOb {
  std::string gameName;
  std::string icon;    // its address
  std::string gameId;  // its id in the store
  int playOnClient = 0;
  int isStatic = 0;
  std::string playAbleAds;  // the address of a picture, if it is static, or of a page
  std::string linkStore;

  std::string ToString() const;
  // False, with nothing changed, if the text doesn't describe a game.
  bool fromString(std::string_view data);
};
