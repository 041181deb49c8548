// The list of our other games, as remote configuration last gave it.
#include "sdk/app/PrefsBase.h"
#include "sdk/app/SDKManager.h"
#include "sdk/app/SdkUtil.h"
#include "sdk/promotion/DownLoadUtil.h"
#include "sdk/promotion/ImageLoader.h"

namespace {

constexpr char KeyGames[] = "my_more_game_data_mem";
constexpr int IconSize = 100;  // pixels

}

// Appends to listMoreGame without emptying it, so the list has to be empty before, or its games
// stand in it twice. An entry that fromString refuses is left out.
void SDKManager::loadMoreGame() {
  SdkUtil::logd("sdkmanager loadMoreGame");
  for (const std::string& text : engine::itemsOf(PrefsBase::getString(KeyGames, ""), ';')) {
    MoreGameOb game;
    if (game.fromString(text)) listMoreGame.push_back(std::move(game));
  }
}

void SDKManager::saveMoreGame() const {
  SdkUtil::logd("sdkmanager saveMoreGame");
  std::string games;
  // The separator goes between the entries and has to be the one by which loadMoreGame splits
  // them.
  for (const MoreGameOb& game : listMoreGame) games += (games.empty() ? "" : ";") + game.ToString();
  PrefsBase::setString(KeyGames, games);
}

// Fetches ahead of use and waits for nothing, as the empty callbacks show. A game with isStatic 1
// has its playable ad loaded as an image, even if playOnClient is 1 too.
void SDKManager::downMoreGame() const {
  constexpr std::size_t ShortestAddress = 11;
  SdkUtil::logd("sdkmanager downMoreGame");
  const std::string button = PrefsBase::getString("my_more_game_btmore_mem", "");
  // Anything shorter than 11 characters counts as no address.
  if (button.size() >= ShortestAddress) ImageLoader::loadImageTexture(button, IconSize, IconSize, {});
  for (const MoreGameOb& game : listMoreGame) {
    if (game.isStatic == 1) {
      DownLoadUtil::downloadImg(game.playAbleAds, "", {});
    } else if (game.playOnClient == 1) {
      DownLoadUtil::downloadText(game.playAbleAds, "", {});
    }
    ImageLoader::loadImageTexture(game.icon, IconSize, IconSize, {});
  }
}
