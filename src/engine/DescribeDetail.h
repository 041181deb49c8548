// How Describe.h works. Nothing here is meant to be used directly. JSON itself is touched only in Describe.cpp, so that
// describing a type stays cheap to compile.
#pragma once

// Turns C++ types and class members into run-time descriptions that code without templates can
// use. valueType picks a ValueType class for a C++ type through ValueOf and keeps one static
// instance of it. TypeBuilder::build runs a type's describe, which passes each member pointer to
// add, and that stores a Field or Operation with its offset, its ValueTypes and a caller in a
// TypeInfo. Reading and writing then go from toJson or fromJson to the TypeInfo and on to the
// ValueTypes, where lists, maps, optionals and shared records hand their elements on to further
// ValueTypes.
#define ENGINE_JOIN(a, b) ENGINE_JOIN_(a, b)
// The second step lets arguments such as __COUNTER__ expand first. With ## applied directly, the
// pasted name would contain the word __COUNTER__ itself, and two registrations in one source file
// would clash.
#define ENGINE_JOIN_(a, b) a##b

#define ENGINE_ADD_MEMBER(Type, member) type.template add<&Type::member>(#member);

#define ENGINE_PARENS ()
// Each level scans its argument four times through the level below, so the innermost macro runs 4
// * 4 * 4 * 4 = 256 times. Each scan can release one more step of ENGINE_FOR_EACH, which bounds
// how many members a list may have.
#define ENGINE_EXPAND(...) ENGINE_EXPAND3(ENGINE_EXPAND3(ENGINE_EXPAND3(ENGINE_EXPAND3(__VA_ARGS__))))
#define ENGINE_EXPAND3(...) ENGINE_EXPAND2(ENGINE_EXPAND2(ENGINE_EXPAND2(ENGINE_EXPAND2(__VA_ARGS__))))
#define ENGINE_EXPAND2(...) ENGINE_EXPAND1(ENGINE_EXPAND1(ENGINE_EXPAND1(ENGINE_EXPAND1(__VA_ARGS__))))
#define ENGINE_EXPAND1(...) ENGINE_EXPAND0(ENGINE_EXPAND0(ENGINE_EXPAND0(ENGINE_EXPAND0(__VA_ARGS__))))
#define ENGINE_EXPAND0(...) __VA_ARGS__
#define ENGINE_FOR_EACH(macro, context, ...) \
  __VA_OPT__(ENGINE_EXPAND(ENGINE_FOR_EACH_STEP(macro, context, __VA_ARGS__)))
// Handles one argument and leaves a postponed call for the rest. For the members a, b it gives
// macro(context, a) followed by ENGINE_FOR_EACH_AGAIN () (macro, context, b), which the next scan
// turns into a step for b. __VA_OPT__ ends the chain when nothing is left.
#define ENGINE_FOR_EACH_STEP(macro, context, first, ...) \
  macro(context, first) __VA_OPT__(ENGINE_FOR_EACH_AGAIN ENGINE_PARENS(macro, context, __VA_ARGS__))
// A macro isn't expanded again inside its own expansion. Naming the step through this one, with
// its parentheses supplied late by ENGINE_PARENS, delays the call until a later scan, where it is
// allowed.
#define ENGINE_FOR_EACH_AGAIN() ENGINE_FOR_EACH_STEP

namespace engine {

namespace detail {

double readNumber(const Json& json);
// The limits differ in signedness so that one function can serve both std::int64_t, with its
// negative minimum, and std::uint64_t, with its larger maximum.
std::int64_t readWhole(const Json& json, std::int64_t lowest, std::uint64_t highest);
bool readFlag(const Json& json);
std::string readText(const Json& json);
void writeNumber(Json& json, double value);
void writeFloat(Json& json, float value);  // the shortest text that reads back as the same value
void writeWhole(Json& json, std::int64_t value);
void writeUnsigned(Json& json, std::uint64_t value);
void writeFlag(Json& json, bool value);
void writeText(Json& json, std::string_view value);
void writeNothing(Json& json);
void writeEmptyObject(Json& json);
bool isNothing(const Json& json);
bool isText(const Json& json);
std::int32_t readEnum(const Json& json, const EnumInfo& info);
// Hands each entry to a callback, so that the templates can go through a JSON object without
// needing the complete Json type.
void readMap(const Json& json, Reader& reader, const std::function<void(const std::string&, const Json&)>& entry);
Json& addMember(Json& json, std::string_view name);
// A record in a file of its own, shared by all who name it.
std::shared_ptr<void> loadRecord(std::string_view path, const ValueType& type);

// Supplies the operations that need the real T. Kind is the class to derive from, so RefKind or
// ListKind can stand between ValueType and this one. The void pointers carry no type, so they must
// point at a T.
template <class T, class Kind = ValueType>
class TypedValue : public Kind {
 public:
  void assign(void* to, const void* from) const override { *static_cast<T*>(to) = *static_cast<const T*>(from); }

