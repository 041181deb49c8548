/*
 * Runs the game frame by frame and watches what comes of it. frame() lets the players act in a
 * battle, advances the game and regularly calls look(), which compares the open screens and the
 * battle with those of the look before; wait() is a loop of such frames. Signals, log lines and
 * state checks all end in find(), which reports a kind and key once and may ask for a picture that
 * a later look() takes.
 */
#include "monkey/Monkey.h"

#include <sys/resource.h>
#include <unistd.h>

#include "battle/levels/LevelBase.h"
#include "battle/levels/LevelManager.h"
#include "data/DataManager.h"
#include "data/GameManager.h"
#include "engine/drawing/Display.h"
#include "engine/drawing/Texture.h"
#include "engine/Engine.h"
#include "engine/Text.h"
#include "engine/Time.h"
#include "framework/ui/UIManager.h"
#include "monkey/Errands.h"
#include "monkey/Gallery.h"
#include "platform/Device.h"

using namespace engine;

namespace {
// The second number in statm counts resident pages, so 51200 pages of 4096 bytes give 200 MB.
int megabytesInUse() {
  long all = 0, resident = 0;
  std::ifstream("/proc/self/statm") >> all >> resident;
  return static_cast<int>(resident * sysconf(_SC_PAGESIZE) >> 20);
}

// Linux gives ru_maxrss in kilobytes, hence a shift by 10 here and not by 20.
int mostMegabytesSoFar() {
  rusage usage{};
  getrusage(RUSAGE_SELF, &usage);
  return static_cast<int>(usage.ru_maxrss >> 10);
}
}

std::string Monkey::moment() const {
  return "start " + std::to_string(course_.starts) + ", " + std::to_string(static_cast<int>(course_.played)) + " s";
}

void Monkey::note(const std::string& deed) {
  // std::endl flushes each line, so after a crash the trail still ends with the last deed, which
  // playSeed() puts into the crash report.
  trail_ << moment() << " [" << screens_ << "] " << deed << std::endl;
  const std::lock_guard lock(mutex_);
  lastDeed_ = deed;
}

void Monkey::find(const std::string& kind, const std::string& key, const std::string& detail) {
  const std::lock_guard lock(mutex_);
  // A repeated kind and key ends here, so only the first detail is reported and repeats ask for no
  // picture.
  if (!told_.insert(kind + key).second) return;
  report(seed_, kind, key, moment() + ", after " + lastDeed_ + (detail.empty() ? "" : ": " + detail));
  if (kind == "warning" || kind == "screen") return;
  trail_ << moment() << " FOUND " << kind << ": " << key << std::endl;
  wantsPicture_ = true;
}

void Monkey::hear(Log::Level level, std::string_view heard) {
  std::fprintf(stderr, "%s\n", std::string(heard).c_str());
  if (level == Log::Level::Information) return;
  std::string line(heard);
  if (const auto at = line.find(data_.string()); at != line.npos) line.replace(at, data_.string().size(), "DATA");
  // The path is replaced before the numbers, so digits in it can't split one finding into several.
  // "took 35 ms" gets the key "took # ms" and keeps the original as its detail; a short line
  // without numbers or path needs no detail.
  const std::string key = withoutNumbers(line.substr(0, 300));
  find(level == Log::Level::Error ? "error line" : "warning", key, key == line ? "" : line.substr(0, 300));
}

void Monkey::takePicture() {
  // The wish is cleared even when pictures are off, and only wishes that could be granted count
  // towards the limit of four.
  if (!std::exchange(wantsPicture_, false) || !options.pictures || ++pictures_ > 4) return;
  driver_->save(folder_ / ("start" + std::to_string(course_.starts) + "-" +
                           std::to_string(static_cast<int>(course_.played)) + "s.png"));
}

void Monkey::fillGallery() {
  constexpr double Entrance = 2;  // seconds
  if (options.gallery.empty() || !gallery::missingPicture()) return;
  wait(Entrance);
  // Asked again because the screen may have changed during the wait.
  if (const auto picture = gallery::missingPicture()) gallery::hang(*driver_, *picture);
}

void Monkey::watchSignals() {
  GameManager::OnAddRes->add([this](const DataTypeResource& type, int amount) {
    const int balance = DataManager::Instance()->GetRes(type);
    if (balance >= 0) return;
    find("negative balance", KindName(type.resType), std::to_string(balance) + " by " + std::to_string(amount));
  });
  GameManager::OnStartGameplay->add([this] { ++course_.battles; });
  GameManager::OnWinCampaign->add([this](int, ELevelDiff, bool) { ++course_.wins; });
}

