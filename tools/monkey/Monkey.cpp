#include "monkey/Monkey.h"

#include <unistd.h>
#include <nlohmann/json.hpp>
#include <regex>

#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "driver/Shortcuts.h"
#include "engine/Time.h"
#include "monkey/Errands.h"

using namespace engine;

namespace {
constexpr std::int64_t Hour = engine::Millis::Hour, Day = engine::Millis::Day;

std::string valueOf(const Account& state, const std::string& path) {
  return state.contains(path) ? state.at(path) : "nothing";
}

bool isAtLeast(const std::string& number, const std::string& other) {
  return std::atoll(number.c_str()) >= std::atoll(other.c_str());
}

// What may rightly have changed an account between the end of one run and home in the next.
class Restart {
 public:
  Restart(const Account& before, const Account& now, bool isAnotherDate) : before_(before) {
    // A date that a clock set back has brought counts as no login, but other events run on it.
    const std::string login = "/longValue/last_time_login";
    isNewDay_ = isAnotherDate || valueOf(before, login) != valueOf(now, login);
    for (const auto& [path, is] : now) {
      if (path.starts_with("/allUnit/") && !before.contains(path)) hasNewTank_ = true;
      if (path.starts_with("/otherData/eventUser/") && !before.contains(path)) hasNewEvent_ = true;
      const bool isProgress = path.starts_with("/otherData/eventUser/") && path.ends_with("/progress");
      if (isProgress && !isAtLeast(valueOf(before, path), is)) hasEventCounted_ = true;
    }
  }

  // Whether a value may be another one now without a loss to the player.
  bool explains(const std::string& path, const std::string& was, const std::string& is) const {
    static const std::regex earned(
        "/(allUnit|levelCampain|lvCommon|name|userId|vip|skillTree/(?!listCountDaily)|otherData/"
        "(campain|items|curUnit|dataDrone/list)|"
        "intValue/step_).*");
    // Quests count the tanks and items of a prize that was left waiting, and events its stamps.
    static const std::regex counted("/otherData/(quests/.*/progress|eventUser/.*/(progress|collectDaily))");
    if (was == "null") return true;  // an empty list, which has become one with something in it
    if (isOfAnEvent(path, is) || isAnswerOfAGuild(path, was)) return true;
    const bool hasGrown = isAtLeast(is, was);
    if (hasGrown && std::regex_match(path, counted)) return true;
    // A prize that was left waiting is handed over at the start, and its cards may have turned into a tank.
    if (path.starts_with("/resValue/"))
      return hasGrown || (hasNewTank_ && path.starts_with("/resValue/Evolution_Player"));
    return isNewDay_ && !std::regex_match(path, earned);
  }

 private:
  bool isOfAnEvent(const std::string& path, const std::string& is) const {
    if (path == "/longValue/last_time_request_event") return true;  // asked anew, by a clock that was set back
    if (path.starts_with("/otherData/minigame/") && hasNewEvent_) return true;  // an event's game begins anew with it
    // The account lists a boss event's record only while the event runs, and stamps an unplayed one anew each time.
    if (path.starts_with("/otherData/eventBossSecret/")) return is == "nothing" || path.ends_with("/lastTime");
    // Items that no event had counted become the progress of the event that has come meanwhile.
    return path.starts_with("/otherData/eventUser/\"uncounted_") && is == "nothing" && hasEventCounted_;
  }
  // A request to join a guild may have been answered while the game was closed.
  bool isAnswerOfAGuild(const std::string& path, const std::string& was) const {
    const std::string waits = "/intValue/check_join_guild";
    return valueOf(before_, waits) == "1" && (path == waits || (path == "/guildId" && was == "0"));
  }

  const Account& before_;
  bool isNewDay_ = false, hasNewTank_ = false, hasNewEvent_ = false, hasEventCounted_ = false;
};
}

Monkey::Monkey(int seed, Course& course)
    : seed_(seed),
      folder_(folderOf(seed)),
      data_(options.data.empty() ? folder_ / "data" : options.data),
      course_(course),
      luck_(seed * 1000 + course.starts),
      playedBefore_(course.played),
      trail_(folder_ / "trail", std::ios::app) {}

