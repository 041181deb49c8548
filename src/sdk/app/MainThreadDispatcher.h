#pragma once

#include "engine/MainThreadQueue.h"

// Takes work from other threads, and work that should wait for the next frame, to the main thread.
struct MainThreadDispatcher {
  static void Enqueue(std::function<void()> action) { engine::MainThreadQueue::shared().post(std::move(action)); }
};