 private:
  // The parentheses value-initialise, so a plain int or float starts at 0 and not at whatever was
  // in memory.
  void* create() const override { return new T(); }
  void destroy(void* value) const override { delete static_cast<T*>(value); }
};

// What all references share, so that it is compiled once and not for each type that is referred to.
class RefKind : public ValueType {
 public:
  void read(void* value, const Json& json, Reader& reader) const override;
  // A reference is written as null whatever it points at, so saved JSON doesn't tell its target.
  void write(const void*, Json& json) const override { writeNothing(json); }
  bool refers() const override { return true; }
  void follow(void* value, const Copies& copies) const override;

 private:
  virtual const Handled* targetOf(const void* ref) const = 0;
  // False when the target is of another type.
  virtual bool point(void* ref, Handled* target) const = 0;
  // Points at the target, or else at the first of its components that fits. Throws when none does.
  void pointAtOrInto(void* ref, Handled* target) const;
};

// What all lists share, for the same reason.
class ListKind : public ValueType {
 public:
  void read(void* value, const Json& json, Reader& reader) const override;
  void write(const void* value, Json& json) const override;
  bool refers() const override { return elementType().refers(); }
  void follow(void* value, const Copies& copies) const override;

 private:
  virtual const ValueType& elementType() const = 0;
  virtual std::size_t size(const void* list) const = 0;
  virtual void* element(void* list, std::size_t index) const = 0;
  // The list begins anew with so many elements. One of fixed length stays as it is.
  virtual void renew(void* list, std::size_t size) const = 0;
};

// Handles flags, numbers, enums and texts. The order of the cases matters, as bool also counts as
// an integral and an unsigned type and would otherwise be treated as a number.
template <class T>
class BasicValue final : public TypedValue<T> {
 public:
  void read(void* value, const Json& json, Reader&) const override {
    T& target = *static_cast<T*>(value);
    if constexpr (std::is_same_v<T, bool>) {
      target = readFlag(json);
    } else if constexpr (std::is_integral_v<T>) {
      // The limits of T go along with the JSON, so a std::uint8_t passes 0 and 255 and a
      // std::int8_t passes -128 and 127.
      target = static_cast<T>(readWhole(json, std::numeric_limits<T>::min(), std::numeric_limits<T>::max()));
    } else if constexpr (std::is_floating_point_v<T>) {
      target = static_cast<T>(readNumber(json));
    } else if constexpr (std::is_enum_v<T>) {
      target = static_cast<T>(readEnum(json, enumInfo(T{})));
    } else {
      // Null stands for an empty text here, which fits fields that are written as null when empty.
      target = isNothing(json) ? T{} : readText(json);
    }
  }
  void write(const void* value, Json& json) const override {
    const T& source = *static_cast<const T*>(value);
    if constexpr (std::is_same_v<T, bool>) {
      writeFlag(json, source);
    } else if constexpr (std::is_unsigned_v<T>) {
      writeUnsigned(json, source);
    } else if constexpr (std::is_integral_v<T>) {
      writeWhole(json, source);
    } else if constexpr (std::is_same_v<T, float>) {
      // Widening to double first would show digits that the float never had: 0.1f would become
      // 0.10000000149011612.
      writeFloat(json, source);
    } else if constexpr (std::is_floating_point_v<T>) {
      writeNumber(json, source);
    } else if constexpr (std::is_enum_v<T>) {
      // An enum value is written as its number, while MapValue writes enum keys by name.
      writeWhole(json, static_cast<std::int32_t>(source));
    } else {
      writeText(json, source);
    }
  }
};

template <class T>
class RecordValue final : public TypedValue<T> {
 public:
  void read(void* value, const Json& json, Reader& reader) const override { T::typeInfo().read(value, json, reader); }
  void write(const void* value, Json& json) const override { T::typeInfo().write(value, json); }
  bool refers() const override {
    for (const Field& f : T::typeInfo().fields) {
      // A computed property has no ValueType, so the null check must come before the type is
      // asked.
      if (f.type && f.type != this && f.type->refers()) return true;
    }
    return false;
  }
  void follow(void* value, const Copies& copies) const override { T::typeInfo().follow(value, copies); }
};

template <class T>
class RefValue final : public TypedValue<Ref<T>, RefKind> {
  // dynamic_cast also finds the Handled part when T is an interface that doesn't derive from
  // Handled itself, as long as T is polymorphic.
  const Handled* targetOf(const void* ref) const override {
    return dynamic_cast<const Handled*>(static_cast<const Ref<T>*>(ref)->get());
  }
  // A null target is accepted and empties the reference. A target of the wrong type returns false
  // and leaves the reference as it was, so the caller can go on to try another.
  bool point(void* ref, Handled* target) const override {
    T* const fitting = dynamic_cast<T*>(target);
    if (fitting || !target) *static_cast<Ref<T>*>(ref) = fitting;
    return fitting || !target;
  }
};

// Null empties the pointer. A type with a static load gets the text as a path. For others, a text
// names a record file shared through loadRecord, and anything else is read in place into a new
// record. Assigning copies the pointer, so both holders then share one record.
template <class T>
class SharedValue final : public TypedValue<std::shared_ptr<T>> {
 public:
  void read(void* value, const Json& json, Reader& reader) const override {
    auto& target = *static_cast<std::shared_ptr<T>*>(value);
    if (isNothing(json)) {
      target.reset();
    } else if constexpr (requires(std::string_view path) { T::load(path); }) {
      target = T::load(readText(json));
    } else {
      // T may be const, as in std::shared_ptr<const Recipe>. The record is made and filled as the
      // plain type, and the cast below adds the const again.
      const ValueType& type = valueType<std::remove_const_t<T>>();
      const std::shared_ptr<void> record = isText(json) ? loadRecord(readText(json), type) : type.make();
      if (!isText(json)) type.read(record.get(), json, reader);
      // The pointer changes after the read has finished, so if reading throws, the former record
      // stays in place.
      target = std::static_pointer_cast<T>(record);
    }
  }
  void write(const void* value, Json& json) const override {
    const auto& source = *static_cast<const std::shared_ptr<T>*>(value);
    if constexpr (requires(std::string_view path) { T::load(path); }) {
      // The pointer doesn't tell which path it was loaded from, so null is written.
      writeNothing(json);
    } else if (source) {
      // The whole record is written, even one that came from a file of its own. Reading that JSON
      // back makes a separate record and no longer shares the file's.
      valueType<std::remove_const_t<T>>().write(source.get(), json);
    } else {
      writeNothing(json);
    }
  }
};

template <class List>
class ListValue final : public TypedValue<List, ListKind> {
  const ValueType& elementType() const override { return valueType<typename List::value_type>(); }
  std::size_t size(const void* list) const override { return static_cast<const List*>(list)->size(); }
  void* element(void* list, std::size_t index) const override { return &static_cast<List*>(list)->at(index); }
  void renew([[maybe_unused]] void* list, [[maybe_unused]] std::size_t size) const override {
    // std::array has no clear, so it keeps its length and elements. A vector is replaced by one
    // with size fresh elements. The parentheses matter: std::vector<int>(3) is three zeros, while
    // braces would make a list holding the single number 3.
    if constexpr (requires(List growing) { growing.clear(); }) *static_cast<List*>(list) = List(size);
  }
};

template <class T>
class OptionalValue final : public TypedValue<std::optional<T>> {
 public:
  void read(void* value, const Json& json, Reader& reader) const override {
    auto& target = *static_cast<std::optional<T>*>(value);
    if (isNothing(json)) {
      target.reset();
    } else {
      // emplace starts from a new T, so fields that the JSON doesn't name get their defaults and
      // not the values held before.
      valueType<T>().read(&target.emplace(), json, reader);
    }
  }
  void write(const void* value, Json& json) const override {
    const auto& source = *static_cast<const std::optional<T>*>(value);
    if (source) {
      valueType<T>().write(&*source, json);
    } else {
      writeNothing(json);
    }
  }
};

// Keys are texts, or enums by name, or whole numbers.
template <class Key, class T>
class MapValue final : public TypedValue<OrderedMap<Key, T>> {
 public:
  void read(void* value, const Json& json, Reader& reader) const override {
    auto& map = *static_cast<OrderedMap<Key, T>*>(value);
    // Entries that were there before are dropped, so the map ends up with the JSON's keys and not
    // a mixture of both.
    map.clear();
    readMap(json, reader, [&](const std::string& key, const Json& element) {
      valueType<T>().read(&map[keyFrom(key)], element, reader);
    });
  }
  void write(const void* value, Json& json) const override {
    // Comes before the loop so that an empty map becomes an empty object too.
    writeEmptyObject(json);
    for (const auto& [key, element] : *static_cast<const OrderedMap<Key, T>*>(value)) {
      valueType<T>().write(&element, addMember(json, keyText(key)));
    }
  }

