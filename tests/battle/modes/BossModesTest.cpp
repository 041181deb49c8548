/*
 * Fights the battles against single bosses, which are a ship, a guild's boss and the Halloween
 * boss, and checks what they pay, what they cost and what they leave behind. Fights are mostly
 * decided by forced hits instead of play. Gains are often read after killAndRestart, so that they
 * are known to have been saved and not just held in memory. One fixture starts events of its own
 * under the id "test", another waits for those of the calendar, and the last breaks off battles at
 * many moments to see that they are booked whole or not at all.
 */
#include "battle/attacks/BaseAttack.h"
#include "battle/attacks/Battlefield.h"
#include "battle/drops/DropRes.h"
#include "battle/drops/DropResManager.h"
#include "battle/levels/LevelSO.h"
#include "battle/levels/modes/LevelBattleship.h"
#include "battle/levels/modes/LevelBossSecret.h"
#include "battle/levels/modes/LevelGuildBoss.h"
#include "battle/units/BaseTank.h"
#include "data/modes/ModeConfigs.h"
#include "data/tanks/CharacterManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "engine/animation/Skeleton.h"
#include "engine/At.h"
#include "engine/Content.h"
#include "engine/drawing/Graphic.h"
#include "framework/MGTime.h"
#include "ModeTest.h"
#include "progression/drones/DroneManager.h"
#include "progression/drones/ShipTrips.h"
#include "quests/events/BossSecretDataManager.h"
#include "quests/events/EventManager.h"
#include "quests/RewardsTest.h"
#include "support/WatchLog.h"
#include "widgets/tanks/FigureUi.h"

namespace {

using testing::ElementsAre;

// Either of the two kinds of stone will do, as the tests ask only how many a trip has brought.
int stones() {
  const DataManager& hub = *DataManager::Instance();
  return hub.GetRes({RES_type::RockDrone, 0}) + hub.GetRes({RES_type::RockDrone, 1});
}

class ShipTest : public ModeTest {
 protected:
  static DroneManager& drones() { return *DroneManager::Instance(); }
  // Only to be called while a LevelBattleship is the current level, since the result of the cast
  // is dereferenced at once.
  static LevelBattleship& battle() { return *levels().currentLevel.as<LevelBattleship>(); }

