#include "Campaign.h"

#include "CampaignCast.h"
#include "Tools.h"

namespace {
using Json = Campaign::Json;

// Places along the road, in world units. A trigger is where the player sets off a wave; he sees 52 ahead.
constexpr double FirstTrigger = 60, TriggerDistance = 80, AfterLastTrigger = 120;
constexpr double FirstObstacle = 56, FirstEnemy = 60, FirstHelper = 92;  // past the trigger
constexpr double Spacing = 8, AboveGround = 3, CrateHeight = 3.7;

// The ground of one level.
class Road {
 public:
  struct Gap {
    double from, to;
    const Json* bridge;
  };

  // No piece lies beside another of its kind. From the third on, every other one is that of a bridge while any is left.
  Road(const Campaign& campaign, std::string path, const Json& grounds, Cast::Units bridges, double length,
       Cast& cast) {
    for (lay(campaign.piece(path)); _surface.back().x < length; lay(campaign.piece(path))) {
      if (!bridges.empty() && moduls.size() % 2 == 0) {
        const Json& bridge = *bridges.back();
        bridges.pop_back();
        path = bridge["ground"];
        const double start = _surface.back().x;
        gaps.push_back({start + bridge["gap"][0].get<double>(), start + bridge["gap"][1].get<double>(), &bridge});
        continue;
      }
      for (const std::string before = path; path == before;) path = grounds[cast.roll(grounds.size())];
    }
  }

  // Puts a unit there, or behind the gap that is there, and answers where the next one can stand.
  double place(Json& list, double x, const Json& unit) const {
    for (const Gap& gap : gaps) {
      if (!unit.contains("gap") && x > gap.from - Spacing && x < gap.to + Spacing) x = gap.to + Spacing;
    }
    for (int storey = 0; storey < unit.value("pile", 1); ++storey) {
      const double y = heightAt(x) + unit.value("height", AboveGround) + storey * CrateHeight;
      list.push_back({{"pos", {x, std::round(y * 10) / 10}}, {"type", unit["type"]}});
    }
    return x + Spacing;
  }

  Json moduls = Json::array();
  std::vector<Gap> gaps;

 private:
  void lay(const Campaign::Piece& piece) {
    const Campaign::Point joint = _surface.empty() ? Campaign::Point{} : _surface.back();
    for (const Campaign::Point& point : piece.surface) _surface.push_back({joint.x + point.x, joint.y + point.y});
    moduls.push_back(piece.id);
  }

  double heightAt(double x) const {
    for (std::size_t i = 1; i < _surface.size(); ++i) {
      const Campaign::Point &a = _surface[i - 1], &b = _surface[i];
      if (x <= b.x) return b.x > a.x ? a.y + (b.y - a.y) * (x - a.x) / (b.x - a.x) : b.y;
    }
    return _surface.back().y;
  }

  std::vector<Campaign::Point> _surface;
};

// Puts the units one behind the other from `x` on, and answers where the row ends.
double lineUp(Json& list, const Cast::Units& units, double x, const Road& road) {
  list = Json::array();
  for (const Json* const unit : units) x = road.place(list, x, *unit);
  return x;
}
}

Campaign::Campaign(const Path& content) : _content(content) {
  _rules = read("DataLevel/Campaign.json");
  const Json allPaths = read("DataLevel/Places.json")["pathAllModul"];
  readPiece(_rules["start"], allPaths);
  for (const Json& path : _rules["grounds"]) readPiece(path, allPaths);
  for (const Json& land : _rules["lands"]) {
    for (const Json& path : land.value("grounds", Json::array())) readPiece(path, allPaths);
  }
  for (const Json& unit : _rules["units"]) {
    if (unit.contains("ground")) readPiece(unit["ground"], allPaths);
  }
}

Json Campaign::read(const Path& file) {
  _ingredients.push_back(_content / file);
  return Json::parse(readFile(_content / file), nullptr, true, true);
}

void Campaign::readPiece(const std::string& path, const Json& allPaths) {
  if (_pieces.contains(path)) return;
  const auto listed = std::find(allPaths.begin(), allPaths.end(), path);
  if (listed == allPaths.end()) throw std::runtime_error(path + " isn't among the modules of Places.json");
  const Json points = read("Level/Modul/" + path + ".json")["change"]["Ground"]["components"]["Ground"]["points"];
  Piece& piece = _pieces[path] = {static_cast<int>(listed - allPaths.begin()), {}};
  for (std::size_t i = 1; i + 1 < points.size(); ++i)
    piece.surface.push_back({points[i][0].get<double>() - points[1][0].get<double>(),
                             points[i][1].get<double>() - points[1][1].get<double>()});
}

Json Campaign::level(int number) const {
  Cast cast(_rules, number);
  const double distance = cast.face.value("distance", TriggerDistance) + cast.land.value("farther", 0);
  const double length = FirstTrigger + distance * static_cast<double>(cast.waves.size() - 1) + AfterLastTrigger;
  const Road road(*this, _rules["start"], cast.land.value("grounds", _rules["grounds"]), cast.bridges, length, cast);

  Json listWave, triggers;
  double trigger = FirstTrigger;
  for (const Cast::Wave& wave : cast.waves) {
    Json main, helpers, obstacles;
    lineUp(obstacles, wave.obstacles, trigger + FirstObstacle, road);
    const double end = lineUp(main, wave.main, trigger + FirstEnemy, road);
    lineUp(helpers, wave.helpers, std::max(end, trigger + FirstHelper), road);
    // A bridge comes with the last wave that is set off before the player can see it.
    for (const Road::Gap& gap : road.gaps) {
      const double ahead = gap.from - trigger - FirstObstacle;
      if (ahead >= 0 && ahead < distance) road.place(obstacles, gap.to, *gap.bridge);
    }
    listWave.push_back({{"listEnemy", main}, {"listSubEnemy", helpers}, {"listObs", obstacles}});
    triggers.push_back({trigger, 0});
    trigger += distance;
  }
  return {{"themeId", cast.landNumber}, {"listWave", listWave}, {"listPointSpawn", triggers}, {"moduls", road.moduls}};
}
