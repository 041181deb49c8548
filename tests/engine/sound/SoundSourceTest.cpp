/*
 * Checks sources and the speaker beneath them. The tests of the fixture follow the playing state
 * frame by frame, while those of the speaker start the engine themselves with sound on, mostly on
 * SDL's dummy driver, and ask SDL_mixer what it plays. There the driver has to be chosen before
 * Engine::start, which opens the device, and is unset at the end so that later tests don't inherit
 * it.
 */
#include "engine/sound/SoundSource.h"

#include <cstdlib>
#include <nlohmann/json.hpp>

#include <SDL_mixer.h>
#include "engine/animation/Tween.h"
#include "engine/Content.h"
#include "engine/sound/Sound.h"
#include "engine/World.h"
#include "support/EngineTest.h"
#include "support/WatchLog.h"

namespace engine {
namespace {

class SoundSourceTest : public EngineTest {
 protected:
  SoundSource& source = World::create("Source").add<SoundSource>();
};

TEST_F(SoundSourceTest, PlaysInSilenceAsLongAsTheClipLasts) {
  const auto click = Sound::load("sounds/click");
  ASSERT_TRUE(click);
  EXPECT_NEAR(click->length(), 0.05, 0.02);
  source.setClip(click);
  EXPECT_FALSE(source.playing());
  source.play();
  EXPECT_TRUE(source.playing());
  // Six frames are 0.1 seconds, longer than the clip can be at 0.07.
  frames(6);
  EXPECT_FALSE(source.playing());
  source.loop = true;
  source.play();
  frames(60);
  EXPECT_TRUE(source.playing());
  // A new clip ends the one that plays, even in a loop, and does not start by itself.
  source.setClip(Sound::load("sounds/coin"));
  EXPECT_FALSE(source.playing());
  source.play();
  source.object().hide();
  EXPECT_FALSE(source.playing());
}

TEST_F(SoundSourceTest, EveryNameOfTheTableIsHeard) {
  const auto table = Content::json("sounds");
  ASSERT_TRUE(table);
  for (const auto& [name, file] : table->items()) EXPECT_GT(Sound::load(name)->length(), 0) << name;
}

TEST_F(SoundSourceTest, AMissingClipIsSilenceAndOneLine) {
  expectError("sounds/nothing");
  source.setClip(Sound::load("sounds/nothing"));
  source.play();
  source.playOnce(nullptr);
  EXPECT_FALSE(source.playing());
  // The one line comes from loading; playing no clip adds none.
  EXPECT_EQ(writtenLines().size(), 1u);
}

TEST_F(SoundSourceTest, VolumesFade) {
  tween::volume(source, 0, 0.5f).ease(Easing::Linear);
  // 15 frames are 0.25 seconds, half of the fade, so half of the full volume is left.
  frames(15);
  EXPECT_NEAR(source.volume(), 0.5, 1e-3);
}

TEST(SpeakerTest, PlaysLongAndShortOnesAtAnyRate) {
  setenv("SDL_AUDIODRIVER", "dummy", 1);
  Engine::start({.window = false, .sound = true, .seed = 1});
  {
    SoundSource& music = World::create("Music").add<SoundSource>();
    SoundSource& shots = World::create("Shots").add<SoundSource>();
    const auto playAll = [&] {
      music.setClip(Sound::load("music/main"));
      music.loop = true;
      music.play();
      for (int i = 0; i < 40; ++i) shots.playOnce(Sound::load("sounds/click"));
      shots.setVolume(0.3f);
      music.setMuted(true);
      Engine::frame();
    };
    playAll();
    // The rate changes while music and shots are playing, and the music must go on without being
    // started again.
    Speaker::setRate(22050);
    EXPECT_TRUE(Mix_PlayingMusic());
    playAll();
    music.setClip(Sound::load("music/battle"));
    music.play();
  }
  Engine::end();
  unsetenv("SDL_AUDIODRIVER");
  // Read after the engine has ended, so complaints from the shutdown count too.
  EXPECT_TRUE(writtenLines().empty());
}

TEST(SpeakerTest, ASoundThatIsReleasedPlaysToItsEndAndDecodingMayOutlastTheDevice) {
  setenv("SDL_AUDIODRIVER", "dummy", 1);
  Engine::start({.window = false, .sound = true, .seed = 1});
  {
    const auto jingle = Sound::load("Audio/SFX/SFX_ReceiveBigReward");
    Speaker::prepare(*jingle);
    while (Speaker::isPreparing(*jingle)) Engine::frame();
    const Speaker::Voice voice = Speaker::start(*jingle, true, 1, {});
    Speaker::release(*jingle);
    EXPECT_TRUE(Mix_Playing(voice.channel));
    // Begun again right before the end, so that the device may close while this is still being
    // decoded.
    Speaker::prepare(*jingle);
  }
  Engine::end();
  unsetenv("SDL_AUDIODRIVER");
}

TEST(SpeakerTest, WhatBeginsInAPauseWaits) {
  setenv("SDL_AUDIODRIVER", "dummy", 1);
  Engine::start({.window = false, .sound = true, .seed = 1});
  {
    const auto click = Sound::load("sounds/click");
    Speaker::pause(true);
    // Started after the pause, so it must take over a state that was set before its channel was in
    // use.
    const int channel = Speaker::start(*click, false, 1, {1.04f, 0.3f}).channel;
    EXPECT_TRUE(Mix_Paused(channel));
    Speaker::pause(false);
    EXPECT_FALSE(Mix_Paused(channel));
  }
  Engine::end();
  unsetenv("SDL_AUDIODRIVER");
}

TEST(SpeakerTest, ASilentSoundCanBeStoppedToo) {
  setenv("SDL_AUDIODRIVER", "dummy", 1);
  Engine::start({.window = false, .sound = true, .seed = 1});
  {
    const Speaker::Voice voice = Speaker::start(*Sound::load("sounds/engine"), true, 0, {});
    Speaker::stop(voice);
    EXPECT_FALSE(Mix_Playing(voice.channel));
  }
  Engine::end();
  unsetenv("SDL_AUDIODRIVER");
}

TEST(SpeakerTest, WithoutADeviceThereIsOneLine) {
  setenv("SDL_AUDIODRIVER", "none such", 1);
  Engine::start({.window = false, .sound = true, .seed = 1});
  SoundSource& source = World::create("Source").add<SoundSource>();
  source.playOnce(Sound::load("sounds/click"));
  source.playOnce(Sound::load("sounds/click"));
  Engine::end();
  // Comes before the assertion, which leaves the test when it fails and would skip this.
  unsetenv("SDL_AUDIODRIVER");
  ASSERT_EQ(writtenLines().size(), 1u);
  EXPECT_NE(writtenLines()[0].find("there will be no sound"), std::string::npos);
}

}
}
