/*
 * Checks the promotion of other games: the buttons with their icons, the list in the settings and
 * the popup that stands in for an ad. The first fixture builds single components on bare objects;
 * the second runs the whole game with two promoted games in its preferences. Icons are put into
 * the download cache beforehand, under the names ImageLoader gives them, because the device in use
 * has no network. Where a click leads is read from the links that this device was asked to open.
 */
#include <gmock/gmock.h>

#include "engine/drawing/Pixels.h"
#include "engine/drawing/Texture.h"
#include "engine/Files.h"
#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/Template.h"
#include "engine/World.h"
#include "platform/Device.h"
#include "sdk/app/PrefsBase.h"
#include "sdk/promotion/DownLoadUtil.h"
#include "sdk/promotion/ImageLoader.h"
#include "sdk/promotion/ListOtherGame.h"
#include "sdk/promotion/PromoGame.h"
#include "sdk/promotion/PromoGameOb.h"
#include "sdk/promotion/WrapperBtOtherGame.h"
#include "sdk/prompts/PopupMyOpenAds.h"
#include "support/EngineTest.h"
#include "support/GameTest.h"

namespace {

using engine::Object;
using engine::World;
using testing::ElementsAre;

// Notes every link instead of following it. The list belongs to the fixture and is held by
// reference, so a test can still read it after handing the device over.
struct OpeningDevice : engine::Device {
  explicit OpeningDevice(std::vector<std::string>& opened) : opened(opened) {}
  Reach reach() const override { return Reach::Nothing; }
  int freeMemory() const override { return 1000; }
  bool open(const std::string& link) override {
    opened.push_back(link);
    return true;
  }
  void vibrate(int, int) override {}
  std::vector<std::string>& opened;
};

class PromotionTest : public engine::EngineTest {
 protected:
  PromotionTest() { engine::Device::use(std::make_unique<OpeningDevice>(opened)); }
  // Objects are made hidden so that a test can add components and fill in their fields before
  // show() brings them to life.
  static Object& hidden(const char* name, Object* parent = nullptr) {
    Object& object = World::create(name);
    object.hide();
    if (parent) object.setParent(parent);
    return object;
  }
  static std::shared_ptr<engine::Texture> texture() { return engine::Texture::make(engine::Pixels(4, 4)); }

