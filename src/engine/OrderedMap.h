/*
 * Keeps the pairs in one vector and compares keys from the front, so a lookup takes longer the
 * more entries there are. Lookups accept whatever compares with the key, so a text key can be
 * sought without building a string. Adding may move the vector and erasing shifts the later
 * entries, so keep no iterator or reference across either.
 */
#pragma once

#include <algorithm>
#include <stdexcept>
#include <utility>
#include <vector>

namespace engine {

// A map that is walked in the order in which its entries came. Made for the game's small tables: it searches in a line.
template <class Key, class Value>
class OrderedMap {
 public:
  using Entry = std::pair<Key, Value>;
  using iterator = typename std::vector<Entry>::iterator;
  using const_iterator = typename std::vector<Entry>::const_iterator;

  OrderedMap() = default;
  // The list is taken as it stands: of two entries with equal keys both stay, and lookups and
  // erase() reach the first.
  OrderedMap(std::initializer_list<Entry> entries) : entries_(entries) {}

  iterator begin() { return entries_.begin(); }
  iterator end() { return entries_.end(); }
  const_iterator begin() const { return entries_.begin(); }
  const_iterator end() const { return entries_.end(); }
  std::size_t size() const { return entries_.size(); }
  bool empty() const { return entries_.empty(); }
  void clear() { entries_.clear(); }

  template <class K>
  iterator find(const K& key) {
    return std::find_if(begin(), end(), [&](const Entry& e) { return e.first == key; });
  }
  template <class K>
  const_iterator find(const K& key) const {
    return std::find_if(begin(), end(), [&](const Entry& e) { return e.first == key; });
  }
  template <class K>
  bool contains(const K& key) const {
    return find(key) != end();
  }
  // Makes the entry when there is none.
  Value& operator[](const Key& key) {
    const auto found = find(key);
    return found != end() ? found->second : entries_.emplace_back(key, Value{}).second;
  }
  template <class K>
  Value& at(const K& key) {
    const auto found = find(key);
    if (found == end()) throw std::out_of_range("a map has no such entry");
    return found->second;
  }
  template <class K>
  const Value& at(const K& key) const {
    // Casting const away is harmless here, as the other at() only searches.
    return const_cast<OrderedMap*>(this)->at(key);
  }
  template <class K>
  bool erase(const K& key) {
    const auto found = find(key);
    if (found == end()) return false;
    entries_.erase(found);
    return true;
  }

  // The order counts too: the same entries added in another order make an unequal map.
  bool operator==(const OrderedMap&) const = default;

 private:
  std::vector<Entry> entries_;
};

}
