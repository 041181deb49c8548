/*
 * Runs the life of objects and components: creating or copying, activating, taking turns and
 * destroying. A live tree is first linked by enter and then activated, which runs onCreated and
 * onEnabled; enabling also queues components for onStarted and for their frequent callbacks. step,
 * frame and afterFrame start what is queued before they run their list of turns. Destroying a live
 * object marks it and takes it out of the tree, while the farewells and the freeing wait for
 * finishDestroyed. The lists are shared in `world`, and callbacks may change them while a loop is
 * going over them.
 */
#include "engine/World.h"

#include "engine/Guard.h"
#include "engine/Log.h"
#include "engine/PerRun.h"
#include "engine/Routine.h"

namespace engine {

namespace {
// Objects take their turns in the order of their creation, the components of one in their own order.
struct Turn {
  std::uint64_t object;
  // The index among the object's components when it joined; it may be out of date once a component
  // before it is freed.
  std::size_t place;
  Component* component;  // null once the component has left
  // Object 3's component 2 comes before object 4's component 0.
  bool operator<(const Turn& o) const { return object != o.object ? object < o.object : place < o.place; }
};

Turn turnOf(Component& component) {
  const auto& all = component.object().components();
  const auto place = static_cast<std::size_t>(std::find(all.begin(), all.end(), &component) - all.begin());
  return {component.object().number(), place, &component};
}

// The enabled components that want one of the frequent callbacks.
class Turns {
 public:
  // Waits for the next run, so the list doesn't grow under a run that is going on.
  void join(Component& component) { joining_.push_back(turnOf(component)); }

  // Takes a waiting component out at once. One that is already in the list is blanked instead of
  // erased, because a run may be going over the list and its index must stay right.
  void leave(Component& component) {
    const auto same = [&](const Turn& t) { return t.component == &component; };
    if (const auto found = std::find_if(joining_.begin(), joining_.end(), same); found != joining_.end()) {
      joining_.erase(found);
      return;
    }
    const std::uint64_t number = component.object().number();
    // Finds the object's first turn, then looks through its others by pointer, since the stored
    // place may no longer match the component's index.
    auto turn = std::lower_bound(turns_.begin(), turns_.end(), Turn{number, 0, nullptr});
    while (turn != turns_.end() && turn->object == number && turn->component != &component) ++turn;
    if (turn == turns_.end() || turn->component != &component) return;
    turn->component = nullptr;
    // Both lists have the same order and length, so one index serves both.
    calls_[static_cast<std::size_t>(turn - turns_.begin())] = nullptr;
    holes_ = true;
  }

  // Calls the components in order. The try stands around the inner loop, so it is entered once and
  // again only after an error; `next` has then moved past the component that threw, and the rest
  // still get their turn.
  template <class Callback>
  void run(std::string_view name, const Callback& callback) {
    admit();
    std::size_t next = 0;
    while (next < calls_.size()) {
      Component* component = nullptr;
      try {
        while (next < calls_.size()) {
          // The entry may be null, which a prefetch tolerates.
          if (next + Ahead < calls_.size()) __builtin_prefetch(calls_[next + Ahead]);
          if ((component = calls_[next++])) callback(*component);
        }
      } catch (...) {
        reportError(component, name);
      }
    }
  }

 private:
  // Brings the list up to date between runs: drops the blanks, then merges the newcomers into the
  // sorted turns. With nothing changed it costs one test.
  void admit() {
    if (!holes_ && joining_.empty()) return;
    if (std::exchange(holes_, false)) std::erase_if(turns_, [](const Turn& t) { return !t.component; });
    // Components that join in order of creation are sorted already.
    if (!std::is_sorted(joining_.begin(), joining_.end())) std::stable_sort(joining_.begin(), joining_.end());
    // Merged from the back, which needs no buffer.
    std::size_t old = turns_.size(), joining = joining_.size();
    // This only makes room; the merge below overwrites the new end from joining_.
    turns_.insert(turns_.end(), joining_.begin(), joining_.end());
    // Turns of objects 1 and 4 with newcomers 2 and 5: 5 goes last, 4 moves up, 2 fills the gap
    // and 1 stays where it is. On a tie the newcomer goes behind. Once the newcomers run out, the
    // remaining turns are in place.
    for (std::size_t place = turns_.size(); joining > 0;)
      turns_[--place] = old > 0 && joining_[joining - 1] < turns_[old - 1] ? turns_[--old] : joining_[--joining];
    joining_.clear();
    calls_.clear();
    for (const Turn& turn : turns_) calls_.push_back(turn.component);
  }