  // Returns once the Shoot button is there, which is when the ship has come and the player may
  // act.
  void sail(std::string_view button) {
    go({button});
    ASSERT_TRUE(runUntil([&] { return shows("Shoot"); }, 20));
  }
  void clearStages(int stages) {
    for (const auto& skill : tank()->autoSkillCf) skill->object().hide();  // which would clear more
    for (int stage = 0; stage < stages; ++stage) {
      // The stage is noted anew each round and the hits are small, so the loop stops hitting as
      // soon as stateBoss has risen and the stages are cleared one after the other.
      const int reached = battle().stateBoss;
      ASSERT_TRUE(runUntil([&] { return hit(*enemies().at(0), 100), battle().stateBoss > reached; }, 10));
    }
  }
};

TEST_F(ShipTest, EachStageBringsAStoneWhetherTheTankLastsOrNot) {
  // Sets the stock to exactly one ticket whatever it was before: with three in hand, this gives
  // -2.
  give(ShipTrips::Ticket, 1 - ShipTrips::Tickets());
  go({"UiMain/Play", "ShipTab"});
  sail("Ship//Free");
  // The tank can't fall, so this trip goes on after its two stages until it ends by itself. The
  // second trip below ends with the tank's death instead.
  tank()->IsUndying = true;
  clearStages(2);
  ASSERT_TRUE(runUntil([&] { return shows("UiEndBattleship"); }, 130));
  killAndRestart();
  EXPECT_EQ(stones(), 2);
  EXPECT_EQ(ShipTrips::Tickets(), 1);

  go({"UiMain/Play", "ShipTab"});
  sail("Ship//Sail");
  clearStages(1);
  ASSERT_TRUE(dieUntil("UiEndBattleship"));
  go({"UiEndBattleship//Continue"});
  // Two stones came from the free trip and one from this trip, which also took the only ticket.
  // The best stage remains that of the first trip.
  EXPECT_EQ(stones(), 3);
  EXPECT_EQ(ShipTrips::Tickets(), 0);
  EXPECT_EQ(text("Best/Stage"), "Stage 2");
}

TEST_F(ShipTest, AfterATripWithoutStonesTheNextOneCheersTheTankUp) {
  give(ShipTrips::Ticket, 1 - ShipTrips::Tickets());
  // Reads the mood from the animation that the figure on the result screen is playing, so that
  // screen has to be open.
  const auto face = [&] {
    constexpr int Track = 7;  // of moods
    return find("UiEndBattleship//Tank")->get<FigureUi>()->ske->playing(Track)->name();
  };
  go({"UiMain/Play", "ShipTab"});
  sail("Ship//Free");
  ASSERT_TRUE(dieUntil("UiEndBattleship"));
  EXPECT_EQ(face(), "Sad");
  go({"UiEndBattleship//Continue"});
  sail("Ship//Sail");
  clearStages(1);
  ASSERT_TRUE(dieUntil("UiEndBattleship"));
  EXPECT_EQ(face(), "Glad");
}

TEST_F(ShipTest, NothingHurtsTheTankWhileSheComes) {
  go({"UiMain/Play", "ShipTab", "Ship//Free"});
  waitForTank();
  // A deadly hit lands at each look until the controls appear. The death of the tank ends the wait
  // as well, so that a failure shows in the next line and not as a timeout.
  EXPECT_TRUE(runUntil([&] { return hit(*tank()), shows("Shoot") || tank()->IsDeath; }, 20));
  EXPECT_FALSE(tank()->IsDeath);
}

TEST_F(ShipTest, AWolfOnTheQuayIsAsQuickAndTheViewStays) {
  constexpr int Hushwolf = 28;
  shortcuts::chooseTank(Hushwolf);
  shortcuts::growTank(12);
  go({"UiMain/Play", "ShipTab"});
  sail("Ship//Free");
  const engine::Rect before = battlefield::view();
  // A third of its health is low enough for the wolf to turn into HushwolfWild. The view was noted
  // before that, so a camera that follows the change would be found out.
  tank()->SetHealth(tank()->stats->health / 3);
  ASSERT_TRUE(runUntil([] { return tank()->object().name == "HushwolfWild"; }, 5));
  run(1);
  EXPECT_EQ(tank()->slowPercent, 2);
  EXPECT_NEAR(battlefield::view().min.x, before.min.x, 0.5f);
  EXPECT_NEAR(battlefield::view().max.x, before.max.x, 0.5f);
  const float x = tank()->object().position().x;
  tank()->MoveRight();
  run(0.5f);
  EXPECT_LT(std::abs(tank()->object().position().x - x), 12) << "the quay is short";
}

TEST_F(ShipTest, SheWaitsForAHenThatRises) {
  constexpr int Emberhen = 16;
  shortcuts::chooseTank(Emberhen);
  shortcuts::growTank(55);
  go({"UiMain/Play", "ShipTab"});
  sail("Ship//Free");
  const auto ship = enemies().at(0);
  // Noted before the tank falls, to show how far the ship has drifted by the time the hen has
  // risen without any help from the test.
  const float x = ship->object().position().x;
  tank()->SetHealth(0);
  ASSERT_TRUE(runUntil([] { return !tank()->IsDeath; }, 8));
  EXPECT_NEAR(ship->object().position().x, x, 15);
}

TEST_F(ShipTest, AKickFromTheQuayReachesHer) {
  constexpr int Hobnail = 3;
  shortcuts::chooseTank(Hobnail);
  go({"UiMain/Play", "ShipTab"});
  sail("Ship//Free");
  // With the automatic skills hidden, the damage counted below can't be theirs.
  for (const auto& skill : tank()->autoSkillCf) skill->object().hide();
  // The pace is compared again two seconds after the kick has hit, so a kick that left the tank
  // faster or slower for good would fail.
  const float pace = tank().as<BaseTank>()->MostSpeed();
  tank()->MoveRight();
  run(2);
  // The special skill is tried at each look, because it may not be ready or may miss. Its result
  // is dropped, and only damage to the ship ends the wait.
  EXPECT_TRUE(runUntil([] { return tank()->SpecialSkill(), battle().dameDeal > 0; }, 20));
  run(2);
  EXPECT_EQ(tank().as<BaseTank>()->MostSpeed(), pace);
}

TEST_F(ShipTest, ASweepRepeatsTheBestTripForEachTicket) {
  drones().SetMaxStageBattleShip(4);
  give(ShipTrips::Ticket, 3 - ShipTrips::Tickets());
  // Max chooses all three tickets and Previous goes back to two. Two sweeps of the best trip, four
  // stages, bring 2 * 4 = 8 stones and leave 3 - 2 = 1 ticket.
  go({"UiMain/Play", "ShipTab", "Ship//Sweep", "UiSweepMode//Max", "UiSweepMode//Previous"});
  go({"UiSweepMode//Start"});
  killAndRestart();
  EXPECT_EQ(stones(), 8);
  EXPECT_EQ(ShipTrips::Tickets(), 1);
}

TEST_F(ShipTest, GivingUpCostsNothing) {
  go({"UiMain/Play", "ShipTab"});
  sail("Ship//Free");
  go({"Pause", "Home"});
  run(10);
  // Giving up is reported as EndOther and not as a loss, and the free trip remains unused.
  EXPECT_THAT(ends, ElementsAre(LevelPassStatus::EndOther));
  EXPECT_TRUE(drones().IsFreePlayBattleship());

  go({"UiMain/Play", "ShipTab"});
  sail("Ship//Free");  // the same screen lets him in again
}

TEST_F(ShipTest, WithoutQuayAndShipThePlayerStillStandsAndCanLeave) {
  go({"UiMain/Play", "ShipTab"});
  // The last module and all the bosses get a path where nothing lies, so both quay and ship fail
  // to load. The tank must still find ground above y = 0 instead of falling for three seconds.
  levels()._db->pathAllModul.back() = "Nowhere";
  for (auto& boss : CharacterManager::Instance()->dbCharacter->dataBoss) boss.loadPath = "Nowhere";
  sail("Ship//Free");
  run(3);
  EXPECT_GT(tank()->object().position().y, 0);
  go({"Pause", "Home"});
  EXPECT_THAT(ends, ElementsAre(LevelPassStatus::EndOther));
  EXPECT_THAT(writtenLines(), testing::Contains(testing::HasSubstr("Tanks/Nowhere")));
}

class EventBossTest : public ModeTest {
 protected:
  static constexpr DataTypeResource Ticket{RES_type::TicketPlayMode, 9};

