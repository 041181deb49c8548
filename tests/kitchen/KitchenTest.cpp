/*
 * Runs the kitchen program on small folders of raw files and checks what it cooks and what it
 * says. Each test writes its sources with write(), runs cook() once or twice and looks at the
 * results, mostly read back as JSON. An empty answer from cook() means success, so tests that
 * expect no complaint assert that before they look at what was cooked.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <stdlib.h>

#include <cstdio>
#include <filesystem>
#include <fstream>
#include <nlohmann/json.hpp>
#include <sstream>

namespace fs = std::filesystem;
using testing::HasSubstr;

// Each test cooks a small pantry of its own with the real program.
class KitchenTest : public testing::Test {
 protected:
  KitchenTest() {
    // mkdtemp() overwrites the six X in place, hence a string of its own; the result is a new
    // folder, so tests running side by side don't meet.
    std::string name = (fs::temp_directory_path() / "pantry-XXXXXX").string();
    _folder = mkdtemp(name.data());
  }
  ~KitchenTest() override { fs::remove_all(_folder); }

  void write(const fs::path& file, const std::string& text) {
    fs::create_directories((_folder / "raw" / file).parent_path());
    std::ofstream(_folder / "raw" / file) << text;
  }
  nlohmann::json read(const fs::path& file) { return nlohmann::json::parse(std::ifstream(_folder / "cooked" / file)); }
  bool exists(const fs::path& file) { return fs::exists(_folder / "cooked" / file); }

  // What the kitchen complains about; nothing when all went well.
  std::string cook() {
    // The program is sought beside the test's own executable, whatever the working directory.
    const fs::path kitchen = fs::read_symlink("/proc/self/exe").parent_path() / "kitchen";
    const std::string command =
        kitchen.string() + " " + (_folder / "raw").string() + " " + (_folder / "cooked").string();
    FILE* pipe = popen((command + " 2>&1").c_str(), "r");
    std::string said;
    for (int letter; (letter = std::fgetc(pipe)) != EOF;) said += char(letter);
    // The exit code and the words must agree: the program fails exactly if it has something to
    // say.
    EXPECT_EQ(pclose(pipe) != 0, !said.empty()) << said;
    return said;
  }

  fs::path _folder;
};

TEST_F(KitchenTest, NamesThePlaceOfEachMistakeAndCooksTheRest) {
  write("screens/good.json", "// a comment\n{\"b\": 1, \"a\": [1, 2]}");
  write("screens/bad.json", "{\n  \"a\": 1,\n  \"b\" 2\n}");
  write("pictures/unclosed/a.svg", "<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"0 0 9 9\">\n<g>\n</svg>");
  write("pictures/misspelt/a.svg",
        "<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"0 0 9 9\">\n\n<rect width=\"9\" height=\"9\" "
        "fill=\"url(#coper)\"/></svg>");
  write("sounds/list.sox", "beep synth 0.1 sine 440\nbad synth 0.1 nonsense\n");
  write("sounds/deep.sox", "rumble synth 0.5 sine 60 decay\n");

  const std::string said = cook();
  EXPECT_THAT(said, HasSubstr("bad.json:3:7: "));
  EXPECT_THAT(said, HasSubstr("unclosed/a.svg:3: "));
  EXPECT_THAT(said, HasSubstr("misspelt/a.svg:3: nothing here or in the palette is called coper"));
  EXPECT_THAT(said, HasSubstr("list.sox:2: bad: "));
  EXPECT_THAT(said, HasSubstr("deep.sox:1: rumble: too deep for a phone"));
  EXPECT_EQ(read("screens/good.json"), nlohmann::json({{"a", {1, 2}}, {"b", 1}}));
}

TEST_F(KitchenTest, IndexesPicturesAndPlacesTheirParts) {
  write("pictures/cart/cart.svg",
        R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 50" data-scale="2" data-unit="10">
    <rect id="body" x="20" y="10" width="40" height="20"/>
    <circle id="wheel" cx="30" cy="40" r="5"/>
    <use href="#wheel" x="20"/>
    <g id="muzzle" data-pivot="90 20"/>
  </svg>)");
  write("pictures/frame.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 30 30" data-border="8 9 10 11">
    <rect x="5" y="5" width="20" height="20"/></svg>)");
  ASSERT_EQ(cook(), "");

  // Places are counted from the body's centre (40, 20) in units of 10, with y upwards: the wheel
  // at (30, 40) gives -1 and -2, its copy 20 further right 1 and -2, and the muzzle's pivot (90,
  // 20) gives 5 and 0.
  EXPECT_EQ(read("pictures/cart/rig.json"),
            nlohmann::json::parse(R"({"body": [[0, 0]], "wheel": [[-1, -2], [1, -2]], "muzzle": [[5, 0]]})"));
  const auto index = read("pictures.json");
  const auto body = index["pictures"]["cart/body"], frame = index["pictures"]["frame"];
  // Body, wheel, portrait and frame; the muzzle is empty and is only a place.
  EXPECT_EQ(index["pictures"].size(), 4);
  // The ink from y 10 to 45 is 35 high, doubled by the scale to 70, plus two clear pixels.
  EXPECT_EQ(index["pictures"]["cart/portrait"][4], 72) << "from the body down to the wheels";
  EXPECT_TRUE(exists("sheets" / fs::path(index["sheets"][body[0].get<int>()])));
  EXPECT_EQ(body[3], 82) << "the ink and one clear pixel on each side";
  EXPECT_EQ(body[11], 20) << "pixels in a world unit";
  // The frame keeps its full 30 pixels though its ink is 20 wide, and its four borders come last.
  EXPECT_EQ(nlohmann::json(std::vector(frame.begin() + 3, frame.end())),
            nlohmann::json({30, 30, 30, 30, 0, 0, 0.5, 0.5, 100, 8, 9, 10, 11}));
}

TEST_F(KitchenTest, DrawsTheFaceOfAFigureInEachMood) {
  write("pictures/palette.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 0 0"><g id="eyes">
    <rect data-mood="plain glad" width="10" height="10"/><g data-mood="other"><rect data-mood="sad" width="20" height="10"/></g>
  </g></svg>)");
  write("pictures/cart/cart.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 50">
    <rect id="body" width="50" height="50"/>
    <g id="face"><use href="#eyes"/><rect data-mood="other" y="20" width="30" height="10"/></g>
  </svg>)");
  ASSERT_EQ(cook(), "");

  const auto pictures = read("pictures.json")["pictures"];
  const auto inkOf = [&](const std::string& face) { return std::pair<int, int>(pictures[face][3], pictures[face][4]); };
  // The eyes of 10 touch the edge of the view, so one clear pixel is added instead of two. What is
  // marked other isn't drawn on the plain face.
  EXPECT_EQ(inkOf("cart/face"), std::pair(11, 11));
  EXPECT_EQ(inkOf("cart/face-glad"), std::pair(31, 31));
  // No eyes name this mood, and the group marked other holds sad ones alone. The lower bar is
  // left: 30 + 1 wide, 10 + 2 high.
  EXPECT_EQ(inkOf("cart/face-beaten"), std::pair(31, 12)) << "without eyes";
  EXPECT_EQ(read("pictures/cart/rig.json").size(), 2) << "moods are no parts of their own";
}

TEST_F(KitchenTest, PavesARoadAndSaysWhereThingsAre) {
  write("pictures/palette.svg",
        R"(<svg xmlns="http://www.w3.org/2000/svg"><rect id="plank" y="-9" width="4" height="18"/></svg>)");
  write("pictures/maps/palette.svg", R"(<svg xmlns="http://www.w3.org/2000/svg">
    <g id="lane"><g data-along="road" data-step="10"><use href="#plank"/></g></g></svg>)");
  write("pictures/maps/sea.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 200 100">
    <defs>
      <polyline id="road" data-horizon="-60" points="0,60 100,20 200,60"/>
      <polyline id="signs" points="10,60 150,40"/>
    </defs>
    <use href="#lane"/>
  </svg>)");
  ASSERT_EQ(cook(), "");

  const auto sea = read("pictures.json")["pictures"]["maps/sea"];
  EXPECT_EQ(sea[3], 200) << "from edge to edge";
  EXPECT_NEAR(sea[4], 58, 2) << "planks are smaller on the hill";
  const auto places = read("pictures/maps/sea.json");
  // Counted from the middle of the view, (100, 50), with y upwards: (10, 60) becomes -90 and -10.
  EXPECT_EQ(places["signs"], nlohmann::json::parse("[[-90, -10], [50, 10]]"));
  EXPECT_NEAR(places["road"].front()[1], places["road"].back()[1], 1) << "where the next road goes on";
}

TEST_F(KitchenTest, ClearsAwayWhatLostItsSource) {
  write("texts/old.json", "{}");
  write("texts/new.json", "{}");
  ASSERT_EQ(cook(), "");
  fs::remove(_folder / "raw/texts/old.json");
  // The second run goes over the folder that the first one filled; clearing the old file away is
  // no mistake and is not reported.
  ASSERT_EQ(cook(), "");
  EXPECT_FALSE(exists("texts/old.json"));
  EXPECT_TRUE(exists("texts/new.json"));
}
