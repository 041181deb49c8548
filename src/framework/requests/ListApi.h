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

// The server's copy of an entry takes the place of the one held; a new entry comes last.
template <class Entry, class Key>
void MergeEntry(std::vector<Entry>& held, Entry entry, Key Entry::* key) {
  const auto known = std::ranges::find(held, entry.*key, key);
  (known == held.end() ? held.emplace_back() : *known) = std::move(entry);
}
