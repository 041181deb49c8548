#include "framework/NotiEventDispatcher.h"

#include "sdk/app/MainThreadDispatcher.h"

void NotiEventDispatcher::RegisterCallback(ENotiEvent eventID, delegateBool callback) {
  dots[eventID].callback = std::move(callback);
  dots[eventID].result.reset();
}

void NotiEventDispatcher::RemoveCallBack(ENotiEvent eventID) {
  RegisterCallback(eventID, {});
}

void NotiEventDispatcher::PostEventNoti(ENotiEvent eventID) {
  if (std::exchange(dots[eventID].posted, true)) return;
  MainThreadDispatcher::Enqueue([eventID] {
    Instance().dots[eventID].posted = false;  // first, so that a listener can post again
    Instance().PostEvent(eventID);
  });
}

void NotiEventDispatcher::PostEvent(ENotiEvent eventID) {
  dots[eventID].result.reset();
  if (HasListener(eventID)) EventDispatcherBase::PostEvent(eventID, GetResult(eventID));
}

bool NotiEventDispatcher::GetResult(ENotiEvent eventID) {
  Dot& dot = dots[eventID];
  if (!dot.callback) return false;
  if (!dot.result) dot.result = dot.callback();
  return *dot.result;
}