  static constexpr std::size_t Ahead = 8;  // components are scattered in memory, so this many are prefetched

  std::vector<Turn> turns_;
  std::vector<Component*> calls_;  // the same components as a dense list
  std::vector<Turn> joining_;
  // Set when a turn is blanked, so that admit knows it has to clear up.
  bool holes_ = false;
};

struct Everything {
  Turns steps;
  Turns frames;
  Turns afterFrames;
  // Live objects without a parent.
  std::vector<Object*> roots;
  // The ends of a linked list through the live objects, in the order they entered the world.
  // Destroyed ones stay in it until they are freed.
  Object* oldest = nullptr;
  Object* newest = nullptr;
  // References, because a component may be gone before its start comes.
  std::vector<Ref<Component>> starting;
  // Just the top of each destroyed tree; the rest is reached through its children.
  std::vector<Object*> destroyedObjects;
  // Those destroyed on their own. They stay in their object's list until they are freed, so loops
  // over components have to ask for alive().
  std::vector<Component*> destroyedComponents;
};
PerRun<Everything> world;

// Gathers before callbacks run, since those may change the tree. An inactive object hides
// everything below it.
void listComponents(Object& object, std::vector<Ref<Component>>& list) {
  if (!object.activeInTree()) return;
  for (Component* component : object.components()) {
    if (component->alive()) list.push_back(component);
  }
  for (Object* child : object.children()) listComponents(*child, list);
}

// Parents come before children. The visit must not add or remove children, as the lists are walked
// directly.
template <class Visit>
void visitTree(Object& object, const Visit& visit) {
  visit(object);
  for (Object* child : object.children()) visitTree(*child, visit);
}
}

Object* World::oldest() {
  return world->oldest;
}
Object* World::newerThan(const Object& object) {
  return object.newerInWorld_;
}
const std::vector<Object*>& World::roots() {
  return world->roots;
}

Object& World::create(std::string name, Object* parent) {
  auto* object = new Object(std::move(name));
  if (parent) {
    object->parent_ = parent;
    parent->children_.push_back(object);
    // Under an inert parent the object stays inert too: it isn't linked into the world and gets no
    // callbacks.
    if (parent->inert_) return *object;
  }
  enter(*object);
  activate({&object, 1});
  return *object;
}

// Links a tree that just came, or a root that came from under a parent.
void World::enter(Object& root) {
  if (!root.parent_) world->roots.push_back(&root);
  visitTree(root, [](Object& object) {
    // An object that was live already, as when a child becomes a root, keeps its place in the
    // list.
    if (!object.inert_) return;
    object.inert_ = false;
    object.olderInWorld_ = world->newest;
    (world->newest ? world->newest->newerInWorld_ : world->oldest) = &object;
    world->newest = &object;
  });
}

// Touches just the roots; the object stays in the list by age.
void World::unlink(Object& object) {
  std::erase(world->roots, &object);
}

// The references of the copies still lead to the original's objects.
Object* World::copyTree(const Object& original, Object* parent) {
  auto* const copy = new Object(original.name);
  copy->tag = original.tag;
  copy->position_ = original.position_;
  copy->scale_ = original.scale_;
  copy->rotation_ = original.rotation_;
  copy->z_ = original.z_;
  copy->layer_ = original.layer_;
  copy->active_ = original.active_;
  copy->outlivesScene_ = original.outlivesScene_;
  // Notes the copy in the original, which is how CopiesOf finds it afterwards. The next copy of
  // the same original overwrites the note.
  const_cast<Object&>(original).copy_ = copy;
  copy->parent_ = parent;
  if (parent) parent->children_.push_back(copy);
  copy->components_.reserve(original.components_.size());
  for (const Component* component : original.components_) {
    // Dead components are left out, so places in the copy can differ from those in the original;
    // copyOf allows for that.
    if (!component->alive()) continue;
    Component* const fresh = component->type_->newComponent();
    fresh->object_ = copy;
    fresh->type_ = component->type_;
    fresh->switchedOn_ = component->switchedOn_;
    // The cast to void gives the start of the whole object, whatever class the pointer has.
    component->type_->copy(dynamic_cast<void*>(fresh), dynamic_cast<const void*>(component));
    copy->components_.push_back(fresh);
  }
  copy->children_.reserve(original.children_.size());
  // The child adds itself to the copy's children.
  for (const Object* child : original.children_) copyTree(*child, copy);
  return copy;
}

// Finds what stands in a copied tree for something of the original one.
struct World::CopiesOf final : Copies {
  explicit CopiesOf(const Object& top) : top(top) {}

