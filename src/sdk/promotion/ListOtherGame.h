#pragma once

#include <memory>
#include <vector>

#include "engine/Component.h"

namespace engine {
class Picture;
}
class PromoGame;

// A row of other games of ours. Without any the row is hidden.
class ListOtherGame : public engine::Component {
  DESCRIBED(ListOtherGame)

  engine::Ref<engine::Object> obList;          // the row
  engine::Ref<PromoGame> obPref;               // its first button; the others are copies
  std::shared_ptr<engine::Picture> spGameDef;  // on a button that has no game yet
  int numOfItem = 3;

  void onCreated() override;
  void onEnabled() override;

 private:
  std::vector<engine::Ref<PromoGame>> listGames;
};
