/*
 * Checks the descriptions that let structs and enums be written to JSON and read back by member
 * name. Stove and Kitchen are described by a macro that lists their members, Canteen by a function
 * of its own that adds a base, renamed fields and a computed value.
 */
#include "engine/Describe.h"

#include <gtest/gtest.h>

#include <nlohmann/json.hpp>

namespace engine {
namespace {

// Coal follows Wood and so is 2, which is the number that a field of this type is written as; as a
// map key it is written by name.
ENUM(Fuel, Wood = 1, Coal, Steam = 0x10)

struct Stove {
  DESCRIBED(Stove)
  int plates = 4;
  bool operator==(const Stove&) const = default;
};
DESCRIBE(Stove, void, plates)

struct Kitchen {
  DESCRIBED(Kitchen)
  std::string name;
  float heat = 20.1f;
  Fuel fuel = Fuel::Coal;
  std::vector<int> skins{0};
  std::shared_ptr<Stove> stove;
  std::optional<int> door;
  OrderedMap<Fuel, int> stock;
  std::vector<std::uint8_t> bytes;
};
DESCRIBE(Kitchen, void, name, heat, fuel, skins, stove, door, stock, bytes)

struct Canteen : Kitchen {
  DESCRIBED(Canteen)
  int seats = 12;
  int half() const { return seats / 2; }
};
void Canteen::describe(TypeBuilder<Canteen>& type) {
  // The base goes first because the members are written in the order in which they are added here.
  type.base<Kitchen>();
  type.add<&Canteen::seats>("Seats");
  // Half has no setter: it is written as 12 / 2 = 6, and reading it back must not be an error.
  type.property<&Canteen::half>("Half");
}
REGISTER_TYPE(Canteen)

TEST(Describe, WritesFieldsInOrderAndReadsThemBack) {
  Canteen canteen;
  canteen.stove = std::make_shared<Stove>();
  canteen.stock = {{Fuel::Steam, 3}, {Fuel::Wood, 1}};
  canteen.bytes = {7, 8};
  const Json json = toJson(canteen);
  EXPECT_EQ(json.dump(), R"({"name":"","heat":20.1,"fuel":2,"skins":[0],"stove":{"plates":4},"door":null,)"
                         R"("stock":{"Steam":3,"Wood":1},"bytes":[7,8],"Seats":12,"Half":6})");
  const auto back = fromJson<Canteen>(json);
  EXPECT_EQ(toJson(back), json);
}

TEST(Describe, KeepsWhatIsMissingReplacesListsAndThrowsAtAWrongKind) {
  Kitchen kitchen;
  fromJson(Json::parse(R"({"skins":[5,6],"unknown":1})"), kitchen);
  // The default list {0} is replaced, not added to.
  EXPECT_EQ(kitchen.skins, (std::vector{5, 6}));
  EXPECT_EQ(kitchen.heat, 20.1f);
  try {
    fromJson(Json::parse(R"({"stove":{"plates":"four"}})"), kitchen);
    FAIL();
  } catch (const JsonError& error) {
    EXPECT_EQ(std::string(error.what()).find("Kitchen.stove.plates: "), 0u) << error.what();
  }
}

TEST(Describe, EnumsKnowTheirNames) {
  EXPECT_EQ(nameOf(Fuel::Steam), "Steam");
  EXPECT_EQ(nameOf(static_cast<Fuel>(77)), "");
  EXPECT_EQ(fromName<Fuel>("Coal"), Fuel::Coal);
  EXPECT_EQ(fromName<Fuel>("coal"), std::nullopt);
  EXPECT_EQ(allOf<Fuel>().size(), 3u);
}

}
}
