#pragma once

#include "engine/MainThreadQueue.h"
#include "framework/Singleton.h"

// Takes work from other threads, and work that should wait for the next frame, to the main thread. It stands among the
// app's services, so that the routines which it runs outlive every scene.
class MainThreadDispatcher : public Singleton<MainThreadDispatcher> {
  DESCRIBED(MainThreadDispatcher)
 public:
  static bool Exists() { return bool(Instance()); }

  static void Enqueue(std::function<void()> action) { engine::MainThreadQueue::shared().post(std::move(action)); }
  static void Enqueue(engine::Routine routine);
};
