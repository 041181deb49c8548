// The ground of a battle: endless for the modes that fight in waves, by numbers for the levels from a file.
#include "battle/ground/Module.h"
#include "battle/levels/LevelManager.h"
#include "battle/levels/LevelSO.h"
#include "data/GameManager.h"
#include "engine/Numbers.h"
#include "engine/Random.h"
#include "engine/Time.h"

using engine::Vec2;

namespace {

constexpr char LimitBack[] = "Level/Modul/LimitBack/Limit_back";
constexpr char ShortModules[] = "Level/Modul/Base/Base1/Short";
constexpr std::size_t MostModules = 4;
constexpr float Overlap = 2;       // units by which a piece covers the end of the one before it
constexpr float PauseTime = 0.5f;  // seconds after each piece

// Templates that fail to load are dropped, so a random pick can't hit an empty one. The list
// itself may still end up empty.
std::vector<engine::TemplateRef> templatesIn(std::string_view folder) {
  std::vector<engine::TemplateRef> all;
  for (const std::string& path : engine::Content::list(folder)) all.push_back(engine::Template::load(path));
  std::erase(all, nullptr);
  return all;
}

}

// ---- Pieces

engine::Ref<Module> LevelManager::MakeModule(const engine::TemplateRef& original, const GroundProfileRef& profile,
                                             Vec2 place) const {
  if (!original) return nullptr;
  // Made under the level's object, so the ground goes when the battle is cleared.
  const auto module = engine::instantiate<Module>(original, &currentLevel->object(), {.position = place});
  // Finds the joints, which JoinLeft and JoinRight need, so it comes before the callers place the
  // piece.
  module->Initialized();
  module->SetGroundProfile(profile);
  ShowHour(module->object());
  return module;
}

engine::Ref<Module> LevelManager::SpawnModuleLimitBack(Vec2 point, const GroundProfileRef& profile) const {
  const auto end = MakeModule(engine::Template::load(LimitBack), profile);
  if (end) end->JoinRight(point);
  return end;
}

// ---- Endless ground

void LevelManager::SetOffsetSpawnModule() {
  // The authored lists hold all other modes at 0 and the campaign at 1; `at` throws if a list is
  // shorter.
  const std::size_t which = GameManager::Instance()->gameMode == GameMode::Campain ? 1 : 0;
  rightCheckSpawnModule = rightCheckSpawnModules.at(which);
  leftCheckSpawnModule = leftCheckSpawnModules.at(which);
}

engine::Ref<Module> LevelManager::SpawnModule(Vec2 point, int dir, const GroundProfileRef& profile) const {
  const auto module = MakeModule(engine::Random::shared().oneOf(themeModules), profile);
  // To the right, a piece for x = 100 starts at 98. To the left there is no overlap.
  dir == 1 ? module->JoinLeft(point - Vec2{Overlap, 0}) : module->JoinRight(point);
  return module;
}

void LevelManager::GenerateModule(const GroundProfileRef& profile, const DataThemeLevel& theme) {
  // Fills the lists that CheckSpawnModule and SpawnLastModule draw from, so it has to run before
  // them.
  themeModules = templatesIn(theme.pathLoadModule);
  ModuleShort = templatesIn(ShortModules);

  // With the spawn point at x = 0, the limit ends at -1 and the first piece starts at -3, so the
  // player stands on ground.
  const Vec2 behindPlayer = currentLevel->PointSpawn->position() - Vec2{1, 0};
  activeModule = {SpawnModuleLimitBack(behindPlayer, profile), SpawnModule(behindPlayer, 1, profile)};
  std::erase(activeModule, nullptr);
}

void LevelManager::CheckSpawnModule(Vec2 posPlayer, const GroundProfileRef& profile) {
  if (engine::Time::now() - lastMoveCheck < PauseTime) return;
  const auto [left, right] = GroundEnds();
  // With a reach of 300, a player at 250 and ground up to 500, 550 > 500 lays a piece. One call
  // lays one piece at most, and the right side goes first.
  if (posPlayer.x + static_cast<float>(rightCheckSpawnModule) > right.x) {
    activeModule.push_back(SpawnModule(right, 1, profile));
    // The fifth piece removes the leftmost, which at first is the limit behind the player.
    if (activeModule.size() > MostModules) {
      activeModule.front()->object().destroy();
      activeModule.erase(activeModule.begin());
    }
  } else if (posPlayer.x - static_cast<float>(leftCheckSpawnModule) < left.x) {
    // Goes to the front, because GroundEnds relies on the order from left to right.
    activeModule.insert(activeModule.begin(), SpawnModule(left, -1, profile));
  } else {
    // The time isn't renewed, so the next call checks again without a pause.
    return;
  }
  lastMoveCheck = engine::Time::now();
}

void LevelManager::SpawnLastModule(const GroundProfileRef& profile) {
  const auto last = MakeModule(engine::Random::shared().oneOf(ModuleShort), profile);
  // Joined without overlap, and kept in the list so that GroundEnds counts it.
  last->JoinLeft(activeModule.back()->Right());
  activeModule.push_back(last);
}

std::pair<Vec2, Vec2> LevelManager::GroundEnds() const {
  // Needs at least one piece, so GenerateModule must have run.
  return {activeModule.front()->Left(), activeModule.back()->Right()};
}

// ---- Modules by number

std::string LevelManager::GetPathModule(int id) const {
  // Ids wrap around: with 20 paths, 23 gives entry 3. For an empty list the divisor is 1, and `at`
  // throws.
  return std::string("Level/Modul/") +
         _db->pathAllModul.at(static_cast<std::size_t>(id) % std::max<std::size_t>(1, _db->pathAllModul.size()));
}
int LevelManager::GetIdModuleCheckPoint() const {
  // Each call picks anew, so a caller has to keep the id.
  return engine::Random::shared().oneOf(_db->idModulCheckPoint);
}
int LevelManager::GetIdModuleBoss() const {
  const auto& ids = _db->idModulModuleBoss;
  // With a boss every 10 levels and two ids, level 30 gives 3, and 3 % 2 picks entry 1.
  return ids.at(static_cast<std::size_t>(engine::divide(Level, _dataLevel->bossPerLevel)) %
                std::max<std::size_t>(1, ids.size()));
}
int LevelManager::GetIdModuleLimitRight() const {
  return _db->idModuleLimitRight;
}
