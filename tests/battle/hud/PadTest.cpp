/*
 * Checks that touches, keys and sticks on the battle controller reach the tank as movement, aim
 * and shots. The tests hold a control, let time pass and compare the tank's position, its target's
 * height or the time of its last attack before and after. Much of it is about input that stays
 * held while something else happens: a second thumb, a stun, a boss's entrance or a hidden
 * controller. The last tests look at the icons of the automatic skills.
 */
#include "battle/attacks/guns/ChannellingAttack.h"
#include "battle/attacks/strikes/FlameBreathAttack.h"
#include "battle/control/Controller.h"
#include "battle/control/ObjSkillUI.h"
#include "battle/hud/CoolDownAutoSkill.h"
#include "data/ConfigStats.h"
#include "DisplayTest.h"
#include "driver/Shortcuts.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "engine/interface/Touches.h"
#include "engine/Time.h"
#include "framework/ui/UIManager.h"
#include "records/tables/DataBaseCharacter.h"

namespace {

class PadTest : public DisplayTest {
 protected:
  // The cast to a reference throws std::bad_cast if the display holds another kind of controller,
  // so a test can't go on with the wrong one.
  Controller& pad() { return dynamic_cast<Controller&>(*display->playerController); }
  // How far it gets in this time.
  float way(float seconds) {
    const float before = x();
    driver.run(seconds);
    return x() - before;
  }
  // Counts only a shot within this time, since lastTimeAttack is read anew at the start. Two calls
  // in a row therefore need two shots.
  bool hasFired(float seconds) {
    const float before = tank->lastTimeAttack;
    driver.run(seconds);
    return tank->lastTimeAttack > before;
  }
  // The old tank has to be destroyed here because spawn only replaces the reference. The choice
  // comes before spawn, which copies the data of the current tank, and the wait is the same 1.2
  // seconds as in the fixture's constructor.
  void drive(int type) {
    tank->object().destroy();
    shortcuts::chooseTank(type);
    spawn(1);
    driver.run(1.2f);
  }
  void driveWithSticks(int type) {
    // The type is set before Setup, and the tank is spawned after it, so that the tank is
    // initialized with the controller that the display has by then.
    ConfigStats::Instance()->ControllerType = 1;
    display->Setup();
    drive(type);
  }
};

TEST_F(PadTest, ThumbsDriveAndAim) {
  driver.hold("MoveRight");
  EXPECT_GT(way(1), 5);
  driver.hold("MoveLeft");
  // The comma runs one second for the turn first and measures only the next one. Otherwise the way
  // still rolled in the old direction would count against it.
  EXPECT_LT((driver.run(1), way(1)), -5);
  driver.release("MoveLeft");  // the other thumb still holds
  EXPECT_GT((driver.run(1), way(1)), 5);
  driver.release("MoveRight");
  EXPECT_NEAR((driver.run(1), way(1)), 0, 0.5f);

  const float ahead = aim();
  driver.hold("BarrelUp");
  driver.run(0.15f);
  EXPECT_GT(aim(), ahead + 0.5f);
  // A tap on MoveLeft leaves the barrel rising, while the tap on MoveRight below stops it although
  // BarrelUp was never released.
  driver.hold("MoveLeft");
  driver.release("MoveLeft");
  const float high = aim();
  driver.run(0.15f);
  EXPECT_GT(aim(), high + 0.5f);
  driver.hold("MoveRight");
  driver.release("MoveRight");  // lets go of the barrel too
  driver.run(0.1f);
  const float still = aim();
  driver.run(0.5f);
  EXPECT_NEAR(aim(), still, 0.01f);
  driver.release("BarrelUp");
  driver.hold("BarrelDown");
  driver.run(3);
  EXPECT_NEAR(aim(), tank->calMinY, 0.1f);
}

TEST_F(PadTest, KeysDoAsThumbs) {
  // Looks while the key is down, then lets 1.5 seconds pass so that the next key finds the tank at
  // rest and ready to fire.
  const auto during = [this](const char* key, const auto& look) {
    engine::Touches::pressKey(key);
    const bool seen = look();
    engine::Touches::releaseKey(key);
    driver.run(1.5f);
    return seen;
  };
  EXPECT_TRUE(during("D", [this] { return way(1) > 5; }));
  EXPECT_TRUE(during("Left", [this] { return way(1) < -5; }));
  EXPECT_TRUE(during("W", [this] { return driver.run(0.5f), aim() > 7; }));
  EXPECT_TRUE(during("Space", [this] { return hasFired(0.2f); }));
  EXPECT_TRUE(during("E", [this] { return driver.run(0.1f), !tank->SpecialSkillReady(); }));
  during("Space", [] { return true; });  // so quick that no frame comes between
  // The 1.5 seconds of rest after the tap leave 0.1 to spare. The shot of the earlier Space would
  // be more than 4 seconds old by now, so it can't pass for this one.
  EXPECT_LT(engine::Time::now() - tank->lastTimeAttack, 1.6f);
}

TEST_F(PadTest, AKeyThatWentDownBehindTheCurtainDrivesOnceItIsOpen) {
  UIManager::Instance()->ChangeScene([this] { pad().Init(*tank); });
  driver.run(0.7f);
  engine::Touches::pressKey("D");
  EXPECT_GT(way(2), 5);
}

TEST_F(PadTest, ShowsWhatIsReadyInTheVeryFrameInWhichItAppears) {
  driver.pressKey("E");
  driver.run(0.2f);
  driver.find("AutoSkills")->getBelow<ObjSkillUI>()->SetTextTime(3);
  EXPECT_TRUE(pad().reloadSpecial->fill() > 0 && driver.shows("3s"));
  // No frame runs between show and the checks, so showing the display has to refresh what went
  // stale during the 30 seconds in which it was hidden.
  display->gameplayHolder->hide();
  driver.run(30);
  display->gameplayHolder->show();
  EXPECT_EQ(pad().reloadSpecial->fill(), 0);
  EXPECT_FALSE(driver.shows("3s"));
}

TEST_F(PadTest, FiresWhileHeldAndNotWhenStunned) {
  driver.hold("Shoot");
  driver.run(0.1f);
  EXPECT_TRUE(hasFired(1.1f));
  EXPECT_TRUE(hasFired(1.1f));
  driver.release("Shoot");
  EXPECT_FALSE(hasFired(1.5f));
  tank->isStun = true;
  driver.hold("Shoot");
  driver.hold("BarrelUp");
  const float ahead = aim();
  EXPECT_FALSE(hasFired(1.5f));
  EXPECT_NEAR(aim(), ahead, 0.01f);
  tank->isStun = false;
  EXPECT_TRUE(hasFired(0.5f));  // under a thumb that never left
}

TEST_F(PadTest, AWalkerTakesEveryOrderThoughItRestsAfterAStop) {
  constexpr int Nettlehop = 6;
  drive(Nettlehop);
  driver.hold("MoveRight");
  EXPECT_GT(way(1), 5);
  driver.release("MoveRight");
  driver.hold("MoveLeft");
  EXPECT_LT(way(1), -5);
  // MoveLeft stays held during the entrance, and the walker has to take it up again without a new
  // press.
  game().subState = SubState::INTROBOSS;
  driver.run(1);
  game().subState = SubState::NONE;
  EXPECT_LT(way(1), -5);
}

TEST_F(PadTest, AChargedGunFiresWhenItIsLetGo) {
  pad().isReleaseShoot = pad().CanHoldSkill = true;
  driver.hold("Shoot");
  EXPECT_FALSE(hasFired(0.7f));
  driver.release("Shoot");
  // Either the shot has already left or the time of the hold is stored for it. That time must
  // match the 0.7 seconds for which the pad was held.
  EXPECT_TRUE(hasFired(0.1f) || tank->timeReleaseShoot > 0);
  EXPECT_NEAR(tank->timeReleaseShoot, 0.7f, 0.05f);
  EXPECT_LT(static_cast<float>(engine::Time::now()) - tank->lastTimeAttack, 0.3f);

  // The next tank has another gun.
  tank->object().destroy();
  spawn(1);
  driver.run(1.2f);
  // The settings for a charged gun must not outlive its tank: this one has to fire while the pad
  // is still held.
  driver.hold("Shoot");
  EXPECT_GT(tank->lastTimeAttack, 0);
}

TEST_F(PadTest, WaitsWithTheBattle) {
  driver.hold("MoveRight");
  driver.run(1);
  game().subState = SubState::INTROBOSS;
  driver.run(1);
  EXPECT_NEAR(way(1), 0, 0.2f);
  game().subState = SubState::NONE;
  EXPECT_GT(way(1), 5);  // still held

  // Hidden for a boss's entrance, and back under thumbs that never left.
  driver.hold("Shoot");
  display->playerController->object().hide();
  driver.run(1);
  EXPECT_NEAR(way(1), 0, 0.2f);
  EXPECT_FALSE(hasFired(1.5f));
  display->playerController->object().show();
  EXPECT_GT(way(1), 5);
  EXPECT_TRUE(hasFired(1.5f));
  driver.release("Shoot");
  driver.release("MoveRight");
  driver.run(1);
  EXPECT_NEAR(way(1), 0, 0.5f);
  EXPECT_FALSE(hasFired(1.5f));
}

TEST_F(PadTest, SticksDriveAimAndFire) {
  // Type 1 drives with a stick and type 2 with buttons, but both aim and fire with AimStick.
  for (const int type : {1, 2}) {
    ConfigStats::Instance()->ControllerType = type;
    display->Setup();
    tank->InitController(display->playerController);
    const engine::Vec2 aimed = driver.find("AimStick")->position();
    engine::Touches::press(1, aimed);
    // The press gets a frame of its own, so that the stick has been taken hold of before the
    // finger moves 70 up.
    driver.frame();
    engine::Touches::move(1, aimed + engine::Vec2{0, 70});
    driver.hold(type == 1 ? "Drive" : "Right");
    // Touch 11 isn't pressed here: it is the finger that driver.hold has put on Drive. A stick
    // must also be pulled aside, which the button Right doesn't need.
    if (type == 1) engine::Touches::move(11, driver.find("Drive")->position() + engine::Vec2{50, 0});
    EXPECT_GT(way(1.2f), 5) << type;
    EXPECT_TRUE(hasFired(1.2f)) << type;
    EXPECT_GT(aim(), 8) << type;
    engine::Touches::release(1);
    driver.release(type == 1 ? "Drive" : "Right");
    driver.run(1);
    EXPECT_NEAR(way(1), 0, 0.5f) << type;
    EXPECT_FALSE(hasFired(1.2f)) << type;
  }
}

TEST_F(PadTest, AFlameUnderAStickBurnsAgainOnceItHasRested) {
  constexpr int Cinderstove = 2;
  driveWithSticks(Cinderstove);
  const auto flame = tank->skillCf.front().as<FlameBreathAttack>();
  driver.hold("AimStick");
  // The stick is held throughout. Each round lasts 3 seconds and looks at its middle, so the flame
  // is seen at 1.5, 4.5, 7.5 and 10.5 seconds as on, off, on, off.
  for (const bool burns : {true, false, true, false}) {
    driver.run(1.5f);
    EXPECT_EQ(flame->IsOpen(), burns);
    driver.run(1.5f);
  }
}

TEST_F(PadTest, ARayUnderAStickIsGatheredToo) {
  constexpr int Longwick = 5;
  driveWithSticks(Longwick);
  const auto ray = tank->skillCf.front().as<ChannellingAttack>();
  // The strength depends on how long the stick was held: 0.1 seconds give the first multiplier,
  // 1.8 seconds the last. The rest after the release lets the ray end before the next try.
  const auto strengthAfter = [&](float seconds) {
    driver.hold("AimStick");
    driver.run(seconds);
    driver.release("AimStick");
    driver.run(1.5f);
    return ray->GetDmgMultiplier();
  };
  EXPECT_FLOAT_EQ(strengthAfter(0.1f), ray->DmgMultiplier.front());
  EXPECT_FLOAT_EQ(strengthAfter(1.8f), ray->DmgMultiplier.back());
}

// ---- Icons of the automatic skills

TEST_F(PadTest, EachAutomaticSkillHasAnIcon) {
  const auto icons = [this] { return driver.find("AutoSkills")->allBelow<ObjSkillUI>().size(); };
  EXPECT_EQ(icons(), tank->autoSkillCf.size());
  EXPECT_EQ(driver.find("AutoSkills")->allBelow<ObjSkillUI>()[1]->isUnlock, false);
  // Spawning goes through InitBaseCharacter, which brings the icons up to date: the second skill
  // is locked at level 1 and open at level 11.
  spawn(11);
  EXPECT_EQ(driver.find("AutoSkills")->allBelow<ObjSkillUI>()[1]->isUnlock, true);
  display->coolDownAutoSkill->Init(nullptr);
  EXPECT_FALSE(driver.shows("AutoSkills"));
}

TEST_F(PadTest, AnIconTellsHowLongItTakes) {
  ObjSkillUI& icon = *driver.find("AutoSkills")->getBelow<ObjSkillUI>();
  const struct {
    float seconds;
    const char* text;  // nothing: none is shown
  } cases[] = {{3, "3s"}, {2.46f, "2.5s"}, {0, nullptr}, {12.25f, "12.2s"}, {100.5f, nullptr}};
  // Whole seconds have no decimals and others have one, so 2.46 becomes 2.5s. At 0 and at 100.5
  // the count is hidden.
  for (const auto& [seconds, text] : cases) {
    icon.SetTextTime(seconds);
    EXPECT_EQ(icon.txCount->object().active(), text != nullptr) << seconds;
    if (text) {
      EXPECT_EQ(icon.txCount->plainText(), text);
    }
  }
  DataSkillInfor locked;
  locked.requireLevel = 500;
  icon.InitSkill(locked, 3, 0, "");
  EXPECT_EQ(icon.txtLevelLock->text(), "15");
  icon.SetBlurImage(0.5f);
  // On an open icon this would show 2s, but a locked one keeps its count hidden.
  icon.SetTextTime(2);
  EXPECT_TRUE(icon.objLock->active());
  EXPECT_FALSE(icon.txCount->object().active());
}

}