  static EventManager& events() { return *EventManager::Instance(); }
  static const DataBossSecret& progress() { return BossSecretDataManager::Instance()->DbBossSecret("test"); }
  // Counts from 0, and at() throws when there is no such step.
  static const ConfigLevelEvent& step(std::size_t k) { return EventLevelConfig::LevelsOf(EEventName::Halloween).at(k); }

  // Starts an event that runs for a week, whose track has a gift at each of these damages.
  void startEvent(EEventName name, EEventPosition position, const std::vector<int>& damages = {}) {
    // Begins a second in the past, so that the event is already running when it is added.
    DB_Event event{.id = "test", .name = name, .position = position, .startTime = now() - 1000};
    event.endActiveTime = event.endPreviewTime = 7 * MGTime::Day;
    GroupEventGift& track = event.gifts.emplace_back(GroupEventGift{EEventGiftName::Normal});
    for (const int damage : damages) track.data.push_back({.require = damage, .data = {{Ticket, 1}}});
    // The braces copy the event, so its track has to be filled by now. It is then saved, as the
    // tests restart the game and expect to find it again.
    events().AddEventData({event});
    events().SaveDataEvent();
  }

  void startGuildBoss() {
    GameManager::Instance()->gameMode = GameMode::GuildBoss;
    // The 8 is the boss under which the attack is counted; GetCountAttackBossGuild is asked for
    // the same number later.
    levels().StartGuildBossLevel(8, 20, ELevelDiff::Hard);
    waitForTank();
  }
  void startHalloween() {
    levels().StartEventBossSecret(EEventName::Halloween, "test");
    waitForTank();
  }
};

TEST_F(EventBossTest, AGuildsBossPaysForTheDamageOfALostFightAndBooksItOnce) {
  startEvent(EEventName::GuildBoss, EEventPosition::GuildBoss);
  startGuildBoss();
  // A boss that can't be hurt yet would swallow the hit, and the damage dealt would be 0.
  ASSERT_TRUE(runUntil([] { return !enemies().empty() && enemies().front()->CanTakeDamage(); }, 20));
  const auto boss = enemies().front();
  hit(*boss, 500);
  // Measured from the health that is gone instead of taken as 500. The result may show more, since
  // the fight goes on until the tank falls.
  const int dealt = boss->stats->health - boss->CurrentHealth();
  ASSERT_TRUE(dieUntil("UiWinGuildBoss"));
  const int shown = std::stoi(text("UiWinGuildBoss//Damage/Number"));
  EXPECT_GE(shown, dealt);
  go({"UiWinGuildBoss//Continue"});
  EXPECT_FALSE(levels().currentLevel);
  EXPECT_EQ(ends.size(), 1u);

  killAndRestart();
  EXPECT_EQ(events().GetDameDealBossGuild("test"), shown);
  EXPECT_EQ(events().GetCountAttackBossGuild("test", 8), 1);
}

// The damage dealt in the time is what counts.
TEST_F(EventBossTest, WhoDiesLateHasNoMoreTimeAgainstAGuildsBoss) {
  startGuildBoss();
  tank()->IsUndying = true;
  ASSERT_TRUE(runUntil([&] { return shows(" 00:05"); }, 60));
  tank()->SetHealth(0);
  go({"UiSeconChange//WatchAd"});
  waitForTank();
  tank()->IsUndying = true;
  // About five seconds were left when the tank fell, so seven are enough. If coming back started
  // the clock anew, the battle would outlast this wait.
  EXPECT_TRUE(runUntil([&] { return !ends.empty(); }, 7));
}

TEST_F(EventBossTest, ATankThatTheGuildsBossCompletesIsRevealedOverTheResultAndNotOverTheBattle) {
  startEvent(EEventName::GuildBoss, EEventPosition::GuildBoss);
  // Whichever cards are drawn, they are Creakgate's, who lacks only one.
  auto& tanks = CharacterManager::Instance()->dbCharacter->dataPlayer;
  const DataBaseCharacter& wanted = *engine::findBy(tanks, "Creakgate", &DataBaseCharacter::name);
  // wanted refers into this same list, so comparing addresses finds the one tank that becomes
  // Common while the others turn Red.
  for (DataBaseCharacter& tank : tanks) tank.rarity = &tank == &wanted ? ERarityUnit::Common : ERarityUnit::Red;
  hub().AddRes(wanted.evoType, 19, "test");
  startGuildBoss();
  ASSERT_TRUE(dieUntil("UiReceiveGift"));
  // The result has to be open already when the new tank is revealed, which shows that the reveal
  // didn't come during the battle.
  EXPECT_TRUE(shows("UiWinGuildBoss"));
  run(5);
  go({"UiReceiveGift//Continue", "UiWinGuildBoss//Continue"});
  EXPECT_FALSE(levels().currentLevel);
}

TEST_F(EventBossTest, ABeatenHalloweenBossLeavesTicketsAndAStrongerOne) {
  const int health = step(0).dmgHPLevelEventBoss.hpInLevel;
  // The second gift lies just one point above the health of the boss, so a last hit counted in
  // full would wrongly reach it.
  startEvent(EEventName::Halloween, EEventPosition::Halloween, {health, health + 1, 10 * health});
  // Takes chance out of the drops, since the test needs at least one ticket.
  BossSecretDataManager::Instance()->percentRate14 = {100, 100, 100, 100};
  const int before = hub().GetRes(Ticket);
  startHalloween();
  hold("MoveRight");
  ASSERT_TRUE(winUntil("UIWinHalloween"));
  // Read before the restart, because the level that holds the number doesn't survive it.
  const int found = levels().currentLevel.as<LevelBossSecret>()->DropTicket;
  EXPECT_GT(found, 0);

  killAndRestart();
  EXPECT_EQ(hub().GetRes(Ticket), before + found);
  EXPECT_EQ(progress().damage, health);  // what the last hit had too much doesn't count
  EXPECT_EQ(progress().level, 1);
  startHalloween();
  // Levels count from 0, so after one win the next boss has level 1.
  EXPECT_EQ(levels().currentLevel.as<LevelBossSecret>()->levelBoss, 1);
}

TEST_F(EventBossTest, EachLordTurnipBeatenReachesTheNextGift) {
  DB_Event festival = *engine::Content::record<DB_Event>("Server/Events/Halloween");
  festival.Init();
  int damage = 0;
  for (std::size_t k = 0; k < festival.Steps().size(); ++k) {
    // Adds up the health of the bosses beaten so far. With healths of 100 and 200 the sums are 100
    // and 300, and each must cover the gift of its step in the real festival.
    damage += step(k).dmgHPLevelEventBoss.hpInLevel;
    EXPECT_GE(damage, festival.Steps()[k].require);
  }
}

TEST_F(EventBossTest, ALostHalloweenBattlePaysTooAndOnceMoreForAnAd) {
  startEvent(EEventName::Halloween, EEventPosition::Halloween, {1000, 2000});
  const DataResource reward = step(0).listRewardLevel.at(0);
  const int before = hub().GetRes(reward.type);
  startHalloween();
  ASSERT_TRUE(dieUntil("UIWinHalloween"));
  // The reward is booked as soon as the result shows, before a button is pressed. The ad then adds
  // the same amount once more, which makes twice the reward in all.
  EXPECT_EQ(hub().GetRes(reward.type), before + reward.amount);
  go({"UIWinHalloween//Double"});
  ASSERT_TRUE(runUntil([&] { return shows("UiReceiveGift"); }, 10));
  EXPECT_FALSE(levels().currentLevel);

  killAndRestart();
  EXPECT_EQ(hub().GetRes(reward.type), before + 2 * reward.amount);
  EXPECT_EQ(progress().level, 0);
}

TEST_F(EventBossTest, HomeDoesNotShineThroughAsAHalloweenBattleIsLeft) {
  startEvent(EEventName::Halloween, EEventPosition::Halloween, {1000, 2000});
  startHalloween();
  ASSERT_TRUE(dieUntil("UIWinHalloween"));
  run(1);
  press("UIWinHalloween//Continue");
  EXPECT_TRUE(find("Leaving"));
  // An alpha of 1 means that the Halloween screen is fully opaque while the battle is being left,
  // so nothing behind it can be seen.
  EXPECT_EQ(find("UIHalloween")->get<engine::Graphic>()->color().a, 1);
}

TEST_F(EventBossTest, AGuildsBossDropsNothingThatAnEarlierBattleLeftOver) {
  GameManager::Instance()->gameMode = GameMode::SecretTreasure;
  levels().StartLevel(1, ELevelDiff::Easy);
  waitForTank();
  go({"Pause", "Home"});
  run(3);
  startGuildBoss();
  // The battle that was left has already put an EndOther into ends, so only the last entry tells
  // of this one.
  ASSERT_TRUE(winUntil([&] { return !ends.empty() && ends.back() == LevelPassStatus::Win; }));
  run(0.5f);
  EXPECT_THAT(engine::World::findAll<DropRes>(), testing::IsEmpty());
  EXPECT_THAT(DropResManager::Instance()->droppedDataResourceList, testing::IsEmpty());
}

// ---- From home, on the days that the calendar gives them

class EventWaysTest : public RewardsTest {
 protected:
  // Won once and lost once; it pays both times.
  void winAndLose(std::initializer_list<std::string_view> way, std::string_view result, DataTypeResource reward) {
    for (const LevelPassStatus end : {LevelPassStatus::Win, LevelPassStatus::Lose}) {
      const int before = held(reward);
      // The listener is lost with each restart, so it is added anew for both rounds.
      watchEnds();
      go(way);
      waitForTank();
      // Both branches must be void, so the answer of dieUntil is cast away; the next line checks
      // the result screen for either.
      end == LevelPassStatus::Win ? fightUntil(result) : void(dieUntil(result));
      EXPECT_TRUE(shows(result));
      EXPECT_THAT(ends, ElementsAre(end));
      killAndRestart();
      EXPECT_GT(held(reward), before);
      wakeUp(0);
    }
  }
};

TEST_F(EventWaysTest, TheGuildsBossIsWonAndLost) {
  shortcuts::reachLevel(110);  // guilds want a hundred stars
  wakeUp(14);
  go({"Tabs/Guild", "QuickJoin", "Tabs/Home"});
  winAndLose({"Tabs/Guild", "UiGuild//BossTab", "BossPage/Attack"}, "UiWinGuildBoss", Gems);
}

TEST_F(EventWaysTest, TheHalloweenBossIsWonAndLost) {
  // Wakes up day after day, for two weeks at most, until the calendar brings the event and its
  // button appears on the home screen.
  for (int day = 0; day < 14 && !shows("UiMain/Halloween"); ++day) wakeUp();
  const DataTypeResource cards = EventLevelConfig::LevelsOf(EEventName::Halloween).at(0).listRewardLevel.at(0).type;
  winAndLose({"UiMain/Halloween", "Stage/Fight"}, "UIWinHalloween", cards);
}

// ---- Cut short

enum class Boss { Ship, Guild, Halloween };
// Killed stops the game on the spot, while GivenUp first leaves through the menu and lets the game
// run on for a while.
enum class Cut { Killed, GivenUp };

// The tank strikes the boss a little, and falls. Whenever that is cut short, the battle is booked whole or not at all.
class CutShortTest : public EventBossTest, public testing::WithParamInterface<std::tuple<Boss, Cut>> {
 protected:
  const Boss boss = std::get<Boss>(GetParam());

