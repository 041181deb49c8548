/*
 * Reads, writes, copies and redirects values by descriptions of their types. TypeInfo walks over a
 * record's fields by name and offset and hands each one to its ValueType, which may in turn be a
 * list, a reference or another record. The Reader goes along, keeps the trail of names down to the
 * current value, and decides what happens to faults and references. Types register by name, and
 * loadRecord joins all this with the shared store of Content.
 */
#include "engine/Describe.h"

#include <charconv>
#include <cmath>
#include <limits>
#include <map>
#include <nlohmann/json.hpp>

#include "engine/Content.h"
#include "engine/Object.h"
#include "engine/Text.h"

namespace engine {

namespace {
using Registry = std::map<std::string_view, const TypeInfo& (*)(), std::less<>>;
// A static inside a function is made at its first use, so types can register while the globals of
// other files are still being set up.
Registry& registry() {
  static Registry types;
  return types;
}

[[noreturn]] void wrongKind(const Json& json, std::string_view expected) {
  std::string text = json.dump();
  // Keeps messages short: a text over 60 characters is cut to 57 and three dots.
  if (text.size() > 60) text = text.substr(0, 57) + "...";
  throw JsonError("expected " + std::string(expected) + ", found " + text);
}
}

// Stores the function and not its result, so a description isn't asked for before it is looked up.
// The name is kept as a view and must outlive the registry.
bool registerType(std::string_view name, const TypeInfo& (*info)()) {
  if (!registry().emplace(name, info).second) throw std::logic_error("two types are called " + std::string(name));
  return true;
}

const TypeInfo* TypeInfo::find(std::string_view name) {
  const auto found = registry().find(name);
  return found == registry().end() ? nullptr : &found->second();
}

// Asks for the description of each registered type, in name order.
std::vector<const TypeInfo*> TypeInfo::all() {
  std::vector<const TypeInfo*> types;
  for (const auto& [name, info] : registry()) types.push_back(&info());
  return types;
}

// The deleter holds this ValueType, which must therefore outlive the values it makes.
std::shared_ptr<void> ValueType::make() const {
  return {create(), [this](void* value) { destroy(value); }};
}

TypeInfo::TypeInfo() = default;
TypeInfo::TypeInfo(TypeInfo&&) = default;
TypeInfo::~TypeInfo() = default;

// Replaces the lists, so it must come before the type adds members of its own. Offsets are moved
// to count from the derived object: a field at 8 in a base that lies at 16 is found at 24.
void TypeInfo::inherit(const TypeInfo& from, std::size_t offset) {
  base = &from;
  fields = from.fields;
  operations = from.operations;
  for (Field& field : fields) field.offset += offset;
  for (Operation& operation : operations) operation.offset += offset;
}

void TypeInfo::add(const Field& field) {
  fields.push_back(field);
}

void TypeInfo::add(Operation operation) {
  operations.push_back(std::move(operation));
}

// The last member of a name counts, because a derived type may describe a member of its base again.
const Field* TypeInfo::field(std::string_view name) const {
  const auto found = std::find_if(fields.rbegin(), fields.rend(), [&](const Field& f) { return f.name == name; });
  return found == fields.rend() ? nullptr : &*found;
}

const Operation* TypeInfo::operation(std::string_view name) const {
  const auto found =
      std::find_if(operations.rbegin(), operations.rend(), [&](const Operation& o) { return o.name == name; });
  return found == operations.rend() ? nullptr : &*found;
}

// Compares addresses, so it relies on a single TypeInfo for a type.
bool TypeInfo::isA(const TypeInfo& other) const {
  for (const TypeInfo* type = this; type; type = type->base) {
    if (type == &other) return true;
  }
  return false;
}

// Changes how fields that are already described get written, inherited ones included. A name that
// isn't described yet throws.
void TypeInfo::mark(std::initializer_list<std::string_view> fieldNames, Field::Written written) {
  for (const std::string_view fieldName : fieldNames) {
    const auto found = std::ranges::find(fields, fieldName, &Field::name);
    if (found == fields.end()) throw std::logic_error(std::string(name) + " has no field " + std::string(fieldName));
    found->written = written;
  }
}

// Fields that the JSON doesn't name keep their values, and null as a whole changes nothing.
void TypeInfo::read(void* owner, const Json& json, Reader& reader) const {
  if (json.is_null()) return;
  if (!json.is_object()) wrongKind(json, "a record");
  for (const auto& [key, value] : json.items()) {
    const Field* target = field(key);
    if (!target) {
      reader.unknownField(key);
      continue;
    }
    // Skipped without a report: such a key is known, but its value isn't taken from the JSON.
    if (target->readOnly) continue;
    reader.trail.push_back(key);
    try {
      target->type->read(static_cast<char*>(owner) + target->offset, value, reader);
    } catch (...) {
      // The reader decides: if fieldFailed returns, the next field is read; if it throws, the step
      // stays on the trail, and so the place of the fault is still known further up.
      reader.fieldFailed();
    }
    reader.trail.pop_back();
  }
}

void TypeInfo::write(const void* owner, Json& json) const {
  json = Json::object();
  for (const Field& f : fields) {
    if (f.written == Field::Written::Never) continue;
    const void* const value = static_cast<const char*>(owner) + f.offset;
    Json& member = json[std::string(f.name)];
    // A computed field makes its JSON itself; it need not have a type.
    if (f.compute) {
      f.compute(value, member);
    } else {
      f.type->write(value, member);
    }
    // empty() covers null, [] and {}, but it is false for a text of no length, which is why that
    // is compared separately.
    if (f.written == Field::Written::NullWhenEmpty && (member.empty() || member == "")) member = nullptr;
  }
}

void TypeInfo::copy(void* to, const void* from) const {
  for (const Field& f : fields) {
    // Computed fields without a type have nothing to assign and are passed over.
    if (f.type) f.type->assign(static_cast<char*>(to) + f.offset, static_cast<const char*>(from) + f.offset);
  }
}

// To be called on a copy: its references still point at the template's objects, and each type that
// can hold some turns them to their copies.
void TypeInfo::follow(void* owner, const Copies& copies) const {
  for (const Field& f : fields) {
    if (f.type && f.type->refers()) f.type->follow(static_cast<char*>(owner) + f.offset, copies);
  }
}

// Plain JSON has no objects around it to which a name could lead, so a reader for templates has to
// override this.
void Reader::refer(const std::string& text, std::function<void(Handled*)>) {
  throw JsonError("a reference (\"" + text + "\") can only stand in a template");
}

// A list such as "Wood = 1, Coal, Steam": a value that isn't given is one more than the last.
EnumInfo::EnumInfo(std::string_view name, std::string_view list) : name_(name) {
  // "A = 5, B, C = 1, D" gives 5, 6, 1 and 2. Numbering starts at 0 when the first has no value.
  std::int32_t next = 0;
  while (!list.empty()) {
    const auto comma = list.find(',');
    const std::string_view item = trimmed(list.substr(0, comma));
    list = comma == list.npos ? std::string_view{} : list.substr(comma + 1);
    // A comma at the end leaves an empty item, which is passed over without using up a number.
    if (item.empty()) continue;
    const auto equals = item.find('=');
    if (equals != item.npos)
      next = static_cast<std::int32_t>(std::stoll(std::string(item.substr(equals + 1)), nullptr, 0));
    entries_.emplace_back(trimmed(item.substr(0, equals)), next++);
  }
}

// When two names share a value, the one listed first is given. An unknown value gives an empty
// name.
std::string_view EnumInfo::nameOf(std::int32_t value) const {
  for (const auto& [name, known] : entries_) {
    if (known == value) return name;
  }
  return {};
}

std::optional<std::int32_t> EnumInfo::valueOf(std::string_view name) const {
  for (const auto& [known, value] : entries_) {
    if (known == name) return value;
  }
  return std::nullopt;
}

Json recordToJson(const void* record, const TypeInfo& type) {
  Json json;
  type.write(record, json);
  return json;
}

std::string recordToJsonText(const void* record, const TypeInfo& type) {
  return writeJson(recordToJson(record, type));
}

// Names the place in its error: the type, then the steps still on the trail, such as
// "Save.tanks.2.level". Fields read before the fault keep their new values.
void recordFromJson(void* record, const TypeInfo& type, const Json& json) {
  Reader reader;
  try {
    type.read(record, json, reader);
  } catch (const std::exception& error) {
    std::string place(type.name);
    for (const std::string& step : reader.trail) place += "." + step;
    throw JsonError(place + ": " + error.what());
  }
}

namespace detail {

double readNumber(const Json& json) {
  if (!json.is_number()) wrongKind(json, "a number");
  return json.get<double>();
}

// Takes whole numbers written as 3 or as 3.0. A number such as 3.5, or one that its branch finds
// out of range, falls through to the error at the end.
std::int64_t readWhole(const Json& json, std::int64_t lowest, std::uint64_t highest) {
  // Asked first, because the library also counts unsigned numbers as integers.
  if (json.is_number_unsigned()) {
    const auto value = json.get<std::uint64_t>();
    if (value <= highest) return static_cast<std::int64_t>(value);
  } else if (json.is_number_integer()) {
    const auto value = json.get<std::int64_t>();
    if (value >= lowest) return value;
  } else if (json.is_number_float()) {
    const double value = json.get<double>();
    if (value == std::trunc(value) && value >= static_cast<double>(lowest) && value <= static_cast<double>(highest)) {
      return static_cast<std::int64_t>(value);
    }
  }
  wrongKind(json, "a whole number from " + std::to_string(lowest) + " to " + std::to_string(highest));
}

bool readFlag(const Json& json) {
  if (!json.is_boolean()) wrongKind(json, "true or false");
  return json.get<bool>();
}

std::string readText(const Json& json) {
  if (!json.is_string()) wrongKind(json, "a text");
  return json.get<std::string>();
}

void writeNumber(Json& json, double value) {
  json = value;
}
void writeFloat(Json& json, float value) {
  // Goes through the shortest text that stands for the float, so 0.1f is stored as 0.1 and not as
  // 0.10000000149. JSON has no infinity or NaN; they become 0.
  char text[48];
  const auto end = std::to_chars(text, text + sizeof text, value).ptr;
  json = std::isfinite(value) ? std::strtod(std::string(text, end).c_str(), nullptr) : 0.0;
}
void writeWhole(Json& json, std::int64_t value) {
  json = value;
}
void writeUnsigned(Json& json, std::uint64_t value) {
  json = value;
}
void writeFlag(Json& json, bool value) {
  json = value;
}
void writeText(Json& json, std::string_view value) {
  json = value;
}
void writeNothing(Json& json) {
  json = nullptr;
}
void writeEmptyObject(Json& json) {
  json = Json::object();
}
bool isNothing(const Json& json) {
  return json.is_null();
}
bool isText(const Json& json) {
  return json.is_string();
}

// Saved files hold numbers, authored ones names.
std::int32_t readEnum(const Json& json, const EnumInfo& info) {
  // A number need only fit in 32 bits; it isn't compared with the listed values. A name must be in
  // the list.
  if (!json.is_string()) {
    return static_cast<std::int32_t>(
        readWhole(json, std::numeric_limits<std::int32_t>::min(), std::numeric_limits<std::int32_t>::max()));
  }
  const auto value = info.valueOf(json.get_ref<const std::string&>());
  if (!value) wrongKind(json, "a name of " + std::string(info.name()));
  return *value;
}

void RefKind::read(void* value, const Json& json, Reader& reader) const {
  if (isNothing(json)) return pointAtOrInto(value, nullptr);
  // The target may be found later, and the callback holds the bare address of the reference, so
  // the value mustn't move until then.
  reader.refer(readText(json), [this, value](Handled* found) { pointAtOrInto(value, found); });
}

void RefKind::follow(void* value, const Copies& copies) const {
  // A template's objects run no callbacks, but references to them are valid.
  if (const Handled* target = targetOf(value)) pointAtOrInto(value, copies.copyOf(const_cast<Handled*>(target)));
}

// Tries the target itself first. If the reference wants another type and the target is an object,
// it takes the first living component that fits, so an authored reference can name the object and
// mean its component.
void RefKind::pointAtOrInto(void* ref, Handled* target) const {
  if (point(ref, target)) return;
  if (const auto* object = dynamic_cast<Object*>(target)) {
    for (Component* component : object->components()) {
      if (component->alive() && point(ref, component)) return;
    }
  }
  throw std::runtime_error("the reference names something of another type");
}

void ListKind::read(void* value, const Json& json, Reader& reader) const {
  if (json.is_null()) return renew(value, 0);
  if (!json.is_array()) wrongKind(json, "a list");
  // The list gets its full size before the first element is read, because references in the
  // elements may keep their addresses until the targets are known.
  renew(value, json.size());
  for (std::size_t i = 0; i < json.size(); ++i) {
    reader.trail.push_back(std::to_string(i));
    try {
      elementType().read(element(value, i), json[i], reader);
    } catch (...) {
      // If the reader lets the fault pass, this element stays in the list, so the ones after it
      // keep their places.
      reader.fieldFailed();
    }
    reader.trail.pop_back();
  }
}

void ListKind::write(const void* value, Json& json) const {
  json = Json::array();
  for (std::size_t i = 0; i < size(value); ++i) {
    // The cast is needed because element() takes a list that can be changed; the elements are only
    // read here.
    elementType().write(element(const_cast<void*>(value), i), json.emplace_back());
  }
}

void ListKind::follow(void* value, const Copies& copies) const {
  // Saves the walk over lists whose elements can't hold references.
  if (!refers()) return;
  for (std::size_t i = 0; i < size(value); ++i) elementType().follow(element(value, i), copies);
}

// Leaves storing to `entry`, which gets key and value while the key is on the trail. Null calls it
// for nothing, so the caller's map stays as it was.
void readMap(const Json& json, Reader& reader, const std::function<void(const std::string&, const Json&)>& entry) {
  if (json.is_null()) return;
  if (!json.is_object()) wrongKind(json, "a map");
  for (const auto& [key, value] : json.items()) {
    reader.trail.push_back(key);
    entry(key, value);
    reader.trail.pop_back();
  }
}

Json& addMember(Json& json, std::string_view name) {
  return json[std::string(name)];
}

// All who ask for one path share one record, so a change to it is seen by all of them. Without a
// readable file the answer is null, and the next request tries again.
std::shared_ptr<void> loadRecord(std::string_view path, const ValueType& type) {
  return Content::shared(path, [&]() -> std::shared_ptr<void> {
    const auto json = Content::json(path);
    if (!json) return nullptr;
    const std::shared_ptr<void> record = type.make();
    // Logs faults in fields instead of throwing, so a record with a faulty field is still kept,
    // with the rest filled in.
    Content::AuthoredReader reader{std::string(path)};
    type.read(record.get(), *json, reader);
    return record;
  });
}

}

namespace {
class Vec2Value final : public detail::TypedValue<Vec2> {
  void read(void* value, const Json& json, Reader&) const override {
    // Both numbers are read before the assignment, so a fault leaves the old vector whole.
    if (!json.is_array() || json.size() != 2) wrongKind(json, "[x, y]");
    *static_cast<Vec2*>(value) = {static_cast<float>(detail::readNumber(json[0])),
                                  static_cast<float>(detail::readNumber(json[1]))};
  }
  void write(const void* value, Json& json) const override {
    json = Json::array({nullptr, nullptr});
    detail::writeFloat(json[0], static_cast<const Vec2*>(value)->x);
    detail::writeFloat(json[1], static_cast<const Vec2*>(value)->y);
  }
};

// std::vector<bool> packs its elements into bits and has no address for one of them, so it can't
// be read through ListKind, which works with pointers to elements.
class FlagsValue final : public detail::TypedValue<std::vector<bool>> {
  void read(void* value, const Json& json, Reader&) const override {
    if (!json.is_array() && !json.is_null()) wrongKind(json, "a list");
    auto& flags = *static_cast<std::vector<bool>*>(value);
    flags.clear();
    // A loop over null has no rounds, so null gives an empty list.
    for (const Json& flag : json) flags.push_back(detail::readFlag(flag));
  }
  void write(const void* value, Json& json) const override { json = *static_cast<const std::vector<bool>*>(value); }
};

// Takes a text or a list of four numbers, but writes a text. Numbers in a list aren't limited to 0
// to 1, while writing clamps them, so a brighter colour doesn't survive the way out and back.
class ColorValue final : public detail::TypedValue<Color> {
  void read(void* value, const Json& json, Reader&) const override {
    Color& color = *static_cast<Color*>(value);
    if (json.is_string()) {
      // A malformed text is no error here: fromText answers it with white.
      color = Color::fromText(json.get_ref<const std::string&>());
      return;
    }
    if (!json.is_array() || json.size() != 4) wrongKind(json, "a colour");
    float* const channels[] = {&color.r, &color.g, &color.b, &color.a};
    for (std::size_t i = 0; i < 4; ++i) *channels[i] = static_cast<float>(detail::readNumber(json[i]));
  }
  void write(const void* value, Json& json) const override { json = static_cast<const Color*>(value)->toText(); }
};
}

template <>
const ValueType& valueType<Vec2>() {
  // One instance for the whole program, made at the first request and never destroyed before exit,
  // so pointers to it can be kept.
  static const Vec2Value type;
  return type;
}
template <>
const ValueType& valueType<Color>() {
  static const ColorValue type;
  return type;
}
template <>
const ValueType& valueType<std::vector<bool>>() {
  static const FlagsValue type;
  return type;
}

// Makes these common instances here, once, where the complete JSON type is known.
template const ValueType& valueType<bool>();
template const ValueType& valueType<int>();
template const ValueType& valueType<std::int64_t>();
template const ValueType& valueType<float>();
template const ValueType& valueType<std::string>();
template const ValueType& valueType<std::vector<int>>();
template const ValueType& valueType<std::vector<float>>();
template const ValueType& valueType<std::vector<std::string>>();

}
