/*
 * Makes up an opponent for the player: a name, an elo within the player's rank, and a formation.
 * Opponent takes its cards from Deal, which picks the tanks at their base levels, works out from
 * the player's own levels how many more to hand out, and passes this budget to FillInOrder or
 * Spread. DrawItems stands apart from this and depends only on elo, winning streak and chance.
 */
#include "commander/BotFormation.h"

#include <numeric>

#include "commander/Formation.h"
#include "commander/RandomNameGenerator.h"
#include "commander/Test_UI.h"
#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/modes/CommanderDataManager.h"
#include "data/modes/CommanderLevelConfig.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "engine/At.h"
#include "engine/Random.h"
#include "progression/items/ItemManager.h"

using engine::Random;

namespace {

constexpr int CardCount = ConfigStats::cfMaxChooseCardTank;
constexpr int TopLevel = 109;

using Tanks = std::vector<const DataBaseCharacter*>;

// A rarity that has run out gives way to the common tanks, and those to whatever is left.
const DataBaseCharacter* takeOne(Tanks& left, ERarityUnit wanted) {
  // The searches below take the first match, so the shuffle is what makes the draw random. The
  // list must not be empty, since the last fallback takes its first tank.
  Random::shared().shuffle(left);
  auto drawn = std::ranges::find(left, wanted, &DataBaseCharacter::rarity);
  if (drawn == left.end()) drawn = std::ranges::find(left, ERarityUnit::Common, &DataBaseCharacter::rarity);
  if (drawn == left.end()) drawn = left.begin();
  const DataBaseCharacter* const tank = *drawn;
  left.erase(drawn);
  return tank;
}

Tanks drawTanks() {
  const CommanderLevelConfig& rules = CommanderLevelConfig::Current();
  const int rank = rules.GetPVPRank(CommanderDataManager::Data().elo);
  Tanks left, drawn;
  for (const DataBaseCharacter& tank : DataManager::Instance()->dbCharacter().dataPlayer) {
    // Rarer tanks than Red are kept out here, and a rarer wish is lowered to Red below.
    if (tank.rarity <= ERarityUnit::Red) left.push_back(&tank);
  }
  // With too few tanks to choose from, the hand stays short.
  while (drawn.size() < CardCount && !left.empty()) {
    const auto rarity = static_cast<ERarityUnit>(rules.GetRandomBotTankRarityForRank(rank));
    drawn.push_back(takeOne(left, std::min(rarity, ERarityUnit::Red)));
  }
  return drawn;
}

// The last one stands in for those that a short formation lacks.
Tanks mirror(const std::vector<DataUnitRef>& own) {
  Tanks tanks;
  for (std::size_t i = 0; i < CardCount; ++i) {
    // Needs at least one tank of the player's, which Deal checks. With two, the second fills every
    // place after the first.
    const DataUnit& tank = *own[std::min(i, own.size() - 1)];
    tanks.push_back(&DataManager::Instance()->dbCharacter().GetDatabaseCharacter(tank.type));
  }
  return tanks;
}

// A place that he leaves empty counts as the best tank that he has left at home. Else a single strong tank would meet
// opponents with hardly a level.
int levelsOf(const std::vector<DataUnitRef>& own) {
  const DataManager& hub = *DataManager::Instance();
  std::vector<int> atHome;
  for (const auto& [type, tank] : hub.AllDataTankOwn) {
    const bool isFielded = std::ranges::count(own, type, &DataUnit::type) > 0;
    if (!isFielded && hub.dbCharacter().GetDatabaseCharacter(type).mix == 0) atHome.push_back(tank->level);
  }
  std::ranges::sort(atHome, std::greater());
  // Cuts the sorted levels down to the empty places, or fills up with zeros. Three empty places
  // and tanks of level 40 and 12 at home give 40 + 12 + 0 = 52. The player can't field more than
  // CardCount tanks here, or the unsigned difference would wrap.
  atHome.resize(CardCount - own.size());
  int levels = std::accumulate(atHome.begin(), atHome.end(), 0);
  for (const DataUnitRef& tank : own) levels += tank->level;
  return levels;
}

void setLevel(LevelCommanderTankInfor& card, int level) {
  card = LevelCommanderTankInfor::AtLevel(card.tankType, level);
}

}

