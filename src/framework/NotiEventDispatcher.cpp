/*
 * Keeps one yes or no per event and hands it to listeners. PostEventNoti queues a task that calls
 * PostEvent, which asks GetResult for a fresh answer. Registering, queuing and posting each drop
 * the kept answer first, so the next read asks the provider again.
 */
#include "framework/NotiEventDispatcher.h"

#include "engine/MainThreadQueue.h"

void NotiEventDispatcher::RegisterCallback(ENotiEvent eventID, delegateBool callback) {
  _callback[eventID] = std::move(callback);
  _result.erase(eventID);
}

void NotiEventDispatcher::RemoveCallBack(ENotiEvent eventID) {
  RegisterCallback(eventID, {});
}

void NotiEventDispatcher::PostAll() {
  for (const ENotiEvent eventID : engine::allOf<ENotiEvent>()) PostEventNoti(eventID);
}

void NotiEventDispatcher::PostEventNoti(ENotiEvent eventID) {
  _result.erase(eventID);
  // The insert fails while a task for this event still waits, so three posts in a row lead to one
  // PostEvent.
  if (!listPostEvent.insert(eventID).second) return;
  engine::MainThreadQueue::shared().post([eventID] {
    Instance().listPostEvent.erase(eventID);  // first, so that a listener can post again
    Instance().PostEvent(eventID);
  });
}

void NotiEventDispatcher::PostEvent(ENotiEvent eventID) {
  _result.erase(eventID);
  if (HasListener(eventID)) EventDispatcherBase::PostEvent(eventID, GetResult(eventID));
}

bool NotiEventDispatcher::GetResult(ENotiEvent eventID) {
  if (!_result.contains(eventID)) _result[eventID] = onProgressCallBack(eventID);
  return _result.at(eventID);
}

bool NotiEventDispatcher::onProgressCallBack(ENotiEvent eventID) const {
  const auto provider = _callback.find(eventID);
  // RemoveCallBack leaves an empty function in the map, so both tests are needed before the call.
  return provider != _callback.end() && provider->second && provider->second();
}
