/*
 * Draws tanks and items in bulk, and then one at a time from prepared records, and holds the
 * results against the percentages of the odds popups and the guarantees in the gacha config. The
 * bulk tests turn rewards into rarities, and those into percentages and longest waits. The later
 * tests write the record, the config or the deck file before they pull, because a pull starts from
 * what is stored there and leaves it changed for the next one. The last test draws nothing: it
 * checks how lines are found in a slot machine's grid.
 */
#include <regex>

#include "data/ConfigStats.h"
#include "data/modes/GachaConfig.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "engine/Content.h"
#include "framework/store/SaveLoadUtil.h"
#include "gacha/DrawsTest.h"
#include "gacha/pulls/DataCountGachaTank1.h"
#include "gacha/pulls/GachaManager.h"
#include "gacha/SlotMachineCtrl.h"
#include "records/saved/DataDraws.h"
#include "screens/gacha/UiRateGacha.h"

namespace {

// Enough to keep chance inside the tolerances below: for a share of 50% the standard deviation is
// 100 * sqrt(0.25 / 100,000), about 0.16 points, against the 0.5 or 0.6 allowed. With 1,000 pulls
// it would be 1.6.
constexpr int Many = 100'000;

class GachaRulesTest : public DrawsTest {
 protected:
  static GachaManager& pulls() { return *GachaManager::Instance(); }
  static GachaConfig& config() { return *ConfigStats::Instance()->gachaConfig; }
  static const SlotMachineGachaTable& table(const std::string& name) {
    return *engine::Content::record<SlotMachineGachaTable>("Data/SlotPulls/" + name);
  }

  // -1 for a pull that gave no tank's cards.
  static int tankRarity(const DataResource& reward) {
    // RandomEvolution carries the rarity itself as its id, while Evolution_Player carries the id
    // of a tank, whose rarity is looked up under Char_Player.
    if (reward.type.resType == RES_type::RandomEvolution) return reward.type.id;
    if (reward.type.resType != RES_type::Evolution_Player) return -1;
    return static_cast<int>(hub().dbCharacter().GetDatabaseCharacter({RES_type::Char_Player, reward.type.id}).rarity);
  }
  static int itemRarity(const DataResource& reward) {
    if (reward.IsItem()) return static_cast<int>(ItemManager::Instance()->GetDbItem(reward.type).rarity);
    // Other kinds are measured by their distance from RandomItem_Common, which itself gives 0, so
    // the order of the enumerators after it matters.
    return static_cast<int>(reward.type.resType) - static_cast<int>(RES_type::RandomItem_Common);
  }

  // Percent by rarity, among the rewards that have one.
  static std::map<int, double> shares(const std::vector<DataResource>& rewards, int (*rarityOf)(const DataResource&)) {
    std::map<int, double> shares;
    for (const DataResource& reward : rewards) ++shares[rarityOf(reward)];
    // Reading shares[-1] creates that entry, so the result has a -1 key even if no reward lacked a
    // rarity. Of 8 rewards with 2 at -1 and 3 at 0, counted is 6 and rarity 0 gets 3 * 100 / 6 =
    // 50. At least one reward must have a rarity, or this divides by zero.
    const double counted = static_cast<double>(rewards.size()) - shares[-1];
    for (auto& [rarity, share] : shares) share *= 100 / counted;
    return shares;
  }
  // The percentages of the odds popup, common tanks first.
  std::vector<double> tankOdds() {
    go({"UiMain/Gacha", "TankTab/Terms/Odds"});
    const std::regex share("Percentage of .* ([0-9.]+)%");
    std::vector<double> odds;
    std::smatch figure;
    for (const std::string& line : texts()) {
      // Inserting at the front reverses the order on the screen, so that the index of a figure is
      // the rarity it belongs to.
      if (std::regex_match(line, figure, share)) odds.insert(odds.begin(), std::stod(figure[1]));
    }
    return odds;
  }

