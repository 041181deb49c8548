/*
 * Drives components through whole frames and checks the order of their callbacks, what copies
 * refer to, how routines and delays keep time, and what survives errors and destruction. The test
 * components write lines to one shared diary, which is compared with the expected sequence.
 * Objects come from a JSON template or from World::create, and frames(n) moves the world on by
 * sixtieths of a second, so 30 frames make half a second. An expected error is announced before
 * the step that causes it.
 */
#include "engine/World.h"

#include <nlohmann/json.hpp>
#include <set>

#include "engine/Calls.h"
#include "engine/Delay.h"
#include "engine/Signal.h"
#include "engine/Template.h"
#include "engine/Time.h"
#include "support/Allocations.h"
#include "support/EngineTest.h"
#include "support/WatchLog.h"

namespace engine {
namespace {

// Shared by the components below and emptied by the fixture's constructor, so that no test sees
// the lines of the one before.
std::vector<std::string> diary;

// Notes each of its lifecycle callbacks under its object's name. An object without a Witness
// therefore goes through the same steps without leaving a line.
class Witness : public Component {
  DESCRIBED(Witness)
  int loud = 0;
  Ref<Object> friendObject;
  Ref<Witness> friendWitness;
  Calls whenCalled;

  void write(const std::string& what) { diary.push_back(object().name + " " + what); }
  void say(int number, std::string word) { write(word + std::to_string(number)); }
  void onCreated() override { write("created"); }
  void onEnabled() override { write("enabled"); }
  void onStarted() override { write("started"); }
  void onDisabled() override { write("disabled"); }
  void onDestroyed() override { write("destroyed"); }
};
// The names listed here are those that the JSON trees set as fields or use as calls.
DESCRIBE(Witness, Component, loud, friendObject, friendWitness, whenCalled, say)

class Thrower : public Component {
  DESCRIBED(Thrower)
  int frames = 0;
  void onFrame() override {
    // The counter goes up before the throw, so only the first frame fails and later ones show that
    // the component is still being called.
    if (++frames == 1) Ref<Object>()->show();
  }
};
DESCRIBE(Thrower, Component)

Json tree() {
  // References are written as names: "C" finds the child, and "/" the root of the tree. C starts
  // inactive, which holds its callbacks back until it is shown.
  return Json::parse(R"({"name": "A", "components": {"Witness": {"friendObject": "C", "friendWitness": "C", "loud": 3,
      "whenCalled": [{"of": "C", "call": "say", "with": [7, "seven"]}]}},
    "children": [{"name": "B", "components": {"Witness": {"friendWitness": "/"}}},
                 {"name": "C", "active": false, "components": {"Witness": {}}}]})");
}

class WorldTest : public EngineTest {
 protected:
  WorldTest() { diary.clear(); }
  TemplateRef original = Template::fromJson(tree(), "tree");
};

TEST_F(WorldTest, CallbacksComeInTheirOrder) {
  EXPECT_TRUE(diary.empty());  // templates run nothing
  const Ref<Object> a = instantiate(original);
  // Both active objects are created before either is enabled, and onStarted waits for the next
  // frame. C has been given neither callback yet.
  EXPECT_EQ(diary, (std::vector<std::string>{"A created", "B created", "A enabled", "B enabled"}));
  diary.clear();
  frames(1);
  EXPECT_EQ(diary, (std::vector<std::string>{"A started", "B started"}));
  diary.clear();
  a->child("C")->show();
  EXPECT_EQ(diary, (std::vector<std::string>{"C created", "C enabled"}));
  diary.clear();
  a->destroy();
  // The reference tests as empty straight after destroy(), yet the object can still be reached
  // until the frame ends. After that, using it throws.
  EXPECT_FALSE(a);
  EXPECT_EQ(a->name, "A");  // a running method could finish
  EXPECT_TRUE(diary.empty());
  frames(1);
  // The whole tree is disabled before the first object is destroyed, so a farewell never meets a
  // sibling that still counts as enabled.
  EXPECT_EQ(diary, (std::vector<std::string>{"A disabled", "B disabled", "C disabled", "A destroyed", "B destroyed",
                                             "C destroyed"}));
  EXPECT_THROW(a->show(), EmptyReference);
}

