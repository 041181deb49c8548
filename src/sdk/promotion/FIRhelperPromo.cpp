// Which of our other games is shown: they take turns, and one that the player has clicked stands back.
#include <nlohmann/json.hpp>

#include "engine/Files.h"
#include "engine/Json.h"
#include "engine/Numbers.h"
#include "platform/Attribution.h"
#include "sdk/ads/policy/AdConditions.h"
#include "sdk/analytics/FIRhelper.h"
#include "sdk/app/GameHelper.h"
#include "sdk/app/PrefsBase.h"
#include "sdk/app/SdkUtil.h"
#include "sdk/promotion/DownLoadUtil.h"
#include "sdk/promotion/ImageLoader.h"
#include "sdk/promotion/PromoGameOb.h"
#include "sdk/remote/RemoteKey.h"

using engine::Json;
using Game = std::shared_ptr<PromoGameOb>;
using Games = std::vector<Game>;

namespace {

constexpr char KeyList[] = "cf_game_promo";

// Where games are shown: on the button and in the list, or in the slots of native ads.
struct Shelf {
  // Preference with the packages clicked on this shelf, each with its time.
  const char* keyClicks;
  // Preference with the package whose turn is next.
  const char* keyNext;
  const char* event;

  bool WasClicked(const Game& game) const { return engine::contains(PrefsBase::getString(keyClicks, ""), game->pkg); }
  bool HasItsTurn(const Game& game) const {
    constexpr std::size_t ShortestPackage = 5;
    const std::string next = PrefsBase::getString(keyNext, "");
    // With no turn stored every game has it, so the first that suits is taken. Text under five
    // characters counts as none.
    return next.size() < ShortestPackage || next == game->pkg;
  }
  void Forget() const {
    PrefsBase::setString(keyClicks, "");
    PrefsBase::setString(keyNext, "");
  }
};
constexpr Shelf ButtonShelf{"mem_game_promo_click", "mem_game_will_promo", "click_promo"};
constexpr Shelf NativeShelf{"mem_game_ntpromo_click", "mem_game_will_ntpromo", "click_promont"};

struct Shown {
  Game gamePromoCurr, gameNtPromoCurr;
  std::int64_t tMemPromo4Native = -1;  // when a native slot first asked
};
engine::PerRun<Shown> shown;

Game getGameObFromData(const Json& data) {
  const auto text = [&data](const char* name) { return engine::valueAt<std::string>(data, name); };
  auto game = std::make_shared<PromoGameOb>();
  game->name = text("name");
  game->pkg = text("pkg");
  game->appid = text("appid");
  game->setImg(text("icon"));
  game->link = text("link");
  game->des = text("des");
  // A missing address becomes empty text, by which getGame4Native knows that the game has no
  // picture for that orientation.
  game->imgH = data.value("ad_h", "");
  game->imgV = data.value("ad_v", "");
  return game;
}

Games GamesIn(const Json& list) {
  Games games;
  for (const Json& data : list.value("games", Json::array())) games.push_back(getGameObFromData(data));
  return games;
}

// Nothing when there is no list, or one that can't be read.
std::optional<Games> StoredList() {
  const Json list = engine::jsonOrNull(PrefsBase::getString(KeyList, ""));
  // `contains` is false for null as well, so text that gave no JSON ends here too.
  if (!list.contains("games")) return {};
  try {
    return GamesIn(list);
  } catch (const std::exception&) {
    return {};
  }
}

// For callers to whom no list and an empty one are the same; getGame4Native has to tell them
// apart.
Games StoredGames() {
  return StoredList().value_or(Games());
}

void Store(const Games& games) {
  constexpr std::size_t ShortestAddress = 4;
  Json list = Json::array();
  for (const Game& game : games) {
    Json data{
        {"name", game->name}, {"pkg", game->pkg}, {"appid", game->appid}, {"icon", game->icons}, {"link", game->link}};
    // Shorter addresses are left out and read back as empty text.
    if (game->imgH.size() >= ShortestAddress) data["ad_h"] = game->imgH;
    if (game->imgV.size() >= ShortestAddress) data["ad_v"] = game->imgV;
    data["des"] = game->des;
    list.push_back(std::move(data));
  }
  PrefsBase::setString(KeyList, engine::writeJson(Json{{"games", std::move(list)}}));
}

bool HasIcon(const Game& game) {
  return engine::Files::exists(DownLoadUtil::pathCache() / game->IconName());
}

// All games once, from the one at this position round to the one before it.
Games From(Games games, std::size_t position) {
  // Callers pass a position one past the last: of three games, 3 wraps round to 0. An empty list
  // is kept away from the remainder, which would divide by zero.
  if (!games.empty()) std::ranges::rotate(games, games.begin() + static_cast<std::ptrdiff_t>(position % games.size()));
  return games;
}

// Compares pointers, not packages, so the game must come from this very list. Any other gives
// games.size(), which From wraps round to the first game.
std::size_t PositionOf(const Games& games, const Game& game) {
  return static_cast<std::size_t>(std::ranges::find(games, game) - games.begin());
}

// The first in the order of the list, or null when none fits.
template <class Fits>
Game First(const Games& games, Fits fits) {
  const auto found = std::ranges::find_if(games, fits);
  return found == games.end() ? nullptr : *found;
}

// Looks at no more than five games, `start` included, and asks for the icons that aren't in the
// folder yet. The empty callback means that only the file is wanted.
void downLoadIconPromoGame(const Games& games, const Game& start) {
  constexpr std::size_t Ahead = 5;
  constexpr int IconSize = 100;
  Games next = From(games, PositionOf(games, start));
  next.resize(std::min(next.size(), Ahead));
  for (const Game& game : next) {
    if (!HasIcon(game)) ImageLoader::loadImageTexture(game->getImg(0), IconSize, IconSize, {});
  }
}

// `replace` picks another game for the shelf, unless that shows another already.
void Click(const Shelf& shelf, const PromoGameOb game, const Game& current, const std::function<void()>& replace) {
  constexpr std::size_t ShortestLink = 11;
  // Clicks are appended as package and time, so two of them read ";com.a,1000;com.b,2000". This
  // comes before replace(), which must already find the game clicked.
  PrefsBase::setString(shelf.keyClicks, engine::format("{0};{1},{2}", PrefsBase::getString(shelf.keyClicks, ""),
                                                       game.pkg, GameHelper::CurrentTimeMilisReal()));
  FIRhelper::logEvent(shelf.event);
  FIRhelper::ReportPromotion("af_cross_promotion_click", game);
  // replace() lets go of the current game, which may be the one the caller passed by reference.
  // `game` is therefore a copy, still good for the link below.
  if (!current || current->name == game.name) replace();
  // A link under eleven characters counts as none, and the package leads to the store instead.
  if (game.link.size() >= ShortestLink) {
    GameHelper::gotoLink(game.link);
  } else {
    GameHelper::gotoStore(game.pkg);
  }
}

}

