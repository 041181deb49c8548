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

// What the save of a changed tank takes of a frame, on the disk of this machine: the median of many.
const Figure save("save", [] {
  constexpr double Frame = 1.0 / 60;
  startPlayer();
  DataManager& hub = *DataManager::Instance();
  std::vector<double> shares;
  for (int i = 0; i < 101; ++i) {
    shares.push_back(seconds([&] {
                       hub.SaveDataTank(hub.GetCurrentDataUnit());
                       engine::Engine::save();
                     }) /
                     Frame);
    engine::Files::close();  // as if some frames went by
  }
  engine::Engine::end();
  std::ranges::nth_element(shares, shares.begin() + 50);
  return shares[50];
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