TEST_F(WorldTest, ReferencesAndCallsFollowTheCopy) {
  const Ref<Object> first = instantiate(original);
  const Ref<Object> second = World::copy(*first);
  // A reference inside the tree has to lead to the same place in its own copy, not back to the
  // template or over to the other copy.
  for (const Ref<Object>& copy : {first, second}) {
    const Ref<Witness> witness = copy->get<Witness>();
    EXPECT_EQ(witness->friendObject, copy->child("C"));
    EXPECT_EQ(witness->friendWitness->object().parent(), copy.get());
    EXPECT_EQ(copy->child("B")->get<Witness>()->friendWitness, witness);
    diary.clear();
    witness->whenCalled();
    EXPECT_EQ(diary, std::vector<std::string>{"C seven7"});
  }
  // A change to the template reaches later copies only.
  original->get<Witness>()->loud = 9;
  EXPECT_EQ(instantiate<Witness>(original)->loud, 9);
  EXPECT_EQ(first->get<Witness>()->loud, 3);
}

TEST_F(WorldTest, IncludesChangeAnyFieldAndFaultsNameTheirPlace) {
  // The three faults come from one load. Each faulty field is skipped and keeps its default, as
  // loud stays 0, while the rest of the tree is still built.
  expectError("faulty: components.Witness.loud: expected a whole number");
  expectError("faulty: components.Witness: there is no field \"volume\"");
  expectError("faulty: components.Witness.friendObject: \"Nobody\" names no object");
  const auto faulty = Template::fromJson(
      Json::parse(
          R"({"name": "X", "components": {"Witness": {"loud": "very", "volume": 1, "friendObject": "Nobody"}},
              "children": [{"name": "C"}], "change": {"C": {"tag": "t"}, "C:Witness": {"loud": 4, "friendObject": "."}}})"),
      "faulty");
  EXPECT_EQ(faulty->root().name, "X");
  EXPECT_EQ(faulty->get<Witness>()->loud, 0);
  // C was authored without components: the change for "C:Witness" adds the Witness and then sets
  // its fields. The "." stands for the object that holds the component.
  const Ref<Object> child = faulty->root().child("C");
  EXPECT_EQ(child->tag, "t");
  EXPECT_EQ(child->get<Witness>()->loud, 4);
  EXPECT_EQ(child->get<Witness>()->friendObject, child);
}

TEST_F(WorldTest, AnErrorEndsOneCallbackOnly) {
  Object& a = World::create("A");
  Thrower& thrower = a.add<Thrower>();
  Thrower& next = World::create("B").add<Thrower>();
  // Starting at 1 takes this one past its throwing frame, so two frames bring it to 3. It must get
  // its call even in the frame where A fails.
  next.frames = 1;
  expectError("A (Thrower), frame: an empty reference was used");
  frames(2);
  EXPECT_EQ(thrower.frames, 2);
  EXPECT_EQ(next.frames, 3);
}

class Worker : public Component {
  DESCRIBED(Worker)
  Routine work(int times) {
    for (int i = 0; i < times; ++i) {
      diary.push_back("work " + std::to_string(i));
      co_await Seconds(0.5f);
    }
    diary.push_back("done");
  }
  // Hiding its own object stops the routine, but only at its next wait: the stretch already
  // running is finished first.
  Routine suicidal() {
    object().hide();
    diary.push_back("still here");
    co_await NextFrame();
    diary.push_back("never");
  }
  void hear(int number) { diary.push_back("heard " + std::to_string(number)); }
  void ring() { diary.push_back("ring"); }
};
DESCRIBE(Worker, Component, ring)

TEST_F(WorldTest, RoutinesWaitAndEndWithTheirOwner) {
  Worker& worker = World::create("W").add<Worker>();
  const RoutineHandle handle = worker.start(worker.work(2));
  // start() runs the routine at once, up to its first wait.
  EXPECT_EQ(diary, std::vector<std::string>{"work 0"});
  // Half a second is 30 frames, so after 29 the routine must still be waiting, and the next one
  // wakes it.
  frames(29);
  EXPECT_EQ(diary.size(), 1u);
  frames(1);
  EXPECT_EQ(diary.size(), 2u);
  frames(30);
  EXPECT_EQ(diary.back(), "done");
  EXPECT_FALSE(handle.running());

  diary.clear();
  worker.start(worker.suicidal());
  frames(3);
  EXPECT_EQ(diary, std::vector<std::string>{"still here"});
  EXPECT_FALSE(worker.start(worker.work(1)).running());  // a component that is off starts none
}