// A list that brings no new game changes nothing, unless its version is newer.
void FIRhelper::parserPromo(const std::string& text) {
  SdkUtil::logd("fir cf_game_promo");
  const Json list = RemoteKey::Object(text);
  const Games games = GamesIn(list);
  const int version = engine::wholeOf(list.value("ver", Json(0)));
  // A newer version empties the stored list, so no game counts as known below and the new list is
  // stored even if it names the same games. The clicks are kept.
  if (PrefsBase::getInt("mem_ver_gamepromo", 0) < version) {
    shown->gamePromoCurr = nullptr;
    PrefsBase::setInt("mem_ver_gamepromo", version);
    for (const char* key : {KeyList, ButtonShelf.keyNext, NativeShelf.keyNext}) PrefsBase::setString(key, "");
  }
  const Games known = StoredGames();
  const auto isKnown = [&known](const Game& game) {
    return std::ranges::count(known, game->pkg, &PromoGameOb::pkg) > 0;
  };
  // One unknown package is enough to replace the whole list, and games missing from the new one
  // drop out. An empty list brings nothing new and returns here.
  if (std::ranges::all_of(games, isKnown)) return;
  Store(games);
  nextGamePromo();
}

Game FIRhelper::getGamePromo() {
  Game& current = shown->gamePromoCurr;
  if (current) return current;
  const Games games = StoredGames();
  const auto isFresh = [](const Game& game) { return !ButtonShelf.WasClicked(game); };
  // The game must be unclicked and have the turn. The choice is kept through the reference, so
  // later calls return it without reading the list.
  current = First(games, [&](const Game& game) { return isFresh(game) && ButtonShelf.HasItsTurn(game); });
  if (current && games.size() > 1) {
    // The search begins behind the current game and reaches that one last. As it is fresh itself,
    // First can't give null here. With A, B and C, B current and C clicked, the order is C, A, B
    // and the turn goes to A.
    PrefsBase::setString(ButtonShelf.keyNext, First(From(games, PositionOf(games, current) + 1), isFresh)->pkg);
  }
  // Reached when the turn belongs to a game that has been clicked or has left the list. The result
  // is null once all are clicked.
  if (!current) current = First(games, isFresh);
  if (current) downLoadIconPromoGame(games, current);
  return current;
}

// Only without a current game does getGamePromo choose again, and it then follows the turn it
// stored last time.
Game FIRhelper::nextGamePromo() {
  shown->gamePromoCurr = nullptr;
  return getGamePromo();
}

Game FIRhelper::getGameHasIcon() {
  const Games games = StoredGames();
  // Prefers an unclicked game but takes a clicked one rather than none. Neither the current game
  // nor the turn changes.
  const Game fresh = First(games, [](const Game& game) { return !ButtonShelf.WasClicked(game) && HasIcon(game); });
  return fresh ? fresh : First(games, HasIcon);
}