  CutShortTest() {
    if (boss == Boss::Guild) startEvent(EEventName::GuildBoss, EEventPosition::GuildBoss);
    if (boss == Boss::Halloween) startEvent(EEventName::Halloween, EEventPosition::Halloween, {1'000'000});
    ShipTrips::End(0);  // the free trip is used
    // Enough for a ticket in every battle of the test. With the free trip gone, each ship battle
    // that is booked must cost one, and booked() relies on that.
    give(ShipTrips::Ticket, 20);
    restart();
  }

  // How many battles have been charged or counted, and how much they have brought.
  std::pair<int, int> booked() const {
    // Tickets count as negative, so that spending one raises the first number by one, just as
    // another attack does for the guild.
    if (boss == Boss::Ship) return {-ShipTrips::Tickets(), stones()};
    if (boss == Boss::Guild)
      return {events().GetCountAttackBossGuild("test", 8), events().GetDameDealBossGuild("test")};
    const DataResource reward = step(0).listRewardLevel.at(0);
    // Dividing by the amount of one reward turns the stock into a number of battles: 15 pieces at
    // 5 each are three.
    return {hub().GetRes(reward.type) / reward.amount, progress().damage};
  }

  void begin() {
    if (boss == Boss::Guild) return startGuildBoss();
    if (boss == Boss::Halloween) return startHalloween();
    GameManager::Instance()->gameMode = GameMode::Battleship;
    levels().StartBattleship();
    waitForTank();
  }

