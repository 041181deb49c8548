#pragma once

#include "engine/Component.h"

namespace engine {
class Image;
class Label;
}
class AvatarObj;
struct DataUser;

// Says who a player is, on a row or a card.
class PlayerLook : public engine::Component {
  DESCRIBED(PlayerLook)

  static constexpr std::size_t LongestName = 28;  // in UTF-16 units

  engine::Ref<AvatarObj> avatar;
  engine::Ref<engine::Image> imgRank;
  engine::Ref<engine::Label> txtName, txtRank;
  engine::Ref<engine::Image> imgCountry;  // of other players
  engine::Ref<engine::Label> txtPower;    // in the guild's rows and in the profile
  engine::Ref<engine::Image> imgVip;      // this and the id only on a member's card
  engine::Ref<engine::Label> txtId;

  // The name is shown as it was written, whatever it holds. `afterName` is markup of our own.
  void Show(const DataUser& player, std::string_view afterName = {});

  // What another player wrote, fit for a label: on one line, at most so many UTF-16 units long, and without markup.
  static std::string OneLine(std::string_view written, std::size_t longest = LongestName);
  // As much of a name as there is room for.
  static void ShowName(engine::Label& label, std::string_view name, std::string_view afterName = {});
  // The beginning of a text, without the line breaks and the piles of accents that would reach into other rows.
  static std::string Flattened(std::string_view written, std::size_t longest);
};
