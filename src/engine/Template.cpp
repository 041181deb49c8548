/*
 * Reads trees of objects from JSON and keeps each as a Template for instantiate() to copy. load()
 * goes through Content::shared, whose callback fetches the JSON and hands it to a TemplateReader.
 * The reader makes each object from its include or from nothing, applies the fields beside it, and
 * descends into children the same way. References are only noted on the way and looked up once the
 * root is made; the filled components are told last. Includes call load() again, and the list of
 * templates being read turns a circle into an error.
 */
#include "engine/Template.h"

#include <nlohmann/json.hpp>

#include "engine/Layers.h"
#include "engine/Log.h"
#include "engine/PerRun.h"

namespace engine {

namespace {
// "Sprite#2": the second component of that type.
struct PartName {
  // Views the text given to the constructor, so that text must outlive the PartName.
  std::string_view type;
  int number = 1;

  // "NormalAttack#2" gives the type "NormalAttack" and the number 2. Without a "#" the type is the
  // whole text and the number stays 1. When no number follows the "#", std::stoi throws.
  explicit PartName(std::string_view text) : type(text.substr(0, text.find('#'))) {
    if (type.size() < text.size()) number = std::stoi(std::string(text.substr(type.size() + 1)));
  }
};

// Only a component of exactly this type lowers the count: for "Sprite#2" the first Sprite takes it
// from 2 to 1, the second takes it to 0 and is returned. Null if there are fewer.
Component* findPart(Object& object, const PartName& part) {
  int left = part.number;
  for (Component* component : object.components()) {
    if (component->type().name == part.type && --left == 0) return component;
  }
  return nullptr;
}

// Builds a tree from a file. References are looked up when the whole tree stands.
class TemplateReader final : public Content::AuthoredReader {
 public:
  explicit TemplateReader(std::string file) : AuthoredReader(std::move(file)) {}

  // The order matters: a reference may name an object that stands later in the file, so none is
  // looked up before make() returns, and onFilled() runs after the references have been resolved.
  Object* read(const Json& json) {
    root_ = make(json, nullptr);
    for (const Reference& reference : references_) resolve(reference);
    for (const auto& [component, place] : filled_) {
      // A later "change" or "remove" may have taken away a component noted earlier.
      if (!component) continue;
      trail = place;
      try {
        component->onFilled();
      } catch (...) {
        fieldFailed();
      }
    }
    return root_;
  }

  // Called while fields are read. Keeps the current object, from which the path will start, and
  // the trail, because both have moved on when resolve() runs.
  void refer(const std::string& text, std::function<void(Handled*)> set) override {
    references_.push_back({text, object_, std::move(set), trail});
  }

 private:
  struct Reference {
    std::string text;
    Object* from;
    std::function<void(Handled*)> set;
    std::vector<std::string> trail;
  };

  // `parent` is null only for the root. The include comes first, so that the fields beside it
  // override what it brought.
  Object* make(const Json& json, Object* parent) {
    Object* object = included(json, parent);
    if (!object) {
      object = new Object;
      if (parent) World::adoptInert(*object, *parent);
    }
    apply(*object, json);
    return object;
  }

  Object* included(const Json& json, Object* parent) {
    const auto include = json.find("include");
    if (include == json.end()) return nullptr;
    try {
      const std::string path = detail::readText(*include);
      if (const TemplateRef original = Template::load(path)) return World::copyInert(original->root(), parent);
      report("there is no template \"" + path + "\" to include");
    } catch (...) {
      fieldFailed();
    }
    return nullptr;
  }

  void apply(Object& object, const Json& json) {
    // refer() takes object_ as its starting point while fields are applied. Children come through
    // here too, so the outer object has to be put back before its remaining fields are read.
    Object* const outer = std::exchange(object_, &object);
    for (const auto& [key, value] : json.items()) {
      trail.push_back(key);
      try {
        applyField(object, key, value);
      } catch (...) {
        fieldFailed();
      }
      trail.pop_back();
    }
    object_ = outer;
  }