  // Once a frame. The others fall at once, the boss loses a third of its health, and then the tank falls.
  void fight() {
    if (GameManager::Instance()->subState != SubState::NONE || !tank() || !tank()->CanTakeDamage()) return;
    if (hasStruck) return hit(*tank());
    // Health is refilled before each round of blows, so that enemy fire can't bring the tank down
    // before it has struck the boss.
    tank()->CurrentHealth(tank()->stats->health);
    tank()->MoveRight();
    for (const auto& enemy : enemies()) {
      const bool isBoss = enemy->Data->type.resType == RES_type::Char_Boss;
      if (!enemy->CanTakeDamage()) continue;
      // The ship takes twice its health, since only a cleared stage brings a stone. The other
      // bosses lose a third and live on, so the battle can end only as a loss.
      hit(*enemy, boss == Boss::Ship || !isBoss ? 2 * enemy->stats->health : enemy->stats->health / 3);
      hasStruck |= isBoss;
    }
  }

  void cut() {
    if (std::get<Cut>(GetParam()) == Cut::GivenUp) {
      pressKey("Escape");
      run(0.6f);
      // The menu may not open at some of the moments, for instance when the result is already on
      // the screen; then the game just runs on.
      if (shows("UiSetttingInGame")) go({"UiSetttingInGame//Home"});
      run(10);
    }
    // Only a reported loss decides a battle here, whereas leaving early reports something else. A
    // killed game gets no more time, so only what was reported by then counts.
    isDecided = std::ranges::count(ends, LevelPassStatus::Lose) > 0;
    EXPECT_LE(ends.size(), 1u);
    killAndRestart();
  }

