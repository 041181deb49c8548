/*
 * Collects chat messages without repeats, each method holding the lock throughout, so that callers
 * work on copies and never on the list itself.
 */
#include "social/chat/ChatList.h"

#include "framework/SortCtrl.h"

void ChatList::addListChat(const DataChat& chat) {
  const std::scoped_lock held(lock);
  if (std::ranges::count(messages, chat.key, &DataChat::key) == 0) messages.push_back(chat);
}

void ChatList::Clear() {
  const std::scoped_lock held(lock);
  messages.clear();
}

std::vector<DataChat> ChatList::Copy() const {
  const std::scoped_lock held(lock);
  return messages;
}

std::vector<std::string> ChatList::TakeOldest(int limit, int count) {
  const std::scoped_lock held(lock);
  std::vector<std::string> keys;
  if (std::ssize(messages) < limit) return keys;
  // Messages are kept in order of arrival, so they are sorted by time first.
  SortCtrl::Sort(messages, [](const DataChat& a, const DataChat& b) { return a.time < b.time; });
  // The clamp keeps the range valid: with 3 messages, a count of 5 takes 3 and -1 takes none.
  const auto kept = messages.begin() + std::clamp<std::ptrdiff_t>(count, 0, std::ssize(messages));
  std::ranges::transform(messages.begin(), kept, std::back_inserter(keys), &DataChat::key);
  messages.erase(messages.begin(), kept);
  return keys;
}