// Each list begins where the last one stopped. Clicked games only fill it up.
Games FIRhelper::getListGamePromo(int num) {
  constexpr char KeyStart[] = "mem_idx_promo_ed";
  const Games games = StoredGames();
  if (games.empty()) return {};
  const auto stored = static_cast<std::size_t>(PrefsBase::getInt(KeyStart, 0));
  // A start beyond a list that has become shorter falls back to 0, as does a negative one, which
  // the cast makes huge. At least one game is wanted, even for a `num` of 0.
  const std::size_t start = stored < games.size() ? stored : 0, wanted = static_cast<std::size_t>(std::max(num, 1));
  SdkUtil::logd(engine::format("fir getListGamePromo idxproed={0}", start));

  Games list, clicked;
  for (const Game& game : From(games, start)) {
    if (list.size() < wanted) (ButtonShelf.WasClicked(game) ? clicked : list).push_back(game);
  }
  // Counts the games passed over as well as those taken, and must do so before clicked ones are
  // added to the list, or they would count twice. With five games, start 3, two wanted and game 3
  // clicked, the list takes 4 and 0, and the next start is (3 + 2 + 1) % 5 = 1.
  PrefsBase::setInt(KeyStart, static_cast<int>((start + list.size() + clicked.size()) % games.size()));
  for (const Game& game : clicked) {
    if (list.size() < wanted) list.push_back(game);
  }
  // StoredGames made these objects for this call, so the stored list and the current game keep
  // their addresses.
  for (const Game& game : list) game->imgH = game->imgV = "";  // a list shows only icons
  // back() needs a game: there is at least one stored and one wanted, and clicked games fill in
  // when no fresh one is found.
  downLoadIconPromoGame(games, list.back());
  return list;
}

void FIRhelper::onClickPromoGame(const PromoGameOb& game) {
  Click(ButtonShelf, game, shown->gamePromoCurr, nextGamePromo);
}

// Takes clicks more than a day old off the button's shelf, so that those games can be chosen there
// again. The preference is written only if one has expired.
void FIRhelper::checkOvertimePromoClick() {
  std::string kept;
  bool hasExpired = false;
  for (const std::string& click : engine::itemsOf(PrefsBase::getString(ButtonShelf.keyClicks, ""), ';')) {
    const auto gameAndTime = engine::fieldsOf(click, ',');
    // Skips the empty piece before the first semicolon, which Click leaves there.
    if (gameAndTime.size() != 2) continue;
    if (engine::wholeOrZero<std::int64_t>(gameAndTime[1]) < GameHelper::CurrentTimeMilisReal() - engine::Millis::Day) {
      hasExpired = true;
    } else {
      kept += (kept.empty() ? "" : ";") + click;
    }
  }
  if (hasExpired) PrefsBase::setString(ButtonShelf.keyClicks, kept);
}

Game FIRhelper::getGame4Native(MyAdNativeOrient orient) {
  constexpr std::int64_t FirstStays = 10'000;  // milliseconds
  const std::int64_t now = SdkUtil::CurrentTimeMilis();
  // Set by the first request of the run and not moved later. If that came at 2000, a current game
  // stays until 12000; from then on each call chooses anew.
  if (shown->tMemPromo4Native < 0) shown->tMemPromo4Native = now;
  Game& current = shown->gameNtPromoCurr;
  if (current && now - shown->tMemPromo4Native < FirstStays) return current;
  const std::optional<Games> list = StoredList();
  // Without a readable list the game chosen earlier stays, if there is one.
  if (!list) return current;
  const Games& games = *list;

  const auto fits = [orient](const Game& game) {
    return !(orient == MyAdNativeOrient::Horizontal ? game->imgH : game->imgV).empty();
  };
  const auto isFresh = [&](const Game& game) { return fits(game) && !NativeShelf.WasClicked(game); };
  current = First(games, [&](const Game& game) { return isFresh(game) && NativeShelf.HasItsTurn(game); });
  if (!current) current = First(games, isFresh);
  if (!current) {
    // No fitting game is left unclicked, so clicks and turn are forgotten and the first that fits
    // begins a new round.
    NativeShelf.Forget();
    current = First(games, fits);
  }
  // The turn goes to the next game in the list, clicked or not; if it doesn't suit when asked for,
  // the first fresh one is taken. A single game gets the turn again, as position 1 of 1 wraps to
  // 0.
  if (current) PrefsBase::setString(NativeShelf.keyNext, From(games, PositionOf(games, current) + 1).front()->pkg);
  return current;
}

// Without a current game the ten seconds don't apply, so another is chosen at once.
Game FIRhelper::nextPromo4Native() {
  shown->gameNtPromoCurr = nullptr;
  return getGame4Native(MyAdNativeOrient::Horizontal);
}

// Recorded on the native shelf alone: the button may still show this game.
void FIRhelper::onclickNativePromo(const PromoGameOb& game) {
  Click(NativeShelf, game, shown->gameNtPromoCurr, nextPromo4Native);
}

void FIRhelper::ReportPromotion(std::string_view event, const PromoGameOb& game) {
  engine::Attribution::current().send(
      event, {{"appid", game.appid}, {"campaign", "cross_promo_campaign"}, {"af_promo_appid", AppId()}});
}
