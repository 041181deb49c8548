#pragma once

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

// The value that such a list has under a key; nothing when there is none.
template <class TKey, class TValue>
TValue* FindValue(std::vector<KeyValue<TKey, TValue>>& list, const std::type_identity_t<TKey>& key) {
  for (auto& entry : list) {
    if (entry.Key == key) return &entry.Value;
  }
  return nullptr;
}
