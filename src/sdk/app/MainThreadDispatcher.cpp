/*
 * Passes a routine through the main-thread queue and starts it on the dispatcher's object.
 */
#include "sdk/app/MainThreadDispatcher.h"

DESCRIBE(MainThreadDispatcher, engine::Component)

void MainThreadDispatcher::Enqueue(engine::Routine routine) {
  // Shared, because std::function needs a target that can be copied. The object is looked up only
  // when the queue runs this.
  Enqueue([waiting = std::make_shared<engine::Routine>(std::move(routine))] {
    if (!Exists()) throw std::logic_error("the MainThreadDispatcher object is missing: add it to the scene");
    Instance()->start(std::move(*waiting));
  });
}
