/*
 * Keeps one signal for each event and calls its listeners, with one parameter, when that event is
 * posted. Registering creates the signal; removing, posting and asking only look it up, so an
 * event nobody has registered for is passed over and adds no entry.
 */
#pragma once

#include <map>

#include "engine/Signal.h"
#include "framework/Singleton.h"

// Listeners by the event that they wait for.
template <class T, class TEventID, class TParam>
class EventDispatcherBase : public SingletonObj<T> {
 public:
  template <class Owner, class Base>
  void RegisterListener(TEventID eventID, Owner* owner, void (Base::*callback)(TParam)) {
    _listeners[eventID].add(owner, callback);
  }
  template <class Owner, class Base>
  void RemoveListener(TEventID eventID, Owner* owner, void (Base::*callback)(TParam)) {
    if (const auto found = _listeners.find(eventID); found != _listeners.end()) found->second.remove(owner, callback);
  }
  void PostEvent(TEventID eventID, TParam param) {
    if (const auto found = _listeners.find(eventID); found != _listeners.end()) found->second(param);
  }
  void ClearAllListener() {
    // The emptied signals stay in the map, which is why HasListener asks for more than an entry.
    for (auto& [eventID, listeners] : _listeners) listeners.clear();
  }

 protected:
  bool HasListener(TEventID eventID) const {
    const auto found = _listeners.find(eventID);
    return found != _listeners.end() && !found->second.empty();
  }

 private:
  std::map<TEventID, engine::Signal<TParam>> _listeners;
};