// Starts a routine as soon as it is enabled, before onStarted has run, to show which of the two
// comes first.
class Newcomer : public Component {
  DESCRIBED(Newcomer)
  Routine wait() {
    co_await NextFrame();
    diary.push_back("resumed in " + std::to_string(Time::frames()));
  }
  Routine ask(Ref<Object> nobody) {
    // The empty reference makes the condition itself throw. That ends the routine instead of
    // asking again in every frame.
    co_await Until([nobody] { return nobody->active(); });
    diary.push_back("never");
  }
  void onEnabled() override { start(wait()); }
  void onStarted() override { diary.push_back("started in " + std::to_string(Time::frames())); }
};
DESCRIBE(Newcomer, Component)

class Maker : public Component {
  DESCRIBED(Maker)
  bool made = false;
  void onFrame() override {
    // exchange returns the old value, so one Newcomer is made, in the middle of the first frame.
    if (!std::exchange(made, true)) World::create("N").add<Newcomer>();
  }
};
DESCRIBE(Maker, Component)

TEST_F(WorldTest, ARoutineGoesOnInALaterFrameAndAfterItsOwnerHasStarted) {
  World::create("M").add<Maker>();
  frames(3);
  // The Newcomer arrives and starts in frame 1; its routine, although begun earlier, goes on only
  // in frame 2.
  EXPECT_EQ(diary, (std::vector<std::string>{"started in 1", "resumed in 2"}));

  const RoutineHandle asking = World::find<Newcomer>()->start(World::find<Newcomer>()->ask(nullptr));
  expectError("N (Newcomer), a routine's condition: an empty reference was used");
  frames(3);
  EXPECT_FALSE(asking.running());
  EXPECT_EQ(diary.size(), 2u);
}

TEST_F(WorldTest, DelaysAndTimeScale) {
  Worker& worker = World::create("W").add<Worker>();
  worker.callLater("ring", 0.1f);
  worker.callLater("ring", 0.2f);
  // One cancel takes back both pending calls of that name.
  worker.cancelLater("ring");
  // Added in reverse on purpose: the time left decides the order, not the order of the calls.
  Delay::call(worker, 0.2f, [] { diary.push_back("second"); });
  Delay::call(worker, 0.1f, [] { diary.push_back("first"); });
  Delay::call(worker, 0.1f, [] { diary.push_back("real"); }, Clock::Real);
  // At scale 0 only the delay on the real clock can run out: 20 frames are a third of a second,
  // well over its 0.1.
  Time::setScale(0);
  frames(20);
  EXPECT_EQ(diary, std::vector<std::string>{"real"});
  Time::setScale(1);
  frames(20);
  EXPECT_EQ(diary, (std::vector<std::string>{"real", "first", "second"}));
  // However long a frame took and however fast the game runs, it goes on by a tenth of a second at most.
  const double before = Time::now();
  Time::setScale(5);
  Engine::frame(3);
  EXPECT_NEAR(Time::now() - before, 0.1, 1e-6);
}

// Leaves things behind when it goes.
class Testator : public Component {
  DESCRIBED(Testator)
  Ref<Object> heir;
  void onFrame() override {
    // Everything after this line acts on an object that is already condemned: a new component, a
    // new child, an adopted one, and finally an error.
    object().destroyNow();
    object().add<Witness>();
    World::create("Late", &object()).add<Witness>();
    heir->setParent(&object());
    Ref<Object>()->show();
  }
  void onDestroyed() override {
    World::create("Grave").add<Witness>();
    // Walks a copy of the list, because setParent takes the child out of the original during the
    // loop.
    for (Object* child : std::vector(object().children())) child->setParent(nullptr);
  }
};
DESCRIBE(Testator, Component, heir)

