// The tables hold all that the shop's texts and badges promise.
#include <ranges>
#include <regex>

#include "battle/levels/LevelCampain1.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "framework/ui/Localized.h"
#include "records/tables/DataResSO.h"
#include "sdk/store/InappHelper.h"
#include "shop/passes/BattlePassManager.h"
#include "support/ShoppingTest.h"

namespace {

using enum PackType;

// Reduces unlike gifts to one number, their worth in gems, so that a pack can be held against its
// price and against the text that the player reads.
class PromisesTest : public ShoppingTest {
 protected:
  static double worth(const DataResource& gift) {
    // A gift that reaches this table without a row makes at() throw and fails the test, so a new
    // kind of gift in a pack needs its worth here first.
    static const std::map<std::string, double> Gems{{"gem_0", 1},
                                                    {"gold_0", 1 / 30.0},
                                                    {"crystal_0", 10},
                                                    {"crystal_1", 200},
                                                    {"evolution_0", 15},
                                                    {"bookupgradeitem_-1", 15},
                                                    {"booster_0", 60},
                                                    {"booster_1", 60},
                                                    {"booster_2", 60},
                                                    {"booster_3", 60},
                                                    {"chest_0", 150},
                                                    {"chest_1", 400},
                                                    {"chest_2", 600},
                                                    {"chest_3", 1500},
                                                    {"randomitem_blue_-1", 225},
                                                    {"randomitem_purple_-1", 900},
                                                    {"spinticket_0", 35},
                                                    {"spinticket_1", 150},
                                                    {"ticketplaymode_4", 25},
                                                    {"ticketplaymode_5", 25},
                                                    {"ticketplaymode_6", 225},
                                                    {"ticketplaymode_7", 108},
                                                    {"ticketplaymode_9", 83},
                                                    {"rockdrone_0", 30},
                                                    {"rockdrone_1", 100}};
    constexpr std::array CardOfANewTank{15, 100, 200, 400, 0};  // by its rarity
    constexpr int CardsOfATank = 20;
    // A card has the same id as its tank, so one lookup serves both the tank and its cards.
    const auto newTank = [&] {
      const auto& tank = hub().dbCharacter().GetDatabaseCharacter({RES_type::Char_Player, gift.type.id});
      return CardOfANewTank.at(static_cast<std::size_t>(tank.rarity));
    };
    // A whole tank counts as 20 of its cards, which is 300 gems at rarity 0 and 2000 at rarity 1.
    // Its amount is not read.
    if (gift.IsChar()) return CardsOfATank * newTank();
    // A negative id names no tank, so it must not reach the lookup and counts as a flat 15 gems a
    // card.
    if (gift.type.resType == RES_type::Evolution_Player) return gift.amount * (gift.type.id < 0 ? 15 : newTank());
    return gift.amount * Gems.at(DataTypeResource::GetKeyRes(gift.type));
  }
  static double worth(const std::vector<DataResource>& gifts) {
    double sum = 0;
    for (const DataResource& gift : gifts) sum += worth(gift);
    return sum;
  }

  // What an option of a pack is worth, with all that it brings later, and with the poorest of the player's choices.
  static double worth(const PackData& pack, const GroupPackData& option) {
    double sum = worth(option.gifts);
    // Bosses and slots belong to the pack and not to one option, so each option is credited with
    // the whole of them.
    if (const DB_BossPack* const bosses = packs().GetBossPack(pack.type)) {
      for (const DB_BossPackGift& boss : bosses->data) sum += worth(boss.gifts);
    }
    if (const DB_OptionalPack* const slots = packs().GetDbOptionalPack(pack.type)) {
      for (const DB_ResOptionalPack& slot : slots->data) {
        // A slot needs at least one option, because the least of an empty range is undefined.
        sum += std::ranges::min(slot.options | std::views::transform([](const auto& gift) { return worth(gift); }));
      }
    }
    return sum;
  }

