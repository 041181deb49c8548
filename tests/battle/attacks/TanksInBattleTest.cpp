/*
 * Plays campaign levels with chosen tanks to check what shows only in a whole battle: held and
 * charged weapons, stuns, deaths, revivals and changes of shape. begin() starts a level and waits
 * until it is in play; after that hold() and release() work the pad, run() passes time and tank()
 * gives the player to look at. Where a battle must finish, playsToItsEnd() hands the controls to a
 * BattlePlayer and demands exactly one end of the level.
 */
#include "battle/attacks/strikes/FlameBreathAttack.h"
#include "battle/bullets/Projectile.h"
#include "battle/LastWave.h"
#include "battle/levels/LevelManager.h"
#include "battle/units/BarCharacter.h"
#include "battle/units/BaseCharacter.h"
#include "data/GameManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "driver/BattlePlayer.h"
#include "engine/animation/Skeleton.h"
#include "support/GameTest.h"

namespace {

// The tanks in levels of the campaign, with the real pad.
class TanksInBattleTest : public GameTest {
 protected:
  static constexpr int Cinderstove = 2, Hobnail = 3, Longwick = 5, Emberhen = 16, Hushwolf = 28;

  // May be called again within a test, as the current level is cleared first. The tank is chosen
  // and grown before the level starts.
  void begin(int tank, int level = 3) {
    LevelManager& levels = *LevelManager::Instance();
    levels.ClearCurrentLevel();
    shortcuts::chooseTank(tank);
    shortcuts::growTank(55);
    levels.StartLevel(level, ELevelDiff::Easy);
    ASSERT_TRUE(runUntil([] { return GameManager::Instance()->gameState == GameState::PLAYING; }, 10));
    run(2);
  }
  // Looked up anew at each call, since every begin() brings another player; do not keep the
  // reference across one.
  static BaseCharacter& tank() { return *LevelManager::Instance()->currentLevel->player; }

  // Gives the effect straight to the tank, with no enemy needed. The amount of 0.5 is what a
  // slowed tank later shows as its slowPercent.
  static void strikeWith(EHiddenSkill kind, float seconds) {
    const auto effect = std::make_shared<HiddenStats>(HiddenStats{.isInGame = true,
                                                                  .isBulletBuff = false,
                                                                  .hiddenType = kind,
                                                                  .amount = 0.5f,
                                                                  .conditionRate = 1,
                                                                  .durationUse = seconds});
    tank().OnTakeEffectAttack({{kind, {effect}}});
  }
  static void stun(float seconds) { strikeWith(EHiddenSkill::StunEnemyrate, seconds); }

