/*
 * Pins down when posted work runs: a drain also runs what its own callbacks post, leaves another
 * thread's posts for the next drain, and reports an exception without dropping the work behind it.
 */
#include "engine/MainThreadQueue.h"

#include <gtest/gtest.h>

#include <thread>

#include "support/WatchLog.h"

using engine::MainThreadQueue;

TEST(MainThreadQueue, RunsItsOwnNewWorkAtOnceAndThatOfOthersNextFrame) {
  MainThreadQueue queue;
  std::string order;
  queue.post([&] {
    order += 'a';
    queue.post([&] { order += 'c'; });
    // The unnamed jthread joins at the end of this statement, so 'd' is certainly queued while the
    // drain still runs.
    std::jthread([&] { queue.post([&] { order += 'd'; }); });  // would hang if the drain kept its lock
  });
  queue.post([&] { order += 'b'; });
  queue.drain();
  EXPECT_EQ(order, "abc");
  queue.drain();
  EXPECT_EQ(order, "abcd");
}

TEST(MainThreadQueue, GoesOnAfterAnError) {
  MainThreadQueue queue;
  int runs = 0;
  queue.post([] { throw std::runtime_error("no such level"); });
  queue.post([&] { ++runs; });
  expectError("no such level");
  queue.drain();
  EXPECT_EQ(runs, 1);
}
