#pragma once

#include <algorithm>
#include <vector>

#include "engine/Describe.h"

// A pair in saved lists, which write the value first.
template <class TKey, class TValue>
struct KeyValue {
  TValue Value{};
  TKey Key{};

  bool operator==(const KeyValue&) const = default;

  static const engine::TypeInfo& typeInfo() {
    static const engine::TypeInfo info = engine::TypeBuilder<KeyValue>::build("KeyValue");
    return info;
  }
  static void describe(engine::TypeBuilder<KeyValue>& type) {
    type.template add<&KeyValue::Value>("Value");
    type.template add<&KeyValue::Key>("Key");
  }
};

// The number that such a list has under a key; 0 when it doesn't know the key.
template <class TKey, class TValue>
TValue ValueOf(const std::vector<KeyValue<TKey, TValue>>& list, const std::type_identity_t<TKey>& key) {
  const auto known = std::ranges::find(list, key, &KeyValue<TKey, TValue>::Key);
  return known == list.end() ? TValue{} : known->Value;
}

// The same number, to be changed. A new key is added to the list.
template <class TKey, class TValue>
TValue& ValueIn(std::vector<KeyValue<TKey, TValue>>& list, const std::type_identity_t<TKey>& key) {
  const auto known = std::ranges::find(list, key, &KeyValue<TKey, TValue>::Key);
  if (known != list.end()) return known->Value;
  list.push_back({.Key = key});
  return list.back().Value;
}