  // True if the level ends within 120 seconds and does not end a second time in the half second
  // after.
  bool playsToItsEnd() {
    int ends = 0;
    engine::Object& listener = engine::World::create("Listener");
    GameManager::OnEndGameplay->add(&listener, [&ends](auto&&...) { ++ends; });
    BattlePlayer player;
    runUntil([&] { return player.play(), ends > 0; }, 120);
    run(0.5f);
    // The handler refers to the local ends, so the listener it hangs on has to go before the
    // function returns.
    listener.destroy();
    return ends == 1;
  }
};

TEST_F(TanksInBattleTest, AFlameBurnsWhileItsButtonIsHeldButNotForEver) {
  begin(Cinderstove);
  const auto flame = tank().skillCf.front().as<FlameBreathAttack>();
  hold("Shoot");
  run(1);
  EXPECT_TRUE(flame->IsOpen());
  release("Shoot");
  run(0.1f);
  EXPECT_FALSE(flame->IsOpen());

  run(1);
  hold("Shoot");
  run(2.8f);
  EXPECT_TRUE(flame->IsOpen());
  // The flame still burned at 2.8 seconds and is out at 3.2, with the button down all the while.
  run(0.4f);
  EXPECT_FALSE(flame->IsOpen());
  release("Shoot");

  // A stun takes its breath away for as long as it lasts.
  run(3);
  hold("Shoot");
  run(0.5f);
  stun(1);
  // At 0.7 seconds into a stun of 1 the flame is out; at 1.4 it burns again without a new press,
  // as the button is still held.
  for (const bool burns : {false, true}) {
    run(0.7f);
    EXPECT_EQ(flame->IsOpen(), burns);
  }
}

TEST_F(TanksInBattleTest, ARayLeavesWhenItsButtonIsLetGoAndTheNextTankFiresAtOnce) {
  // The damage of a shot of the player's own that is in the air, or 0 if there is none.
  const auto fired = [] {
    const auto shots = engine::World::findAll<Projectile>();
    const auto own = std::ranges::find_if(shots, [](auto* shot) { return shot->Infor().Owner == &tank(); });
    return own == shots.end() ? 0 : (*own)->Infor().damage;
  };
  // Checks that nothing leaves while the button is down, then reads the shot 0.1 seconds after
  // letting go. The last 2 seconds clear the air, so that the next call finds no old shot.
  const auto heldFor = [&](float seconds) {
    hold("Shoot");
    run(seconds);
    EXPECT_EQ(fired(), 0);
    release("Shoot");
    run(0.1f);
    const int damage = fired();
    run(2);
    return static_cast<float>(damage);
  };
  begin(Longwick);
  const float tap = heldFor(0.1f);
  // Held for 1.8 seconds, a ray hits 2.4 / 0.7 or about 3.4 times as hard as after a tap.
  EXPECT_NEAR(heldFor(1.8f) / tap, 2.4f / 0.7f, 0.05f);

  // Let go while the gun still recoils, it waits for it.
  heldFor(0.1f);
  // The first shot leaves at 0.1 seconds and the button is let go again at 0.8. The check comes at
  // 1.7, when only the second can be in the air.
  for (const float seconds : {0.1f, 0.6f}) {
    hold("Shoot");
    run(seconds);
    release("Shoot");
    run(0.1f);
  }
  run(0.8f);  // the first is gone by now
  EXPECT_GT(fired(), 0);

  ASSERT_TRUE(playsToItsEnd());
  begin(0);
  // This tank has to fire with the button still down, so nothing of the ray's firing on release
  // may be left over.
  hold("Shoot");
  run(0.3f);
  EXPECT_GT(fired(), 0);
}

TEST_F(TanksInBattleTest, AFlameShowsHowMuchOfARayIsGathered) {
  begin(Longwick);
  // The button is down for seconds plus stunned, which makes up for the time lost: 1.9 with a stun
  // of 0.6 is 2.5 in all. The bone is measured before release, while the ray is still held.
  const auto sizeAfter = [&](float seconds, float stunned) {
    hold("Shoot");
    run(0.5f);
    if (stunned > 0) stun(stunned);
    run(seconds - 0.5f + stunned);
    const float size = tank().skeletonAnimation->bone("flame")->xAxis.length();
    release("Shoot");
    run(2);
    return size;
  };
  const float whole = sizeAfter(1.9f, 0);
  EXPECT_GT(whole, 2);
  EXPECT_NEAR(sizeAfter(1.9f, 0.6f), whole, 0.1f);
  tank().skillCf.front()->delay *= 0.6f;  // as equipment does
  // 1.14 is 1.9 * 0.6: the flame grows with the share of the delay that has passed, not with plain
  // seconds.
  EXPECT_NEAR(sizeAfter(1.14f, 0), whole, 0.1f);
}

TEST_F(TanksInBattleTest, ALevelEndsThoughTheTankDiesInTheMiddleOfItsSpecial) {
  for (const DataBaseCharacter& row : hub().dbCharacter().dataPlayer) {
    SCOPED_TRACE(row.name);
    begin(row.resType.id);
    tank().SpecialSkill();
    run(0.6f);
    tank().SetHealth(0);
    EXPECT_TRUE(playsToItsEnd());
  }
}

TEST_F(TanksInBattleTest, AStunEndsInTheIceAndNotTheIceWithIt) {
  constexpr int Frostchurn = 10;
  const auto plays = [](const char* name) { return tank().skeletonAnimation->playing(0)->name() == name; };
  begin(Frostchurn);
  // A sixth of its health is low enough for this tank to freeze.
  tank().SetHealth(tank().stats->health / 6);
  run(0.5f);
  stun(1.5f);
  run(0.5f);
  EXPECT_TRUE(plays("Stun"));
  // Now 1.8 seconds after a stun of 1.5, the tank is still held, by the ice alone. At 3.3 both are
  // over.
  run(1.3f);
  EXPECT_TRUE(tank().isStun);
  run(1.5f);
  EXPECT_FALSE(tank().isStun);
  EXPECT_TRUE(plays("Idle"));
}

TEST_F(TanksInBattleTest, WhatIsPressedWhileAHenRisesIsNotSpent) {
  begin(Emberhen);
  tank().SetHealth(0);
  run(1);
  // Pressed while the tank is dead; if the press were spent, the special would not be ready after
  // the rise.
  hold("Special");
  release("Special");
  ASSERT_TRUE(runUntil([] { return !tank().IsDeath; }, 8));
  EXPECT_TRUE(tank().SpecialSkillReady());
}

TEST_F(TanksInBattleTest, AHenRisesAndAWolfComesOutInTheMiddleOfASpecialAndBothWin) {
  // The hen falls to 0 and rises under its own name; the wolf comes out at 0.4 of its health and
  // changes the name.
  for (const auto& [id, share, after] : {std::tuple{Emberhen, 0.f, "Emberhen"}, {Hushwolf, 0.4f, "HushwolfWild"}}) {
    begin(id);
    tank().SpecialSkill();
    run(0.3f);
    tank().SetHealth(static_cast<int>(share * static_cast<float>(tank().stats->health)));
    EXPECT_TRUE(playsToItsEnd());
    EXPECT_EQ(tank().object().name, after);
    EXPECT_EQ(LevelManager::Instance()->TotalEnemyKill, LevelManager::Instance()->TotalEnemy);
  }
}

TEST_F(TanksInBattleTest, WhatWorksOnATankWorksOnInTheWolfForTheRestOfItsTime) {
  shortcuts::chooseTank(Hobnail);
  shortcuts::growTank(55);  // its stars open the skill of the house
  begin(Hushwolf);
  const auto seen = [] {
    return std::tuple(tank().stats->damage, tank().barCharacter->IsActiveShield, bool(tank().isSlow),
                      tank().slowPercent);
  };
  const auto grown = [](int damage) { return static_cast<int>(1.3f * static_cast<float>(damage)); };
  // Read before the pickups, as the basis of the later figures: a damage of 100 reads 130 with
  // Fury, 169 in the wolf with Fury and 130 in the wolf alone.
  const int furious = grown(tank().stats->damage);
  hold("HouseSkill");
  release("HouseSkill");
  for (const char* pickup : {"Drops/Fury", "Drops/Guard"})
    engine::instantiate(engine::Template::load(pickup), &LevelManager::Instance()->currentLevel->object(),
                        {.position = tank().object().position()});
  strikeWith(EHiddenSkill::SlowEnemy, 6);
  run(1);
  EXPECT_EQ(seen(), std::tuple(furious, true, true, 0.5f));

  tank().SetHealth(tank().stats->health / 3);
  ASSERT_TRUE(runUntil([] { return tank().object().name == "HushwolfWild"; }, 2));
  run(3);
  EXPECT_EQ(seen(), std::tuple(grown(furious), true, true, 0.5f));
  EXPECT_LT(tank().ReloadSkillClass(), 0.5f);
  // After this at least 7 seconds have passed since the slow of 6 was given, so the change of
  // shape must not have stretched it.
  run(3);
  EXPECT_EQ(seen(), std::tuple(furious, false, false, 1.0f));  // a wolf is as strong without it
}

TEST_F(TanksInBattleTest, AThumbThatStaysOnItsButtonDrivesOnAfterAKick) {
  begin(Hobnail);
  hold("MoveRight");
  run(0.5f);
  hold("Special");
  release("Special");
  run(3);
  const float x = tank().object().position().x;
  run(1);
  EXPECT_GT(tank().object().position().x, x + 5);
}

TEST_F(TanksInBattleTest, AKickGoesAsFarUnderAThumbThatLifts) {
  begin(Hobnail);
  hold("MoveRight");
  press("Special");
  run(0.6f);
  const float start = tank().object().position().x;
  // Measured in the middle of the kick, so that the 15 units are covered after the thumb has
  // lifted.
  release("MoveRight");
  run(0.9f);
  EXPECT_GT(tank().object().position().x, start + 15);
}

TEST_F(TanksInBattleTest, NoWolfComesOutOfATankThatHasWonNorWhileABossShowsHimself) {
  const auto hurt = [] { tank().SetHealth(tank().stats->health / 3); };
  begin(Hushwolf);
  hurt();
  LevelManager::Instance()->currentLevel->OnEndGame(true, "complete");
  run(1.5f);
  EXPECT_EQ(tank().object().name, "Hushwolf");

  begin(Hushwolf, 20);
  callLastWave();
  hurt();
  ASSERT_TRUE(runUntil([this] { return shows("Warning"); }, 0.5f));
  // The pad comes back once the boss has been shown. The wolf was put off and not cancelled, so it
  // follows within 2 seconds.
  ASSERT_TRUE(runUntil([this] { return shows("MoveRight"); }, 10));
  EXPECT_EQ(tank().object().name, "Hushwolf");
  EXPECT_TRUE(runUntil([] { return tank().object().name == "HushwolfWild"; }, 2));
}

}
