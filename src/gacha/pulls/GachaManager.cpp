#include "gacha/pulls/GachaManager.h"

#include "data/DatabaseCharacterSO.h"
#include "data/DataManager.h"
#include "data/TutorialManager.h"
#include "engine/At.h"
#include "framework/GameManager.h"
#include "gacha/Odds.h"
#include "gacha/pulls/GachaConfig.h"
#include "progression/items/ItemManager.h"
#include "records/saved/DataDraws.h"

DESCRIBE(GachaManager, engine::Component)

namespace {

template <class List>
auto nearest(const List& list, auto index) {
  return engine::at(list, std::clamp(static_cast<int>(index), 0, std::max(0, engine::countOf(list) - 1)));
}

DataResource anyItem(ERarity rarity, std::optional<EItemPosition> position = {}) {
  const DataTypeResource item = ItemManager::Instance()->dbItem->GetRandomItemType({}, rarity, position);
  return DataResource::Init(item.resType, item.id, 1);
}

// What a new player gets first, so that the tutorial has something to equip.
DataResource firstWeapon() {
  return anyItem(ERarity::Common, EItemPosition::MainWeapon);
}

// Nothing for a miss.
std::optional<ERarityUnit> drawTankRarity(const Gacha& gacha) {
  int& sinceLegend = Gacha::Record().tankGachaCountToGetLegend;
  const bool isEpicDue = gacha.PullsToGuarantee() <= 0;
  const bool isLegendDue = sinceLegend >= Gacha::Config().gachaCountToGetLegendTank;
  if (!isEpicDue && !isLegendDue && Odds::Roll() >= gacha.Chance()) return std::nullopt;

  const auto rarity = isLegendDue ? ERarityUnit::Orange
                      : isEpicDue ? ERarityUnit::Purple
                                  : static_cast<ERarityUnit>(Odds::Pick(Gacha::Config().tankRarityRate).value_or(0));
  if (rarity == ERarityUnit::Orange) sinceLegend = 0;
  if (rarity == ERarityUnit::Purple || isEpicDue) gacha.ResetGuarantee();
  if (rarity == ERarityUnit::Red && GachaManager::DrawableTanks(rarity).empty()) return ERarityUnit::Common;
  return rarity;
}

DataResource drawItem(const Gacha& gacha, ERarity guaranteed, const std::vector<float>& shares) {
  gacha.AddCount(1);
  const bool isHit = gacha.PullsToGuarantee() <= 0 || Odds::Roll() < gacha.Chance();
  const ERarity rarity = isHit ? guaranteed : static_cast<ERarity>(Odds::Pick(shares).value_or(0));
  if (rarity == guaranteed) {
    gacha.ResetRate();
    gacha.ResetGuarantee();
  } else {
    gacha.AddRate();
  }
  return anyItem(rarity);
}

// In a player's first spin, one row of each machine gives what the tutorial needs in the place of its own reward.
std::optional<DataResource> firstPrize(EGacha kind, int totalGacha, int rewardId) {
  constexpr int ID_TANK = 5, FirstTankPulls = 10, FirstCards = 10;
  if (kind == EGacha::Tank && totalGacha < FirstTankPulls && rewardId == ID_TANK) {
    return DataResource::Init(RES_type::Evolution_Player, 0, FirstCards);
  }
  if (kind == EGacha::Item && totalGacha == 0 && rewardId == 0) return firstWeapon();
  return std::nullopt;
}

void tellTutorialAndQuests(EGacha kind, int count) {
  TutorialManager::Instance()->EndTut(Gacha(kind).TutorialStep());
  const ETaskName task = kind == EGacha::Tank ? ETaskName::GachaCharacterXTimes : ETaskName::GachaItemXTimes;
  GameManager::OnAddProgressTask(task, count, true);
}

}

std::vector<DataResource> GachaManager::GetXGachaReward(EGacha kind, int count) {
  std::vector<DataResource> rewards;
  for (int i = 0; i < count; ++i) {
    rewards.push_back(kind == EGacha::Tank   ? GetNextGachaTankReward()
                      : kind == EGacha::Item ? GetNextGachaEquipmentReward()
                                             : GetNextGachaEquipmentBlueReward());
  }
  if (kind != EGacha::Tank && TutorialManager::Instance()->IsTut(ETutorialStep::FreeDraw)) {
    rewards.at(0) = firstWeapon();
  }
  tellTutorialAndQuests(kind, count);
  return rewards;
}

DataResource GachaManager::GetNextGachaTankReward() {
  const Gacha gacha(EGacha::Tank);
  const GachaConfig& config = Gacha::Config();
  gacha.AddCount(1);
  const auto rarity = drawTankRarity(gacha);
  if (!rarity) {
    gacha.AddRate();
    return nearest(config.otherItemReward, Odds::Pick(config.otherItemRate).value_or(0));
  }
  gacha.ResetRate();
  const auto& tank = DataManager::Instance()->dbCharacter().GetRandomCharacterOfRarity(static_cast<int>(*rarity));
  const int cards = nearest(config.FixedTankCardByRarityPerGacha(), *rarity);
  return DataResource::Init(RES_type::Evolution_Player, tank.resType.id, cards);
}

DataResource GachaManager::GetNextGachaEquipmentReward() {
  return drawItem(Gacha(EGacha::Item), ERarity::Purple, Gacha::Config().equipmentRarity);
}

DataResource GachaManager::GetNextGachaEquipmentBlueReward() {
  return drawItem(Gacha(EGacha::ItemBlue), ERarity::Blue, Gacha::Config().equipmentBlueRarity);
}

SlotPulls GachaManager::GetRewardSlotMachineGacha(EGacha kind, int count, const SlotMachineGachaTable& table) {
  using enum EGetRewardSlotMachineGacha;
  const Gacha gacha(kind);
  const int totalGacha = gacha.TotalCount();
  IGetRewardSlotMachineGacha& getter = *facGetRewardSlotMachine.GetObj(kind == EGacha::Tank ? GachaTank1 : GachaItem1);

  SlotPulls pulls{.rewardId = getter.GetRewardBingo(totalGacha, count, table.reward)};
  gacha.AddCount(count);
  for (const int id : pulls.rewardId) {
    const auto first = firstPrize(kind, totalGacha, id);
    const std::vector<DataResource> gifts = first ? std::vector{*first} : table.Row(id).reward;
    pulls.gifts.insert(pulls.gifts.end(), gifts.begin(), gifts.end());
  }
  if (const int best = std::ranges::max(pulls.rewardId); best != idNotMatch) {
    pulls.bingo = table.Row(best).GetBingo();
    pulls.bingoId = table.Row(best).bingoId;
  }
  tellTutorialAndQuests(kind, count);
  return pulls;
}

bool GachaManager::HasNoti() const {
  return Gacha(EGacha::Tank).HasNoti() || Gacha(EGacha::Item).HasNoti();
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
  const auto share = [](ERarityUnit of) { return nearest(Gacha::Config().tankRarityRate, of); };
  const bool hasRed = !DrawableTanks(ERarityUnit::Red).empty();
  if (rarity == ERarityUnit::Mix || (rarity == ERarityUnit::Red && !hasRed)) return 0;
  return share(rarity) + (rarity == ERarityUnit::Common && !hasRed ? share(ERarityUnit::Red) : 0);
}