DataUser BotFormation::Opponent() {
  constexpr int Avatars = 5;
  const CommanderLevelConfig& rules = CommanderLevelConfig::Current();
  DataUser bot{.name = RandomNameGenerator::GetRandomName(),
               .avaId = Random::shared().whole(0, Avatars),
               .eloPvP = rules.GetRandomEloInRank(rules.GetPVPRank(CommanderDataManager::Data().elo))};
  bot.FormationPvP.emplace();
  for (const LevelCommanderTankInfor& card : Deal()) {
    bot.AllUnit.push_back(std::make_shared<DataUnit>(card.Unit()));
    // The formation holds only type ids, in the order of the units in AllUnit.
    bot.FormationPvP->push_back(bot.AllUnit.back()->type.id);
  }
  return bot;
}

BotFormation::Cards BotFormation::Deal() {
  constexpr int WinsThatDouble = 7;
  const std::vector<DataUnitRef> own = Formation::OwnTanks();
  const int ownLevels = levelsOf(own);
  int dealtLevels = 0;

  Cards cards;
  for (const DataBaseCharacter* const tank : Test_UI::MirrorsPlayer() && !own.empty() ? mirror(own) : drawTanks()) {
    cards.push_back(LevelCommanderTankInfor::AtLevel(tank->resType, tank->baseLevel));
    dealtLevels += tank->baseLevel;
  }
  // Own levels of 210, two wins and 50 levels already dealt give 210 * 2 / 7 + 210 - 50 = 220.
  // Multiplying before the whole-number division keeps the loss below one level. The result may be
  // negative, and both ways of handing out then leave the cards alone.
  const int budget = ownLevels * CommanderDataManager::Data().winStreak / WinsThatDouble + ownLevels - dealtLevels;
  Random::shared().whole(0, 2) == 1 ? FillInOrder(cards, budget) : Spread(cards, budget);
  return cards;
}

// Raises one card to the top before the next gets anything. A budget of 150 lifts a card from 10
// to 109 and leaves 51, which bring a second one from 20 to 71. The full room is subtracted even
// if less was left, so the budget turns negative and ends the loop.
void BotFormation::FillInOrder(Cards& cards, int budget) {
  for (LevelCommanderTankInfor& card : cards) {
    if (budget <= 0) return;
    const int room = TopLevel - card.tankLevel;
    setLevel(card, card.tankLevel + std::min(budget, room));
    budget -= room;
  }
}

void BotFormation::Spread(Cards& cards, int budget) {
  constexpr int NearTop = 103;
  if (budget <= 0) return;
  for (LevelCommanderTankInfor& card : cards) {
    // Every card gets the same share and the remainder of the division is lost. A level of 103
    // stays, while 104 or more becomes TopLevel, which also serves as the upper limit.
    const int level = card.tankLevel + budget / CardCount;
    setLevel(card, level > NearTop ? TopLevel : level);
  }
}

std::vector<DataItemRef> BotFormation::DrawItems() {
  struct Outfit {
    int positions;
    float chance;
    ERarity rarity;
  };
  constexpr std::array<Outfit, 5> ByStreak{{{1, 0.1f, ERarity::Common},
                                            {3, 0.1f, ERarity::Common},
                                            {6, 0.7f, ERarity::Common},
                                            {6, 0.9f, ERarity::Blue},
                                            {6, 1.0f, ERarity::Purple}}};
  constexpr int LeastElo = 1501;
  const DataCommander& player = CommanderDataManager::Data();
  // The check for a win also keeps the index into the table from going below zero.
  if (player.elo < LeastElo || player.winStreak < 1) return {};

  // One win takes the first row, five or more the last.
  const Outfit& outfit = engine::at(ByStreak, std::min(player.winStreak, engine::countOf(ByStreak)) - 1);
  std::vector<DataItemRef> items;
  for (int position = 0; position < outfit.positions; ++position) {
    // Each position is drawn for on its own, so an outfit can have gaps.
    if (Random::shared().fraction(0, 1) > outfit.chance) continue;
    const DataTypeResource type =
        ItemManager::Instance()->dbItem->GetRandomItemType({}, outfit.rarity, static_cast<EItemPosition>(position));
    // The level goes on rising after the table has ended: eight wins give level 16.
    const auto level = static_cast<std::int16_t>(2 * player.winStreak);
    items.push_back(std::make_shared<DataItem>(DataItem{.type = type, .level = level, .star = 1}));
  }
  return items;
}
