/*
 * Reads and writes resource names as JSON and sorts them into families. Kinds are recognised by
 * the text of their enum names, so renaming one can change its family, its text key and the
 * authored files that can name it.
 */
#include "records/DataTypeResource.h"

#include <nlohmann/json.hpp>

#include "engine/Numbers.h"

namespace {

bool startsWith(const DataTypeResource& type, std::string_view family) {
  return engine::nameOf(type.resType).starts_with(family);
}

DataTypeResource fromText(const std::string& text) {
  // "Gold" has no blank and gets id 0; "Evolution_Player 3" is cut into the kind and " 3".
  const auto blank = text.find(' ');
  const auto kind = engine::fromName<RES_type>(text.substr(0, blank));
  // A number that can't be read becomes INT32_MAX, which fails the range check below just as 40000
  // would, since an int16 ends at 32767.
  const auto id = blank == text.npos ? 0 : engine::readWhole(text.substr(blank)).value_or(INT32_MAX);
  if (!kind || !std::in_range<std::int16_t>(id)) throw engine::JsonError("\"" + text + "\" names no resource");
  return {*kind, static_cast<std::int16_t>(id)};
}

class ResourceValue final : public engine::detail::TypedValue<DataTypeResource> {
 public:
  // Takes the short text or an object. A member that the object leaves out keeps the value it had
  // before.
  void read(void* value, const engine::Json& json, engine::Reader& reader) const override {
    auto& type = *static_cast<DataTypeResource*>(value);
    if (json.is_string()) {
      type = fromText(json.get<std::string>());
      return;
    }
    if (!json.is_object()) throw engine::JsonError("must be a resource, but is " + engine::writeJson(json));
    for (const auto& [name, member] : json.items()) {
      if (name == "resType") {
        engine::valueType<RES_type>().read(&type.resType, member, reader);
      } else if (name == "id") {
        engine::valueType<std::int16_t>().read(&type.id, member, reader);
      } else {
        reader.unknownField(name);
      }
    }
  }
  void write(const void* value, engine::Json& json) const override {
    const auto& type = *static_cast<const DataTypeResource*>(value);
    // The kind is written as its number, so renumbering RES_type would change what written data
    // means.
    json = {{"resType", static_cast<int>(type.resType)}, {"id", type.id}};
  }
};

}

int DataTypeResource::SkinNumber() const {
  // "SkinCharPlayer_2" is split at "_" and its last piece gives 2.
  return IsSkinUnit(*this) ? engine::wholeOrZero(engine::fieldsOf(KindName(resType), '_').back()) : 0;
}

std::string KindName(RES_type type) {
  const auto name = engine::nameOf(type);
  return name.empty() ? std::to_string(static_cast<int>(type)) : std::string(name);
}

std::string DataTypeResource::GetKeyRes(const DataTypeResource& type) {
  auto key = KindName(type.resType);
  // The cast matters because std::tolower is undefined for negative char values.
  for (char& letter : key) letter = static_cast<char>(std::tolower(static_cast<unsigned char>(letter)));
  return key + "_" + std::to_string(type.id);
}

bool DataTypeResource::IsItem(const DataTypeResource& type) {
  return startsWith(type, "Item_");
}
bool DataTypeResource::IsChar(const DataTypeResource& type) {
  return startsWith(type, "Char_");
}
bool DataTypeResource::IsEvolution(const DataTypeResource& type) {
  return startsWith(type, "Evolution_");
}
bool DataTypeResource::IsSkinUnit(const DataTypeResource& type) {
  return startsWith(type, "SkinCharPlayer_");
}
bool DataTypeResource::IsRandomItem(const DataTypeResource& type) {
  // Has no "_" at the end, unlike the other families, so the bare name "RandomItem" matches too.
  return startsWith(type, "RandomItem");
}

template <>
const engine::ValueType& engine::valueType<DataTypeResource>() {
  // Built on the first call and shared by later ones; it holds no state of its own.
  static const ResourceValue type;
  return type;
}
