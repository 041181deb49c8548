// The ground of a battle: endless for the modes that fight in waves, by numbers for the levels from a file.
#include "battle/ground/Module.h"
#include "battle/levels/LevelManager.h"
#include "battle/levels/LevelSO.h"
#include "engine/Numbers.h"
#include "engine/Random.h"
#include "engine/Time.h"
#include "framework/GameManager.h"

using engine::Vec2;

namespace {

constexpr char ShortModules[] = "Level/Modul/Base/Base1/Short";
constexpr std::size_t MostModules = 4;
constexpr float Overlap = 2;       // units by which a piece covers the end of the one before it
constexpr float PauseTime = 0.5f;  // seconds after each piece

std::vector<engine::TemplateRef> templatesIn(std::string_view folder) {
  std::vector<engine::TemplateRef> all;
  for (const std::string& path : engine::Content::list(folder)) all.push_back(engine::Template::load(path));
  return all;
}

}

// ---- Endless ground

void LevelManager::SetOffsetSpawnModule() {
  const std::size_t which = GameManager::Instance()->gameMode == GameMode::Campain ? 1 : 0;
  rightCheckSpawnModule = rightCheckSpawnModules.at(which);
  leftCheckSpawnModule = leftCheckSpawnModules.at(which);
}

engine::Ref<Module> LevelManager::SpawnModule(const engine::TemplateRef& original, const GroundProfileRef& profile) {
  const auto module = engine::instantiate<Module>(original, &currentLevel->object());
  module->Initialized();
  module->SetGroundProfile(profile);
  return module;
}

void LevelManager::GenerateModule(const GroundProfileRef& profile, const DataThemeLevel& theme) {
  themeModules = templatesIn(theme.pathLoadModule);
  ModuleShort = templatesIn(ShortModules);

  const auto end = SpawnModule(engine::Template::load(LimitBack), profile);
  end->JoinRight(currentLevel->PointSpawn->position() - Vec2{1, 0});
  const auto first = SpawnModule(engine::Random::shared().oneOf(themeModules), profile);
  first->JoinLeft(end->Right() - Vec2{Overlap, 0});
  activeModule = {end, first};
}

void LevelManager::CheckSpawnModule(Vec2 player, const GroundProfileRef& profile) {
  if (engine::Time::now() - lastMoveCheck < PauseTime) return;
  if (const auto last = activeModule.back(); player.x + static_cast<float>(rightCheckSpawnModule) > last->Right().x) {
    const auto next = SpawnModule(engine::Random::shared().oneOf(themeModules), profile);
    next->JoinLeft(last->Right() - Vec2{Overlap, 0});
    activeModule.push_back(next);
    if (activeModule.size() > MostModules) {
      activeModule.front()->object().destroy();
      activeModule.erase(activeModule.begin());
    }
  } else if (const auto first = activeModule.front();
             player.x - static_cast<float>(leftCheckSpawnModule) < first->Left().x) {
    const auto next = SpawnModule(engine::Random::shared().oneOf(themeModules), profile);
    next->JoinRight(first->Left());
    activeModule.insert(activeModule.begin(), next);
  } else {
    return;
  }
  lastMoveCheck = engine::Time::now();
}

void LevelManager::SpawnLastModule(const GroundProfileRef& profile) {
  const auto last = SpawnModule(engine::Random::shared().oneOf(ModuleShort), profile);
  last->JoinLeft(activeModule.back()->Right());
  activeModule.push_back(last);
}

std::pair<Vec2, Vec2> LevelManager::GroundEnds() const {
  return {activeModule.front()->Left(), activeModule.back()->Right()};
}

// ---- Modules by number

std::string LevelManager::GetPathModule(int id) const {
  return std::string("Level/Modul/") +
         _db->pathAllModul.at(static_cast<std::size_t>(id) % std::max<std::size_t>(1, _db->pathAllModul.size()));
}
int LevelManager::GetIdModuleCheckPoint() const {
  return engine::Random::shared().oneOf(_db->idModulCheckPoint);
}
int LevelManager::GetIdModuleBoss() const {
  const auto& ids = _db->idModulModuleBoss;
  return ids.at(static_cast<std::size_t>(engine::divide(Level, _dataLevel->bossPerLevel)) %
                std::max<std::size_t>(1, ids.size()));
}
int LevelManager::GetIdModuleLimitRight() const {
  return _db->idModuleLimitRight;
}
