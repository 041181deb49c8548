#pragma once

#include <functional>
#include <map>
#include <set>

#include "framework/EventDispatcherBase.h"
#include "records/enums/Events.h"

// The red dots. One owner of data answers whether there is something to do, by the same question that the button at the
// dot's end asks; any number of widgets show it. An answer is kept until the next post, and posts of one frame are
// answered once. Each refresh of the screens posts all, so a dot never tells of what has been.
class NotiEventDispatcher : public EventDispatcherBase<NotiEventDispatcher, ENotiEvent, bool> {
 public:
  using delegateBool = std::function<bool()>;

  // The owner of a callback removes it before it is destroyed.
  void RegisterCallback(ENotiEvent eventID, delegateBool callback);
  void RemoveCallBack(ENotiEvent eventID);

  // The data has changed: tells the widgets on the next frame.
  void PostEventNoti(ENotiEvent eventID);
  void PostAll();
  // Tells the widgets at once.
  void PostEvent(ENotiEvent eventID);

  bool GetResult(ENotiEvent eventID);

 private:
  bool onProgressCallBack(ENotiEvent eventID) const;

  std::map<ENotiEvent, delegateBool> _callback;
  std::map<ENotiEvent, bool> _result;  // an answer stands here only while it is valid
  std::set<ENotiEvent> listPostEvent;  // posts that wait for the next frame
};
