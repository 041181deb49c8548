#pragma once

#include "engine/Component.h"

namespace engine {
class Image;
class Label;
}

class AvatarObj;
struct DataUser;

// Says who a commander is and how he stands, in the lobby and in its lists.
class CommanderPlate : public engine::Component {
  DESCRIBED(CommanderPlate)

  engine::Ref<engine::Label> txtName, txtElo;
  engine::Ref<AvatarObj> avatar;
  engine::Ref<engine::Image> eloIcon;  // the badge of his rank
  std::vector<engine::Ref<engine::Image>> tankIcons;

  void Show(const DataUser& player, int elo);
  // From a JSON list of tank ids. The player's own tanks wear their paint.
  void ShowFormation(std::string_view formation, bool isOwn);
  // Somebody who isn't known yet.
  void ShowNobody();
};
