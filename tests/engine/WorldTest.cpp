#include "engine/World.h"

#include <nlohmann/json.hpp>

#include "engine/Calls.h"
#include "engine/Delay.h"
#include "engine/Signal.h"
#include "engine/Template.h"
#include "engine/Time.h"
#include "EngineTest.h"
#include "WatchLog.h"

namespace engine {
namespace {

std::vector<std::string> diary;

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
  void onDisabled() override { write(object().child("B") || !alive() ? "disabled" : "disabled"); }
  void onDestroyed() override { write("destroyed"); }
};
DESCRIBE(Witness, Component, loud, friendObject, friendWitness, whenCalled, say)

class Thrower : public Component {
  DESCRIBED(Thrower)
  int frames = 0;
  void onFrame() override {
    if (++frames == 1) Ref<Object>()->show();
  }
};
DESCRIBE(Thrower, Component)

Json tree() {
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
  EXPECT_EQ(diary, (std::vector<std::string>{"A created", "B created", "A enabled", "B enabled"}));
  diary.clear();
  frames(1);
  EXPECT_EQ(diary, (std::vector<std::string>{"A started", "B started"}));
  diary.clear();
  a->child("C")->show();
  EXPECT_EQ(diary, (std::vector<std::string>{"C created", "C enabled"}));
  diary.clear();
  a->destroy();
  EXPECT_FALSE(a);
  EXPECT_EQ(a->name, "A");  // a running method could finish
  EXPECT_TRUE(diary.empty());
  frames(1);
  EXPECT_EQ(diary, (std::vector<std::string>{"A disabled", "B disabled", "C disabled", "A destroyed", "B destroyed",
                                             "C destroyed"}));
  EXPECT_THROW(a->show(), EmptyReference);
}

TEST_F(WorldTest, ReferencesAndCallsFollowTheCopy) {
  const Ref<Object> first = instantiate(original);
  const Ref<Object> second = World::copy(*first);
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
  const Ref<Object> child = faulty->root().child("C");
  EXPECT_EQ(child->tag, "t");
  EXPECT_EQ(child->get<Witness>()->loud, 4);
  EXPECT_EQ(child->get<Witness>()->friendObject, child);
}

TEST_F(WorldTest, AnErrorEndsOneCallbackOnly) {
  Object& a = World::create("A");
  Thrower& thrower = a.add<Thrower>();
  Thrower& next = World::create("B").add<Thrower>();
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
  EXPECT_EQ(diary, std::vector<std::string>{"work 0"});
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

TEST_F(WorldTest, DelaysAndTimeScale) {
  Worker& worker = World::create("W").add<Worker>();
  worker.callLater("ring", 0.1f);
  worker.callLater("ring", 0.2f);
  worker.cancelLater("ring");
  Delay::call(worker, 0.2f, [] { diary.push_back("second"); });
  Delay::call(worker, 0.1f, [] { diary.push_back("first"); });
  Delay::call(
      worker, 0.1f, [] { diary.push_back("real"); }, Clock::Real);
  Time::setScale(0);
  frames(20);
  EXPECT_EQ(diary, std::vector<std::string>{"real"});
  Time::setScale(1);
  frames(20);
  EXPECT_EQ(diary, (std::vector<std::string>{"real", "first", "second"}));
}

TEST_F(WorldTest, SignalsKeepOrderAndLoseDeadListeners) {
  Signal<int> signal;
  Worker& a = World::create("A").add<Worker>();
  Worker& b = World::create("B").add<Worker>();
  signal.add(&a, &Worker::hear);
  signal.add(&a, &Worker::hear);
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
  EXPECT_EQ(child.position(), (Vec2{8, 1}));
  EXPECT_FLOAT_EQ(child.rotation(), 330);
  child.setRotation(10);
  EXPECT_FLOAT_EQ(child.localRotation(), 350);
  child.setParent(nullptr);
  EXPECT_NEAR(child.position().x, 8, 1e-4);
  EXPECT_NEAR(child.rotation(), 10, 1e-3);
  child.setRotation(-30);
  EXPECT_LT(quaternionZ(child.rotation()), 0);
}

}
}