TEST_F(WorldTest, WhateverAFarewellDoesIsSafe) {
  Object& heir = World::create("Heir");
  heir.add<Witness>();
  Testator& testator = World::create("T").add<Testator>();
  // T has no Witness and leaves no lines itself. Heir is adopted by the dying T and shares its
  // end, which is why its farewell closes the diary.
  testator.heir = &heir;
  World::create("Child", &testator.object()).add<Witness>();
  diary.clear();
  expectError("T (Testator), frame: an empty reference was used");
  frames(1);
  // Late, which came to the dead object, never lived; Grave, which that made elsewhere, has started before it is seen.
  EXPECT_EQ(diary, (std::vector<std::string>{"Heir started", "Child started", "Child disabled", "Grave created",
                                             "Grave enabled", "Child destroyed", "Grave started", "Heir disabled",
                                             "Heir destroyed"}));
  EXPECT_EQ(World::roots().size(), 1u);
  Engine::end();  // lets Grave go
  EXPECT_EQ(diary.back(), "Grave destroyed");
  Engine::start({.window = false, .sound = false});
  EXPECT_TRUE(World::roots().empty());
}

TEST_F(WorldTest, NoTwoObjectsAreTakenForEachOther) {
  std::set<std::uint64_t> known;
  // Memory freed in one round may be handed out again in the next, so an identity that rested on
  // the address alone would soon repeat. The two objects of a round live at the same time.
  for (int i = 0; i < 3000; ++i) {
    const auto first = std::make_unique<Object>(), second = std::make_unique<Object>();
    EXPECT_TRUE(known.insert(Ref<Object>(first.get()).identity()).second);
    EXPECT_TRUE(known.insert(Ref<Object>(second.get()).identity()).second);
  }
}

TEST_F(WorldTest, AQuietFrameAllocatesNothing) {
  Worker& worker = World::create("W").add<Worker>();
  World::create("M").add<Maker>();
  worker.start(worker.work(1));
  worker.callLater("ring", 100);
  // These frames let the Newcomer arrive and its routine finish. Worker's routine needs 30 frames
  // to wake, so it is still waiting after 5 + 20, and nothing is due while allocations are
  // counted.
  frames(5);
  const std::size_t before = allocations();
  frames(20);
  EXPECT_EQ(allocations(), before);
}

TEST_F(WorldTest, SignalsKeepOrderAndLoseDeadListeners) {
  Signal<int> signal;
  Worker& a = World::create("A").add<Worker>();
  Worker& b = World::create("B").add<Worker>();
  signal.add(&a, &Worker::hear);
  signal.add(&a, &Worker::hear);
  // Removes a listener while the signal is being sent. Each call takes off one of the two entries,
  // so 1 is heard twice, 2 once and 3 not at all.
  signal.add(&b, [&](int) { signal.remove(&a, &Worker::hear); });
  signal(1);
  signal(2);
  EXPECT_EQ(diary, (std::vector<std::string>{"heard 1", "heard 1", "heard 2"}));
  a.object().destroy();
  b.object().destroy();
  signal(3);
  EXPECT_EQ(diary.size(), 3u);
  EXPECT_TRUE(signal.empty());
}

TEST_F(WorldTest, PlacesFollowParentsAndMirrors) {
  Object& parent = World::create("P");
  parent.setLocalPosition({10, 0});
  parent.setLocalScale({-1, 1});
  Object& child = World::create("C", &parent);
  child.setLocalPosition({2, 1});
  child.setLocalRotation(30);
  // The parent's mirror turns the local x round: 10 - 2 = 8. The local 30 degrees become -30,
  // given as 330.
  EXPECT_EQ(child.position(), (Vec2{8, 1}));
  EXPECT_FLOAT_EQ(child.rotation(), 330);
  child.setRotation(10);
  EXPECT_FLOAT_EQ(child.localRotation(), 350);
  child.setParent(nullptr);
  EXPECT_NEAR(child.position().x, 8, 1e-4);
  EXPECT_NEAR(child.rotation(), 10, 1e-3);
  child.setRotation(-30);
  // The sine of half of -30 degrees is negative, that of half of 330 positive, so the sign shows
  // that the turn is taken the short way.
  EXPECT_LT(quaternionZ(child.rotation()), 0);
}

}
}
