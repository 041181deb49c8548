/*
 * Keeps a tree of objects, each of which owns its components and children. An object stores its
 * place relative to its parent; world values are worked out by going up the tree, and the world
 * setters convert back to local ones. The matrix is cached until placeChanged() invalidates it
 * together with those below and tells the followers. Entering and leaving the tree's top,
 * activation and destruction are handed to World, and much of that is skipped while an object is
 * inert.
 */
#include "engine/Object.h"

#include "engine/Delay.h"
#include "engine/World.h"

namespace engine {

DESCRIBE(Object, void, setActive, show, hide, setLocalPosition, setLocalRotation, setLocalScale, setLayer, destroy,
         destroyAfter)

void (*Object::settlePlaces)() = nullptr;

namespace {
std::uint64_t lastNumber = 0;
}

Object::Object(std::string name) : name(std::move(name)), number_(++lastNumber) {}

// Deletes the whole tree below. It doesn't take the object out of its parent's list, so that must
// have happened before, unless the parent is being deleted itself.
Object::~Object() {
  for (Component* component : components_) delete component;
  for (Object* child : children_) delete child;
}

std::string Object::path() const {
  return parent_ ? parent_->path() + "/" + name : name;
}

void Object::setLayer(int layer) {
  if (layer < 0 || layer >= LayerCount) throw std::out_of_range("layers go from 0 to 31");
  layer_ = layer;
  // The matrix stays valid, but the version and the followers must still show that the layer has
  // changed.
  ++placeVersion_;
  tellFollowers();
}

void Object::setLayerOfTree(int layer) {
  setLayer(layer);
  for (Object* child : children_) child->setLayerOfTree(layer);
}

// The object's own wish is stored in any case. Under an inactive parent, switching it on has no
// further effect for now.
void Object::setActive(bool active) {
  if (active_ == active) return;
  active_ = active;
  if (inert_ || destroyed_) return;
  if (!active) {
    World::deactivate(*this);
  } else if (activeAbove()) {
    Object* const self = this;
    World::activate({&self, 1});
  }
}

void Object::leaveParent() {
  if (parent_) std::erase(parent_->children_, this);
}

// Moves the object with all below it. Whatever depends on the old parent is read first, then the
// lists are changed, then the place is restored if asked for, and activation comes last, so that
// it sees the finished tree.
void Object::setParent(Object* parent, Place place) {
  if (destroyed_) return;
  // standsUnder() counts the object itself, so this also refuses an object as its own parent.
  if (parent && parent->standsUnder(*this)) throw std::logic_error("an object can't stand under itself");
  if (parent && parent->destroyed_ && !inert_) return destroy();
  const Vec2 position = this->position();
  const float rotation = this->rotation();
  const Vec2 scale = worldScale();
  // An object without a parent is listed by World unless it is inert, so it leaves either that
  // list or its parent's.
  if (parent_) {
    leaveParent();
  } else if (!inert_) {
    World::unlink(*this);
  }
  parent_ = parent;
  arrival_ = place;
  if (parent) {
    parent->children_.push_back(this);
    // The new ancestors must know of followers below them, or placeChanged() could stop before it
    // reaches those.
    if (followed_) parent->markFollowed();
  } else if (!inert_) {
    World::enter(*this);
  }
  placeChanged();
  if (place == Place::KeepWorld) {
    setPosition(position);
    setRotation(rotation);
    const Vec2 above = parent ? parent->worldScale() : Vec2{1, 1};
    // A world scale of 2 under a parent scale of 4 becomes 0.5 locally. Where the parent's scale
    // is 0, nothing can be divided and the world scale is taken as it is.
    setLocalScale({above.x == 0 ? scale.x : scale.x / above.x, above.y == 0 ? scale.y : scale.y / above.y});
  }
  if (inert_) return;
  const bool shouldBeActive = active_ && activeAbove();
  if (shouldBeActive == activeInTree_) {
    if (activeInTree_) World::tellParentChanged(*this);
    return;
  }
  if (shouldBeActive) {
    Object* const self = this;
    World::activate({&self, 1});
  } else {
    World::deactivate(*this);
  }
}

Ref<Object> Object::child(std::string_view path) const {
  const std::size_t slash = path.find('/');
  const std::string_view first = path.substr(0, slash);
  for (Object* child : children_) {
    // The first child with a matching name decides: if the rest of the path isn't found below it,
    // a later sibling of the same name isn't tried.
    if (child->name == first) return slash == path.npos ? Ref<Object>(child) : child->child(path.substr(slash + 1));
  }
  return nullptr;
}

Ref<Object> Object::child(std::size_t index) const {
  return index < children_.size() ? children_[index] : nullptr;
}

bool Object::standsUnder(const Object& ancestor) const {
  for (const Object* object = this; object; object = object->parent_) {
    if (object == &ancestor) return true;
  }
  return false;
}

namespace {
std::size_t indexOf(const std::vector<Object*>& list, const Object* object) {
  return static_cast<std::size_t>(std::find(list.begin(), list.end(), object) - list.begin());
}
}

std::size_t Object::siblingIndex() const {
  return parent_ ? indexOf(parent_->children_, this) : 0;
}

// An index past the end means the last place. The others keep their order: in A, B, C, D, moving A
// to 2 gives B, C, A, D, and moving D to 1 gives A, D, B, C.
void Object::setSiblingIndex(std::size_t index) {
  if (!parent_) return;
  std::vector<Object*>& siblings = parent_->children_;
  const auto from = siblings.begin() + static_cast<std::ptrdiff_t>(siblingIndex());
  const auto to = siblings.begin() + static_cast<std::ptrdiff_t>(std::min(index, siblings.size() - 1));
  if (from < to) {
    std::rotate(from, from + 1, to + 1);
  } else {
    std::rotate(to, from, from + 1);
  }
  ++placeVersion_;
  tellReordered();
}

void Object::tellReordered() {
  for (Component* component : components_) {
    if (component->enabled()) component->onReordered();
  }
}

void Object::moveToEnd() {
  if (parent_) setSiblingIndex(parent_->children_.size() - 1);
}

void Object::outliveScene() {
  outlivesScene_ = true;
}

Component& Object::add(const TypeInfo& type) {
  if (!type.newComponent) throw std::logic_error(std::string(type.name) + " is no component that can be added");
  Component* component = type.newComponent();
  component->object_ = this;
  component->type_ = &type;
  components_.push_back(component);
  // A component added to a destroyed object expires at once, so that a Ref to it tests as empty
  // like one to the object.
  if (destroyed_) component->expire();
  if (!inert_ && activeInTree_) World::refresh(*component);
  return *component;
}

Component& Object::add(std::string_view typeName) {
  const TypeInfo* type = TypeInfo::find(typeName);
  if (!type) throw std::logic_error("there is no component type \"" + std::string(typeName) + "\"");
  return add(*type);
}

void Object::remove(Component& component) {
  World::destroy(component);
}

void Object::placeChanged() {
  ++placeVersion_;
  // matrix() validates the parents on its way, so a valid matrix never stands below an invalid
  // one, and the walk may end here.
  if (!matrixValid_ && !followed_) return;  // all below is invalid already, and nobody there listens
  matrixValid_ = false;
  tellFollowers();
  for (Object* child : children_) child->placeChanged();
}

void Object::tellFollowers() const {
  for (PlaceFollower* follower = followers_; follower; follower = follower->next_) follower->onPlaceChanged();
}

// The list runs through the followers' own next_, so a follower can be in the list of only one
// object at a time.
void Object::addFollower(PlaceFollower& follower) {
  follower.next_ = std::exchange(followers_, &follower);
  markFollowed();
}

// Stops at the first marked ancestor, since everything above a marked object is marked too.
void Object::markFollowed() {
  for (Object* above = this; above && !above->followed_; above = above->parent_) above->followed_ = true;
}

void Object::removeFollower(PlaceFollower& follower) {
  // link points at the pointer to change, so the first follower needs no special case. One that
  // isn't in the list changes nothing.
  PlaceFollower** link = &followers_;
  while (*link && *link != &follower) link = &(*link)->next_;
  if (*link) *link = std::exchange(follower.next_, nullptr);
}

const Matrix& Object::matrix() const {
  // Runs before the cache is tested, so that any place it changes counts in the result.
  if (settlePlaces) settlePlaces();
  if (matrixValid_) return matrix_;
  const float c = rotation_ == 0 ? 1 : std::cos(rotation_ * DegreesToRadians);
  const float s = rotation_ == 0 ? 0 : std::sin(rotation_ * DegreesToRadians);
  // The two scaled axes and the origin: 90 degrees with a scale of 2 and 3 give the axes (0, 2)
  // and (-3, 0).
  const Matrix local{{c * scale_.x, s * scale_.x}, {-s * scale_.y, c * scale_.y}, position_};
  matrix_ = parent_ ? parent_->matrix() * local : local;
  matrixValid_ = true;
  return matrix_;
}

void Object::setLocalPosition(Vec2 position) {
  if (position_ == position) return;
  position_ = position;
  placeChanged();
}

void Object::setLocalRotation(float degrees) {
  if (rotation_ == degrees) return;
  rotation_ = degrees;
  placeChanged();
}

void Object::setLocalScale(Vec2 scale) {
  if (scale_ == scale) return;
  scale_ = scale;
  placeChanged();
}

// The matrix has no depth, so it stays valid and the followers aren't told.
void Object::setLocalZ(float z) {
  z_ = z;
}

float Object::rotation() const {
  if (!parent_) return wrap360(rotation_);
  // A mirrored parent reverses the turn: 10 under a mirrored parent at 30 gives 20.
  return wrap360(parent_->rotation() + (parent_->mirrored() ? -rotation_ : rotation_));
}

float Object::z() const {
  return parent_ ? parent_->z() + z_ : z_;
}

void Object::setPosition(Vec2 position) {
  setLocalPosition(parent_ ? parent_->toLocal(position) : position);
}

// The inverse of rotation(): 20 under a mirrored parent at 30 gives 10 again.
float Object::turnUnderParent(float degrees) const {
  if (!parent_) return degrees;
  const float relative = degrees - parent_->rotation();
  return parent_->mirrored() ? -relative : relative;
}

void Object::setRotation(float degrees) {
  setLocalRotation(turnUnderParent(degrees));
}

// Sets both before placeChanged(), so that followers are told once and don't see a half-finished
// move.
void Object::setPlace(Vec2 position, float degrees) {
  const Vec2 localPosition = parent_ ? parent_->toLocal(position) : position;
  const float localRotation = turnUnderParent(degrees);
  if (position_ == localPosition && rotation_ == localRotation) return;
  position_ = localPosition;
  rotation_ = localRotation;
  placeChanged();
}

void Object::setZ(float z) {
  z_ = parent_ ? z - parent_->z() : z;
}

Vec2 Object::worldScale() const {
  return parent_ ? parent_->worldScale() * scale_ : scale_;
}

void Object::lookAt(Vec2 worldPoint) {
  const Vec2 way = worldPoint - position();
  // A point at the object's own position gives no direction, so the rotation stays.
  if (way.squaredLength() > 0) setRotation(way.angle());
}

void Object::destroy() {
  World::destroy(*this);
}

void Object::destroyAfter(float seconds) {
  Delay::call(*this, seconds, [this] { destroy(); });
}

void Object::destroyNow() {
  if (inert_) return destroy();
  destroy();
  World::sayFarewell(*this);
}

void Object::destroyChildren() {
  const std::vector<Object*> leaving = children_;  // each leaves children_ when it is destroyed
  for (Object* child : leaving) child->destroy();
}

}
