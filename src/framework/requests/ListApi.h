#pragma once

#include <optional>

#include "framework/requests/SingleTonApi.h"

// A request for one of the lists that the server keeps for the player. T names its `Path`. Nothing after a failure.
template <class T, class Entry>
class ListApi : public SingleTonApi<T, std::optional<std::vector<Entry>>> {
 public:
  using List = std::optional<std::vector<Entry>>;

  void RequestData(std::function<void(List)> cb, int timeOut) {
    this->GetRequest(this->addQueueCallback(std::move(cb)), ApiManager::ServerUrl(T::Path) + ApiManager::PlayerQuery(),
                     timeOut);
  }
};

// The server's copy of an entry takes the place of the one held; a new entry comes last, while there is room.
template <class Entry, class Key>
void MergeEntries(std::vector<Entry>& held, const std::vector<Entry>& entries, Key Entry::* key, std::size_t room) {
  std::map<Key, std::size_t> places;
  for (std::size_t i = 0; i < held.size(); ++i) places[held[i].*key] = i;
  for (const Entry& entry : entries) {
    const auto known = places.find(entry.*key);
    if (known != places.end()) {
      held[known->second] = entry;
    } else if (held.size() < room) {
      places[entry.*key] = held.size();
      held.push_back(entry);
    }
  }
}

// The same for a single entry of the server's.
template <class Entry, class Key>
void MergeEntry(std::vector<Entry>& held, Entry entry, Key Entry::* key) {
  const auto known = std::ranges::find(held, entry.*key, key);
  (known == held.end() ? held.emplace_back() : *known) = std::move(entry);
}
