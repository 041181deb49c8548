/*
 * Loads small scenes from JSON files and reads the names of the world's root objects to see what a
 * change of scene removes and keeps. The fixture points Content at the test's own folder, so scene
 * 0 and scene 1 are the files written in its constructor.
 */
#include "engine/Scenes.h"

#include <fstream>

#include "engine/Content.h"
#include "engine/Files.h"
#include "engine/Template.h"
#include "support/EngineTest.h"
#include "support/WatchLog.h"

namespace engine {
namespace {

class ScenesTest : public EngineTest {
 protected:
  // The usual folder has to be remembered before setFolder replaces it, since the destructor puts
  // it back for the tests that follow.
  ScenesTest() : usual_(Content::folder()) {
    Content::setFolder(Files::folder());
    write("Scenes/0", R"({"children": [{"name": "Zero"}, {"name": "Player", "outlivesScene": true}]})");
    write("Scenes/1", R"({"children": [{"name": "One"}]})");
  }
  ~ScenesTest() override { Content::setFolder(usual_); }

  static void write(const std::string& path, std::string_view json) {
    const auto file = Content::folder() / (path + ".json");
    std::filesystem::create_directories(file.parent_path());
    std::ofstream(file) << json;
  }
  static std::string roots() {
    std::string names;
    for (const Object* root : World::roots()) names += root->name + " ";
    return names;
  }

 private:
  std::filesystem::path usual_;
};

TEST_F(ScenesTest, OneTakesTheOthersPlace) {
  Scenes::load(0);
  frames(1);
  EXPECT_EQ(roots(), "Zero Player ");

  // One that is held is ready but lets others pass.
  const auto held = Scenes::loadInBackground(1);
  held->hold(true);
  frames(5);
  EXPECT_TRUE(held->ready());
  EXPECT_EQ(roots(), "Zero Player ");
  const auto again = Scenes::load(0);
  frames(1);
  EXPECT_TRUE(again->done());
  // The first Player outlived its scene while the first Zero went, and the new scene brought its
  // own pair.
  EXPECT_EQ(roots(), "Player Zero Player ");

  held->hold(false);
  frames(1);
  EXPECT_TRUE(held->done());
  EXPECT_EQ(roots(), "Player Player One ");
  EXPECT_EQ(Scenes::running(), 1);
}

TEST_F(ScenesTest, ATemplateThatNeedsItselfIsAnErrorAndNoCrash) {
  write("Snake", R"({"name": "Snake", "children": [{"name": "Tail", "include": "Snake"}]})");
  expectError("Snake: children.Tail: the template \"Snake\" needs itself");
  // Only the inner include is given up: Tail stays as a plain child.
  EXPECT_EQ(Template::load("Snake")->root().children().size(), 1u);
}

}
}
