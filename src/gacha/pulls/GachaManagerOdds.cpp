// The odds of the tank gacha, as the player is told them.
#include "data/DataManager.h"
#include "data/modes/GachaConfig.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "gacha/pulls/GachaManager.h"
#include "records/Clamped.h"

namespace {

using enum ERarityUnit;
constexpr std::array Drawn{Common, Purple, Orange, Red};

// The pulls from one legend tank to the next, followed in all the ways they can go. A weight is the chance of a way.
class Stretch {
 public:
  using Weights = std::vector<double>;  // by the pulls since the last epic tank

  double pulls = 0;                          // how many it has on average
  std::array<double, Drawn.size()> tanks{};  // how many of each rarity these give
  Weights atEnd;

  explicit Stretch(const Weights& atStart)
      : atEnd(atStart.size()), afterHit(std::max(1, config.gachaCountToGetLegendTank), atEnd) {
    std::ranges::transform(Drawn, shares.begin(), GachaManager::GetRateGachaTankRarity);
    afterHit.front() = atStart;
    for (std::size_t sinceLegend = 0; sinceLegend < afterHit.size(); ++sinceLegend) {
      for (std::size_t sinceEpic = 0; sinceEpic < atEnd.size(); ++sinceEpic) {
        PullUntilHit(sinceLegend, sinceEpic, afterHit[sinceLegend][sinceEpic]);
      }
    }
  }

 private:
  void PullUntilHit(std::size_t sinceLegend, std::size_t sinceEpic, double weight) {
    for (double chance = config.baseGachaTankRate; weight > 0; chance += config.cummulativeGachaTankRatePerRoll) {
      pulls += weight;
      ++sinceLegend;
      ++sinceEpic;
      if (sinceLegend == afterHit.size()) return Hit(Orange, sinceLegend, sinceEpic, weight);
      if (sinceEpic == atEnd.size()) return Hit(Purple, sinceLegend, sinceEpic, weight);
      const double hit = weight * std::min(chance, 1.0);
      for (std::size_t i = 0; i < Drawn.size(); ++i) Hit(Drawn[i], sinceLegend, sinceEpic, hit * shares[i]);
      weight -= hit;
    }
  }

  void Hit(ERarityUnit rarity, std::size_t sinceLegend, std::size_t sinceEpic, double weight) {
    tanks[static_cast<std::size_t>(rarity)] += weight;
    if (rarity == Purple || sinceEpic == atEnd.size()) sinceEpic = 0;
    (rarity == Orange ? atEnd : afterHit[sinceLegend])[sinceEpic] += weight;
  }

  const GachaConfig& config = Gacha::Config();
  std::array<double, Drawn.size()> shares{};
  std::vector<Weights> afterHit;  // by the pulls since the last legend tank
};

}

std::vector<const DataBaseCharacter*> GachaManager::DrawableTanks(ERarityUnit rarity) {
  const auto hub = DataManager::Instance();
  std::vector<const DataBaseCharacter*> tanks;
  for (const DataBaseCharacter& tank : hub->dbCharacter().dataPlayer) {
    if (tank.rarity == rarity && (!tank.isGachaWhenUnlock || hub->IsOwned(tank.resType))) tanks.push_back(&tank);
  }
  return tanks;
}

// While no red tank can be drawn, a red roll gives common cards.
float GachaManager::GetRateGachaTankRarity(ERarityUnit rarity) {
  const auto share = [](ERarityUnit of) { return Clamped(Gacha::Config().tankRarityRate, static_cast<int>(of)); };
  const bool hasRed = !DrawableTanks(Red).empty();
  if (rarity == Mix || (rarity == Red && !hasRed)) return 0;
  return share(rarity) + (rarity == Common && !hasRed ? share(Red) : 0);
}

// Each stretch begins where the one before has ended. After a few, it no longer matters how the first one began.
std::map<ERarityUnit, float> GachaManager::RatesOfAllPulls() {
  constexpr int Settling = 3;
  Stretch::Weights atStart(std::max(1, Gacha::Config().gachaCountToGetEpicTank));
  atStart.front() = 1;
  for (int i = 0; i < Settling; ++i) atStart = Stretch(atStart).atEnd;
  const Stretch stretch(atStart);
  std::map<ERarityUnit, float> rates;
  for (std::size_t i = 0; i < Drawn.size(); ++i) rates[Drawn[i]] = static_cast<float>(stretch.tanks[i] / stretch.pulls);
  return rates;
}
