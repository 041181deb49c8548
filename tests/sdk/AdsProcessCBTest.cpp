/*
 * Checks the queue that carries callbacks from any thread into the frames of the engine. Work
 * enters through Enqueue, with an optional delay in seconds, and runs when a frame finds it due by
 * the device's clock, which the fixture sets by hand. The queue exists only once the component has
 * been added to the world.
 */
#include "sdk/ads/AdsProcessCB.h"

#include <gmock/gmock.h>

#include <thread>

#include "engine/World.h"
#include "platform/Device.h"
#include "support/EngineTest.h"
#include "support/WatchLog.h"

namespace {

class AdsProcessCBTest : public engine::EngineTest {
 protected:
  AdsProcessCBTest() { setTime(0); }
  static void setTime(int milliseconds) { engine::Device::current().setClock(1'700'000'000'000 + milliseconds); }
  auto say(std::string word) {
    return [this, word] { said.push_back(word); };
  }
  std::vector<std::string> said;
};

TEST_F(AdsProcessCBTest, RunsWhatIsDueInOrder) {
  engine::World::create("SDK").add<AdsProcessCB>();
  AdsProcessCB::Enqueue([this] {
    said.push_back("first");
    AdsProcessCB::Enqueue(say("followed up"));
    AdsProcessCB::Enqueue(say("next frame"), 0.001f);
  });
  AdsProcessCB::Enqueue(say("later"), 1);
  AdsProcessCB::Enqueue({});
  std::thread([this] { AdsProcessCB::Enqueue(say("from a thread"), -1); }).join();
  frames(1);
  // The clock still stands at 0, so the delay of a millisecond holds "next frame" back, while work
  // without a delay that is queued during a frame still runs in it. The negative delay counts as
  // due, and the empty callback is passed over.
  EXPECT_THAT(said, testing::ElementsAre("first", "from a thread", "followed up"));
  setTime(1000);
  frames(1);
  // Both are due now and run in the order in which they were queued, not by their due times of
  // 1000 and 1 milliseconds.
  EXPECT_THAT(said, testing::ElementsAre("first", "from a thread", "followed up", "later", "next frame"));
}

TEST_F(AdsProcessCBTest, AfterAnErrorTheRestWaitsForTheNextFrame) {
  engine::World::create("SDK").add<AdsProcessCB>();
  expectError("a bad one");
  AdsProcessCB::Instance().Enqueue([] { throw std::runtime_error("a bad one"); });
  AdsProcessCB::Enqueue(say("the rest"));
  frames(1);
  EXPECT_TRUE(said.empty());
  frames(1);
  EXPECT_THAT(said, testing::ElementsAre("the rest"));
}

TEST_F(AdsProcessCBTest, DropsReportsWhenThereIsNoQueue) {
  EXPECT_THROW(AdsProcessCB::Instance(), std::runtime_error);
  // The report is dropped without an error and is not kept for the component that is added next.
  std::thread([this] { AdsProcessCB::Enqueue(say("lost")); }).join();
  engine::World::create("SDK").add<AdsProcessCB>();
  frames(1);
  EXPECT_TRUE(said.empty());
}

}