void Monkey::frame() {
  // Each call replaces the alarm before it, so SIGALRM comes only when the next frame is not
  // reached within Hang seconds. playSeed() reports that signal as a frame that never ends.
  alarm(Hang);
  if (style_ == Style::Play && isFighting()) {
    player_.play();
    if (frames_ % 15 == 0) lanePlayer_.play();
  }
  driver_->frame();
  if (chance(0.002)) Engine::frame(oneOf({0.0, 0.05, 0.1, 0.3, 2.0}));  // a device stutters
  // Updated every frame, so that the time played before a crash still counts towards the seed's
  // minutes.
  course_.played = playedBefore_ + Time::real();
  course_.clock = Device::current().now();
  if (++frames_ % 6 == 0 || !reachedMain_) look();  // the account is compared before the first press at home
}

void Monkey::wait(double seconds) {
  // A wait of 0 seconds runs no frame at all, and leaves_ cuts short a wait under way.
  for (const double end = Time::real() + seconds; Time::real() < end && !leaves_;) frame();
}

bool Monkey::isFighting() const {
  return battle_ && GameManager::Instance()->gameState == GameState::PLAYING;
}

void Monkey::look() {
  if (Time::real() >= nextMeasure_) measure();
  takePicture();
  // 180, like the 60 further down, is a multiple of six, so it is still met when look() runs only
  // every sixth frame.
  if (options.draws && frames_ % 180 == 0) {
    Display::shot();
    if (Texture::bytesOfFilesOnDevice() > Texture::Budget) measure();  // tells which screens need more
  }
  if (!interface_) interface_ = UIManager::Instance();
  if (!interface_) return;
  std::string screens;
  static const std::vector<UIName> names = allOf<UIName>();
  for (const UIName name : names) {
    if (name == UIName::None || !interface_->GetUiActive(name)) continue;
    screens += (screens.empty() ? "" : " ") + std::string(nameOf(name));
    if (!seen_.insert(name).second) continue;
    report(seed_, "screen", std::string(nameOf(name)), "");
    if (chance(0.05) && options.pictures) Display::shot();  // drawing can fail too
  }
  // act() and waitForControl() measure from this time whether he is stuck.
  if (screens != screens_) lastChange_ = Time::real();
  screens_ = screens;
  if (!reachedMain_ && interface_->GetUiActive(UIName::Main)) arrive();

  const auto levels = LevelManager::Instance();
  const Ref<LevelBase> battle = levels ? levels->currentLevel : nullptr;
  if (battle && battle != battle_) {
    // Listing a style several times weights it: five in nine battles are played, two mashed, one
    // idled through and one abandoned. An errand overrides the draw.
    style_ = oneOf({Style::Play, Style::Play, Style::Play, Style::Play, Style::Play, Style::Mash, Style::Mash,
                    Style::Idle, Style::Abandon});
    if (course_.errand) style_ = course_.errand->looksOn ? Style::Idle : Style::Play;
    player_ = {};
    battleBegan_ = Time::real();
    note("battle, level " + std::to_string(levels->Level) + ", style " + std::to_string(static_cast<int>(style_)));
  }
  battle_ = battle;
  if (frames_ % 60 == 0) checkSense();
}

void Monkey::checkSense() {
  const auto lasts = [this](const std::string& what, bool isSo) {
    int& seconds = oddities_[what];
    seconds = isSo ? seconds + 1 : 0;
    // Each check comes 60 frames after the last, and one good check resets the count. A state is
    // told at the fourth bad check in a row; testing for equality keeps the fifth and later ones
    // quiet.
    if (seconds == 4) find("wrong state", what, screens_);
  };
  lasts("time stands still outside a battle", !battle_ && Time::scale() == 0 && interface_->GetUiActive(UIName::Main));
  lasts("two battles at once", World::findAll<LevelBase>().size() > 1);
  lasts("a battle runs under the main screen", isFighting() && interface_->GetUiActive(UIName::Main));
  lasts("no screen is open", reachedMain_ && screens_.empty());
}

void Monkey::measure() {
  // Set first, so a measurement made early for the texture budget also puts off the regular one by
  // a full minute.
  nextMeasure_ = Time::real() + 60;
  int objects = 0;
  // A lambda can't call itself by name, so it is handed itself as the first argument.
  const auto count = [&](const auto& self, const Object& object) -> void {
    ++objects;
    for (const Object* child : object.children()) self(self, *child);
  };
  for (const Object* root : World::roots()) count(count, *root);
  append(folder_ / "memory",
         format("{0}: {1} MB ({2} in sheets), peak {3}, {4} objects [{5}]", moment(), megabytesInUse(),
                static_cast<int>(Texture::bytesOfFilesOnDevice() >> 20), mostMegabytesSoFar(), objects, screens_));
}
