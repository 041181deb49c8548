#pragma once

#include <span>
#include <string>
#include <vector>

#include "engine/Component.h"

namespace engine {

enum class Inactive { Skip, Include };
enum class Place { KeepWorld, KeepLocal };

constexpr int LayerCount = 32;

// Told when the place, layer or parent of the object that it follows may have changed, or when the object is destroyed.
class PlaceFollower {
 public:
  virtual void onPlaceChanged() = 0;

 protected:
  ~PlaceFollower() = default;

 private:
  friend class Object;
  PlaceFollower* next_ = nullptr;
};

// A thing in the game's world: a place, components that give it behaviour, and children that go where it goes. It owns
// both. Whoever keeps one for longer than a call holds a Ref.
class Object final : public Handled {
  DESCRIBED(Object)
  explicit Object(std::string name = {});
  ~Object() override;

  std::string name;
  std::string tag;

  // Rises with every object made: the order in which objects take their turns.
  std::uint64_t number() const { return number_; }
  std::string path() const;

  int layer() const { return layer_; }
  void setLayer(int layer);
  void setLayerOfTree(int layer);

  // Whether the object's own switch is on, and whether those of all its ancestors are on too.
  bool active() const { return active_; }
  bool activeInTree() const { return activeInTree_; }
  void setActive(bool active);
  void show() { setActive(true); }
  void hide() { setActive(false); }

  Object* parent() const { return parent_; }
  // The new parent's children get it as their last. A root belongs to the running scene. What is put under a destroyed
  // object goes with it.
  void setParent(Object* parent, Place place = Place::KeepWorld);
  Place arrival() const { return arrival_; }  // how it came under its parent
  const std::vector<Object*>& children() const { return children_; }
  // Empty when there is none. A path such as "Hull/Barrel" goes down more than one step.
  Ref<Object> child(std::string_view path) const;
  Ref<Object> child(std::size_t index) const;
  bool standsUnder(const Object& ancestor) const;  // an object stands under itself
  std::size_t siblingIndex() const;
  void setSiblingIndex(std::size_t index);
  // The later siblings are drawn above the earlier ones.
  void moveToStart() { setSiblingIndex(0); }
  void moveToEnd();
  // With all below it, a root can stay when the scene is exchanged.
  void outliveScene();

  // Components: T is a component or an interface of one. The search begins with the object itself.
  template <class T>
  Ref<T> get() const;
  template <class T>
  Ref<T> getAbove(Inactive inactive = Inactive::Skip) const;  // nearest first
  template <class T>
  Ref<T> getBelow(Inactive inactive = Inactive::Skip) const;  // in tree order
  template <class T>
  std::vector<T*> all() const;
  template <class T>
  std::vector<T*> allBelow(Inactive inactive = Inactive::Skip) const;
  const std::vector<Component*>& components() const { return components_; }
  template <class T>
  T& add() {
    return static_cast<T&>(add(T::typeInfo()));
  }
  Component& add(const TypeInfo& type);
  Component& add(std::string_view typeName);

  // Placement. z only orders drawing. Rotations are in degrees, counter-clockwise, read back as 0 to 360. A negative
  // scale mirrors all that stands below and makes it turn the other way.
  Vec2 localPosition() const {
    if (settlePlaces) settlePlaces();
    return position_;
  }
  float localRotation() const { return wrap360(rotation_); }
  Vec2 localScale() const { return scale_; }
  void setLocalPosition(Vec2 position);
  void setLocalRotation(float degrees);
  void setLocalScale(Vec2 scale);
  void setLocalZ(float z);

  Vec2 position() const { return matrix().origin; }
  float rotation() const;
  float z() const;
  void setPosition(Vec2 position);
  void setRotation(float degrees);
  void setPlace(Vec2 position, float degrees);  // both at once
  void setZ(float z);
  Vec2 worldScale() const;
  bool mirrored() const { return matrix().determinant() < 0; }

