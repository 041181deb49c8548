/*
 * Checks how texts and pictures are fetched, cached under names made from their addresses, and
 * handed to callbacks. SlowWeb takes the place of the network and holds every request until the
 * test calls answer, so asked shows which requests are running and which still wait their turn.
 * DownLoadUtil and ImageLoader are both put into the world by the fixture and share one cache
 * folder. The last test starts SDKManager to see what it fetches for the stored games.
 */
#include <gmock/gmock.h>

#include "engine/drawing/Texture.h"
#include "engine/Files.h"
#include "platform/Http.h"
#include "sdk/app/PrefsBase.h"
#include "sdk/app/SDKManager.h"
#include "sdk/promotion/DownLoadUtil.h"
#include "sdk/promotion/ImageLoader.h"
#include "support/EngineTest.h"

namespace {

using engine::Files;
using engine::HttpAnswer;
using testing::ElementsAre;

// Answers when the test says so.
struct SlowWeb : engine::HttpCarrier {
  void carry(engine::HttpRequest request, Answered answered) override {
    asked.push_back(request.url);
    waiting.push_back(std::move(answered));
  }
  std::vector<std::string> asked;
  std::deque<Answered> waiting;
};

class DownloadsTest : public engine::EngineTest {
 protected:
  DownloadsTest() {
    // The shared Http takes ownership of the carrier; web stays a plain pointer for looking into
    // it. Its initializer has already run when this body starts, although it is declared last.
    engine::Http::shared().use(std::unique_ptr<SlowWeb>(web));
    engine::World::create("Downloads").add<DownLoadUtil>();
    engine::World::create("Pictures").add<ImageLoader>();
  }
  void answer(HttpAnswer answer) {
    // The callback runs before it is removed, because it may start the next request. That one is
    // appended to the deque, which leaves references to the other elements valid; a vector could
    // move the running callback away.
    web->waiting.front()(std::move(answer));
    web->waiting.pop_front();
    frames(2);
  }

  SlowWeb* const web = new SlowWeb;
};

TEST_F(DownloadsTest, AnAddressGivesTheNameOfItsFile) {
  const struct {
    std::string url;
    int type;
    std::string name;
  } cases[] = {{"???.png", 0, "Pz8_.png"}, {"???.jpeg", 1, "Pz8_.jpeg"}, {"???", 0, "Pz8_.txt"},
               {"???", 1, "Pz8_.jpg"},     {"???", 2, "Pz8_.dat"},       {"a.b/c", 1, "YS5iL2M=.jpg"}};
  for (const auto& [url, type, name] : cases) EXPECT_EQ(ImageLoader::url2nameData(url, type), name);
  // Plain Base64 would turn 999 characters into 1332, while common file systems allow 255 bytes
  // for a name.
  EXPECT_LT(ImageLoader::url2nameData(std::string(999, 'a'), 1).size(), 255u);
}

TEST_F(DownloadsTest, OneRunsAtATimeAndOnlyWhatHasArrivedIsKept) {
  std::vector<int> states;
  const auto get = [&](const std::string& url, const std::string& path = "") {
    DownLoadUtil::downloadText(url, path, [&](int state) { states.push_back(state); });
  };
  get("https://a");
  get("https://b");
  EXPECT_THAT(web->asked, ElementsAre("https://a"));
  answer(HttpAnswer::failure("HTTP/1.1 404 Not Found"));
  answer({.ok = true, .body = "tea"});
  get("https://b");
  get("file:///etc/hostname");
  // In order: the failed a, the fetched b, b again out of the cache, and the file address, which
  // is refused without a request.
  EXPECT_THAT(states, ElementsAre(-1, 1, 1, -1));
  EXPECT_FALSE(Files::exists(DownLoadUtil::pathCache() / ImageLoader::url2nameData("https://a", 0)));

  get("https://b", "own.txt");
  answer({.ok = true, .body = "more tea"});
  // A path of the caller's own is fetched anew, although the cache already holds b.
  EXPECT_THAT(web->asked, ElementsAre("https://a", "https://b", "https://b"));
  EXPECT_EQ(Files::read("own.txt"), "more tea");
}

TEST_F(DownloadsTest, WhatIsNoPictureIsAskedForAgainAndAPictureIsNot) {
  std::vector<int> widths;
  const auto load = [&] {
    // The callback uses the texture unchecked, so the test also relies on the HTML page not being
    // reported as a null texture.
    ImageLoader::loadImageTexture("https://a", 100, 100, [&](auto texture) { widths.push_back(texture->width()); });
  };
  load();
  answer({.ok = true, .body = "<html>"});
  load();
  answer({.ok = true, .body = engine::Pixels(4, 4).toPng()});
  load();
  frames(1);
  EXPECT_THAT(widths, ElementsAre(4, 4));
  EXPECT_EQ(web->asked.size(), 2u);
}

TEST_F(DownloadsTest, PicturesWaitForEachOtherAndOnlyAPictureIsKept) {
  const auto kept = [](const char* url) { return DownLoadUtil::pathCache() / ImageLoader::url2nameData(url, 1); };
  // The name has to be built with type 1, as for pictures, or the loader would not find this
  // damaged file.
  Files::write(kept("https://torn"), "half a picture");
  std::vector<bool> heard;
  const auto hear = [&](auto texture) { heard.push_back(texture != nullptr); };
  ImageLoader::loadImageTexture("https://page", 100, 100, {});
  for (const char* url : {"file:///etc/hostname", "https://gone", "https://torn", "https://a", "https://a"}) {
    ImageLoader::loadImageTexture(url, 100, 100, hear);
  }
  EXPECT_THAT(web->asked, ElementsAre("https://page"));
  answer({.ok = true, .body = "<html>"});
  answer(HttpAnswer::failure("HTTP/1.1 404 Not Found"));
  answer({.ok = true, .body = engine::Pixels(4, 4).toPng()});
  EXPECT_THAT(web->asked, ElementsAre("https://page", "https://gone", "https://a"));
  EXPECT_THAT(heard, ElementsAre(false, true, true));
  EXPECT_FALSE(Files::exists(kept("https://page")) || Files::exists(kept("https://torn")));
}

TEST_F(DownloadsTest, TheStartFetchesWhatTheStoredGamesShowAndSkipsABrokenOne) {
  const std::string game = "name:Owls,icon:https://icon,gid:owls,play:1,stic:0,ads:https://play";
  // Games are separated by semicolons and fields by commas, and a value may itself contain a
  // colon, as the addresses do. The two added games have a play that is not a number, so both are
  // skipped.
  PrefsBase::setString("my_more_game_data_mem",
                       game + ";name:Broken,icon:x,gid:y,play:no,stic:0;name:Blank,icon:x,gid:y,play:,stic:0");
  auto& sdk = engine::World::create("SDK").add<SDKManager>();
  frames(1);
  // Both requests are out before either is answered: the picture does not wait for the other
  // download.
  EXPECT_THAT(web->asked, ElementsAre("https://play", "https://icon"));
  sdk.saveMoreGame();
  EXPECT_EQ(PrefsBase::getString("my_more_game_data_mem", ""), game);
}

}
