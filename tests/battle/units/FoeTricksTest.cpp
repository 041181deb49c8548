/*
 * Checks the special behaviour of single enemies and bosses in an arena: splitting, changing
 * shape, calling others, mud, stuns, wrecks, captured tanks and tickets. A test places a foe,
 * lowers its health with hurt or SetHealth, lets time run and looks at livingFoes or at named
 * objects of the level. Foes that change or split are replaced by other objects, so the tests then
 * look the living up again and don't go on with the one they placed.
 */
#include "battle/ArenaTest.h"
#include "battle/attacks/Battlefield.h"
#include "battle/drops/DropResManager.h"
#include "battle/levels/LevelWithTank.h"
#include "battle/units/ITicketTaker.h"
#include "battle/units/splitting/SplitSpawnComponent.h"
#include "battle/units/TankNoel.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "engine/drawing/Ground.h"
#include "engine/drawing/Particles.h"
#include "engine/physics/Collider.h"
#include "engine/physics/GroundCollider.h"
#include "engine/physics/WheelJoint.h"

namespace {

using engine::Ref;
using engine::Vec2;
using testing::ElementsAre;

constexpr DataTypeResource Buzzard{RES_type::Char_Enemy, 8}, Gadfly{RES_type::Char_Enemy, 11},
    Stackling{RES_type::Char_Enemy, 10}, JackInTwo{RES_type::Char_Enemy, 15}, BalloonThief{RES_type::Char_Enemy, 16},
    MistressBell{RES_type::Char_Enemy, 14}, MotherMoth{RES_type::Char_Boss, 2}, LateExpress{RES_type::Char_Boss, 3},
    Keep{RES_type::Char_Boss, 4}, Baron{RES_type::Char_Boss, 6}, Duchess{RES_type::Char_Boss, 10};

class FoeTricksTest : public ArenaTest {
 protected:
  // Begins the battle before the body of each test, so a test can place its foes at once.
  FoeTricksTest() { begin(); }

