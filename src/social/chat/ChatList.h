#pragma once

#include <mutex>

#include "social/chat/DataChat.h"

// The messages of one room that this device has heard. Any thread may read it.
class ChatList {
 public:
  // A message that is here already is ignored: each new listening reports the whole room again.
  void addListChat(const DataChat& chat);
  void Clear();
  std::vector<DataChat> Copy() const;
  // Once there are `limit` messages, the `count` oldest leave. The answer is their keys.
  std::vector<std::string> TakeOldest(int limit, int count);

 private:
  mutable std::mutex lock;
  std::vector<DataChat> messages;
};