  std::vector<std::string> opened;
};

TEST_F(PromotionTest, NothingIsShownWhileThereIsNoOtherGame) {
  Object& screen = hidden("Screen");
  Object& row = World::create("Row");
  row.setParent(&screen);
  Object& first = World::create("First");
  first.setParent(&row);
  Object& single = World::create("Single");
  single.setParent(&screen);
  auto& list = screen.add<ListOtherGame>();
  list.obList = &row;
  list.obPref = &first.add<PromoGame>();
  screen.add<WrapperBtOtherGame>().gameOther = &single.add<PromoGame>();
  // The second round shows that opening the screen again adds nothing: the row has its own child
  // and two more, three both times.
  for (int i = 0; i < 2; ++i) {
    screen.show();
    frames(2);
    EXPECT_FALSE(row.active() || single.active());
    EXPECT_EQ(row.children().size(), 3u);
    screen.hide();
  }
}

TEST_F(PromotionTest, AButtonShowsItsGameAndLeadsToIt) {
  Object& object = hidden("Game");
  auto& button = object.add<PromoGame>();
  button.uiBt = &object.add<engine::Button>();
  button.uiImg = &object.add<engine::Image>();
  const auto game = std::make_shared<PromoGameOb>();
  game->pkg = "owls.kettle";
  const auto icon = engine::Picture::of(texture());

  button.intitGame(game);
  // An icon is handed over, yet the button stays hidden, since the game itself names no image.
  // After setImg the same call shows it.
  button.show(icon);
  EXPECT_FALSE(object.active());  // it has no icon

  game->setImg("https://owls.example/a.png");
  button.show(icon);
  EXPECT_TRUE(object.active());
  EXPECT_EQ(button.uiImg->picture(), icon);
  button.uiBt->click();
  EXPECT_THAT(opened, ElementsAre("market://details?id=owls.kettle"));
}

TEST_F(PromotionTest, IconsTakeTurnsOnceAllAreThere) {
  World::create("Downloads").add<ImageLoader>();
  Object& object = hidden("Game");
  auto& button = object.add<PromoGame>();
  button.uiImg = &object.add<engine::Image>();
  const auto game = std::make_shared<PromoGameOb>();
  // The addresses are separated by a comma and become two entries in listImgs.
  game->setImg("https://owls.example/a.png,https://owls.example/b.png");
  for (const std::string& address : game->listImgs) {
    engine::Files::write(DownLoadUtil::pathCache() / ImageLoader::url2nameData(address, 1),
                         engine::Pixels(4, 4).toPng());
  }
  button.intitGame(game);
  button.show(nullptr);
  // The first icon is there after 5 frames, the second after 35. It is still a long way to the
  // first again, which has come back by frame 255.
  frames(5);
  ASSERT_THAT(game->ListTT, testing::SizeIs(2));
  EXPECT_EQ(button.uiImg->picture(), game->ListTT[0]);
  frames(30);
  EXPECT_EQ(button.uiImg->picture(), game->ListTT[1]);
  frames(220);  // the last stays longer
  EXPECT_EQ(button.uiImg->picture(), game->ListTT[0]);
}

TEST_F(PromotionTest, OurOwnAdCanBeClosedAfterAWhileAndLeadsToItsGame) {
  Object& object = *engine::instantiate(engine::Template::load("Popup/PopupMyOpenAds"));
  PopupMyOpenAds& popup = *object.get<PopupMyOpenAds>();
  std::vector<int> states;
  popup.initAds({.gameId = "https://owls.example", .texture = texture()}, [&](int state) { states.push_back(state); });
  object.show();
  // Closing is not possible after 120 frames but is after 240, so the change lies between the two.
  frames(2 * 60);
  EXPECT_FALSE(popup.btClose->usable());
  frames(2 * 60);
  EXPECT_TRUE(popup.btClose->usable());
  // The click on the picture does three things: it hides the popup, reports state 2 after the 1
  // before, and opens gameId, which is a full address here.
  popup.imgContent->object().get<engine::Button>()->click();
  EXPECT_FALSE(object.active());
  EXPECT_THAT(states, ElementsAre(1, 2));
  EXPECT_THAT(opened, ElementsAre("https://owls.example"));
}

// The game, with two others of ours whose icons have been fetched.
class OtherGamesTest : public GameTest {
 protected:
  OtherGamesTest() {
    std::string games;
    for (const char* name : {"owls", "larks"}) {
      // The pattern uses braces for its own places, so those of the JSON objects are added outside
      // it. Every game ends in "},{" and the first brace comes from the text around the list.
      games +=
          engine::format(R"("name": "{0}", "pkg": "kettle.{0}", "appid": "{0}", "icon": "{1}", "link": "", "des": "")",
                         name, iconOf(name)) +
          "},{";
      ImageLoader::saveTextturetocache(engine::Pixels(4, 4), ImageLoader::url2nameData(iconOf(name), 1));
    }
    // Cutting off two characters removes the ",{" after the last game and leaves its closing
    // brace, which gives [{owls},{larks}].
    PrefsBase::setString("cf_game_promo", R"({"games": [{)" + games.substr(0, games.size() - 2) + "]}");
    engine::Device::use(std::make_unique<OpeningDevice>(opened));
    frame();
  }
  static std::string iconOf(const std::string& name) { return "https://" + name + ".example/icon.png"; }
  // The button picks its game when home appears, so home has to go and come back for a change to
  // be seen.
  void showHomeAgain() {
    const auto home = find("UiMain");
    home->hide();
    home->show();
    run(0.2f);
  }

  std::vector<std::string> opened;
};

TEST_F(OtherGamesTest, TheButtonAtHomeChangesItsGameAfterNinetySeconds) {
  EXPECT_FALSE(shows("OtherGame/PromoGame"));
  // The times add up: at 0 and at 80 seconds the button leads to owls, at 90 to larks.
  for (const int away : {0, 80'000, 10'000}) {
    sleep(away);
    frame();
    showHomeAgain();
    go({"OtherGame/PromoGame"});
  }
  const std::string owls = "market://details?id=kettle.owls", larks = "market://details?id=kettle.larks";
  EXPECT_THAT(opened, ElementsAre(owls, owls, larks));
}

TEST_F(OtherGamesTest, AnIconThatCannotBeReadGivesWayToAnotherGame) {
  // The file is there under the right name but is no picture. The button must pass it over and
  // take the other game at once, without waiting for its turn.
  engine::Files::write(DownLoadUtil::pathCache() / ImageLoader::url2nameData(iconOf("owls"), 1), "no picture");
  showHomeAgain();
  go({"OtherGame/PromoGame"});
  EXPECT_THAT(opened, ElementsAre("market://details?id=kettle.larks"));
}

TEST_F(OtherGamesTest, TheSettingsListThemAll) {
  go({"Settings"});
  // Two entries for two games; the click on one of them then opens a single link.
  EXPECT_EQ(find("Strip/Games")->allBelow<PromoGame>().size(), 2u);
  go({"Games/PromoGame"});
  EXPECT_THAT(opened, testing::SizeIs(1));
}

}