void Monkey::live() {
  Log::listen([this](Log::Level level, std::string_view line) { hear(level, line); });
  const std::pair<int, int> sizes[] = {{1280, 720}, {1280, 720}, {1560, 720}, {1024, 768}};
  const auto [width, height] =
      options.width > 0 ? std::pair(options.width, options.height) : sizes[seed_ / 2 % std::size(sizes)];
  Driver::Options device{
      .scene = 0, .data = data_, .clock = course_.clock, .seed = luck_() | 1, .width = width, .height = height};
  if (!options.language.empty()) device.preferences["mem_set_lang"] = options.language;
  driver_.emplace(device);
  note("start " + std::to_string(course_.starts) + " at " + std::to_string(course_.clock));
  watchSignals();

  const double left = options.minutes * 60 - playedBefore_;
  const double end = options.restarts ? std::min(left, chance(0.15) ? between(1, 20) : between(40, 420)) : left;
  while ((Time::real() < end || (!reachedMain_ && Time::real() < DeadEnd)) && !leaves_) act();
  if (!reachedMain_) find("dead end", "the main screen never came", "");
  leave();
}

void Monkey::arrive() {
  reachedMain_ = true;
  const Account now = accountNow();
  std::ofstream(folder_ / "start.json") << writeJson(Json(now), 1);
  if (course_.hasEndState) compare(Json::parse(std::ifstream(folder_ / "end.json")).get<Account>(), now);
  course_.hasEndState = false;
  if (!std::exchange(course_.wantsRiches, false)) return;
  enrich();
  leaves_ = true;
}

void Monkey::compare(const Account& before, const Account& now) {
  ++course_.compared;
  // The clock may have jumped while the game ran, or during the splash.
  const Restart restart(before, now, course_.endedAt / Day != driver_->now() / Day);
  for (const auto& [path, was] : before) {
    const std::string is = valueOf(now, path);
    if (is == was || restart.explains(path, was, is)) continue;
    find("lost over a restart", withoutNumbers(path) + (course_.wasKilled ? " (killed)" : ""),
         path + " was " + was + ", is " + is);
  }
}

void Monkey::enrich() {
  const auto hub = DataManager::Instance();
  const int top = ConfigStats::MaxLevelCampain;
  const int any = 2 + static_cast<int>(luck_() % top), boss = std::max(10, any / 10 * 10);
  const Errand& errand = *course_.errand;
  const int wanted = options.level > 0 ? options.level : errand.level;
  const int level = wanted > 0 ? wanted : oneOf({6, 10, 19, 30, 45, any, any, boss, boss, top - 1, top});
  note("becomes rich, at level " + std::to_string(level));
  shortcuts::skipTutorial();
  shortcuts::reachLevel(level);
  shortcuts::growTank(errand.tank > 0 ? errand.tank : static_cast<int>(level * between(0.7, 3)));
  shortcuts::makeRich();
  shortcuts::collectItems(oneOf({3, 40, 200}));
  hub->SetIntValue(EKeyInt::idx_day_gift7Day, oneOf({0, 0, 6}));
  if (chance(0.2)) hub->AddRes({RES_type::Gold, 0}, 2'140'000'000, "monkey");  // near the largest amount there is
}

void Monkey::leave() {
  takePicture();
  measure();
  if (reachedMain_ && DataManager::Instance()) {  // after a long absence the game loads anew
    std::ofstream(folder_ / "end.json") << writeJson(Json(accountNow()), 1);
    course_.hasEndState = true;
    course_.endedAt = driver_->now();
    course_.level = DataManager::Instance()->DbCampain->Level;
  }
  course_.wasKilled = options.restarts && !leaves_ && chance(0.35);
  note(course_.wasKilled ? "is killed" : "quits");
  if (options.jumps && !course_.errand && chance(0.5)) course_.clock += jump();
  if (course_.wasKilled) {
    ++course_.kills;
    _exit(0);
  }
  alarm(Hang);
  driver_.reset();
  Log::listen({});
}

std::int64_t Monkey::jump() {
  ++course_.jumps;
  const std::int64_t way = oneOf({Hour, 3 * Hour, 9 * Hour, Day, Day, 2 * Day, 8 * Day, 40 * Day, 400 * Day, -Hour / 6,
                                  -3 * Hour, -Day, -30 * Day});
  note("the clock jumps by " + std::to_string(way / engine::Millis::Minute) + " minutes");
  return way;
}