  static std::vector<int> numbersIn(std::string text) {
    // Without this, 1,200 would be read as 1 and 200. Decimal points are not understood either
    // way: 1.5 gives 1 and 5.
    std::erase(text, ',');
    const std::regex number("[0-9]+");
    std::vector<int> numbers;
    for (std::sregex_iterator found(text.begin(), text.end(), number), end; found != end; ++found)
      numbers.push_back(std::stoi(found->str()));
    return numbers;
  }
};

// A dollar buys 200 gems. The passes and the subscription pay for play, and a golden spin's badge is about doubling.
TEST_F(PromisesTest, APackIsWorthAsManyTimesItsPriceAsItsBadgeSays) {
  const std::set others{SubPack, BattlePass1Pack, BattlePass2Pack, BattlePassPack, SpinSpecialPack};
  for (const PackData& pack : packs().GetAllPackData()) {
    if (others.contains(pack.type)) continue;
    for (const GroupPackData& option : pack.groupData) {
      if (option.xValue.empty()) continue;
      // The price begins with a one-character currency sign, on which stod would throw.
      const double dollars = std::stod(InappHelper::Instance()->getPrice(option.sku).substr(1));
      const int times = numbersIn(option.xValue).at(0);
      // For 10 dollars one gets 2000 gems, so under a badge of 5 the gifts must be worth 9000 to
      // 11000: the multiple may be off by a tenth of the badge.
      EXPECT_NEAR(worth(pack, option) / (200 * dollars), times, 0.1 * times) << option.sku;
    }
  }
}

TEST_F(PromisesTest, WhoBuysMoreOfOneThingPaysNoMoreForEach) {
  constexpr double Cents = 1.02;  // prices end in 99 cents
  for (const PackData& pack : packs().GetAllPackData()) {
    // Each option is compared with the last one before it that also held a single gift, so the
    // order within the pack matters. The first one meets 0 and passes.
    double before = 0;
    for (const GroupPackData& option : pack.groupData) {
      if (option.gifts.size() != 1) continue;
      const double dollars = std::stod(InappHelper::Instance()->getPrice(option.sku).substr(1));
      const double forADollar = option.gifts.at(0).amount / dollars;
      // 100 pieces for 0.99 are 101.0 a dollar and 500 for 4.99 are 100.2. Without the two percent
      // such an even offer would fail.
      EXPECT_GE(forADollar * Cents, before) << option.sku;
      before = forADollar;
    }
  }
}

TEST_F(PromisesTest, APassHoldsTheGemsOfItsText) {
  for (const PackType type : {BattlePass1Pack, BattlePass2Pack}) {
    const PackData& pack = *packs().GetPromoData(type);
    int later = 0;
    for (const DB_GiftBattlePass& tier : BattlePassManager::Instance()->GetDBBattlePass(type)->_data) {
      // This is not the table inside worth(), which is local to that function, but the type of the
      // gem resource.
      for (const DataResource& gift : tier.premiumGifts._data) later += gift.type == Gems ? gift.amount : 0;
    }
    // The text must hold exactly these two numbers in this order: the gems of all premium tiers,
    // then the amount that comes with the purchase itself.
    EXPECT_THAT(numbersIn(Localized(pack.des.at(0))),
                testing::ElementsAre(later, pack.groupData.at(0).gifts.at(0).amount));
  }
}

TEST_F(PromisesTest, ABountyNamesTheBossOfItsLevel) {
  for (const PackType type : {BossPack1, BossPack2, BossPack3}) {
    for (const DB_BossPackGift& bounty : packs().GetBossPack(type)->data) {
      // The boss is taken to be the last foe of its level, so a foe listed behind it would break
      // the match.
      const DataTypeResource boss = LevelCampain1::FoesOf(bounty.levelRequire).back();
      EXPECT_EQ(bounty.name, hub().dbCharacter().GetDatabaseCharacter(boss).name) << bounty.levelRequire;
    }
  }
}

TEST_F(PromisesTest, CardsSayWhetherTheyUnlockTheirTank) {
  for (const DataBaseCharacter& tank : hub().dbCharacter().dataPlayer) {
    if (hub().IsOwned(tank.resType)) continue;
    // Cards unlock a tank only if it is paid for with a resource and that resource is its own
    // cards.
    const bool doUnlock = tank.typeUnlock == EUnlockUnit::Res && tank.price.type == tank.evoType;
    const std::string text = Localized(hub().dbRes->GetDbRes(tank.evoType)->keyDes);
    // It is checked both ways: a text may neither promise an unlocking that does not happen nor
    // hide one that does. The search minds case, so a capital U is not found.
    EXPECT_EQ(text.find("unlock") != text.npos, doUnlock) << text;
  }
}

}