  // Looks only at direct children of the level, and leaves out those that are destroyed but still
  // listed. The pointers hold nothing alive, so they are for use before time runs on.
  static std::vector<engine::Object*> inLevel(std::string_view name) {
    auto found = level().object().children();
    std::erase_if(found, [name](engine::Object* object) { return !object->alive() || object->name != name; });
    return found;
  }
};

// ---- Splitting

TEST_F(FoeTricksTest, AFamilyIsDeadWithItsLastMember) {
  const auto pot = engine::Template::load("Tanks/StacklingPot")->get<SplitSpawnComponent>();
  const auto first = engine::Template::load("Tanks/Stackling")->get<SplitSpawnComponent>();
  // Gives the pot the same child as the first Stackling, so that children can split in their turn.
  // Both templates need the same number of generations.
  pot->baseCharChild = first->baseCharChild;
  pot->splitSpawnItem = first->splitSpawnItem;
  // Each member leaves two, so the family has 1, 1 + 2 = 3 or 1 + 2 + 4 = 7 members.
  for (const auto [generations, members] : {std::pair{1, 1}, {2, 3}, {3, 7}}) {
    pot->numWaveSpawn = first->numWaveSpawn = generations;
    int killed = 0;
    std::vector<int> reportedAt;
    place(Stackling)->OnDeath.add([&] { reportedAt.push_back(killed); });
    for (; !livingFoes().empty(); run(3.1f)) {
      // Counted before the blow, because the death may be reported within SetHealth, and the
      // report notes this number. The first one's death must be reported once, with the last
      // member.
      ++killed;
      livingFoes().front()->SetHealth(0);
    }
    EXPECT_THAT(reportedAt, ElementsAre(members));
  }
  pot->baseCharChild = nullptr;  // a template must not hold itself
}

TEST_F(FoeTricksTest, ChildrenShareTheirParentsNumbersAndLandAwayFromThePlayer) {
  const auto parent = place(Stackling, {30, 0.5f});
  const float x = parent->object().position().x;
  parent->SetHealth(0);
  ASSERT_TRUE(runUntil([] { return livingFoes().size() == 2; }, 3.1f));
  for (const BaseCharacter* const child : livingFoes()) {
    // The children have three tenths of the health and half of the damage.
    EXPECT_EQ(child->stats->health, FoeHealth * 3 / 10);
    EXPECT_EQ(child->stats->damage, FoeDamage / 2);
    EXPECT_GT(child->object().position().x, x + 25);
    EXPECT_TRUE(child->object().mirrored());
  }
}

TEST_F(FoeTricksTest, ChildrenLandOnTheirWheelsOnASlope) {
  const auto parent = place(Stackling, {30, 0.5f});
  const Vec2 foot = parent->object().position() + Vec2{15, -2};
  engine::Object& hill = engine::World::create("Hill", &level().object());
  hill.setLayer(Const::Layer_Ground);
  // A slope that rises 40 over 60, beginning 15 to the right of the parent, where the children
  // come down.
  hill.add<engine::GroundCollider>().setPoints({foot, foot + Vec2{60, 40}});
  parent->SetHealth(0);
  ASSERT_TRUE(runUntil([] { return livingFoes().size() == 2; }, 3.1f));
  run(0.5f);
  for (const BaseCharacter* const child : livingFoes()) {
    for (const auto& wheel : dynamic_cast<const BaseTank&>(*child).wheels) {
      const Vec2 up = wheel->object().position() - foot;
      // The line of the slope is at 2/3 of the distance from its foot, so a wheel above it hasn't
      // sunk in, and a child on its back would have its wheels elsewhere.
      EXPECT_GT(up.y, up.x * 2 / 3);
    }
  }
}

TEST_F(FoeTricksTest, APieceThatTouchesNoGroundBecomesAChildAllTheSame) {
  // Switched off in the template, so it has to be done before the foe is placed. The pieces then
  // never meet the ground, and the children must still appear, at about the player's height.
  engine::Template::load("Tanks/Parts/FlyingPot")->get<engine::Collider>()->switchOn(false);
  place(Stackling)->SetHealth(0);
  run(6);
  ASSERT_EQ(livingFoes().size(), 2u);
  EXPECT_NEAR(livingFoes()[0]->object().position().y, player().object().position().y, 3);
}

// ---- Changing

TEST_F(FoeTricksTest, AToyBoxOpensBelowHalf) {
  const auto jack = place(JackInTwo);
  run(1.5f);
  const auto gun = [&] { return jack->skillCf.at(0)->object().name; };
  // Exactly half isn't enough: of 1000 health, 500 left keeps the Ball, and 499 brings out the
  // Sweets.
  hurt(*jack, jack->stats->health / 2);
  EXPECT_EQ(gun(), "Ball");
  hurt(*jack, 1);
  EXPECT_EQ(gun(), "Sweets");
  EXPECT_TRUE(jack->ObjRig->child("Opened")->active());
  run(2);
  const int before = damageTaken();
  float pace = 0;
  // The condition is always false, so this runs for the full time and only notes the highest
  // speed.
  runUntil([&] { return pace = std::max(pace, std::abs(jack->RbBody->velocity().x)), false; }, 8);
  EXPECT_LT(pace, 16) << "he has more push, and the motors that he had";
  EXPECT_GT(damageTaken(), before);
}

TEST_F(FoeTricksTest, TheBaronChangesOnceAndFightsOnWithWhatHeHad) {
  const auto baron = place(Baron);
  run(1.5f);
  hurt(*baron, FoeHealth / 2);
  run(2);
  EXPECT_THAT(livingFoes(), ElementsAre(baron.get()));

  // The first hit takes him below half and begins the change, during which the others must do
  // nothing. The new body has to start with half the health less 1.
  for (int hit = 0; hit < 3; ++hit) hurt(*baron, 1);  // only the first one hurts
  run(3);
  ASSERT_EQ(livingFoes().size(), 1u);
  const BaseCharacter& rude = *livingFoes().front();
  EXPECT_EQ(rude.object().name, "BaronTwiceRude");
  EXPECT_EQ(rude.CurrentHealth(), FoeHealth / 2 - 1);
  EXPECT_NEAR(rude.stats->damage, 115, 1);
  const int before = damageTaken();
  run(6);
  EXPECT_GT(damageTaken(), before);
}

TEST_F(FoeTricksTest, TheBaronChangesAlsoWhenThePlayerHasDrivenPast) {
  // Places count from the player, so his position is taken off to get a spot 1 inside the left
  // edge of the view.
  const auto baron = place(Baron, {battlefield::view().min.x + 1 - player().object().position().x, 1});
  baron->InitFreezeUnit();
  run(1.5f);
  hurt(*baron, FoeHealth / 2 + 1);
  run(3);
  ASSERT_EQ(livingFoes().size(), 1u);
  EXPECT_EQ(livingFoes().front()->object().name, "BaronTwiceRude");
}

// ---- Calling others

TEST_F(FoeTricksTest, AMotherKeepsThreeLarvaeUntilSheIsGone) {
  const auto mother = place(MotherMoth);
  run(25);
  // The mother and her three larvae make four.
  ASSERT_EQ(livingFoes().size(), 4u);
  EXPECT_EQ(livingFoes().back()->stats->health, FoeHealth * 4 / 100);
  EXPECT_EQ(livingFoes().back()->stats->damage, FoeDamage / 5);
  livingFoes().back()->SetHealth(0);
  EXPECT_TRUE(runUntil([] { return livingFoes().size() == 4; }, 14));

  livingFoes().back()->SetHealth(0);
  mother->SetHealth(0);
  run(20);
  // Four less one larva and the mother are two. Nobody may be called in their place any more.
  EXPECT_EQ(livingFoes().size(), 2u);
}

TEST_F(FoeTricksTest, MudRisesAroundThePlayerAndSinksAgain) {
  const float x = player().object().position().x;
  const auto bell = place(MistressBell);
  ASSERT_TRUE(runUntil([] { return !inLevel("Hump").empty(); }, 3));
  std::vector<float> places;
  // Doubling before rounding keeps half units apart: -21, -7 and 7 stand for 10.5 and 3.5 to the
  // left and 3.5 to the right, so the humps are 7 from each other.
  for (const engine::Object* const hump : inLevel("Hump")) places.push_back(std::round((hump->position().x - x) * 2));
  EXPECT_THAT(places, ElementsAre(-21, -7, 7));
  run(1.5f);
  EXPECT_EQ(inLevel("Mudling").size(), 2u);
  bell->SetHealth(0);
  run(4);
  EXPECT_TRUE(inLevel("Hump").empty() && inLevel("Mudling").empty());
}

TEST_F(FoeTricksTest, AStunHoldsAFlyerWhereItIs) {
  const auto stun = std::make_shared<HiddenStats>(HiddenStats{.isInGame = true,
                                                              .isBulletBuff = false,
                                                              .hiddenType = EHiddenSkill::StunEnemyrate,
                                                              .conditionRate = 1,
                                                              .durationUse = 1.5f});
  for (const DataTypeResource& type : {Buzzard, Gadfly}) {
    const auto flyer = place(type, {34, 12});
    run(1.2f);
    flyer->OnTakeEffectAttack({{stun->hiddenType, {stun}}});
    const Vec2 here = flyer->object().position();
    const int shots = flyer->turnAttack;
    // The stun lasts 1.5, so after 1.2 the flyer must still hang where it was and must not have
    // attacked. Another 2 go well past the end, and it has to be on its way again.
    run(1.2f);
    EXPECT_LT(flyer->object().position().distance(here), 0.5f);
    EXPECT_EQ(flyer->turnAttack, shots);
    run(2);
    EXPECT_GT(flyer->object().position().distance(here), 3);
    flyer->object().destroyNow();
  }
}

TEST_F(FoeTricksTest, WhatIsLeftOfATankLiesOnTheGround) {
  for (const float height : {12.0f, -1.8f}) {  // beaten in a leap, and pressed down on its springs
    const auto foe = place({RES_type::Char_Enemy, 0}, {26, height});
    foe->SetHealth(0);
    run(1);
    const Vec2 heap = foe->object().child("Wreck")->child("Flame")->position();
    EXPECT_NEAR(heap.y, battlefield::groundAt(heap)->y + 1.3f, 0.1f);
  }
}

// Their last scenes name their parts, and a name that isn't there is an error line.
TEST_F(FoeTricksTest, EachKindOfEnemyHasItsLastScene) {
  for (const DB_Enemy& row : hub().dbCharacter().dataEnemy) {
    place({RES_type::Char_Enemy, row.id}, {26, 1})->SetHealth(0);
    run(0.5f);
  }
}

// ---- Tanks of the player's that the enemy has taken

// A lighter one would hover over each crest, and drive on its nose when it hurries.
TEST_F(FoeTricksTest, ACapturedTankIsAsHeavyAsTheOthers) {
  // The using declaration makes the protected PlaceEnemy reachable through this type. A pointer
  // taken this way still belongs to LevelWithTank, so it can be called on a level that isn't of
  // this type.
  struct Level : LevelWithTank {
    using LevelWithTank::PlaceEnemy;
  };
  for (const DB_Enemy& row : hub().dbCharacter().dataEnemy) {
    if (!row.loadPath.starts_with("Captured/")) continue;
    const auto data = std::make_shared<DataUnit>(DataUnit{.type = {RES_type::Char_Enemy, row.id}});
    const auto captured = (dynamic_cast<LevelWithTank&>(level()).*&Level::PlaceEnemy)(
        hub().LoadCharacter(*data), player().object().position() + Vec2{26, 12}, data, {.health = FoeHealth}, -1);
    run(0.9f);
    // Dropped from 12 above the player, it has to be almost down by now. A tank that is too light
    // would still be high up.
    EXPECT_LT(captured->object().position().y, player().object().position().y + 4) << row.loadPath;
    captured->object().destroyNow();
  }
}

TEST_F(FoeTricksTest, TheWreckOfACapturedTankBarsNobodysWay) {
  const auto captured = place({RES_type::Char_Enemy, 49}, {16, 1});
  captured->SetHealth(0);
  hold("MoveRight");
  run(2);
  EXPECT_GT(player().object().position().x, captured->object().position().x);
}

TEST_F(FoeTricksTest, NobodyDrivesOverACapturedTankThatIsAboutToRiseAgain) {
  constexpr DataTypeResource Kilnwyrm{RES_type::Char_Enemy, 45};
  const auto captured = place(Kilnwyrm, {16, 1});
  hold("MoveRight");
  run(1.5f);
  captured->SetHealth(0);
  // The wreck has to bar the way the whole time until it rises, which must happen soon after this.
  run(4);
  EXPECT_LT(player().object().position().x, captured->object().position().x);
  EXPECT_TRUE(runUntil([&] { return !captured->IsDeath; }, 1));
}

TEST_F(FoeTricksTest, ACapturedTankIsAMatchForTheOthers) {
  std::map<std::string, int> damage;
  for (const DB_Enemy& row : hub().dbCharacter().dataEnemy) {
    if (!row.loadPath.starts_with("Captured/")) continue;
    SCOPED_TRACE(row.loadPath);
    // Tells how much a blow of 100 really takes off, after whatever the foe holds against it. The
    // first living foe is looked up at each call, since a change may have put another in its
    // place.
    const auto taken = [] {
      BaseCharacter& foe = *livingFoes().front();
      const int before = foe.CurrentHealth();
      hurt(foe, 100);
      return before - foe.CurrentHealth();
    };
    const auto captured = place({RES_type::Char_Enemy, row.id}, {26, 1});
    EXPECT_EQ(captured->object().all<BaseCharacter>().size(), 1u) << "two would hold each other up";
    EXPECT_EQ(captured->stats->health, 5 * FoeHealth) << "as hard to break as all mini-bosses";
    const int before = damageTaken();
    run(12);
    damage[row.loadPath] = damageTaken() - before;

    const int whole = taken();
    // 45 percent is below half, where some of them change. The time that follows lets such a
    // change come to its end.
    livingFoes().front()->SetHealth(livingFoes().front()->stats->health * 9 / 20);
    run(3);
    EXPECT_GE(taken(), whole / 2) << "it has got much tougher";

    while (!livingFoes().empty()) {
      livingFoes().front()->SetHealth(0);
      run(6);  // some rise once more
    }
  }
  std::vector<int> sorted;
  for (const auto& [name, each] : damage) sorted.push_back(each);
  std::ranges::sort(sorted);
  // No tank may do three times the damage of the middle one or more: with 40, 50 and 60 the limit
  // is 150. The middle is used because one wild value doesn't move it as it would an average.
  for (const auto& [name, each] : damage) EXPECT_LT(each, 3 * sorted.at(sorted.size() / 2)) << name;
  EXPECT_EQ(DropResManager::Instance()->dropRateGold, 1) << "whoever finds gold, finds it for his own side";
}

TEST_F(FoeTricksTest, ACapturedTankKeepsItsArmourAndGoldWhenOneOfItsKindHasFoughtBefore) {
  constexpr DataTypeResource Skyharrow{RES_type::Char_Enemy, 37};
  const auto original = engine::Template::load("Tanks/Skyharrow");
  // Changes the template itself, as a fight with the player's own tank of this kind would. The
  // captured one must still have its own armour.
  original->get<BaseCharacter>()->SetQuality(EQuality::Hight);
  place(Skyharrow, {26, 1});
  EXPECT_EQ(livingFoes().front()->DmgReduce, 2.5f);
}

// Captured tanks are made from the same templates as the player's.
TEST_F(FoeTricksTest, AHitLiesOverEnemiesAndBehindThePlayerAndAWreckBurnsBehindTheGround) {
  const auto orderOf = [](const BaseCharacter& unit) { return unit.object().get<engine::Group>()->order; };
  const int star = engine::Template::load("Effects/Skills/Hit")->get<engine::Particles>()->order;
  place({RES_type::Char_Enemy, 37}, {26, 1});
  BaseCharacter& foe = *livingFoes().front();
  // A lower order lies behind a higher one, so the hit has to be between the enemy and the player.
  EXPECT_LT(star, orderOf(player()));
  EXPECT_GT(star, orderOf(foe));

  foe.SetHealth(0);
  ASSERT_TRUE(foe.IsDeath);
  for (const engine::Ground* const ground : engine::World::findAll<engine::Ground>())
    EXPECT_LT(orderOf(foe), ground->order);
}

// ---- Bosses with bodies of their own

TEST_F(FoeTricksTest, AKeepStandsStillAndFiresFromBeyondTheScreen) {
  // One try could pass by luck, so six are made, each with a new Keep that stands beyond the
  // screen.
  for (int luck = 0; luck < 6; ++luck) {  // brains draw their ranges
    const auto keep = place(Keep, {80, 1});
    const float x = keep->object().position().x;
    const int before = damageTaken();
    run(5);
    EXPECT_GT(damageTaken(), before);
    EXPECT_NEAR(keep->object().position().x, x, 0.1f);
    keep->object().destroy();
  }
}

TEST_F(FoeTricksTest, ATrainRestsAfterAStopAndThenFollowsItsLatestOrder) {
  const auto train = place(LateExpress, {70, 1});
  // Gives the train a plain controller, so that its orders come from this test.
  train->InitController(&train->object().add<BaseController>());
  run(1.5f);
  train->StopMove();
  const float x = train->object().position().x;
  train->MoveRight();
  run(0.15f);
  // The order to move is given right after the stop, and the train has to rest before it obeys.
  // Its MoveRight leads towards smaller x, so x has to fall afterwards.
  EXPECT_NEAR(train->object().position().x, x, 0.1f);
  run(2.1f);
  EXPECT_LT(train->object().position().x, x - 12);
}

TEST_F(FoeTricksTest, AShipEndsEachSweepWhereItBeganAlsoWhenAStageFallsMeanwhile) {
  const auto ship = place(Duchess).as<BossShip>();
  const float x = ship->object().position().x;
  run(1.2f);
  EXPECT_GT(ship->object().position().x, x + 12);
  // Initializing the ship again in the middle of its sweep must not make the place it has reached
  // its new home. It has to come back to the x from before the sweep.
  ship->Initialized(ship->stats, ship->Data, ETeam::Enemy, -1, ship->baseController);
  EXPECT_TRUE(runUntil([] { return inLevel("Spout").size() > 4; }, 2));
  run(30);
  EXPECT_NEAR(ship->object().position().x, x, 2);
  EXPECT_GT(damageTaken(), 8 * FoeDamage);
}

// ---- Tickets

class TicketCounter : public engine::Component, public ITicketTaker {
  DESCRIBED(TicketCounter)
  int granted = 0;
  std::vector<int> shown;
  // Returns the new total and not the amount of this ticket. That total comes back as the count in
  // FlyTicket, so the two lists show when a ticket was granted and when it was seen to fly.
  int OnreciveTicket(const DataResource& ticket) override { return granted += ticket.amount; }
  void FlyTicket(Vec2, int count) override { shown.push_back(count); }
};
DESCRIBE(TicketCounter, engine::Component)

TEST_F(FoeTricksTest, AThiefGivesUpHisTicketAtOnceAndItsBalloonBurstsLater) {
  const TicketCounter& counter = level().object().add<TicketCounter>();
  const DataResource ticket{.type = {RES_type::TicketPlayMode, 9}, .amount = 1};
  // Thieves with, without and again with a ticket. The total goes to 1, stays there and goes to 2,
  // each time within SetHealth.
  for (const auto& carried : {std::optional(ticket), {}, {ticket}}) {
    const auto thief = place(BalloonThief).as<TankNoel>();
    thief->InitDropTicket(carried);
    EXPECT_EQ(thief->Ticket->active(), carried.has_value());
    run(2);
    const int before = counter.granted;
    thief->SetHealth(0);
    EXPECT_EQ(counter.granted - before, carried ? 1 : 0);
  }
  // The first balloon has burst during the later rounds, while the third still flies, so only the
  // count 1 has been shown. The 2 follows after a wait.
  EXPECT_THAT(counter.shown, ElementsAre(1));
  run(2.1f);
  EXPECT_THAT(counter.shown, ElementsAre(1, 2));
}

}
