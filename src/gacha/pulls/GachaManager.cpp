/*
 * Decides what pulls give, in two ways. GetXGachaReward rolls pull by pull against a chance that
 * grows with misses and is overruled by guarantees. GetRewardSlotMachineGacha gets reward ids for
 * a whole spin from a separate drawer and looks up their gifts in a table. Both move the same
 * counters through Gacha and then report to the tutorial and the quests. Saving the counters is
 * left to the caller, which Gacha::Pay does when the draw runs as its callback.
 */
#include "gacha/pulls/GachaManager.h"

#include "data/DataManager.h"
#include "data/GameManager.h"
#include "data/modes/GachaConfig.h"
#include "data/Odds.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "progression/items/ItemManager.h"
#include "progression/TutorialManager.h"
#include "records/Clamped.h"

DESCRIBE(GachaManager, engine::Component)

namespace {

DataResource anyItem(engine::Random& luck, ERarity rarity, std::optional<EItemPosition> position = {}) {
  const DataTypeResource item = ItemManager::Instance()->dbItem->GetRandomItemType(luck, {}, rarity, position);
  return DataResource::Init(item.resType, item.id, 1);
}

// What a new player gets first, so that the tutorial has something to equip.
DataResource firstWeapon(engine::Random& luck) {
  return anyItem(luck, ERarity::Common, EItemPosition::MainWeapon);
}

// Counts a pull of the tank gacha and decides its rarity. Nothing for a miss.
std::optional<ERarityUnit> drawTankRarity(engine::Random& luck) {
  const Gacha gacha(EGacha::Tank);
  // Counted first, so that the guarantee checks below include this pull.
  gacha.AddCount(1);
  const bool isEpicDue = gacha.PullsToGuarantee() <= 0;
  const bool isLegendDue = gacha.PullsToLegend() <= 0;
  if (!isEpicDue && !isLegendDue && Odds::Roll(luck) >= gacha.Chance()) {
    gacha.AddRate();
    return std::nullopt;
  }
  gacha.ResetRate();

  // When both guarantees are due, orange wins.
  const auto rarity = isLegendDue ? ERarityUnit::Orange
                      : isEpicDue ? ERarityUnit::Purple
                                  : Gacha::Config().GetRandomTankRarity(luck);
  if (rarity == ERarityUnit::Orange) gacha.ResetLegend();
  // A due epic guarantee is also settled by the orange tank that took its place, so with both due,
  // both counters start again. An orange tank that comes by luck leaves the epic count running.
  if (rarity == ERarityUnit::Purple || isEpicDue) gacha.ResetGuarantee();
  // Without this the draw would look for a red tank where none may be given.
  // GetRateGachaTankRarity shows the same rule in its rates, so the two must change together.
  if (rarity == ERarityUnit::Red && GachaManager::DrawableTanks(rarity).empty()) return ERarityUnit::Common;
  return rarity;
}

DataResource drawItem(engine::Random& luck, const Gacha& gacha, ERarity guaranteed,
                      ERarity (GachaConfig::*rollRarity)(engine::Random&) const) {
  gacha.AddCount(1);
  const bool isHit = gacha.PullsToGuarantee() <= 0 || Odds::Roll(luck) < gacha.Chance();
  const ERarity rarity = isHit ? guaranteed : (Gacha::Config().*rollRarity)(luck);
  // The guaranteed rarity can also come from the ordinary roll, and that counts as a hit too:
  // chance and guarantee both start again.
  if (rarity == guaranteed) {
    gacha.ResetRate();
    gacha.ResetGuarantee();
  } else {
    gacha.AddRate();
  }
  return anyItem(luck, rarity);
}

// In a player's first spin, one row of each machine gives what the tutorial needs in the place of its own reward.
std::optional<DataResource> firstPrize(engine::Random& luck, EGacha kind, int totalGacha, int rewardId) {
  constexpr int ID_TANK = 5, FirstTankPulls = 10, FirstCards = 10;
  // totalGacha is the count before the spin and the same for all its pulls, so a spin of ten that
  // starts at 9 still has each row 5 replaced.
  if (kind == EGacha::Tank && totalGacha < FirstTankPulls && rewardId == ID_TANK) {
    return DataResource::Init(RES_type::Evolution_Player, 0, FirstCards);
  }
  if (kind == EGacha::Item && totalGacha == 0 && rewardId == 0) return firstWeapon(luck);
  return std::nullopt;
}

// The reels show the best pull of a spin, which is the one with the highest reward id.
void setRewardIdMax(engine::Random& luck, SlotPulls& pulls, const SlotMachineGachaTable& table) {
  const int rewardMaxId = std::ranges::max(pulls.rewardId);
  // This relies on idNotMatch being lower than every reward id: only then does it come out as the
  // highest when all pulls missed. The spin must hold at least one pull for max to be defined.
  if (rewardMaxId == idNotMatch) return;
  pulls.bingo = table.Row(rewardMaxId).GetBingo(luck);
  pulls.bingoId = table.Row(rewardMaxId).bingoId;
}

void tellTutorialAndQuests(EGacha kind, int count) {
  TutorialManager::Instance()->EndTut(Gacha(kind).TutorialStep());
  const ETaskName task = kind == EGacha::Tank ? ETaskName::GachaCharacterXTimes : ETaskName::GachaItemXTimes;
  GameManager::OnAddProgressTask(task, count, true);
}

}

