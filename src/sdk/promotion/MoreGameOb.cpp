/*
 * Turns the description of a game into one line of prefixed parts with commas between, and reads
 * such a line back. The parts are known by their prefixes, so their order doesn't matter when
 * reading.
 */
#include "sdk/promotion/MoreGameOb.h"

#include <variant>

#include "engine/Numbers.h"
#include "engine/Text.h"

std::string MoreGameOb::ToString() const {
  const std::string text = engine::format("name:{0},icon:{1},gid:{2},play:{3},stic:{4},ads:{5}", gameName, icon, gameId,
                                          playOnClient, isStatic, playAbleAds);
  return linkStore.empty() ? text : text + ",link:" + linkStore;
}

bool MoreGameOb::fromString(std::string_view data) {
  constexpr std::size_t ShortestText = 11;
  constexpr int FewestParts = 5;
  // The parts are counted as commas plus one: "name:a,icon:b,gid:c" is long enough, but its two
  // commas make only three parts, so it is refused.
  if (data.size() < ShortestText || std::ranges::count(data, ',') + 1 < FewestParts) return false;

  // Everything is read into a separate object, which replaces this one only after the last part
  // has been accepted.
  MoreGameOb read;
  const std::pair<std::string_view, std::variant<std::string*, int*>> fields[]{
      {"name:", &read.gameName}, {"icon:", &read.icon},       {"gid:", &read.gameId},    {"play:", &read.playOnClient},
      {"stic:", &read.isStatic}, {"ads:", &read.playAbleAds}, {"link:", &read.linkStore}};
  for (const std::string_view part : engine::itemsOf(data, ',')) {
    for (const auto& [prefix, field] : fields) {
      // A part with an unknown prefix is passed over. If a prefix comes twice, the later value
      // stays.
      if (!part.starts_with(prefix)) continue;
      const std::string_view value = part.substr(prefix.size());
      // Texts are taken as they are, even empty; a number that can't be read refuses the whole
      // line.
      if (const auto* const text = std::get_if<std::string*>(&field)) {
        **text = value;
      } else if (const auto number = engine::readWhole(value)) {
        *std::get<int*>(field) = *number;
      } else {
        return false;
      }
    }
  }
  *this = std::move(read);
  return true;
}
