// Records what a player hears, in step with the frames, and measures it. Nobody needs a loudspeaker:
//
//   listen level 12                     a battle of the campaign; every tenth ends with a boss
//   listen level 12 1                   the same with tank 1, Pepperpot
//   listen dungeon 3                    a stage of a side mode; also treasure, tower, ship, guild and halloween
//   listen lane                         a battle of the tournament
//   listen opening                      what a new player meets
//   listen home UiMain/Upgrade 2 Home   a way through the menus by pressing; a number waits for so many seconds
//   listen files build/content/music    every sound in these folders
//
// With --wave FILE the recording is kept as 32-bit floats, left and right in turn, at 44100 Hz.
//
// A battle is measured up to its last hit. Loudness is in LUFS, a true peak in dB below full scale. "mono" is what is
// lost when both ears share one speaker, "phone" what that speaker loses if it gives nothing below 350 Hz, both in dB.
#include <SDL_mixer.h>

#include <cstdio>
#include <cstdlib>
#include <fstream>
#include <map>
#include <set>

#include "battle/lane/LevelCommander.h"
#include "battle/levels/LevelManager.h"
#include "commander/BotFormation.h"
#include "data/DataManager.h"
#include "data/GameManager.h"
#include "data/modes/TowerOfTrialsDataManager.h"
#include "driver/BattleEnd.h"
#include "driver/BattlePlayer.h"
#include "driver/Driver.h"
#include "driver/LanePlayer.h"
#include "driver/Shortcuts.h"
#include "engine/interface/Touches.h"
#include "engine/Time.h"
#include "listen/Loudness.h"
#include "listen/Tape.h"
#include "progression/TutorialManager.h"
#include "quests/events/BossSecretDataManager.h"
#include "tune/Fight.h"

namespace {

using Words = std::vector<std::string>;

LevelManager& levels() {
  return *LevelManager::Instance();
}

// ---- Battles

struct Mode {
  GameMode gameMode;
  void (*start)(int stage);
};

void startStage(int stage) {
  levels().StartLevel(stage, ELevelDiff::Easy);
}
void startTower(int stage) {
  const DataManager& hub = *DataManager::Instance();
  hub.towerOfTrialsDataManager->SelectTowerTank(hub.GetCurrentDataUnit()->type, ETowerType::TowerAll, false);
  levels().StartTowerOfTrialsLevel(stage, ETowerType::TowerAll);
}
void startHalloween(int step) {
  BossSecretDataManager::Instance()->SetBossSecretLevel("autumn", static_cast<std::uint8_t>(step));
  levels().StartEventBossSecret(EEventName::Halloween, "autumn");
}

const std::map<std::string, Mode> Modes{
    {"level", {GameMode::Campain, startStage}},
    {"dungeon", {GameMode::Dungeon, startStage}},
    {"treasure", {GameMode::SecretTreasure, startStage}},
    {"tower", {GameMode::TowerOfTrials, startTower}},
    {"ship", {GameMode::Battleship, [](int) { levels().StartBattleship(); }}},
    {"guild", {GameMode::GuildBoss, [](int level) { levels().StartGuildBossLevel(8, level, ELevelDiff::Hard); }}},
    {"halloween", {GameMode::EventBossSecret, startHalloween}},
};

constexpr float Patience = 200;    // seconds
constexpr float AfterBattle = 12;  // the fanfare, and what comes after it

void seeResult(Driver& driver, Tape& tape) {
  tape.endMeasure();
  driver.run(AfterBattle);
}

// He presses the pad, so that his tank is heard too.
void fight(Driver& driver, Tape& tape, const Mode& mode, int stage, const std::string& tank) {
  TutorialManager::Instance()->EndTutCampain();
  if (!tank.empty()) shortcuts::chooseTank(std::atoi(tank.c_str()));
  raiseTank(tankLevelAt(mode.gameMode == GameMode::Campain ? stage : 40));
  GameManager::Instance()->gameMode = mode.gameMode;
  mode.start(stage);
  BattleEnd end;
  BattlePlayer player;
  Keys keys;
  driver.runUntil([&] { return player.play(&keys), end.hasCome; }, Patience);
  keys.letGo();
  seeResult(driver, tape);
}

void fightLane(Driver& driver, Tape& tape) {
  shortcuts::skipTutorial();
  LanePlayer::field({1, 3, 6, 0}, 15);
  LevelCommander::Start(BotFormation::Opponent(), 0);
  LanePlayer player;
  driver.runUntil([&] { return player.play(), GameManager::Instance()->gameState == GameState::GAMEOVER; }, Patience);
  seeResult(driver, tape);
}

// He holds whatever the hand points at.
void seeOpening(Driver& driver, Tape& tape) {
  levels().StartLevel(1, ELevelDiff::Easy);
  while (!driver.shows("UiWinCampain") && engine::Time::now() < Patience) {
    const bool isLed = driver.shows("Hand");
    if (isLed) engine::Touches::press(0, driver.find("Hand")->position());
    driver.run(0.5f);
    if (isLed) engine::Touches::release(0);
  }
  seeResult(driver, tape);
}

// ---- Menus

void walk(Driver& driver, std::span<const std::string> way) {
  constexpr float UntilThere = 3;
  shortcuts::waitForHome(driver);
  for (const std::string& step : way) {
    char* end;
    const float seconds = std::strtof(step.c_str(), &end);
    if (*end == '\0') {
      driver.run(seconds);
    } else if (!driver.runUntil([&] { return driver.tryPress(step, 0); }, UntilThere)) {
      driver.press(step);  // says why not
    }
  }
}

// ---- What it says

void printHead() {
  std::printf("%-34s %7s %6s %6s %6s\n", "", "LUFS", "peak", "mono", "phone");
}
void print(const std::string& name, const Loudness& loudness) {
  std::printf("%-34s %7.1f %6.1f %6.1f %6.1f\n", name.c_str(), loudness.lufs, loudness.peak, loudness.mono,
              loudness.phone);
}

void tell(const Tape& tape) {
  std::map<std::string, int> counts;
  for (const Tape::Start& start : tape.starts) ++counts[start.sound];
  std::printf("%7s\n", "second");
  for (const Tape::Start& start : tape.starts) {
    if (counts[start.sound] <= 2) std::printf("%7.2f  %s\n", start.seconds, start.sound.c_str());
  }
  std::printf("\n%7s\n", "times");
  for (const auto& [sound, count] : counts) {
    if (count > 2) std::printf("%7d  %s\n", count, sound.c_str());
  }
  std::printf("\n%.0f seconds, up to %d voices at once\n\n", tape.seconds(), tape.mostVoices);
  printHead();
  const auto measure = [&](const char* name, std::span<const float> part) {
    print(name, Loudness::of(tape.measured > 0 ? part.first(tape.measured) : part));
  };
  measure("heard", tape.heard);
  measure("music", tape.music);
  measure("effects", tape.effects);
}

void listenToFiles(const Words& folders) {
  Mix_OpenAudio(Loudness::Rate, AUDIO_F32SYS, 2, 1024);
  printHead();
  for (const std::string& folder : folders) {
    std::set<std::filesystem::path> files;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
      if (entry.path().extension() == ".ogg") files.insert(entry.path());
    }
    for (const std::filesystem::path& file : files) {
      Mix_Chunk* const chunk = Mix_LoadWAV(file.c_str());
      const auto samples = reinterpret_cast<const float*>(chunk->abuf);
      print(file.lexically_relative(folder).replace_extension(), Loudness::of({samples, chunk->alen / 4}));
      Mix_FreeChunk(chunk);
    }
  }
  Mix_CloseAudio();
}

