// Writes the levels of the campaign that nobody has written by hand, by the rules in DataLevel/Campaign.json. The same
// number always gives the same level.
#pragma once
#include <filesystem>
#include <nlohmann/json.hpp>
#include <random>
#include <string>
#include <vector>

class Campaign {
 public:
  using Json = nlohmann::ordered_json;
  using Path = std::filesystem::path;

  explicit Campaign(const Path& content);

  // All files that the levels depend on.
  const std::vector<Path>& ingredients() const { return _ingredients; }
  int first() const { return _rules["first"]; }
  int last() const { return _rules["last"]; }
  Json level(int number) const;

 private:
  using Chance = std::mt19937;
  struct Point {
    double x, y;
  };
  using Ground = std::vector<Point>;

  Json read(const Path& file);
  Json layGround(double length, Chance& chance, Ground& ground) const;
  const Json& anyOf(const Json& names, int level, Chance& chance) const;
  const Json& anyEnemy(int level, Chance& chance) const;
  const Json* known(const std::string& name, int level) const;

  Path _content;
  std::vector<Path> _ingredients;
  Json _rules;
  std::vector<Ground> _modules;  // from joint to joint, each beginning at (0, 0)
};