  // Something inside the copied tree gives its counterpart; something outside it, or null, comes
  // back unchanged.
  Handled* copyOf(Handled* original) const override {
    if (auto* object = dynamic_cast<Object*>(original)) return object->standsUnder(top) ? object->copy_ : object;
    auto* component = dynamic_cast<Component*>(original);
    if (!component || !component->object().standsUnder(top)) return original;
    // Counts living components only, as copyTree took no others: with a dead one at place 1, the
    // component at place 2 has its copy at place 1.
    std::size_t place = 0;
    for (const Component* other : component->object().components_) {
      if (other == component) break;
      if (other->alive()) ++place;
    }
    return component->object().copy_->components_.at(place);
  }

  const Object& top;
};

// Works in two passes, because a reference may lead to an object further on in the tree, whose
// copy doesn't exist yet while the first pass runs.
Object* World::copyInert(const Object& original, Object* parent) {
  Object* const copy = copyTree(original, parent);
  const CopiesOf copies(original);
  visitTree(*copy, [&copies](Object& object) {
    for (Component* component : object.components_) component->type_->follow(dynamic_cast<void*>(component), copies);
  });
  return copy;
}

// The child must come without a parent, because it isn't taken out of an earlier one's list.
void World::adoptInert(Object& child, Object& parent) {
  child.parent_ = &parent;
  parent.children_.push_back(&child);
}

Ref<Object> World::copy(const Object& original, Object* parent, Spot spot) {
  Object* const copy = copyInert(original, parent);
  // Placed before it is activated, so that onCreated and onEnabled find the copy where it belongs.
  if (spot.position) copy->setPosition(*spot.position);
  if (spot.rotation) copy->setRotation(*spot.rotation);
  if (parent && parent->inert_) return copy;
  enter(*copy);
  activate({&copy, 1});
  return copy;
}

// Marks first, then creates all, then enables all: what runs early can find the rest.
void World::activate(std::span<Object* const> roots) {
  // References, because a callback may destroy components whose turn is still to come.
  std::vector<Ref<Component>> components;
  for (Object* root : roots) {
    const auto mark = [](const auto& self, Object& object, bool active) -> void {
      // Active means that the object and everything above it are switched on. Switching off a
      // parent thus clears the mark for the whole tree below.
      object.activeInTree_ = active && object.active_ && !object.destroyed_;
      for (Object* child : object.children_) self(self, *child, object.activeInTree_);
    };
    mark(mark, *root, root->activeAbove());
    listComponents(*root, components);
  }
  for (const Ref<Component>& component : components) {
    // An earlier onCreated may have deactivated this object; its own onCreated then waits until it
    // becomes active.
    if (component && component->object_->activeInTree_) createOnce(*component);
  }
  for (const Ref<Component>& component : components) {
    if (component) refresh(*component);
  }
}

void World::deactivate(Object& root) {
  std::vector<Ref<Component>> components;
  // Has to come before the marks are cleared, because listComponents passes over inactive objects.
  listComponents(root, components);
  // The whole tree is marked before the first onDisabled runs, so none of them finds a half active
  // tree.
  visitTree(root, [](Object& object) { object.activeInTree_ = false; });
  for (const Ref<Component>& component : components) {
    if (component) refresh(*component);
  }
}

void World::tellParentChanged(Object& root) {
  std::vector<Ref<Component>> components;
  listComponents(root, components);
  for (const Ref<Component>& component : components) {
    // Asked just before each call, since an earlier callback may have disabled or destroyed this
    // one.
    if (component && component->enabled_) {
      guarded(component.get(), "parent changed", [&] { component->onParentChanged(); });
    }
  }
}

void World::createOnce(Component& component) {
  // The flag is set before the call, so neither a nested refresh nor an error runs onCreated a
  // second time.
  if (std::exchange(component.created_, true)) return;
  guarded(&component, "created", [&] { component.onCreated(); });
}

// Brings a component in line with its own switch and its tree's state, calling onEnabled or
// onDisabled only if that changes something. It can be called at any time, and again without
// effect.
void World::refresh(Component& component) {
  // This doesn't ask for switchedOn_: a component that is switched off still gets its onCreated in
  // an active object.
  if (component.alive() && component.object_->activeInTree_) createOnce(component);
  if (!component.alive()) return;  // its onDestroyed comes later
  const bool should = component.object_->activeInTree_ && component.switchedOn_;
  if (should && !component.enabled_) enable(component);
  if (!should && component.enabled_) disable(component);
}

void World::enable(Component& component) {
  // Set before onEnabled, so that a component which switches itself off in there is properly
  // disabled again.
  component.enabled_ = true;
  const std::uint32_t wants = component.type_->callbacks;
  if (wants & Component::OnStep) world->steps.join(component);
  if (wants & Component::OnFrame) world->frames.join(component);
  if (wants & Component::OnAfterFrame) world->afterFrames.join(component);
  // Enabling, disabling and enabling again before the start queues it twice; startNew passes over
  // the second entry.
  if (!component.started_) world->starting.push_back(&component);
  guarded(&component, "enabled", [&] { component.onEnabled(); });
}

namespace {
void leaveTurns(Component& component) {
  const std::uint32_t wants = component.type().callbacks;
  if (wants & Component::OnStep) world->steps.leave(component);
  if (wants & Component::OnFrame) world->frames.leave(component);
  if (wants & Component::OnAfterFrame) world->afterFrames.leave(component);
}
}

void World::disable(Component& component) {
  component.enabled_ = false;
  if (component.alive()) leaveTurns(component);  // the others have left already
  component.stopRoutines();
  guarded(&component, "disabled", [&] { component.onDisabled(); });
}

void World::startNew() {
  // Components that another's onStarted creates are started in the same pass.
  for (std::size_t i = 0; i < world->starting.size(); ++i) {
    // A copy, not a reference into the list: onStarted may enable more components, and the list
    // may then move in memory.
    const Ref<Component> component = world->starting[i];
    // One that was disabled before its start is dropped here; enabling it queues it again.
    if (!component || !component->enabled_ || component->started_) continue;
    component->started_ = true;
    guarded(component.get(), "started", [&] { component->onStarted(); });
  }
  world->starting.clear();
}

void World::step() {
  // Comes before the run admits newcomers, so a component has had its onStarted before its first
  // turn. The same holds for frame and afterFrame.
  startNew();
  world->steps.run("physics step", [](Component& component) { component.onStep(); });
}

void World::frame() {
  startNew();
  world->frames.run("frame", [](Component& component) { component.onFrame(); });
}

void World::afterFrame() {
  startNew();
  world->afterFrames.run("after frame", [](Component& component) { component.onAfterFrame(); });
}

// Whatever the callbacks of this frame have created is started before it is drawn.
void World::endFrame() {
  startNew();
  finishDestroyed();
  // The farewells may have created components as well.
  startNew();
}

void World::destroy(Object& root) {
  if (root.destroyed_) return;
  // An inert tree has had no callbacks and is in none of the world's lists, so it needs no
  // farewell and goes at once.
  if (root.inert_) {
    root.leaveParent();
    delete &root;
    return;
  }
  root.placeChanged();
  visitTree(root, [](Object& object) {
    object.destroyed_ = true;
    object.expire();
    for (Component* component : object.components_) {
      component->expire();
      // No frequent callback reaches it from here on. enabled_ stays set, so that the farewell
      // still calls onDisabled.
      if (component->enabled_) leaveTurns(*component);
    }
  });
  if (root.parent_) {
    root.tellReordered();
    root.leaveParent();
  } else {
    unlink(root);
  }
  world->destroyedObjects.push_back(&root);
}

void World::destroy(Component& component) {
  if (!component.alive()) return;
  component.expire();
  if (component.enabled_) leaveTurns(component);
  // As with inert objects, there is nobody to tell and nothing to wait for.
  if (component.object_->inert_) {
    std::erase(component.object_->components_, &component);
    delete &component;
    return;
  }
  component.object_->placeChanged();
  world->destroyedComponents.push_back(&component);
}

// Disables them all before the first onDestroyed, so that each one finds the others already at
// rest.
void World::sayFarewell(std::span<Component* const> components) {
  for (Component* component : components) {
    if (component->enabled_) disable(*component);
  }
  for (Component* component : components) {
    // A component that was never created gets no onDestroyed. Clearing the flag also keeps it to
    // one call when a component was destroyed first and its object after it.
    if (!std::exchange(component->created_, false)) continue;
    guarded(component, "destroyed", [&] { component->onDestroyed(); });
  }
}

void World::sayFarewell(Object& root) {
  std::vector<Component*> components;  // a copy, because an onDestroyed may add to the tree
  visitTree(root, [&components](Object& object) {
    components.insert(components.end(), object.components_.begin(), object.components_.end());
  });
  sayFarewell(components);
}

// An onDestroyed may destroy more. Memory is freed only after all of them have run, so that each finds the others still
// there.
void World::finishDestroyed() {
  if (world->destroyedObjects.empty() && world->destroyedComponents.empty()) return;
  std::vector<Component*> components;
  std::vector<Object*> objects;
  // Each round takes the lists as they are and leaves empty ones, which the callbacks may fill
  // again for the next round.
  while (!world->destroyedObjects.empty() || !world->destroyedComponents.empty()) {
    const std::vector<Component*> parts = std::exchange(world->destroyedComponents, {});
    const std::vector<Object*> roots = std::exchange(world->destroyedObjects, {});
    sayFarewell(parts);
    for (Object* root : roots) sayFarewell(*root);
    components.insert(components.end(), parts.begin(), parts.end());
    objects.insert(objects.end(), roots.begin(), roots.end());
  }
  // These go while their objects still exist, because the object's list is changed here.
  for (Component* component : components) {
    std::erase(component->object_->components_, component);
    delete component;
  }
  // The parent may be freed first, and a destructor may ask for its place.
  for (Object* root : objects) root->parent_ = nullptr;
  for (Object* root : objects) {
    // Closes the gap each object leaves in the list by age. Of A, B and C, losing B joins A to C;
    // losing A makes B the oldest.
    visitTree(*root, [](Object& object) {
      (object.olderInWorld_ ? object.olderInWorld_->newerInWorld_ : world->oldest) = object.newerInWorld_;
      (object.newerInWorld_ ? object.newerInWorld_->olderInWorld_ : world->newest) = object.olderInWorld_;
    });
    delete root;
  }
}

// Objects that an onDestroyed creates are destroyed too, for a limited number of rounds.
template <class Goes>
void World::destroyRoots(const Goes& goes) {
  for (int round = 0; round < 10; ++round) {
    // Gathered first, because destroy takes roots out of the list that is being searched.
    std::vector<Object*> going;
    std::copy_if(world->roots.begin(), world->roots.end(), std::back_inserter(going), goes);
    for (Object* root : going) destroy(*root);
    finishDestroyed();
    if (going.empty()) return;
  }
}

void World::replaceScene(const Object& scene) {
  destroyRoots([](const Object* root) { return !root->outlivesScene_; });
  std::vector<Object*> fresh;
  // The scene's own object is just a holder for the roots. Copying them under it in one go lets
  // references between roots lead to the copies.
  Object* const copy = copyInert(scene, nullptr);
  // Empties the holder, which is deleted below, without its children.
  for (Object* root : std::exchange(copy->children_, {})) {
    root->parent_ = nullptr;
    enter(*root);
    fresh.push_back(root);
  }
  delete copy;
  // Comes after all roots have entered, so that a callback in the first root can find objects of
  // the last.
  activate(fresh);
}

void World::clear() {
  destroyRoots([](const Object*) { return true; });
}

namespace {
template <class Tell>
void tellAll(std::string_view name, const Tell& tell) {
  // The list is made before the calls. An earlier callback may have destroyed or disabled a
  // component in it, so each is asked again.
  for (Component* component : World::findAll<Component>()) {
    if (component->alive() && component->enabled()) guarded(component, name, [&] { tell(*component); });
  }
}
}

void World::tellPaused(bool paused) {
  tellAll("paused", [paused](Component& component) { component.onPaused(paused); });
}
void World::tellFocus(bool focus) {
  tellAll("focus", [focus](Component& component) { component.onFocus(focus); });
}
void World::tellLowMemory() {
  tellAll("low memory", [](Component& component) { component.onLowMemory(); });
}
void World::tellQuit() {
  tellAll("quit", [](Component& component) { component.onQuit(); });
}

// Logs the error being handled, with the path of its owner, or "the game" for null. Call it only
// from within a catch block.
void reportError(const Handled* owner, std::string_view step) {
  std::string where = "the game";
  if (const auto* component = dynamic_cast<const Component*>(owner)) where = component->path();
  if (const auto* object = dynamic_cast<const Object*>(owner)) where = object->path();
  std::string what = "an unknown error";
  try {
    // Throws the current error again to learn its type; outside a catch block this would end the
    // program.
    throw;
  } catch (const std::exception& error) {
    what = error.what();
  } catch (...) {
  }
  Log::error(where + ", " + std::string(step) + ": " + what);
}

}
