#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "engine/Engine.h"
#include "engine/Files.h"
#include "engine/Random.h"
#include "engine/Template.h"
#include "Figures.h"

namespace {

void startPlayer() {
  engine::Engine::start({.window = false, .sound = false, .seed = 1});
  engine::instantiate(engine::Template::load("Managers/Player"));
}

// Saving a tank, as a multiple of writing as many bytes to a file.
const Figure save("save", [] {
  startPlayer();
  DataManager& hub = *DataManager::Instance();
  const std::string bytes(512, ' ');
  const double result =
      ratio([&] { hub.SaveDataTank(hub.GetCurrentDataUnit()); }, [&] { engine::Files::write("bytes", bytes); });
  engine::Engine::end();
  return result;
});

// Working out a hit, as a multiple of the two draws that it takes.
const Figure hit("hit", [] {
  startPlayer();
  const Stats target{.armor = 50, .dodge = 10};
  const ProjectileInfor shot{.damage = 100,
                             .critRate = 0.1f,
                             .critDamage = 150,
                             .accurate = 100,
                             .currentShoot2Crit = 1,
                             .currentShoot2Dodge = 1};
  float sum = 0;
  const double result = ratio(
      [&] {
        for (int i = 0; i < 1000; ++i)
          sum += static_cast<float>(ConfigStats::CalculatorDamage(target, shot).DamageDeal);
      },
      [&] {
        for (int i = 0; i < 2000; ++i) sum += engine::Random::shared().fraction(0, 1);
      });
  engine::Engine::end();
  return sum > 0 ? result : 0;
});

}
