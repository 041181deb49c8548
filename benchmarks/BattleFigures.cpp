#include <dlfcn.h>
#include <SDL.h>

#include <ctime>

#include "battle/attacks/BaseAttack.h"
#include "battle/bullets/Projectile.h"
#include "battle/levels/LevelManager.h"
#include "battle/units/BaseTank.h"
#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/GameManager.h"
#include "driver/BattlePlayer.h"
#include "driver/Driver.h"
#include "driver/Shortcuts.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Display.h"
#include "engine/drawing/GraphicsDevice.h"
#include "engine/drawing/Stage.h"
#include "engine/physics/Simulation.h"
#include "engine/Scenes.h"
#include "engine/Time.h"
#include "engine/World.h"
#include "Figures.h"
#include "progression/TutorialManager.h"

namespace {

using namespace engine;

// The heaviest fight: the last land, and a merged tank with full gear and a drone.
constexpr int Level = 296, GrandSamovar = 18, TankLevel = 34;
constexpr int Tanks = 20, Bullets = 40;

void startLevel() {
  TutorialManager::Instance()->EndTutCampain();
  shortcuts::chooseTank(GrandSamovar);
  shortcuts::growTank(TankLevel);
  shortcuts::armTank();
  LevelManager::Instance()->StartLevel(Level, ELevelDiff::Easy);
}

// Takes the time of physics steps. It is older than all else, so it has the first turn in a step and in what follows.
class Stopwatch : public Component {
  DESCRIBED(Stopwatch)

  void onStep() override { start = Clock::now(); }
  void onFrame() override { milliseconds = std::chrono::duration<double, std::milli>(Clock::now() - start).count(); }

  double milliseconds = 0;  // of the last one

 private:
  using Clock = std::chrono::steady_clock;
  Clock::time_point start;
};

// The player's tank with all its weapons, against nineteen of every kind that nothing can beat, under a hail of
// bullets.
class Fight {
 public:
  Fight() : stopwatch_(&World::create("Stopwatch").add<Stopwatch>()) {
    stopwatch_->object().outliveScene();
    const auto load = Scenes::load(1);
    driver_.runUntil([&load] { return load->done(); }, 10);
    startLevel();
    driver_.runUntil([] { return GameManager::Instance()->gameState == GameState::PLAYING; }, 2);
    player_ = LevelManager::Instance()->currentLevel->player.as<BaseTank>();
    harden(*player_);
    for (int i = 1; i < Tanks; ++i) addEnemy(i);
    driver_.run(4);
  }

  // One frame with all bullets in the air, where nothing new has come in the last step.
  void frame() {
    for (auto flying = World::findAll<Projectile>().size(); flying < Bullets; ++flying) shoot(static_cast<int>(flying));
    player_->OnHoldAttack();
    player_->SpecialSkill();
    player_->DroneShoot();
    player_->InstanceHiddenStatsSkillClass();
    driver_.frame();
    driver_.frame();
  }
  double stepMilliseconds() const { return stopwatch_->milliseconds; }

 private:
  static void harden(BaseCharacter& unit) {
    unit.stats->health = 2'000'000'000;
    unit.CurrentHealth(unit.stats->health);
  }

  void addEnemy(int number) const {
    constexpr std::int16_t Kinds[] = {0, 1, 2, 4, 5, 7, 9, 10, 12, 13, 14};  // those that drive, and don't blow up
    const auto data = std::make_shared<DataUnit>(DataUnit{
        .type = {RES_type::Char_Enemy, Kinds[static_cast<std::size_t>(number) % std::size(Kinds)]}, .level = Level});
    const Vec2 place = player_->object().position() + Vec2{10 + 2.5f * static_cast<float>(number), 8};
    const auto object =
        DataManager::Instance()->SpawnCharacter(*data, &LevelManager::Instance()->currentLevel->object(), place);
    BaseCharacter& unit = *object->get<BaseCharacter>();
    unit.Initialized(std::make_shared<Stats>(ConfigStats::GetStatsEnemy(*data, ELevelDiff::Easy)), data, ETeam::Enemy,
                     -1, nullptr);
    unit.CharacterScale(1);
    harden(unit);
  }