  void applyField(Object& object, const std::string& key, const Json& value) {
    const auto number = [&] { return static_cast<float>(detail::readNumber(value)); };
    const auto vector = [&] {
      Vec2 v;
      valueType<Vec2>().read(&v, value, *this);
      return v;
    };
    if (key == "include") return;
    if (key == "name") {
      object.name = detail::readText(value);
    } else if (key == "tag") {
      object.tag = detail::readText(value);
    } else if (key == "layer") {
      object.setLayer(Layers::named(detail::readText(value)));
    } else if (key == "active") {
      object.setActive(detail::readFlag(value));
    } else if (key == "outlivesScene") {
      if (detail::readFlag(value)) object.outliveScene();
    } else if (key == "position") {
      object.setLocalPosition(vector());
    } else if (key == "z") {
      object.setLocalZ(number());
    } else if (key == "rotation") {
      object.setLocalRotation(number());
    } else if (key == "scale") {
      object.setLocalScale(value.is_number() ? Vec2{number(), number()} : vector());
    } else if (key == "components") {
      for (const auto& [type, fields] : value.items()) applyComponent(object, type, fields);
    } else if (key == "children") {
      for (const Json& child : value) {
        trail.push_back(child.value("name", child.value("include", "?")));
        make(child, &object);
        trail.pop_back();
      }
    } else if (key == "change") {
      for (const auto& [path, fields] : value.items()) {
        trail.push_back(path);
        change(path, object, fields);
        trail.pop_back();
      }
    } else if (key == "remove") {
      for (const Json& path : value) find(path.get<std::string>(), object).destroy();
    } else {
      unknownField(key);
    }
  }

  // "Hull/Barrel" is an object, "Hull/Barrel:Sprite" one of its components.
  void change(const std::string& path, Object& from, const Json& fields) {
    // In ":Sprite" the path before the colon is empty, which find() takes for `from` itself.
    const std::size_t colon = path.find(':');
    Object& object = find(path.substr(0, colon), from);
    if (colon == std::string::npos) return apply(object, fields);
    Object* const outer = std::exchange(object_, &object);
    applyComponent(object, path.substr(colon + 1), fields);
    object_ = outer;
  }

  // The name picks a component that is there, or adds one of that type. The value then decides: a
  // text turns it into another type, a boolean switches it on or off, anything else is read as its
  // fields.
  void applyComponent(Object& object, const std::string& name, const Json& fields) {
    trail.push_back(name);
    const PartName part(name);
    Component* component = findPart(object, part);
    if (!component) {
      if (!TypeInfo::find(part.type)) {
        report("there is no such component type");
        trail.pop_back();
        return;
      }
      component = &object.add(part.type);
    }
    if (fields.is_string()) {
      component = &specialise(*component, fields.get<std::string>());
    } else if (fields.is_boolean()) {
      component->switchOn(fields.get<bool>());  // "Sprite": false is one that is switched off
    } else {
      // Field offsets count from the start of the complete object, which dynamic_cast<void*> finds
      // whatever base the pointer has.
      component->type().read(dynamic_cast<void*>(component), fields, *this);
    }
    filled_.emplace_back(component, trail);
    trail.pop_back();
  }

  // A component of a related type takes its place, with all that the include has said about their common fields.
  static Component& specialise(Component& general, const std::string& name) {
    const TypeInfo* const type = TypeInfo::find(name);
    if (!type) throw JsonError("there is no component type " + name);
    Object& object = general.object();
    Component& special = object.add(*type);
    for (const Field& field : general.type().fields) {
      const Field* const same = type->field(field.name);
      // A field is copied only if both types have it by name with the same value type; otherwise
      // the new component keeps its own value. The old one is removed after the loop, which still
      // reads from it.
      if (field.readOnly || !same || same->type != field.type) continue;
      field.type->assign(static_cast<char*>(dynamic_cast<void*>(&special)) + same->offset,
                         static_cast<const char*>(dynamic_cast<const void*>(&general)) + field.offset);
    }
    object.remove(general);
    return special;
  }

