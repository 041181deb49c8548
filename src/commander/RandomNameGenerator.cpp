/*
 * Makes nicknames from fixed word lists and draws one of them at random. The full list is built at
 * the first call of names() and kept for the rest of the run, so the reference it returns stays
 * valid and later draws cost no building.
 */
#include "commander/RandomNameGenerator.h"

#include "engine/Random.h"

namespace {

constexpr std::array Moods{"Bold",  "Brisk", "Burnt", "Cosy",  "Crisp", "Dizzy", "Dusty", "Fizzy",
                           "Giddy", "Grim",  "Hasty", "Jolly", "Lucky", "Merry", "Nosy",  "Proud",
                           "Rusty", "Salty", "Sly",   "Smoky", "Sooty", "Spicy", "Stout", "Wily"};

constexpr std::array Things{
    "Acorn",  "Apron", "Bagel", "Basin",  "Beet",  "Broom",  "Bucket", "Bun",    "Candle", "Caper",  "Clove", "Cork",
    "Cruet",  "Curd",  "Fig",   "Flan",   "Fork",  "Funnel", "Gravy",  "Hinge",  "Jug",    "Kipper", "Leek",  "Lentil",
    "Mallet", "Mop",   "Mug",   "Noodle", "Onion", "Pail",   "Pie",    "Plum",   "Prune",  "Quince", "Rusk",  "Saucer",
    "Scone",  "Spoon", "Spout", "Stew",   "Tart",  "Toffee", "Tongs",  "Turnip", "Waffle", "Wick"};

constexpr std::array OneOfAKind{
    "Afters",        "Allspice",      "Bit of Crust", "Boilover",    "Breadwinner", "Butterfinger", "Cup and Saucer",
    "Dishwater",     "Drop of Milk",  "Elevenses",    "Firelighter", "Half a Loaf", "Hob Nob Bob",  "Hotchpotch",
    "Jam on Top",    "Kindling",      "Last in Line", "Leftovers",   "Limescale",   "Mind the Lid", "Nightcap",
    "No More Sugar", "Odds and Ends", "One More Cup", "Out of Coal", "Overdone",    "Piping",       "Potluck",
    "Pinch of Salt", "Scullion",      "Seconds",      "Simmerdown",  "Slowpour",    "Tea for Two",  "Teatime",
    "Toastrack",     "Two Lumps",     "Whistlestop"};

}

const std::vector<std::string>& RandomNameGenerator::names() {
  static const std::vector<std::string> all = [] {
    // The 38 fixed names come first, then each of the 24 moods with each of the 46 things, 1104
    // pairs such as "Bold Acorn": 1142 names in all.
    std::vector<std::string> made(OneOfAKind.begin(), OneOfAKind.end());
    // The mood is copied into a std::string because two plain character pointers can't be joined
    // with +.
    for (const std::string mood : Moods) {
      for (const char* const thing : Things) made.push_back(mood + " " + thing);
    }
    return made;
  }();
  return all;
}

std::string RandomNameGenerator::GetRandomName() {
  return engine::Random::shared().oneOf(names());
}
