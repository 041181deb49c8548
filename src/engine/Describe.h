// One description a type. A type names its fields and callable operations once, with DESCRIBE, and an enum is declared
// with ENUM. From that come saved files, authored templates, references that follow a copy, calls by name, and names.
//
//   // Kettle.h
//   class Kettle : public engine::Component {
//     DESCRIBED(Kettle)
//     float heat = 20;  // °C
//     void boil(float degrees);
//   };
//   // Kettle.cpp
//   DESCRIBE(Kettle, engine::Component, heat, boil)
#pragma once

#include <array>
#include <bit>
#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/Color.h"
#include "engine/Handle.h"
#include "engine/Json.h"
#include "engine/OrderedMap.h"
#include "engine/Vector.h"

namespace engine {

class Component;
class TypeInfo;

// How values are read from JSON: a saved file forgives unknown fields and throws at a wrong kind; a template reports
// both with their place, keeps the constructor's value and goes on.
class Reader {
 public:
  virtual ~Reader() = default;
  virtual void unknownField(std::string_view) {}
  // Called inside a catch.
  virtual void fieldFailed() { throw; }
  // `set` is called once the object or component that the text names exists.
  virtual void refer(const std::string& text, std::function<void(Handled*)> set);

  // The way to the value that is being read, for messages.
  std::vector<std::string> trail;
};

// Says which copy stands for an object or component of the original tree; what isn't part of it stands for itself.
class Copies {
 public:
  virtual Handled* copyOf(Handled* original) const = 0;

 protected:
  ~Copies() = default;
};

// What the engine can do with a value of some C++ type, without knowing the type.
class ValueType {
 public:
  virtual ~ValueType() = default;
  virtual void read(void* value, const Json& json, Reader& reader) const = 0;
  virtual void write(const void* value, Json& json) const = 0;
  virtual void assign(void* to, const void* from) const = 0;
  std::shared_ptr<void> make() const;
  // Whether a value can hold references to objects, which must follow when it is copied with its tree.
  virtual bool refers() const { return false; }
  virtual void follow(void*, const Copies&) const {}

 private:
  virtual void* create() const = 0;
  virtual void destroy(void* value) const = 0;
};

// The description of a type. A type of one's own gets a specialisation that returns its ValueType.
template <class T>
const ValueType& valueType();

struct Field {
  enum class Written { Always, Never, NullWhenEmpty };

  std::string_view name;
  std::size_t offset;
  const ValueType* type;
  bool readOnly = false;                                     // written, never read
  void (*compute)(const void* owner, Json& json) = nullptr;  // a property that is worked out
  Written written = Written::Always;
};

struct Operation {
  std::string_view name;
  std::size_t offset;
  std::vector<const ValueType*> parameters;
  void (*call)(void* owner, void** arguments);
};

class TypeInfo {
 public:
  std::string_view name;
  const TypeInfo* base = nullptr;
  std::vector<Field> fields;          // the base's first
  std::vector<Operation> operations;  // the base's first
  Component* (*newComponent)() = nullptr;
  std::uint32_t callbacks = 0;  // those that a component overrides

  TypeInfo();
  TypeInfo(TypeInfo&&);
  ~TypeInfo();

  // `offset` is where the base lies within this type.
  void inherit(const TypeInfo& base, std::size_t offset);
  void add(const Field& field);
  void add(Operation operation);

  const Field* field(std::string_view name) const;
  const Operation* operation(std::string_view name) const;
  bool isA(const TypeInfo& other) const;
  void mark(std::initializer_list<std::string_view> fieldNames, Field::Written written);

  void read(void* owner, const Json& json, Reader& reader) const;
  void write(const void* owner, Json& json) const;
  void copy(void* to, const void* from) const;
  void follow(void* owner, const Copies& copies) const;

  // By name, among all described types.
  static const TypeInfo* find(std::string_view name);
  static std::vector<const TypeInfo*> all();
};

class EnumInfo {
 public:
  // `list` is the text between the braces of the enum.
  EnumInfo(std::string_view name, std::string_view list);

  std::string_view name() const { return name_; }
  // Empty for a value without a name.
  std::string_view nameOf(std::int32_t value) const;
  std::optional<std::int32_t> valueOf(std::string_view name) const;
  // In declared order.
  const std::vector<std::pair<std::string, std::int32_t>>& entries() const { return entries_; }

 private:
  std::string_view name_;
  std::vector<std::pair<std::string, std::int32_t>> entries_;
};

// An enum whose names are data: ENUM(Fuel, Wood = 1, Coal, Steam). Values are whole numbers.
#define ENUM(Name, ...)                                              \
  enum class Name : std::int32_t { __VA_ARGS__ };                    \
  [[maybe_unused]] inline const ::engine::EnumInfo& enumInfo(Name) { \
    static const ::engine::EnumInfo info(#Name, #__VA_ARGS__);       \
    return info;                                                     \
  }

template <class E>
concept DescribedEnum = std::is_enum_v<E> && requires(E e) { enumInfo(e); };

template <DescribedEnum E>
std::string_view nameOf(E value) {
  return enumInfo(value).nameOf(static_cast<std::int32_t>(value));
}
template <DescribedEnum E>
std::optional<E> fromName(std::string_view name) {
  const auto value = enumInfo(E{}).valueOf(name);
  return value ? std::optional(static_cast<E>(*value)) : std::nullopt;
}
template <DescribedEnum E>
std::vector<E> allOf() {
  std::vector<E> values;
  for (const auto& [name, value] : enumInfo(E{}).entries()) values.push_back(static_cast<E>(value));
  return values;
}

template <class T>
concept Described = requires { T::typeInfo(); };

// Records to JSON and back. Reading keeps what the JSON doesn't name, replaces lists, and throws at a wrong kind.
template <Described T, class J = Json>
J toJson(const T& record);
template <Described T>
std::string toJsonText(const T& record);  // on one line; the caller needs no JSON library
template <Described T>
void fromJson(const Json& json, T& record);
template <Described T>
T fromJson(const Json& json) {
  T record;
  fromJson(json, record);
  return record;
}

template <class T>
class TypeBuilder;

// Stands first in a class or struct.
#define DESCRIBED(Type)                                    \
 public:                                                   \
  static const ::engine::TypeInfo& typeInfo();             \
                                                           \
 private:                                                  \
  static void describe(::engine::TypeBuilder<Type>& type); \
  friend class ::engine::TypeBuilder<Type>;                \
                                                           \
 public:

// Stands in the source file. Base is void for a type without one.
#define DESCRIBE(Type, Base, ...)                          \
  void Type::describe(::engine::TypeBuilder<Type>& type) { \
    type.template base<Base>();                            \
    ENGINE_FOR_EACH(ENGINE_ADD_MEMBER, Type, __VA_ARGS__)  \
  }                                                        \
  REGISTER_TYPE(Type)

// For a type whose `describe` is written by hand, where a stored name differs from the member's or a field isn't saved.
#define REGISTER_TYPE(Type)                                                           \
  const ::engine::TypeInfo& Type::typeInfo() {                                        \
    static const ::engine::TypeInfo info = ::engine::TypeBuilder<Type>::build(#Type); \
    return info;                                                                      \
  }                                                                                   \
  [[maybe_unused]] static const bool ENGINE_JOIN(registered_, __COUNTER__) =          \
      ::engine::registerType(#Type, &Type::typeInfo);

bool registerType(std::string_view name, const TypeInfo& (*info)());

}

#include "engine/DescribeDetail.h"