 private:
  static Key keyFrom(const std::string& text) {
    if constexpr (std::is_enum_v<Key>) {
      // Names are tried before numbers. With ENUM(Fuel, Wood = 1, Coal, Steam), both "Coal" and
      // "2" give Fuel::Coal. A text that is neither a name nor a number makes std::stoi throw.
      if (const auto named = fromName<Key>(text)) return *named;
      return static_cast<Key>(std::stoi(text));
    } else if constexpr (std::is_integral_v<Key>) {
      return static_cast<Key>(std::stoll(text));
    } else {
      return text;
    }
  }
  static std::string keyText(const Key& key) {
    if constexpr (std::is_enum_v<Key>) {
      const std::string_view name = nameOf(key);
      // A value without a name is stored as its number, such as "7", which keyFrom can read back.
      return name.empty() ? std::to_string(static_cast<std::int32_t>(key)) : std::string(name);
    } else if constexpr (std::is_integral_v<Key>) {
      return std::to_string(key);
    } else {
      return key;
    }
  }
};

// Chooses the ValueType class for T. Types without a specialisation below are records if they have
// typeInfo, and basic values if not. std::conditional_t merely names both classes, so the one not
// chosen is never instantiated.
template <class T>
struct ValueOf {
  using Type = std::conditional_t<Described<T>, RecordValue<T>, BasicValue<T>>;
};
template <class T>
struct ValueOf<Ref<T>> {
  using Type = RefValue<T>;
};
template <class T>
struct ValueOf<std::shared_ptr<T>> {
  using Type = SharedValue<T>;
};
template <class T>
struct ValueOf<std::vector<T>> {
  using Type = ListValue<std::vector<T>>;
};
template <class T, std::size_t N>
struct ValueOf<std::array<T, N>> {
  using Type = ListValue<std::array<T, N>>;
};
template <class T>
struct ValueOf<std::optional<T>> {
  using Type = OptionalValue<T>;
};
template <class Key, class T>
struct ValueOf<OrderedMap<Key, T>> {
  using Type = MapValue<Key, T>;
};

template <class M>
struct Member;
// A pointer to a method also has the form T C::*, with a function type as T. The requirement keeps
// methods out of this case and leaves them to the next one.
template <class C, class T>
  requires(!std::is_function_v<T>)
struct Member<T C::*> {
  static constexpr bool isField = true;
  using Type = T;
  using Owner = C;
};
template <class C, class R, class... A>
struct Member<R (C::*)(A...)> {
  static constexpr bool isField = false;
  // Casts each argument pointer to the parameter's type without const or reference and calls the
  // method. The caller must pass one pointer for each parameter, in order and of exactly that
  // type. What the method returns is dropped.
  template <auto M, std::size_t... I>
  static void call(void* owner, void** arguments, std::index_sequence<I...>) {
    (static_cast<C*>(owner)->*M)(*static_cast<std::remove_cvref_t<A>*>(arguments[I])...);
  }
  template <auto M>
  static Operation operation(std::string_view name) {
    // The offset starts at 0 and is set by TypeBuilder::add. As call casts the owner straight to
    // C, the pointer passed in must already be moved to the C part of the object.
    return {name, 0, {&valueType<std::remove_cvref_t<A>>()...}, [](void* owner, void** arguments) {
              call<M>(owner, arguments, std::index_sequence_for<A...>{});
            }};
  }
  using Owner = C;
};
// A const method is described just like any other, since M itself still carries the const.
template <class C, class R, class... A>
struct Member<R (C::*)(A...) const> : Member<R (C::*)(A...)> {};

// Where a field lies within its type. A pointer to a field is that very number, so no object is needed to measure it.
template <class T, class Value>
std::size_t offsetOf(Value T::* field) {
  // std::bit_cast compiles only if both sides have the same size, so a platform with member
  // pointers of another size stops here at compile time.
  return std::bit_cast<std::size_t>(field);
}

// Where a base lies within a derived type: there, where the derived type finds a field at the base's very beginning.
template <class T, class Base>
std::size_t baseOffset() {
  // Converting the member pointer from Base to T makes the compiler add the base's position. If
  // Base lies 16 bytes into T, the 0 becomes 16; if Base is T itself, it stays 0. A virtual base
  // has no such conversion and doesn't compile.
  return offsetOf<T, char>(std::bit_cast<char Base::*>(std::size_t{0}));
}

}

template <class T>
const ValueType& valueType() {
  // One instance for each type, alive until the program ends, so Fields can keep its address and
  // compare types by pointer. Its constructor looks nothing up, so a record may hold a list of its
  // own type without typeInfo being entered again while it is still being built.
  static const typename detail::ValueOf<T>::Type type;
  return type;
}
// These specialisations must be declared before their first use, or the general template would be
// instantiated for the type instead.
template <>
const ValueType& valueType<Vec2>();  // [x, y]
template <>
const ValueType& valueType<Color>();  // "#RRGGBB", "#RRGGBBAA" or [r, g, b, a]
template <>
const ValueType& valueType<std::vector<bool>>();  // its elements have no address

// The most common ones are compiled once, in Describe.cpp.
extern template const ValueType& valueType<bool>();
extern template const ValueType& valueType<int>();
extern template const ValueType& valueType<std::int64_t>();
extern template const ValueType& valueType<float>();
extern template const ValueType& valueType<std::string>();
extern template const ValueType& valueType<std::vector<int>>();
extern template const ValueType& valueType<std::vector<float>>();
extern template const ValueType& valueType<std::vector<std::string>>();

// Collects the description of T while T::describe runs. The base has to be named before the
// members, since a TypeInfo keeps the base's fields and operations first.
template <class T>
class TypeBuilder {
 public:
  template <class Base>
  void base() {
    if constexpr (!std::is_void_v<Base>) info_.inherit(Base::typeInfo(), detail::baseOffset<T, Base>());
  }