void listen(Words words) {
  std::string wave;
  if (const auto option = std::ranges::find(words, "--wave"); option != words.end()) {
    wave = *(option + 1);
    words.erase(option, option + 2);
  }
  const std::string scene = words.front();
  const auto word = [&](std::size_t place) { return place < words.size() ? words[place] : ""; };
  Tape tape;
  const bool isMenu = scene == "home";
  Driver::Options options = isMenu ? shortcuts::plainStart() : Driver::Options{.scene = 1};
  options.sound = true;
  options.preferences["cf_tutorial"] = scene == "opening";
  Driver driver(options);
  if (isMenu) {
    shortcuts::waitForPlayer(driver);
    shortcuts::becomeVeteran();
    tape.record();
    walk(driver, std::span(words).subspan(1));
  } else {
    tape.record();
    if (scene == "opening") {
      seeOpening(driver, tape);
    } else if (scene == "lane") {
      fightLane(driver, tape);
    } else {
      fight(driver, tape, Modes.at(scene), std::max(1, std::atoi(word(1).c_str())), word(2));
    }
  }
  tell(tape);
  if (!wave.empty()) {
    std::ofstream(wave, std::ios::binary)
        .write(reinterpret_cast<const char*>(tape.heard.data()), tape.heard.size() * 4);
  }
}
}

int main(int count, char** arguments) try {
  const Words words(arguments + 1, arguments + count);
  if (words.empty()) {
    std::fprintf(stderr, "usage: listen SCENE [--wave FILE]\n");
    return 2;
  }
  setenv("SDL_AUDIODRIVER", "dummy", 1);
  words.front() == "files" ? listenToFiles({words.begin() + 1, words.end()}) : listen(words);
  return 0;
} catch (const std::exception& error) {
  std::fprintf(stderr, "%s\n", error.what());
  return 1;
}
