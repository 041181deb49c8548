#include "Campaign.h"

#include "Tools.h"

namespace {
using Json = Campaign::Json;

// Places along the road, in world units. A trigger is where the player sets off a wave.
constexpr double FirstTrigger = 60, TriggerDistance = 85, AfterLastTrigger = 120;
constexpr double FirstEnemy = 50, EnemyDistance = 8, FirstHelper = 82;  // past the trigger
constexpr double AboveGround = 3;

double heightAt(const auto& ground, double x) {
  for (std::size_t i = 1; i < ground.size(); ++i) {
    const auto &a = ground[i - 1], &b = ground[i];
    if (x <= b.x) return b.x > a.x ? a.y + (b.y - a.y) * (x - a.x) / (b.x - a.x) : b.y;
  }
  return ground.back().y;
}

double rounded(double value) {
  return std::round(value * 10) / 10;
}

const Json& anyElement(const Json& list, std::mt19937& chance) {
  return list[chance() % list.size()];
}
}

Campaign::Campaign(const Path& content) : _content(content) {
  _rules = read("DataLevel/Campaign.json");
  const Json places = read("DataLevel/Places.json");
  for (const Json& module : places["pathAllModul"]) {
    const Json piece = read(Path("Level/Modul") / (module.get<std::string>() + ".json"));
    const Json& points = piece["change"]["Ground"]["components"]["Ground"]["points"];
    Ground ground;
    for (std::size_t i = 1; i + 1 < points.size(); ++i)
      ground.push_back({points[i][0].get<double>() - points[1][0].get<double>(),
                        points[i][1].get<double>() - points[1][1].get<double>()});
    _modules.push_back(std::move(ground));
  }
}

Json Campaign::read(const Path& file) {
  _ingredients.push_back(_content / file);
  return Json::parse(readFile(_content / file), nullptr, true, true);
}

// ---- Who comes

const Json* Campaign::known(const std::string& name, int level) const {
  for (const Json& enemy : _rules["enemies"])
    if (enemy["name"] == name && enemy["from"] <= level) return &enemy;
  return nullptr;
}

// Who hasn't been met yet is replaced by the one that was met last.
const Json& Campaign::anyOf(const Json& names, int level, Chance& chance) const {
  if (const Json* const enemy = known(anyElement(names, chance), level)) return *enemy;
  const Json* newest = nullptr;
  for (const Json& one : _rules["enemies"])
    if (one["from"] <= level) newest = &one;
  return *newest;
}

const Json& Campaign::anyEnemy(int level, Chance& chance) const {
  Json names;
  for (const Json& enemy : _rules["enemies"])
    if (enemy["from"] <= level) names.push_back(enemy["name"]);
  const Json& lands = _rules["lands"];
  for (const Json& liked : lands[static_cast<std::size_t>((level - 1) / 32) % lands.size()]["likes"])
    if (known(liked, level)) names.push_back(liked);
  return anyOf(names, level, chance);
}

// ---- Where

// No piece lies beside another of its kind.
Json Campaign::layGround(double length, Chance& chance, Ground& ground) const {
  const Json& pieces = _rules["moduls"];
  Json laid = Json::array({pieces[0]});
  ground = _modules[pieces[0]];
  while (ground.back().x < length) {
    const Json& next = anyElement(pieces, chance);
    if (next == laid.back()) continue;
    laid.push_back(next);
    const Point joint = ground.back();
    for (const Point& point : _modules[next]) ground.push_back({joint.x + point.x, joint.y + point.y});
  }
  return laid;
}

// ---- A level

Json Campaign::level(int number) const {
  Chance chance(static_cast<unsigned>(number));
  const Json& face = _rules["faces"][number % 8];
  const bool endsWithBoss = number % 10 == 0;
  const int waves = number < 24 ? 4 : 5;
  const int helpers = number <= 32 ? 1 + number / 10 : std::min(5, 2 + (number - 33) / 25);
  const double distance = face.value("distance", TriggerDistance);

  int miniBosses = face.value("miniBoss", false) && !endsWithBoss ? 1 : 0;
  if (miniBosses > 0 && number >= (number % 8 == 0 ? 150 : 200)) miniBosses = 2;
  // What all main enemies weigh together.
  const double strength =
      std::min(16.0, 10 + (number - 12) / 12.0) + face.value("more", 0) - helpers * 0.5 - (endsWithBoss ? 7 : 0);

  Ground ground;
  const double lastTrigger = FirstTrigger + distance * (waves - 1);
  const Json moduls = layGround(lastTrigger + AfterLastTrigger, chance, ground);
  const auto place = [&](Json& list, double x, const Json& enemy) -> double {
    list.push_back({{"pos", {rounded(x), rounded(heightAt(ground, x) + AboveGround)}}, {"type", enemy["type"]}});
    return enemy["weight"];
  };

  Json listWave, triggers;
  double sent = 0;
  for (int wave = 0; wave < waves; ++wave) {
    const double trigger = FirstTrigger + distance * wave;
    triggers.push_back({trigger, 0});
    Json main = Json::array(), sub = Json::array();
    double x = trigger + FirstEnemy;
    const bool isLast = wave == waves - 1;
    for (int left = isLast ? miniBosses : 0; left > 0; --left, x += EnemyDistance)
      sent += place(main, x, anyElement(_rules["miniBosses"], chance));
    for (const double share = strength * (wave + 1) / waves; main.empty() || sent + 0.5 < share; x += EnemyDistance)
      sent += place(main, x, chance() % 10 < 7 ? anyOf(face["mostly"], number, chance) : anyEnemy(number, chance));
    // From the second wave on, most of them in the last.
    const int others = std::min(waves - 2, helpers - 1);
    const int here = isLast ? helpers - others : wave > 0 && wave <= others ? 1 : 0;
    x = trigger + FirstHelper;
    for (int left = here; left > 0; --left, x += EnemyDistance)
      place(sub, x, face.contains("helpers") ? anyOf(face["helpers"], number, chance) : anyEnemy(number, chance));
    listWave.push_back({{"listEnemy", main}, {"listSubEnemy", sub}});
  }
  return {{"themeId", (number - 1) / 32}, {"listWave", listWave}, {"listPointSpawn", triggers}, {"moduls", moduls}};
}