  bool hasStruck = false, isDecided = false;
};
// Three bosses and two ways of cutting make six runs, each of which goes through all the moments
// below.
INSTANTIATE_TEST_SUITE_P(, CutShortTest,
                         testing::Combine(testing::Values(Boss::Ship, Boss::Guild, Boss::Halloween),
                                          testing::Values(Cut::Killed, Cut::GivenUp)));

TEST_P(CutShortTest, ABattleIsBookedOnceWhenItIsDecidedAndNotBefore) {
  const auto isDown = [] { return tank()->IsDeath; };
  const auto hasEnded = [this] { return !ends.empty(); };
  // Each moment has a name for the trace, a condition to wait for and the seconds to run on after
  // it has come.
  const std::tuple<const char*, std::function<bool()>, float> moments[] = {
      {"at the start", [] { return true; }, 0},
      {"while it is counted in", [] { return true; }, 2.5f},
      {"when the first enemy is there", [] { return !enemies().empty(); }, 1},
      {"after a hit", [this] { return hasStruck; }, 0},
      {"over the wreck", isDown, 0},
      {"a little later", isDown, 2},
      {"at the end", hasEnded, 0},
      {"before the result", hasEnded, 1},
      {"on the result", hasEnded, 6}};
  for (const auto& [moment, hasCome, seconds] : moments) {
    SCOPED_TRACE(moment);
    const auto [battles, gains] = booked();
    // One fixture serves all the battles in turn, so what the last one left in this flag must go.
    hasStruck = false;
    watchEnds();
    begin();
    // The condition is asked first and fight() acts only while it is false, so at the first two
    // moments no blow has fallen. The false after the comma keeps the wait going.
    ASSERT_TRUE(runUntil([&] { return hasCome() || (fight(), false); }, 150));
    run(seconds);
    cut();
    EXPECT_EQ(booked().first, battles + isDecided);
    // Gains must rise exactly when the loss was reported and the boss had been hit. A game killed
    // right after the hit is undecided, so neither number may move.
    EXPECT_EQ(booked().second > gains, isDecided && hasStruck);
  }
}

}
