#pragma once

#include <memory>
#include <stdexcept>
#include <vector>

#include "engine/OrderedMap.h"

// The classes that implement an interface. Each names itself once, in its source file:
//   IMPLEMENTS(IGetRewardSlotMachineGacha, GetRewardSlotMachineGachaItem)
template <class Interface>
class Implementers {
 public:
  using Make = std::unique_ptr<Interface> (*)();

  static std::vector<Make>& all() {
    static std::vector<Make> makers;
    return makers;
  }
  template <class T>
  static bool add() {
    all().push_back([]() -> std::unique_ptr<Interface> { return std::make_unique<T>(); });
    return true;
  }
};

#define IMPLEMENTS(Interface, Type) \
  [[maybe_unused]] static const bool implements_##Interface##_##Type = Implementers<Interface>::template add<Type>();

// A table from a value to the one object that handles it, with one object of each class that implements the interface.
template <class TEnum, class TInterface>
class FactoryBase {
 public:
  enum class SecondOfKey { Fails, IsIgnored };

  // `keyOf` is the operation by which an object says what it handles.
  explicit FactoryBase(TEnum (TInterface::*keyOf)() const, SecondOfKey second = SecondOfKey::Fails) {
    for (const auto make : Implementers<TInterface>::all()) {
      auto object = make();
      const TEnum key = ((*object).*keyOf)();
      if (!dic.contains(key)) {
        dic[key] = std::move(object);
      } else if (second == SecondOfKey::Fails) {
        throw std::logic_error("two classes of a factory have one key");
      }
    }
  }

  // Nothing when no class handles it.
  TInterface* GetObj(TEnum type) const {
    const auto found = dic.find(type);
    return found == dic.end() ? nullptr : found->second.get();
  }

  auto begin() const { return dic.begin(); }
  auto end() const { return dic.end(); }

 private:
  engine::OrderedMap<TEnum, std::unique_ptr<TInterface>> dic;
};