  Vec2 right() const { return Vec2{1, 0}.turned(rotation()); }
  Vec2 up() const { return Vec2{0, 1}.turned(rotation()); }
  Vec2 toWorld(Vec2 localPoint) const { return matrix().point(localPoint); }
  Vec2 toLocal(Vec2 worldPoint) const { return matrix().inverse().point(worldPoint); }
  void lookAt(Vec2 worldPoint);  // turns its right axis toward it

  const Matrix& matrix() const;
  // Set while the interface has changes to lay out: called before anyone reads a place.
  static void (*settlePlaces)();
  // Rises whenever its place in the world may have changed.
  std::uint32_t placeVersion() const { return placeVersion_; }
  void addFollower(PlaceFollower& follower);
  void removeFollower(PlaceFollower& follower);
  // Tells those that follow this object or one below it.
  void placeChanged();

  // Destroying empties every reference at once; onDestroyed and freeing the memory wait for the end of the frame.
  void destroy();
  void destroyAfter(float seconds);
  void destroyNow();  // calls onDestroyed at once
  void destroyChildren();
  void remove(Component& component);

  // Part of a loaded template: it can be read, changed and searched, and runs no callbacks.
  bool inert() const { return inert_; }

 private:
  friend class World;
  friend class Component;

  template <class Visit>
  bool visitTree(Inactive inactive, const Visit& visit) const;  // stops when visit says true
  bool activeAbove() const { return !parent_ || (parent_->activeInTree_ && !parent_->destroyed_); }
  void tellFollowers() const;
  void markFollowed();
  float turnUnderParent(float worldDegrees) const;
  void leaveParent();
  void tellReordered();

  std::uint64_t number_;
  Object* parent_ = nullptr;
  std::vector<Object*> children_;
  std::vector<Component*> components_;
  Vec2 position_;
  Vec2 scale_{1, 1};
  float rotation_ = 0;
  float z_ = 0;
  mutable Matrix matrix_;
  mutable bool matrixValid_ = false;
  bool followed_ = false;  // this object or one below it has had a follower
  std::uint32_t placeVersion_ = 1;
  PlaceFollower* followers_ = nullptr;
  int layer_ = 0;
  Place arrival_ = Place::KeepLocal;
  bool active_ = true;
  bool activeInTree_ = false;
  bool inert_ = true;  // until it enters the world
  bool destroyed_ = false;
  bool outlivesScene_ = false;
  Object* copy_ = nullptr;  // while this is being copied
  Object* olderInWorld_ = nullptr;
  Object* newerInWorld_ = nullptr;
};

template <class T>
Ref<T> Object::get() const {
  for (Component* component : components_) {
    if (!component->alive()) continue;
    if (T* found = dynamic_cast<T*>(component)) return found;
  }
  return nullptr;
}

template <class T>
Ref<T> Object::getAbove(Inactive inactive) const {
  for (const Object* object = this; object; object = object->parent_) {
    if (inactive == Inactive::Skip && !object->activeInTree_ && !object->inert_) continue;
    if (Ref<T> found = object->get<T>()) return found;
  }
  return nullptr;
}

template <class Visit>
bool Object::visitTree(Inactive inactive, const Visit& visit) const {
  if (!alive() || (inactive == Inactive::Skip && !(inert_ ? active_ : activeInTree_))) return false;
  if (visit(*this)) return true;
  for (const Object* child : children_) {
    if (child->visitTree(inactive, visit)) return true;
  }
  return false;
}

template <class T>
Ref<T> Object::getBelow(Inactive inactive) const {
  Ref<T> found;
  visitTree(inactive, [&found](const Object& object) { return bool(found = object.get<T>()); });
  return found;
}

template <class T>
std::vector<T*> Object::all() const {
  std::vector<T*> found;
  for (Component* component : components_) {
    if (!component->alive()) continue;
    if (T* fits = dynamic_cast<T*>(component)) found.push_back(fits);
  }
  return found;
}

template <class T>
std::vector<T*> Object::allBelow(Inactive inactive) const {
  std::vector<T*> found;
  visitTree(inactive, [&found](const Object& object) {
    for (T* fits : object.all<T>()) found.push_back(fits);
    return false;
  });
  return found;
}

}