  // A field, or an operation that can be called by name.
  template <auto M>
  void add(std::string_view name) {
    using Member = detail::Member<decltype(M)>;
    using Owner = typename Member::Owner;
    // The member pointer belongs to the class that declares the member, which may be a base of T.
    // A field at 8 in a base that lies at 16 gets the offset 24.
    const std::size_t offset = detail::baseOffset<T, Owner>();
    if constexpr (Member::isField) {
      info_.add(Field{name, offset + detail::offsetOf(M), &valueType<typename Member::Type>()});
    } else {
      Operation operation = Member::template operation<M>(name);
      operation.offset = offset;
      info_.add(std::move(operation));
    }
  }

  // A value that is worked out: written, never read.
  template <auto Getter>
  void property(std::string_view name) {
    // There is no stored value to point at, so the offset is 0 and the type null. The function
    // casts the owner to T and writes what the getter returns.
    info_.add(Field{name, 0, nullptr, true, [](const void* owner, Json& json) {
                      const auto value = (static_cast<const T*>(owner)->*Getter)();
                      valueType<std::remove_cvref_t<decltype(value)>>().write(&value, json);
                    }});
  }

  // Fields that templates and tables may fill, and that are never saved or sent.
  void onlyAuthored(std::initializer_list<std::string_view> names) { info_.mark(names, Field::Written::Never); }
  // Texts and lists that a server expects as null while there is nothing in them.
  void nullWhenEmpty(std::initializer_list<std::string_view> names) {
    info_.mark(names, Field::Written::NullWhenEmpty);
  }