  void resolve(const Reference& reference) {
    trail = reference.trail;
    try {
      const std::size_t colon = reference.text.find(':');
      Object& object = find(reference.text.substr(0, colon), *reference.from);
      if (colon == std::string::npos) {
        reference.set(&object);
      } else if (Component* component =
                     findPart(object, PartName(std::string_view(reference.text).substr(colon + 1)))) {
        reference.set(component);
      } else {
        report("\"" + reference.text + "\" names no component");
      }
    } catch (...) {
      fieldFailed();
    }
    trail.clear();
  }

  // "." and "./" start at `from`, "/" at the root. Otherwise onlyOne() searches for the first name
  // and the rest is walked down from there: "Hull/Barrel" looks for Hull at any depth, then for
  // Barrel below it.
  Object& find(std::string_view path, Object& from) {
    if (path.empty() || path == ".") return from;
    if (path == "/") return root_ ? *root_ : from;
    const auto walk = [&](Object& start, std::string_view rest) -> Object& {
      const Ref<Object> found = start.child(rest);
      if (!found) throw JsonError("\"" + std::string(path) + "\" names no object");
      return *found;
    };
    if (path.starts_with("./")) return walk(from, path.substr(2));
    if (path.starts_with('/')) return walk(*root_, path.substr(1));
    const std::size_t slash = path.find('/');
    Object& first = onlyOne(path.substr(0, slash), from);
    return slash == path.npos ? first : walk(first, path.substr(slash + 1));
  }

  // A name must stand for exactly one object in the tree, or below `from`. Picking the nearest of several would
  // surprise the author.
  Object& onlyOne(std::string_view name, Object& from) {
    // Searches from `from` down first, and the whole tree only if nothing is found there; two
    // matches in the first search throw at once. While the tree is still being made root_ is null,
    // so "change" and "remove" search just from `from` down.
    for (Object* top : {&from, root_ ? root_ : &from}) {
      std::vector<Object*> found;
      collect(*top, name, found);
      if (found.size() == 1) return *found.front();
      if (found.size() > 1) throw JsonError("\"" + std::string(name) + "\" names more than one object");
    }
    throw JsonError("\"" + std::string(name) + "\" names no object");
  }

  static void collect(Object& object, std::string_view name, std::vector<Object*>& found) {
    if (object.name == name) found.push_back(&object);
    for (Object* child : object.children()) collect(*child, name, found);
  }

  Object* root_ = nullptr;
  Object* object_ = nullptr;
  std::vector<Reference> references_;
  std::vector<std::pair<Ref<Component>, std::vector<std::string>>> filled_;
};

// The templates that are being read at this moment, each needed by the one before it.
PerRun<std::vector<std::string>> reading;

// Stands for one template while it is read. The constructor throws before it adds the path, and
// the destructor doesn't run then, so each pop_back() removes its own entry.
class Reading {
 public:
  explicit Reading(std::string_view path) {
    if (std::find(reading->begin(), reading->end(), path) != reading->end()) {
      throw JsonError("the template \"" + std::string(path) + "\" needs itself");
    }
    reading->emplace_back(path);
  }
  ~Reading() { reading->pop_back(); }
};
}

Template::~Template() {
  delete root_;
}

std::shared_ptr<Template> Template::fromJson(const Json& json, std::string_view name) {
  TemplateReader reader{std::string(name)};
  return std::shared_ptr<Template>(new Template(std::string(name), reader.read(json)));
}

std::shared_ptr<Template> Template::load(std::string_view path, Missing missing) {
  // The prefix keeps templates apart from other content shared under the same path; the cast
  // relies on that.
  return std::static_pointer_cast<Template>(
      Content::shared("template " + std::string(path), [&]() -> std::shared_ptr<void> {
        const auto json = Content::json(path, missing);
        if (!json) return nullptr;
        const Reading guard(path);
        return fromJson(*json, path);
      }));
}

Ref<Object> instantiate(const TemplateRef& original, Object* parent, Spot spot) {
  if (!original) throw EmptyReference();
  return World::copy(original->root(), parent, spot);
}

}