  static int longestWait(const std::vector<DataResource>& rewards, int (*rarityOf)(const DataResource&), int rarity) {
    int longest = 0, wait = 0;
    for (const DataResource& reward : rewards) {
      // The pull that ends a wait counts as part of it, so the result compares directly with a
      // guarantee: rarities 0, 0, 2, 0, 2 give a longest wait of 3 for rarity 2. An unfinished
      // wait at the end counts too.
      longest = std::max(longest, ++wait);
      if (rarityOf(reward) == rarity) wait = 0;
    }
    return longest;
  }
};

TEST_F(GachaRulesTest, TankPullsKeepTheSharesOfTheOddsPopupAndTheirGuarantees) {
  const std::vector<double> told = tankOdds();
  ASSERT_EQ(told.size(), 4u);
  const auto cards = pulls().GetXGachaReward(luck, EGacha::Tank, Many);
  // Equality asks for two things: the guarantee never comes late, and among so many pulls it is
  // needed at least once.
  EXPECT_EQ(longestWait(cards, tankRarity, 2), config().gachaCountToGetLegendTank);
  // A legend's guarantee that falls on the same pull stands in for the epic one.
  EXPECT_LE(longestWait(
                cards, [](const DataResource& r) { return tankRarity(r) == 2 ? 1 : tankRarity(r); }, 1),
            config().gachaCountToGetEpicTank);

  const auto machine = pulls().GetRewardSlotMachineGacha(luck, EGacha::Tank, Many, table("Tanks")).gifts;
  // Guarantees add rare cards beyond the plain odds. A limit of 1,000,000 pulls lies beyond all
  // that this test draws, so the next batch shows the odds alone. The two batches above had to be
  // drawn before this change.
  config().gachaCountToGetEpicTank = config().gachaCountToGetLegendTank = 10 * Many;
  const auto unguaranteed = pulls().GetXGachaReward(luck, EGacha::Tank, Many);
  for (const auto& rewards : {unguaranteed, machine}) {
    for (int rarity = 0; rarity < 4; ++rarity) {
      EXPECT_NEAR(shares(rewards, tankRarity)[rarity], told[rarity], 0.6) << rarity;
    }
  }
}

TEST_F(GachaRulesTest, ItemPullsKeepTheSharesOfTheOddsPopupAndTheirGuarantees) {
  const auto ordinary = pulls().GetXGachaReward(luck, EGacha::Item, Many);
  const auto blue = pulls().GetXGachaReward(luck, EGacha::ItemBlue, Many);
  const auto machine = pulls().GetRewardSlotMachineGacha(luck, EGacha::Item, Many, table("Items")).gifts;
  // The guarantees stay in force in this test, so the shares compared below include what they add.
  EXPECT_EQ(longestWait(ordinary, itemRarity, 3), config().gachaCountToGetEpicEquipment);
  EXPECT_EQ(longestWait(blue, itemRarity, 2), config().gachaCountToGetBlueEquipment);

  UIManager::Instance()->ShowUI<UiRateGacha>(UIName::RateGacha)->ShowPopupRateItem();
  frame();
  // The first element has to be spelled as std::pair, since the type of the list is deduced from
  // it and the bare braces convert to that. The machine has no row of its own and must match the
  // ordinary one.
  for (const auto& [row, rewards] : {std::pair{"Ordinary", &ordinary}, {"Ordinary", &machine}, {"Fine", &blue}}) {
    for (const auto& [rarity, share] : shares(*rewards, itemRarity)) {
      // Passes over the -1 entry, which shares() leaves in its result and the popup has no label
      // for.
      if (rarity < 0) continue;
      const std::string label = engine::format("{0}/{1}/Percent", row, engine::nameOf(static_cast<ERarity>(rarity)));
      EXPECT_NEAR(share, std::stod(text(label)), 0.5) << label;
    }
  }
}

TEST_F(GachaRulesTest, EachTankResultResetsItsOwnCounters) {
  // With 19 or 59 pulls behind it, the next one is guaranteed, even at chance 0. If both are due,
  // the legend comes and clears both counters; if it comes alone, the epic counter goes on from 5
  // to 6. A chance of 2 makes a hit certain, and the rates then put all the weight on one rarity:
  // {0, 2} gives rarity 1. Rarity 3 clears neither counter.
  const struct {
    int epic, legend;  // pulls since
    float chance;
    std::vector<float> rates;
    int rarity, epicAfter, legendAfter;
  } cases[] = {{19, 59, 0, {1}, 2, 0, 0},    {5, 59, 0, {1}, 2, 6, 0},       {19, 30, 0, {1}, 1, 0, 31},
               {5, 30, 2, {0, 2}, 1, 0, 31}, {5, 30, 2, {0, 0, 2}, 2, 6, 0}, {5, 30, 2, {0, 0, 0, 2}, 3, 6, 31},
               {5, 30, 0, {1}, -1, 6, 31}};
  for (const auto& c : cases) {
    // Assigning a whole new record clears what the previous case left, and the reference then
    // shows what the pull writes into it.
    DataGacha& record = Gacha::Record() = {.cummulativeRateGachaTank = c.chance};
    record.tankGachaCountToGetEpic = c.epic;
    record.tankGachaCountToGetLegend = c.legend;
    config().tankRarityRate = c.rates;
    EXPECT_EQ(tankRarity(pulls().GetNextGachaTankReward(luck)), c.rarity);
    EXPECT_EQ(record.tankGachaCountToGetEpic, c.epicAfter);
    EXPECT_EQ(record.tankGachaCountToGetLegend, c.legendAfter);
    // A miss raises the chance from 0 to 0.05, while a hit sets it to 0.25, whether it was 0 or 2
    // before.
    EXPECT_FLOAT_EQ(record.cummulativeRateGachaTank, c.rarity < 0 ? 0.05f : 0.25f);
  }
}

TEST_F(GachaRulesTest, ARemoteListOfNumbersReplacesTheCardsOfAHit) {
  // An empty list, a string, broken JSON and a number too large for a signed 32-bit int all fall
  // back to 10 cards.
  for (const auto& [remote, cards] :
       {std::pair{"[1, 2, 5]", 2}, {"[7]", 7}, {"[]", 10}, {"[\"a\"]", 10}, {"[4294967295]", 10}, {"{", 10}}) {
    ConfigStats::cfTankCardPerGacha = remote;
    // With 100 pulls since the last epic its guarantee is overdue, so the pull is sure to be a
    // hit.
    Gacha::Record() = {.tankGachaCountToGetEpic = 100};
    EXPECT_EQ(pulls().GetNextGachaTankReward(luck).amount, cards) << remote;
  }
}

TEST_F(GachaRulesTest, EachPlaceOffersItsWaysOfPaying) {
  using enum EPullLayout;
  // The rows sit on both sides of a limit: 10 tickets offer ticket10 and 9 do not, 120 gems offer
  // a single pull for gems where 119 still offer the ad. With nothing left at all, the Tab layout
  // keeps its gem buttons.
  const struct {
    EPullLayout layout;
    int free, tickets, gems, ads;
    std::string offer;
  } cases[] = {{Tab, 1, 10, 999, 2, "free ticket10"},
               {Tab, 0, 9, 999, 2, "ticket gems10"},
               {Tab, 0, 0, 119, 2, "ad gems10"},
               {Tab, 0, 0, 120, 2, "gems gems10"},
               {Tab, 0, 0, 0, 0, "gems gems10"},
               {WithoutGems, 0, 0, 999, 1, "ad"},
               {WithoutGems, 0, 0, 999, 0, ""},
               {DrawScreen, 1, 1, 0, 2, "ad ticket gems10"},
               {DrawScreen, 0, 0, 0, 0, "ad gems gems10"},
               {Shop, 1, 1, 0, 2, "free ad gems gems10"},
               {Shop, 0, 1, 0, 2, "ad ticket gems10"}};
  for (const auto& c : cases) {
    // The record stores what was used and the table what is left, out of 2 ads and 1 free pull.
    Gacha::Record() = {.freeAdsGachaItemUsed = 2 - c.ads, .freeGachaItemUsed = 1 - c.free};
    setHeld(ticket(7), c.tickets);
    setHeld(Gems, c.gems);
    const PullOffer o = Gacha(EGacha::Item).Offer(c.layout);
    std::string offer;
    for (const auto& [isShown, name] : {std::pair{o.free, "free"},
                                        {o.ad, "ad"},
                                        {o.ticket, "ticket"},
                                        {o.gems, "gems"},
                                        {o.ticketX10, "ticket10"},
                                        {o.gemsX10, "gems10"}}) {
      if (isShown) offer += (offer.empty() ? "" : " ") + std::string(name);
    }
    EXPECT_EQ(offer, c.offer);
  }
}

TEST_F(GachaRulesTest, TheTankMachineFollowsItsScriptAndThenOpensItsDeckInStages) {
  const SlotPulls first = pulls().GetRewardSlotMachineGacha(luck, EGacha::Tank, 1, table("Tanks"));
  EXPECT_EQ(first.bingoId, table("Tanks").reward[5].bingoId);
  EXPECT_EQ(first.gifts.at(0).type, (DataTypeResource{RES_type::Evolution_Player, 0}));
  EXPECT_EQ(first.gifts.at(0).amount, 10);

  std::vector<int> ids = pulls().GetRewardSlotMachineGacha(luck, EGacha::Tank, 150, table("Tanks")).rewardId;
  // With the first pull back in front, an index into ids is the number of the pull, counted from
  // 0.
  ids.insert(ids.begin(), first.rewardId.at(0));
  std::map<int, std::vector<int>> pullsOf;
  for (int pull = 0; pull <= 80; ++pull) pullsOf[ids[pull]].push_back(pull);
  // These are exact positions, so a change to the order in which the deck is dealt fails here even
  // if the totals stay the same.
  EXPECT_THAT(pullsOf[6], testing::ElementsAre(4, 15, 21, 27, 34, 44, 45, 55));
  EXPECT_THAT(pullsOf[8], testing::ElementsAre(10, 17, 23, 37, 48));
  EXPECT_THAT(pullsOf[7], testing::IsEmpty());
  EXPECT_LT(std::ranges::max(ids), 10);
  const auto deck = SaveLoadUtil::LoadData<DataCountGachaTank1>("file_count_gacha.aadlc", TypeSave::None);
  // The count is kept in the file from one call to the next: 1 pull and then 150.
  EXPECT_EQ(deck->count, 151);
  EXPECT_EQ(deck->idxGroupGacha, 2);
}

TEST_F(GachaRulesTest, ADeckThatDoesNotFitTheTableIsBuiltAnew) {
  // Group 7 with a single count does not fit the table. Had the deck been continued, its count
  // would end at 15 and not at 10.
  SaveLoadUtil::SaveData(DataCountGachaTank1{.count = 5, .idxGroupGacha = 7, .countGacha = {1}},
                         "file_count_gacha.aadlc", TypeSave::None);
  pulls().GetRewardSlotMachineGacha(luck, EGacha::Tank, 10, table("Tanks"));
  EXPECT_EQ(SaveLoadUtil::LoadData<DataCountGachaTank1>("file_count_gacha.aadlc", TypeSave::None)->count, 10);
}

TEST_F(GachaRulesTest, AGridMatchesOnItsLineAndOnNoOther) {
  using namespace SlotMachineCtrl;
  for (int round = 0; round < 800; ++round) {
    // Runs through -1 to 6, a hundred times each; -1 asks for a grid without a match.
    const int line = round % 8 - 1;
    const std::vector<Match> found = findMatch(Match3x3, WithLine(line, 2, 3));
    ASSERT_EQ(found.size(), line < 0 ? 0u : 1u);
    if (line >= 0) ASSERT_TRUE(found[0].line == line && found[0].symbol == 2);
  }
  const auto middle = std::span(Match3x3).first(1);
  // Here 19 stands in for another symbol, so 19, 4, 19 counts as a line of 4, while 20 matches
  // nothing, not even itself.
  EXPECT_EQ(findMatch(middle, WithMiddleRow({19, 4, 19}, 5), 19, 20).at(0).symbol, 4);
  EXPECT_TRUE(findMatch(middle, WithMiddleRow({20, 20, 20}, 5), 19, 20).empty());
}

}
