#include "CampaignCast.h"

#include <algorithm>

namespace {
using Json = Cast::Json;

constexpr int LevelsOfALand = 32, LevelsToABoss = 10;

int wavesOf(int level) {
  return level < 24 ? 4 : 5;
}

// Of rows [level, count]: the count of the last row that this level has reached.
int countAt(const Json& rows, int level) {
  int count = 0;
  for (const Json& row : rows) {
    if (row[0] <= level) count = row[1];
  }
  return count;
}

bool isIn(const Json& levels, int level) {
  return levels["from"] <= level && level <= levels["to"];
}

Json faceOf(const Json& rules, int level) {
  Json face = rules["faces"][level % rules["faces"].size()];
  for (const Json& change : rules["otherFaces"]) {
    if (change["name"] == face["name"] && isIn(change, level)) face.update(change);
  }
  return face;
}
}

Cast::Cast(const Json& rules, int level)
    : landNumber((level - 1) / LevelsOfALand),
      land(rules["lands"].at(landNumber)),
      face(faceOf(rules, level)),
      waves(wavesOf(level)),
      _rules(rules),
      _level(level),
      _helpers(countAt(rules["helpers"], level)),
      _chance(level) {
  chooseMain();
  chooseHelpers();
  chooseObstacles();
}

// ---- Who can come

// Nothing when the player hasn't met it yet, or when it stays out of this land.
const Json* Cast::find(const std::string& name) const {
  for (const Json& unit : _rules["units"]) {
    if (unit["name"] == name && unit["from"] <= _level && !landNames("never", unit)) return &unit;
  }
  return nullptr;
}

Cast::Units Cast::known(const std::string& role) const {
  Units units;
  for (const Json& unit : _rules["units"]) {
    if (unit["role"] == role && unit.value("commonFrom", 0) <= _level && find(unit["name"])) units.push_back(&unit);
  }
  return units;
}

const Json* Cast::newcomer(const std::string& role) const {
  const Units units = known(role);
  return !units.empty() && (*units.back())["from"] == _level ? units.back() : nullptr;
}

bool Cast::landNames(const char* list, const Json& unit) const {
  return land.contains(list) && std::find(land[list].begin(), land[list].end(), unit["name"]) != land[list].end();
}

// Those that the land likes are twice as likely.
const Json& Cast::any(Units units) {
  for (const Json* const unit : Units(units)) {
    if (landNames("likes", *unit)) units.push_back(unit);
  }
  return *units[roll(units.size())];
}

// An enemy who can't come is replaced by the main one that was met last.
const Json& Cast::anyOf(const Json& names) {
  const Json* const unit = find(names[roll(names.size())]);
  return unit ? *unit : *known("main").back();
}

// ---- Who does

void Cast::chooseMain() {
  constexpr int GuardsForASecondMiniBoss = 4, MostlyOfTen = 7;
  const Units miniBosses = chooseMiniBosses(), all = known("main");
  int count = countAt(_rules["mainEnemies"], _level) + face.value("more", 0);
  count += _rules["moreInLevel"].value(std::to_string(_level), 0);
  if (_level % LevelsToABoss == 0) count -= _rules["fewerBeforeABoss"].get<int>();
  if (!miniBosses.empty()) count -= miniBosses.size() == 1 ? 1 : 1 + GuardsForASecondMiniBoss;
  // No wave is empty. Where even one in each is too many, helpers stay away.
  if (const int missing = static_cast<int>(waves.size()) - count; missing > 0) {
    count += missing;
    _helpers -= missing;
  }

  Units chosen;
  if (const Json* const unit = newcomer("main")) chosen.push_back(unit);
  for (std::size_t next = roll(all.size()); std::ssize(chosen) < count; ++next) {
    const Json& unit = !face.contains("mostly") ? *all[next % all.size()]
                       : roll(10) < MostlyOfTen ? anyOf(face["mostly"])
                                                : any(all);
    chosen.insert(chosen.end(), landNames("pairs", unit) && std::ssize(chosen) + 1 < count ? 2 : 1, &unit);
  }

  // Later waves are the larger ones; mini-bosses take the last places of the last.
  const std::size_t places = chosen.size() + miniBosses.size();
  for (std::size_t i = 0; i < chosen.size(); ++i)
    waves[waves.size() - 1 - (places - 1 - i) * waves.size() / places].main.push_back(chosen[i]);
  for (Wave& wave : waves) std::ranges::stable_sort(wave.main, {}, [](const Json* unit) { return (*unit)["rank"]; });
  waves.back().main.insert(waves.back().main.end(), miniBosses.begin(), miniBosses.end());
}

Cast::Units Cast::chooseMiniBosses() {
  const bool hasBoss = _level % LevelsToABoss == 0;
  if (hasBoss ? _level < _rules["heraldsFrom"] : !face.value("miniBoss", false)) return {};
  const Units all = known("miniBoss");
  Units chosen{hasBoss || newcomer("miniBoss") ? all.back() : &any(all)};
  if (_level >= face.value("secondMiniBossFrom", _level + 1)) chosen.push_back(&any(all));
  return chosen;
}

// One for each wave from the last back to the second, and then again from the last.
void Cast::chooseHelpers() {
  constexpr int FavouritesFrom = 100;
  Units all = known("main");
  for (const Json* const plane : known("plane")) all.push_back(plane);
  for (int i = 0; i < _helpers; ++i) {
    const Json& unit = i == 0 && newcomer("plane")              ? *newcomer("plane")
                       : i % 3 == 2 && _level >= FavouritesFrom ? anyOf(land["likes"])
                       : face.contains("helpers")               ? anyOf(face["helpers"])
                                                                : any(all);
    Wave& wave = waves[waves.size() - 1 - i % (waves.size() - 1)];
    add(unit, wave);
    if (unit["role"] == "plane" && landNames("pairs", unit)) add(unit, wave);
  }
}

void Cast::chooseObstacles() {
  Units chosen;
  for (const Json* const source : {&face, &land}) {
    for (const Json& name : source->value("extras", Json::array())) {
      if (const Json* const unit = find(name)) chosen.push_back(unit);
    }
  }
  Units all = known("obstacle");
  for (const Json* const bridge : known("bridge")) all.push_back(bridge);
  for (const Json* const unit : all) {
    if ((*unit)["from"] == _level) chosen.push_back(unit);
  }
  // Every other level has one, if its face doesn't ask for more.
  for (int left = face.value("obstacles", static_cast<int>(roll(2))); left > 0 && !all.empty(); --left)
    chosen.push_back(&any(all));

  std::size_t wave = roll(waves.size());
  for (const Json* const unit : chosen) add(*unit, waves[wave++ % waves.size()]);
}

void Cast::add(const Json& unit, Wave& wave) {
  (unit["role"] == "bridge" ? bridges : unit["role"] == "obstacle" ? wave.obstacles : wave.helpers).push_back(&unit);
}