std::vector<DataResource> GachaManager::GetXGachaReward(engine::Random& luck, EGacha kind, int count) {
  std::vector<DataResource> rewards;
  for (int i = 0; i < count; ++i) {
    rewards.push_back(kind == EGacha::Tank   ? GetNextGachaTankReward(luck)
                      : kind == EGacha::Item ? GetNextGachaEquipmentReward(luck)
                                             : GetNextGachaEquipmentBlueReward(luck));
  }
  if (kind != EGacha::Tank && TutorialManager::Instance()->IsTut(ETutorialStep::FreeDraw)) {
    // The pull has been drawn and counted as usual; only its reward is replaced. This has to come
    // before tellTutorialAndQuests, which ends the step being checked, and it needs a count of at
    // least 1, since at(0) throws on an empty list.
    rewards.at(0) = firstWeapon(luck);
  }
  tellTutorialAndQuests(kind, count);
  return rewards;
}

DataResource GachaManager::GetNextGachaTankReward(engine::Random& luck) {
  const auto rarity = drawTankRarity(luck);
  // A miss still gives something, from the config's other items.
  if (!rarity) return Gacha::Config().GetRandomOtherItem(luck);
  const auto& tank = DataManager::Instance()->dbCharacter().GetRandomCharacterOfRarity(luck, static_cast<int>(*rarity));
  const std::vector<int> cardsByRarity = Gacha::Config().FixedTankCardByRarityPerGacha();
  const int cards = Clamped(cardsByRarity, static_cast<int>(*rarity));
  return DataResource::Init(RES_type::Evolution_Player, tank.resType.id, cards);
}

DataResource GachaManager::GetNextGachaEquipmentReward(engine::Random& luck) {
  return drawItem(luck, Gacha(EGacha::Item), ERarity::Purple, &GachaConfig::GetRandomEquipmentRarity);
}

DataResource GachaManager::GetNextGachaEquipmentBlueReward(engine::Random& luck) {
  return drawItem(luck, Gacha(EGacha::ItemBlue), ERarity::Blue, &GachaConfig::GetRandomBlueEquipmentRarity);
}

SlotPulls GachaManager::GetRewardSlotMachineGacha(engine::Random& luck, EGacha kind, int count,
                                                  const SlotMachineGachaTable& table) {
  using enum EGetRewardSlotMachineGacha;
  const Gacha gacha(kind);
  // Read before AddCount, because the drawer and firstPrize both go by the pulls made before this
  // spin.
  const int totalGacha = gacha.TotalCount();
  IGetRewardSlotMachineGacha& getter = *facGetRewardSlotMachine.GetObj(kind == EGacha::Tank ? GachaTank1 : GachaItem1);

  SlotPulls pulls{.rewardId = getter.GetRewardBingo(luck, totalGacha, count, table.reward)};
  gacha.AddCount(count);
  for (const int id : pulls.rewardId) {
    const auto first = firstPrize(luck, kind, totalGacha, id);
    // Misses are looked up as well, so the table's Row has to accept idNotMatch.
    const std::vector<DataResource> gifts = first ? std::vector{*first} : table.Row(id).reward;
    pulls.gifts.insert(pulls.gifts.end(), gifts.begin(), gifts.end());
  }
  setRewardIdMax(luck, pulls, table);
  tellTutorialAndQuests(kind, count);
  return pulls;
}

// A tank marked isGachaWhenUnlock can be drawn only once the player owns it; the others need no
// such check. The pointers lead into dataPlayer and are valid only as long as that list is
// unchanged.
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
  using enum ERarityUnit;
  const auto share = [](ERarityUnit of) { return Clamped(Gacha::Config().tankRarityRate, static_cast<int>(of)); };
  const bool hasRed = !DrawableTanks(Red).empty();
  if (rarity == Mix || (rarity == Red && !hasRed)) return 0;
  // Red's share moves to Common, so the total stays the same: with 0.6 for Common and 0.01 for
  // Red, Common shows 0.61 and Red 0 until a red tank can be drawn.
  return share(rarity) + (rarity == Common && !hasRed ? share(Red) : 0);
}
