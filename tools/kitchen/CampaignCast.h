// Who comes in one level of the campaign, and in which wave. Where they stand is the Campaign's business.
#pragma once
#include <nlohmann/json.hpp>
#include <random>
#include <string>
#include <vector>

class Cast {
 public:
  using Json = nlohmann::ordered_json;
  using Units = std::vector<const Json*>;  // rows of the rules
  struct Wave {
    Units main, helpers, obstacles;
  };

  Cast(const Json& rules, int level);

  // From 0 to below `count`, by the level's own chance.
  std::size_t roll(std::size_t count) { return _chance() % count; }

  const int landNumber;
  const Json& land;
  const Json face;
  std::vector<Wave> waves;
  Units bridges;

 private:
  void chooseMain();
  Units chooseMiniBosses();
  void chooseHelpers();
  void chooseObstacles();
  void add(const Json& unit, Wave& wave);

  Units known(const std::string& role) const;
  const Json* find(const std::string& name) const;
  const Json* newcomer(const std::string& role) const;
  const Json& any(Units units);
  const Json& anyOf(const Json& names);
  bool landNames(const char* list, const Json& unit) const;

  const Json& _rules;
  const int _level;
  int _helpers;  // how many there may be
  std::mt19937 _chance;
};
