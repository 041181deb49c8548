// All live objects: how they enter, take their turns and leave.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/Object.h"

namespace engine {

// Where a copy goes, if not to where its original says.
struct Spot {
  std::optional<Vec2> position;   // in the world
  std::optional<float> rotation;  // in the world
};

class World {
 public:
  static Object& create(std::string name, Object* parent = nullptr);

  // A copy of a template's object or of a live one. If the copy is active, onCreated and onEnabled have run when this
  // returns.
  static Ref<Object> copy(const Object& original, Object* parent = nullptr, Spot spot = {});

  // The oldest active component of a type in the loaded scenes, even one whose onCreated is still to come.
  template <class T>
  static Ref<T> find();
  template <class T>
  static std::vector<T*> findAll();
  static const std::vector<Object*>& roots();

  // Destroys what doesn't outlive its scene, then brings in the copies of a scene's roots as one.
  static void replaceScene(const Object& scene);

  // The steps of a frame, called by the engine.
  static void startNew();
  static void step();
  static void frame();
  static void afterFrame();
  static void endFrame();
  static void tellPaused(bool paused);
  static void tellFocus(bool focus);
  static void tellLowMemory();
  static void tellQuit();
  static void clear();

  // A tree that runs no callbacks, as templates are made of.
  static Object* copyInert(const Object& original, Object* parent);
  static void adoptInert(Object& child, Object& parent);

 private:
  friend class Object;
  friend class Component;

  struct CopiesOf;
  static Object* copyTree(const Object& original, Object* parent);
  static void enter(Object& root);
  static void activate(std::span<Object* const> roots);
  static void deactivate(Object& root);
  static void tellParentChanged(Object& root);
  static void enable(Component& component);
  static void disable(Component& component);
  static void refresh(Component& component);
  static void createOnce(Component& component);
  static void destroy(Object& root);
  static void destroy(Component& component);
  static void finishDestroyed();
  template <class Goes>
  static void destroyRoots(const Goes& goes);
  static void sayFarewell(Object& root);
  static void sayFarewell(std::span<Component* const> components);
  static void unlink(Object& object);
  static Object* oldest();
  static Object* newerThan(const Object& object);
};

template <class T>
Ref<T> World::find() {
  for (Object* object = oldest(); object; object = newerThan(*object)) {
    if (!object->activeInTree()) continue;
    if (Ref<T> found = object->get<T>()) return found;
  }
  return nullptr;
}

template <class T>
std::vector<T*> World::findAll() {
  std::vector<T*> found;
  for (Object* object = oldest(); object; object = newerThan(*object)) {
    if (!object->activeInTree()) continue;
    for (T* fits : object->all<T>()) found.push_back(fits);
  }
  return found;
}

}