  // Runs describe and then fills in what only components have, recognised by callbacksOf. The name
  // is kept as a view, so its text must outlive the TypeInfo, as the literal from REGISTER_TYPE
  // does.
  static TypeInfo build(std::string_view name) {
    TypeBuilder builder;
    builder.info_.name = name;
    T::describe(builder);
    if constexpr (requires { T::template callbacksOf<T>(); }) {
      builder.info_.callbacks = T::template callbacksOf<T>();
      // An abstract component, or one without a default constructor, leaves newComponent null, so
      // it must be checked before it is called.
      if constexpr (std::is_default_constructible_v<T> && !std::is_abstract_v<T>) {
        builder.info_.newComponent = []() -> Component* { return new T; };
      }
    }
    // TypeInfo declares a move constructor and so can't be copied. A member of a local object
    // isn't moved on return by itself, hence the explicit std::move.
    return std::move(builder.info_);
  }

 private:
  TypeInfo info_;
};

// The JSON type is complete only where a source file includes it, so it is named as a parameter.
Json recordToJson(const void* record, const TypeInfo& type);
std::string recordToJsonText(const void* record, const TypeInfo& type);
void recordFromJson(void* record, const TypeInfo& type, const Json& json);

template <Described T, class J>
J toJson(const T& record) {
  // The template adds just the address and the TypeInfo; the work is done by one ordinary function
  // that all record types share.
  return recordToJson(&record, T::typeInfo());
}
template <Described T>
std::string toJsonText(const T& record) {
  return recordToJsonText(&record, T::typeInfo());
}
template <Described T>
void fromJson(const Json& json, T& record) {
  recordFromJson(&record, T::typeInfo(), json);
}

}
