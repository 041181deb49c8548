// The ground of a level from a file: pieces in the order of its file, made as the player comes near, gone behind him.
#include "battle/ground/Module.h"
#include "battle/levels/LevelFromFile.h"
#include "battle/levels/LevelManager.h"
#include "battle/units/BaseCharacter.h"
#include "engine/Log.h"
#include "engine/Time.h"

using engine::Vec2;

void LevelFromFile::LoadAllModuleInResource() {
  for (const int id : dbLevel.moduls) engine::Content::later(*this, [this, id] { loadModule(id); });
  engine::Content::later(*this, [this] { OnLoadDoneModule(); });
}

// Finds the joints of the module's template, so that every module's place is known before any is spawned.
void LevelFromFile::loadModule(int id) {
  if (dicModule.contains(id)) return;
  const auto original = engine::Template::load(LevelManager::Instance()->GetPathModule(id));
  if (!original) return;
  original->get<Module>()->Initialized();
  dicModule[id] = original;
}

const Module& LevelFromFile::modul(std::size_t index) const {
  return *dicModule.at(dbLevel.moduls.at(index))->get<Module>();
}

// A piece that can't be loaded is left out.
void LevelFromFile::setPosiotionModule() {
  const std::vector<std::int16_t> wanted = std::exchange(dbLevel.moduls, {});
  for (const int id : wanted) AddModul(id);
  if (dbLevel.moduls.empty()) AddPlainRoad();
}

void LevelFromFile::AddPlainRoad() {
  engine::Log::error("The level lacks ground, so it gets that of level_0");
  for (const int id : DB_Level::Plain().moduls) AddModul(id);
}

Vec2 LevelFromFile::EndOfRoad() const {
  return dbLevel.listPosModul.back() + modul(dbLevel.moduls.size() - 1).topRight;
}

void LevelFromFile::AddModul(int id) {
  loadModule(id);
  if (!dicModule.contains(id)) return;
  dbLevel.moduls.push_back(static_cast<std::int16_t>(id));
  const std::size_t last = dbLevel.moduls.size() - 1;
  dbLevel.listPosModul.push_back(
      last == 0 ? Vec2{} : dbLevel.listPosModul[last - 1] + modul(last - 1).topRight - modul(last).topLeft);
}

void LevelFromFile::LoadModulLimitRight() {
  AddModul(LevelManager::Instance()->GetIdModuleLimitRight());
}

void LevelFromFile::LoadModulBoss(const DataTypeResource& boss) {
  constexpr Vec2 PastCheckPoint{18, 0};
  AddModul(LevelManager::Instance()->GetIdModuleCheckPoint());
  dbLevel.listPointSpawn.push_back(EndOfRoad() + PastCheckPoint);
  dbLevel.listWave.push_back({.listEnemy = {{.pos = AddYard(), .type = boss}}});
}

// A boss whose yard can't be loaded waits at the end of a plain road.
Vec2 LevelFromFile::AddYard() {
  constexpr Vec2 BeforeEnd{-20, 8};
  AddModul(LevelManager::Instance()->GetIdModuleBoss());
  if (const auto* const yard = dynamic_cast<const ModuleBoss*>(&modul(dbLevel.moduls.size() - 1)))
    return dbLevel.listPosModul.back() + yard->PointSpawnBoss->position() - yard->object().position();
  AddPlainRoad();
  const Vec2 place = EndOfRoad() + BeforeEnd;
  LoadModulLimitRight();
  return place;
}

// Spawns modules up to the first one that begins beyond `x`.
void LevelFromFile::LoopSpawnModul(float x) {
  const auto& places = dbLevel.listPosModul;
  while (activeModule.size() < places.size()) {
    const std::size_t next = activeModule.size();
    if (next > 0 && places[next - 1].x > x) return;
    spawnModule(next);
  }
}

void LevelFromFile::spawnModule(std::size_t index) {
  const auto module = LevelManager::Instance()->MakeModule(dicModule.at(dbLevel.moduls[index]), groundProfile,
                                                           dbLevel.listPosModul[index]);
  activeModule.push_back(module);
  AddCheckPoint(module);
  if (const auto yard = module.as<ModuleBoss>()) yard->ActiveBase(isActiveHouse);
  if (index == 0) SpawnLimitBack();
}

// Modules are spawned from left to right, so the checkpoints are in that order too.
void LevelFromFile::AddCheckPoint(const engine::Ref<Module>& module) {
  if (const auto checkPoint = module.as<ModuleCheckPoint>()) activeModuleCheckPoint.push_back(checkPoint);
}

void LevelFromFile::SpawnLimitBack() const {
  LevelManager::Instance()->SpawnModuleLimitBack(activeModule.front()->Left(), groundProfile);
}

void LevelFromFile::CheckSpawnModule() {
  if (engine::Time::now() - lastMoveCheck < 0.5) return;
  lastMoveCheck = engine::Time::now();
  const float ahead = player->object().position().x + static_cast<float>(rightCheckSpawnModule);
  if (activeModule.size() < dbLevel.listPosModul.size() && ahead > activeModule.back()->Right().x)
    LoopSpawnModul(ahead);
  CheckPassCheckPoint();
}

void LevelFromFile::CheckPassCheckPoint() {
  if (activeModuleCheckPoint.empty()) return;
  const auto checkPoint = activeModuleCheckPoint.front();
  const float passed = player->object().position().x - checkPoint->Right().x;
  if (passed <= static_cast<float>(offsetActiveLimitBridge)) return;
  checkPoint->ActiveLimitBack();
  activeModuleCheckPoint.erase(activeModuleCheckPoint.begin());
  ClearModulePass(*checkPoint);
}

// Removes the ground behind a checkpoint.
void LevelFromFile::ClearModulePass(const Module& checkPoint) {
  for (const auto& module : activeModule) {
    if (module.get() == &checkPoint) return;
    if (module) module->object().destroy();
  }
}
