/*
 * Runs one endless routine that waits until something is unsaved, then shows a message and tries
 * again every five seconds until SaveWaiting succeeds. Pausing and quitting each make one more try
 * at once.
 */
#include "framework/store/SaveWatch.h"

#include "framework/store/SaveLoadUtil.h"
#include "framework/ui/Toast.h"

DESCRIBE(SaveWatch, engine::Component)

void SaveWatch::onStarted() {
  start(Watch());
}

engine::Routine SaveWatch::Watch() {
  constexpr float BetweenTries = 5;  // seconds
  for (;;) {
    co_await engine::Until(&SaveLoadUtil::HasUnsaved);
    do {
      ShowToast(SaveLoadUtil::HasUnreadFile() ? "save_unread" : "save_failed");
      co_await engine::RealSeconds(BetweenTries);
    } while (!SaveLoadUtil::SaveWaiting());
    ShowToast("save_works");
  }
}

void SaveWatch::onPaused(bool) {
  SaveLoadUtil::SaveWaiting();
}

void SaveWatch::onQuit() {
  SaveLoadUtil::SaveWaiting();
}
