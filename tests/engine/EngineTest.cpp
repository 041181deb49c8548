/*
 * Checks what a frame hands over to the main thread, and what outlives an end and new start of the
 * engine.
 */
#include "support/EngineTest.h"

#include "engine/MainThreadQueue.h"
#include "engine/Preferences.h"
#include "platform/Http.h"

namespace engine {

TEST_F(EngineTest, FramesHandOverAnswersAndWork) {
  std::string heard;
  MainThreadQueue::shared().post([&] { heard += "work"; });
  Http::shared().send({.url = "https://host"}, [&](const HttpAnswer&) { heard += "answer, "; });
  EXPECT_EQ(heard, "");
  frames(1);
  // The work was posted first, yet a frame delivers web answers before it runs posted work.
  EXPECT_EQ(heard, "answer, work");
}

TEST_F(EngineTest, ASecondRunFindsThePreferencesButNoOldWork) {
  Preferences::shared().writeInt("level", 7);
  // Runs only if work from before the end slips into the new run.
  MainThreadQueue::shared().post([] { FAIL(); });
  Engine::end();
  Engine::start({.window = false, .sound = false});
  EXPECT_EQ(Preferences::shared().readInt("level", 0), 7);
  frames(1);
}

}
