/*
 * Plays music, fanfares and short sounds through the audio manager and looks at the music source,
 * or at the sounds that began, as frames go by. A track is first loaded and the one before it
 * fades out, so a request shows its effect some frames later, and the number of frames between a
 * call and its check matters. The fixture's tests share one manager and its first sound source,
 * which carries the music. The last test starts the engine itself, with sound, since it asks the
 * mixer about real channels.
 */
#include "framework/audio/AudioManager.h"

#include <gmock/gmock.h>
#include <SDL_mixer.h>

#include "data/GameManager.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundSource.h"
#include "framework/audio/AudioPaths.h"
#include "sdk/app/PrefsBase.h"
#include "support/EngineTest.h"

namespace {

using engine::Sound;

// Comparisons with music.clip() are comparisons of pointers, so they rely on Sound::load giving
// the same object for the same path while it is in use.
std::shared_ptr<Sound> load(std::string_view path) {
  return Sound::load("Audio/" + std::string(path));
}

class AudioManagerTest : public engine::EngineTest {
 protected:
  AudioManager& audio = engine::World::create("Audio").add<AudioManager>();
  // Must stay below audio, because members are initialized in the order of their declaration. The
  // manager has to own its sources as soon as it is added, with the one for music first.
  engine::SoundSource& music = *audio.object().all<engine::SoundSource>().front();
};

TEST_F(AudioManagerTest, EverySoundIsThere) {
  for (const EAudioClip clip : engine::allOf<EAudioClip>()) {
    const auto path = AudioPaths::Of(clip);
    // An empty path passes, as a clip may have no sound; a path that is given must load.
    EXPECT_TRUE(path.empty() || load(path)) << path;
  }
  const std::span<const std::string_view> lists[] = {AudioPaths::pathTankShoot, AudioPaths::pathImpactRifleLand,
                                                     AudioPaths::pathImpactRifleMetal, AudioPaths::pathImpactOther,
                                                     AudioPaths::pathIngame};
  for (const auto& list : lists) {
    for (const auto path : list) EXPECT_TRUE(load(path)) << path;
  }
}

TEST_F(AudioManagerTest, BattleMusicStepsBackAndMenusBringItForward) {
  frames(1);
  audio.PlayGameplayBg(20);
  EXPECT_FALSE(music.playing());  // it is still being loaded
  frames(1);
  EXPECT_EQ(music.clip(), load(AudioPaths::pathIngame.back()));
  // The tolerance leaves room for the first frame of the way down to 0.3.
  EXPECT_NEAR(music.volume(), 0.75f, 0.01f);
  frames(7 * 60);
  EXPECT_FLOAT_EQ(music.volume(), 0.3f);

  audio.PlayMusicBgUI();
  frames(30);  // the battle's tune fades out first
  EXPECT_EQ(music.clip(), load("Music/ingame_background"));
  EXPECT_TRUE(music.playing());
  EXPECT_FLOAT_EQ(music.volume(), 0.75f);

  audio.StopMusicBackground(0);
  EXPECT_FALSE(music.playing());
  // The tune starts silent and climbs back to 0.75, which takes it less than 3 * 60 frames.
  audio.PlayAgainMusicBackground(2);
  EXPECT_FLOAT_EQ(music.volume(), 0);
  frames(3 * 60);
  EXPECT_FLOAT_EQ(music.volume(), 0.75f);
}

TEST_F(AudioManagerTest, ABattleReleasesWhatWasLoadedAndTheLastTrackAskedForPlays) {
  audio.PlayMusicBgUI();
  frames(1);
  audio.PlayMusicUIPvP();
  // The second request for the tune that is playing also has to drop the pending one, or the PvP
  // track would take over within the 30 frames.
  audio.PlayMusicBgUI();  // is there already, and the other comes too late
  frames(30);
  EXPECT_EQ(music.clip(), load("Music/ingame_background"));

  audio.object().add<GameManager>();
  GameManager::OnStartGameplay();
  audio.PlayMusicUIPvP();
  EXPECT_EQ(music.clip(), load("Music/ingame_background"));
  frames(30);
  EXPECT_EQ(music.clip(), load(AudioPaths::Of(EAudioClip::PvPModeUI)));
}

TEST_F(AudioManagerTest, ThePlayersSwitchesHold) {
  // Written after the manager was added, so a value read once at that moment would miss it.
  PrefsBase::setInt("music", 0);
  frames(1);
  audio.PlayMusicBgUI();
  // With music off the request is still remembered, and the later of the two counts: switching
  // music on starts entry 4 within the call.
  audio.PlayGameplayBg(4);
  frames(1);
  EXPECT_FALSE(music.playing());
  audio.SetMusicEnable(true);  // what belongs to the place begins
  EXPECT_TRUE(music.playing());
  EXPECT_EQ(music.clip(), load(AudioPaths::pathIngame[4]));
  AudioManager::SetSoundEnable(false);
  // SetSoundEnable is static; after Refresh the second source is muted while the music goes on.
  audio.Refresh();
  EXPECT_TRUE(music.playing());
  EXPECT_TRUE(audio.object().all<engine::SoundSource>()[1]->muted());
}

TEST_F(AudioManagerTest, AFanfareIsHeardBetweenTheBattlesTuneAndTheMenus) {
  audio.PlayGameplayBg(0);
  frames(60);
  audio.PlayEndUI(true);
  frames(5);
  EXPECT_TRUE(music.playing());      // it fades out
  engine::Engine::setCovered(true);  // an ad, behind which the fanfare waits
  // The covered frames must not count for the fanfare: it still holds the music back 5 * 60 frames
  // after the cover is gone, and has let it go 6 * 60 frames later.
  frames(30 * 60);
  engine::Engine::setCovered(false);
  frames(5 * 60);
  EXPECT_FALSE(music.playing());
  frames(6 * 60);
  EXPECT_EQ(music.clip(), load("Music/ingame_background"));
  EXPECT_FLOAT_EQ(music.volume(), 0.75f);

  audio.PlayGameplayBg(0);
  frames(5);  // it waits for the menus' tune to fade out
  audio.PlayEndUI(false);
  frames(5);
  EXPECT_EQ(music.clip(), load("Music/ingame_background"));  // and never begins
}

TEST_F(AudioManagerTest, SoundsDontPileUp) {
  std::vector<std::string> heard;
  engine::Speaker::began->add(&audio, [&](const Sound& sound, auto, float) { heard.push_back(sound.name()); });
  // Asks for five shots and five fanfares with no frame in between; heard then has one entry for
  // each sound that really began.
  const auto playFive = [&] {
    heard.clear();
    for (int i = 0; i < 5; ++i) audio.PlayShootFx(0), audio.PlaySFX(EAudioClip::upgradeTank);
    frames(2);
  };
  playFive();  // loads them
  playFive();
  EXPECT_THAT(heard, testing::ElementsAre("sounds/shot-small"));  // the fanfare still sounds
  frames(5 * 60);
  playFive();
  EXPECT_THAT(heard, testing::ElementsAre("sounds/shot-small", "sounds/level-up"));
}

TEST(FanfareTest, EndsTheOneBefore) {
  // SDL reads this when its audio starts, so it must be set before Engine::start. The dummy driver
  // needs no sound device.
  setenv("SDL_AUDIODRIVER", "dummy", 1);
  engine::Engine::start({.window = false, .sound = true, .seed = 1});
  {
    auto& audio = engine::World::create("Audio").add<AudioManager>();
    std::vector<int> channels;
    engine::Speaker::began->add(
        &audio, [&](const Sound&, engine::Speaker::Voice voice, float) { channels.push_back(voice.channel); });
    for (const EAudioClip clip : {EAudioClip::win, EAudioClip::receiveBigReward}) {
      audio.PlayFanfare(clip, 5);
      // Counted after the call, so the loop relies on the clip still being loaded then and
      // beginning in a later frame.
      const std::size_t before = channels.size();
      while (channels.size() == before) engine::Engine::frame();
    }
    EXPECT_EQ(Mix_FadingChannel(channels.front()), MIX_FADING_OUT);
    EXPECT_EQ(Mix_FadingChannel(channels.back()), MIX_NO_FADING);

    for (int i = 0; i < 60; ++i) engine::Engine::frame();
    // The clip is loaded by now and begins within the call, without a frame. Two calls in a row
    // add one channel to the two from above.
    for (int i = 0; i < 2; ++i) audio.PlayFanfare(EAudioClip::receiveBigReward, 5);  // another tank, cheered twice
    EXPECT_EQ(channels.size(), 3u);
  }
  engine::Engine::end();
  unsetenv("SDL_AUDIODRIVER");
}

}