  void shoot(int number) const {
    BaseAttack& gun = *player_->skillCf.front();
    const Vec2 direction = Vec2{1, 0}.turned(50 + 2 * static_cast<float>(number));
    gun.SpawnBullet()->Init(direction, gun.speedBullet, gun.layerTarget, {.damage = 1}, nullptr);
  }

  Driver driver_;
  Ref<Stopwatch> stopwatch_;
  Ref<BaseTank> player_;
};

double median(std::vector<double> values) {
  const auto middle = values.begin() + static_cast<std::ptrdiff_t>(values.size() / 2);
  std::nth_element(values.begin(), middle, values.end());
  return *middle;
}

// A physics step of a fight, as a multiple of the part of it that Box2D takes.
const Figure battleStep("battle-step", [] {
  Fight fight;
  std::vector<double> ratios;
  for (int i = 0; i < 301; ++i) {
    fight.frame();
    ratios.push_back(fight.stepMilliseconds() / static_cast<double>(Simulation::now().world.GetProfile().step));
  }
  return median(ratios);
});

// Game seconds that a second of one core gives, over a whole level and without drawing.
const Figure battleSpeed("battle-speed", [] {
  Driver driver({.scene = 1});
  bool isOver = false;
  GameManager::OnEndGameplay->add([&isOver](auto&&...) { isOver = true; });
  const std::clock_t start = std::clock();
  const double before = Time::now();
  startLevel();
  BattlePlayer player;
  driver.runUntil([&] { return player.play(), isOver; }, 300);
  return (Time::now() - before) * CLOCKS_PER_SEC / static_cast<double>(std::clock() - start);
});

// What a drawing hands to SDL, to hand it over once more.
struct Triangles {
  SDL_Texture* texture;
  std::vector<char> corners;
  int stride, colorAt, textureAt;
  std::vector<int> indices;
};
std::vector<Triangles>* recording = nullptr;

// A frame of a fight, as a multiple of handing over the same triangles.
const Figure battleFrame("battle-frame", [] {
  constexpr int PictureSize = 16;  // so that the pixels cost next to nothing
  Fight fight;
  for (int i = 0; i < 60; ++i) fight.frame();
  const Vec2 screen = Display::size();
  World::find<Camera>()->size *= screen.x / screen.y;  // a square that sees as far to the sides

  const auto draw = [] { Display::shot(PictureSize, PictureSize, Stage::draw); };
  std::vector<Triangles> triangles;
  recording = &triangles;
  draw();
  recording = nullptr;
  const auto handOver = [&triangles](Painter&) {
    for (const Triangles& part : triangles) {
      const char* const first = part.corners.data();
      SDL_RenderGeometryRaw(Display::device()->renderer, part.texture, reinterpret_cast<const float*>(first),
                            part.stride, reinterpret_cast<const SDL_Color*>(first + part.colorAt), part.stride,
                            reinterpret_cast<const float*>(first + part.textureAt), part.stride,
                            static_cast<int>(part.corners.size()) / part.stride, part.indices.data(),
                            static_cast<int>(part.indices.size()), sizeof(int));
    }
  };
  return ratio(draw, [&] { Display::shot(PictureSize, PictureSize, handOver); });
});

}

DESCRIBE(Stopwatch, Component)

// Stands before SDL's own, which it calls. All corners of the game are records with their place first.
int SDL_RenderGeometryRaw(SDL_Renderer* renderer, SDL_Texture* texture, const float* places, int placeStride,
                          const SDL_Color* colors, int colorStride, const float* inTexture, int textureStride,
                          int count, const void* indices, int indexCount, int indexSize) {
  static const auto original =
      reinterpret_cast<decltype(&SDL_RenderGeometryRaw)>(dlsym(RTLD_NEXT, "SDL_RenderGeometryRaw"));
  if (recording) {
    const char* const first = reinterpret_cast<const char*>(places);
    const int* const index = static_cast<const int*>(indices);
    recording->push_back({texture,
                          {first, first + count * placeStride},
                          placeStride,
                          static_cast<int>(reinterpret_cast<const char*>(colors) - first),
                          static_cast<int>(reinterpret_cast<const char*>(inTexture) - first),
                          {index, index + indexCount}});
  }
  return original(renderer, texture, places, placeStride, colors, colorStride, inTexture, textureStride, count, indices,
                  indexCount, indexSize);
}
