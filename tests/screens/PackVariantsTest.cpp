// The parts of the shop that no layout uses at present.

#include <nlohmann/json.hpp>

#include "engine/interface/Frame.h"
#include "engine/Template.h"
#include "screens/packs/PackEvolution.h"
#include "screens/packs/ScrollPack.h"
#include "screens/shop/ShopPackUi.h"
#include "support/ShoppingTest.h"

namespace {

// Builds shop parts from small layouts written in the tests, since no layout of the game contains
// them.
class PackVariantsTest : public ShoppingTest {
 protected:
  // Parses the layout, creates it below the holder of the popups and returns its component of the
  // wanted type, which the test then sets up by hand.
  template <class Part>
  static engine::Ref<Part> place(const char* json) {
    const auto layout = engine::Template::fromJson(engine::Json::parse(json), "test");
    return engine::instantiate<Part>(layout, packs().holdPopupPack.get());
  }
};

TEST_F(PackVariantsTest, TheShopsEvolutionPackSellsTheOptionOfItsWindowUntilThatEnds) {
  constexpr DataTypeResource Cards{RES_type::Evolution_Player, 0};
  packs().ActivePack(PackType::EvolutionPack);
  packs().GetDataEvoPackActive(Cards);
  // Option 99 lies past the end of the list, and the 100 cards below show that the last option is
  // sold instead. The offer began an hour ago, so it is still running when it is bought.
  packs().SetDataPackEvoActive(Cards, 99, now() - Hour);
  const auto pack = place<PackEvolutionShop>(R"({"include": "UI/Packs/Parts/Offer", "name": "Variant", "components": {
      "BasePack": "PackEvolutionShop",
      "PackEvolutionShop": {"packs": [], "listRes": [], "groupPackEvo": "Buy", "listReward": "Gifts"}}})");
  pack->Show();
  pack->Initialized(PackType::EvolutionPack, "test");
  pack->Init(Cards);

  buy("Variant//Price");
  EXPECT_EQ(hub().GetRes(Cards), 100);  // the last option
  EXPECT_TRUE(shows("Variant"));
  sleep(3 * Day);
  run(0.1f);
  // Three more days take it past its end. The entry must then be hidden but not destroyed, so the
  // reference is checked as well.
  EXPECT_TRUE(pack && !shows("Variant"));
}

TEST_F(PackVariantsTest, ThePlainGemEntryDoublesNothing) {
  place<ShopGemUi>(R"({"include": "UI/Packs/Parts/Offer", "name": "Variant", "components": {"BasePack": "ShopGemUi"}})")
      ->Init(PackType::GemPack1);
  buy("Variant//Price");
  // The first purchase pays a plain 200 gems, without the doubling that the shop's usual entry
  // gives.
  EXPECT_EQ(gems(), 200);
  EXPECT_EQ(packs().GetNumOfPurchase(PackType::GemPack1), 1);
}

TEST_F(PackVariantsTest, TheCarouselMovesOnByItselfAndStopsAtItsLastPlace) {
  const auto carousel = place<ScrollPack>(R"({"name": "Row", "components": {"Frame": {}, "ScrollPack": {
      "spaceMove": [100, 0], "timeWait": 1, "holdPack": ".", "listScroll": ["A", "B"]}},
      "children": [{"name": "A", "components": {"Frame": {}}}, {"name": "B", "components": {"Frame": {}}}]})");
  carousel->Init({nullptr});
  // Init sets the places one step of spaceMove apart, so the second lies at x = 100.
  EXPECT_EQ(carousel->listScroll[1]->position().x, 100);
  carousel->Scroll();
  run(0.9f);
  // The wait is one second, so after 0.9 nothing has moved yet.
  EXPECT_EQ(carousel->holdPack->position().x, 0);
  run(5);
  // Several more waits go by, but with two places there is a single step to make, and the row
  // rests at 100 instead of running on.
  EXPECT_EQ(carousel->holdPack->position().x, 100);
}

}
