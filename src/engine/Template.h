#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/Content.h"
#include "engine/World.h"

namespace engine {

// A tree of objects in a text file, from which the game makes copies. Loaded once by path and kept; it runs no
// callbacks. It can be searched, read and changed, and every later copy has the change.
//
//   { "name": "Kettlebug", "include": "Tanks/Tank",        // starts as a copy of that template
//     "tag": "", "layer": "Player", "active": true, "position": [0, 3], "z": 0, "rotation": 0, "scale": [1, 1],
//     "components": { "BaseTank": { "moveSpeed": 20 }, "NormalAttack#2": { ... } },   // #2: the second of that type
//     "children": [ { "name": "Lid" } ],
//     "change": { "Hull/Barrel": { "rotation": 10 },       // the same fields, for what the include brought
//                 "Hull/Barrel:Sprite": { "fill": 0.5 } }, // or those of a component
//     "remove": [ "Hull/Flag" ] }
//
// "components": { "BaseTank": "BaseCharLeg" } turns what the include brought into another type; shared fields stay.
//
// A reference names an object, "Hull/Barrel", whose first name may stand anywhere in the tree if there is only one of
// it; "/" is the top and "." the object itself. "Hull:BaseGun#2" picks a component; without, the field's type does.
class Template {
 public:
  // Nothing when there is no such file.
  static std::shared_ptr<Template> load(std::string_view path, Missing missing = Missing::IsLogged);
  static std::shared_ptr<Template> fromJson(const Json& json, std::string_view name);
  ~Template();

  Object& root() const { return *root_; }
  const std::string& path() const { return path_; }
  template <class T>
  Ref<T> get() const {
    return root_->get<T>();
  }

 private:
  Template(std::string path, Object* root) : path_(std::move(path)), root_(root) {}
  std::string path_;
  Object* root_;
};

using TemplateRef = std::shared_ptr<Template>;

// Throws when the template is missing, as using an empty reference does.
Ref<Object> instantiate(const TemplateRef& original, Object* parent = nullptr, Spot spot = {});
template <class T>
Ref<T> instantiate(const TemplateRef& original, Object* parent = nullptr, Spot spot = {}) {
  return instantiate(original, parent, spot)->template get<T>();
}

}
