// Knows what there is to cook, what has changed since the last time, and where everything goes.
#pragma once
#include <filesystem>
#include <functional>
#include <nlohmann/json.hpp>
#include <string>
#include <vector>

class Kitchen {
 public:
  Kitchen(const std::filesystem::path& source, const std::filesystem::path& target);

  // False when something was spoiled; everything else is cooked all the same.
  bool cook();

 private:
  using Json = nlohmann::ordered_json;
  using Path = std::filesystem::path;
  using Paths = std::vector<Path>;

  // What is made from the same files at the same time. `cook` answers with {"files": [...]} below the target and, for
  // pictures, their rows of the index as {"pictures": {...}}.
  struct Dish {
    std::string name;
    Paths ingredients;
    std::function<Json()> cook;
  };

  void readMenu();
  void add(const std::string& name, Paths ingredients, std::function<Json()> cook);
  Json cookPictures(const Path& folder, const Paths& drawings) const;
  Json cookText(const Path& place, const Json& content) const;
  Json writeLevels() const;
  std::string stamp(const Dish& dish) const;
  bool isFresh(const Dish& dish, const std::string& stamp) const;
  void clearAway(const Json& before) const;
  void writeIndex() const;

  Path _source, _target;
  std::vector<Dish> _menu;
  Json _larder;  // what was cooked from which stamp, kept beside the target
};
