/*
 * Builds the computer's players from a table of ranks. For each name in a rank, MakeRivals works
 * out a strength, and rivalOf turns it into elo, power and levels and draws a formation. One
 * generator, seeded from the table, serves all rivals in turn, so the order of ranks, names and
 * draws decides the result.
 */
#include "server/Rivals.h"

#include "engine/Content.h"
#include "engine/Random.h"
#include "server/Request.h"

namespace server {

namespace {

constexpr std::string_view IdPrefix = "rival-";
constexpr int TanksInFormation = 5, LevelsPerEvolution = 11;

using Range = std::array<int, 2>;  // from the weakest rival of a rank to its strongest

struct RivalRank {
  DESCRIBED(RivalRank)
  Range elo{}, tankLevel{}, power{}, levelCampain{};
  EMilitaryRank militaryRank = EMilitaryRank::NEWBIE;
  std::vector<std::int16_t> tanks;  // each rival owns five of these
  std::vector<std::string> names;   // one rival for each
};
DESCRIBE(RivalRank, void, elo, tankLevel, power, levelCampain, militaryRank, tanks, names)

struct RivalTable {
  DESCRIBED(RivalTable)
  int seed = 0, avatars = 1;
  std::vector<RivalRank> ranks;
};
DESCRIBE(RivalTable, void, seed, avatars, ranks)

// `strength` runs from 0, the weakest of the rank, to 1.
DataUser rivalOf(const RivalRank& rank, float strength, engine::Random& random) {
  const auto within = [strength](const Range& range) {
    // The cast drops the fraction: a range of 10 to 15 at strength 0.5 gives 12.
    return static_cast<int>(std::lerp(static_cast<float>(range[0]), static_cast<float>(range[1]), strength));
  };
  std::vector<std::int16_t> formation = rank.tanks;
  random.shuffle(formation);
  // A rank with fewer than five tanks gives a shorter formation; without the min, resize would pad
  // it with zeros.
  formation.resize(std::min<std::size_t>(formation.size(), TanksInFormation));

  const int level = within(rank.tankLevel);
  std::vector<DataUnitRef> tanks;
  for (const std::int16_t id : formation) {
    // Levels 1 to 10 give 1 as the last value, level 11 gives 2, and level 25 gives 25 / 11 + 1 =
    // 3.
    tanks.push_back(
        std::make_shared<DataUnit>(DataUnit{{RES_type::Char_Player, id}, level, level / LevelsPerEvolution + 1}));
  }
  return {.country = "default",
          .power = within(rank.power),
          .levelCampain = within(rank.levelCampain),
          .rank = rank.militaryRank,
          .allUnit = ToText(tanks),
          .formationPvP = ToText(formation),
          .eloPvP = within(rank.elo)};
}

}

std::vector<DataUser> MakeRivals() {
  const auto table = engine::Content::record<RivalTable>("Server/Rivals");
  engine::Random random(static_cast<std::uint64_t>(table->seed));
  std::vector<DataUser> rivals;
  for (const RivalRank& rank : table->ranks) {
    for (std::size_t i = 0; i < rank.names.size(); ++i) {
      // Five names get 0, 0.25, 0.5, 0.75 and 1; the max keeps a lone name from dividing by zero
      // and makes it the weakest.
      const float strength = static_cast<float>(i) / std::max(1.f, static_cast<float>(rank.names.size()) - 1);
      DataUser& rival = rivals.emplace_back(rivalOf(rank, strength, random));
      // The new rival is already counted here, so the ids start at "rival-1".
      rival.userId = std::string(IdPrefix) + std::to_string(rivals.size());
      rival.name = rank.names[i] + " (bot)";
      rival.avaId = static_cast<int>(rivals.size()) % table->avatars;
    }
  }
  return rivals;
}

bool IsRival(std::string_view userId) {
  return userId.starts_with(IdPrefix);
}

}
