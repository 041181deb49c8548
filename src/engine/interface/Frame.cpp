/*
 * Keeps the rectangle of an object in step with its parent's and writes the result into the
 * object's local position. A setter changes the wish, marks frames stale and puts the uppermost
 * frame on the waiting list; nothing is computed yet. Reading size() runs the hook
 * Object::settlePlaces, which leads to settleAll() and from there down the tree, parents before
 * children, as a child is measured by its parent's now_. Moves made on the object itself are found
 * by comparing it with placed_ and go into position_.
 */
#include "engine/interface/Frame.h"

#include "engine/interface/Canvas.h"
#include "engine/interface/Layout.h"
#include "engine/Object.h"
#include "engine/PerRun.h"

namespace engine {

REGISTER_TYPE(Frame)
void Frame::describe(TypeBuilder<Frame>& type) {
  type.base<Component>();
  type.add<&Frame::anchor_>("anchor");
  type.add<&Frame::position_>("position");
  type.add<&Frame::size_>("size");
  type.add<&Frame::margin_>("margin");
  type.add<&Frame::pivot_>("pivot");
  type.add<&Frame::fit_>("fit");
  type.add<&Frame::free_>("free");
  type.add<&Frame::grow_>("grow");
  type.add<&Frame::placed_>("placed");  // not authored: tells a copy whether it was given a place of its own
  type.add<&Frame::setPosition>("setPosition");
  type.add<&Frame::setSize>("setSize");
}

namespace {
// The uppermost frames below which something is stale.
PerRun<std::vector<Ref<Frame>>> waiting;

// A layout that is switched off counts as none, so its children fall back on their own anchors.
Layout* layoutOf(const Object& object) {
  for (Component* component : object.components()) {
    if (!component->alive() || !component->switchedOn()) continue;
    if (Layout* const layout = dynamic_cast<Layout*>(component)) return layout;
  }
  return nullptr;
}
}

Frame::~Frame() = default;

Frame* Frame::of(const Object& object) {
  for (Component* component : object.components()) {
    if (&component->type() == &typeInfo() && component->alive()) return static_cast<Frame*>(component);
  }
  return nullptr;
}

Frame* Frame::parent() const {
  const Object* const above = object().parent();
  return above ? of(*above) : nullptr;
}

Ref<Canvas> Frame::canvas() const {
  return Canvas::of(object());
}

void Frame::onEnabled() {
  contentChanged();
}
void Frame::onDisabled() {
  if (alive()) contentChanged();
}

void Frame::onParentChanged() {
  // The parent that settle() saw last is no change, so position and given size stay as they are.
  if (knownParent_ == object().parent()) return;
  const bool stays = settled_ && object().arrival() == Place::KeepWorld;
  knownParent_ = object().parent();
  if (stays) {
    const Vec2 room = parentRect().size();
    for (const int axis : {0, 1}) {
      if (!stretches(axis) || given_) continue;
      // Margins are chosen so that the size survives: in a room of 400 with anchors 0 to 1, a
      // width of 300 leaves 100 to spare, 50 on either side for a pivot of 0.5.
      const float spare = room[axis] * (anchor_.max - anchor_.min)[axis] - now_[axis];
      margin_.min[axis] = spare * pivot()[axis];
      margin_.max[axis] = spare - margin_.min[axis];
    }
    placed_ = object().localPosition();
    // After the margins, because origin() depends on them. The dip comes off since settle() adds
    // it again.
    position_ = placed_ - origin() - dip_;
  } else {
    given_.reset();
  }
  contentChanged();
}

// Changes

void Frame::noteAbove() {
  if (object().inert()) return;
  Frame* top = this;
  while (Frame* const above = top->parent()) {
    // Without this mark on the whole way up, settle() would turn back before it reached the stale
    // frame.
    above->staleBelow_ = true;
    top = above;
  }
  // Only the last entry is compared, so a frame may be listed twice; the second time its flags are
  // cleared and settle() does nothing.
  if (waiting->empty() || waiting->back() != top) waiting->push_back(top);
  Object::settlePlaces = &Frame::settleAll;
}

void Frame::moved() {
  stale_ = true;
  noteAbove();
}

void Frame::contentChanged() {
  stale_ = true;
  const Frame* frame = this;
  while (Frame* const above = frame->parent()) {
    // Climbs as long as the size below can matter above, through a layout or a fit, and stops at
    // the first parent that has neither.
    if (!frame->isLaidOut() && above->fit_ == Fit::None) break;
    above->stale_ = true;
    frame = above;
  }
  noteAbove();
}

void Frame::setAnchor(Anchor anchor) {
  adopt();
  anchor_ = anchor;
  contentChanged();
}

void Frame::setPosition(Vec2 position) {
  // position() also takes in what the object was moved by. Otherwise the next adopt() would add
  // that old move to the new position.
  if (position == this->position()) return;
  position_ = position;
  moved();
}

void Frame::setSize(Vec2 size) {
  if (size == this->size()) return;
  const bool laidOut = isLaidOut();
  const Vec2 room = parentRect().size();
  for (const int axis : {0, 1}) {
    // In a layout the margins don't decide the size, so the wish goes to size_, from which
    // wantedSize() starts.
    if (stretches(axis) && !laidOut) {
      const float spare = room[axis] * (anchor_.max - anchor_.min)[axis] - size[axis];
      margin_.min[axis] = spare * pivot()[axis];
      margin_.max[axis] = spare - margin_.min[axis];
    } else {
      size_[axis] = size[axis];
    }
  }
  given_.reset();
  contentChanged();
}

void Frame::setMargin(Margin margin) {
  margin_ = margin;
  contentChanged();
}

void Frame::setPivot(Vec2 pivot) {
  adopt();
  pivot_ = pivot;
  contentChanged();
}

void Frame::placeLike(const Frame& other) {
  given_.reset();
  anchor_ = other.anchor_;
  pivot_ = other.pivot();
  margin_ = other.margin_;
  position_ = other.position();
  size_ = other.size();
  // From here on the object counts as unmoved, so adopt() adds nothing to the copied position.
  placed_ = object().localPosition();
  contentChanged();
}

void Frame::setFree(bool free) {
  if (free_ == free) return;
  free_ = free;
  given_.reset();
  contentChanged();
}

void Frame::setDip(Vec2 dip) {
  if (dip_ == dip) return;
  adopt();
  dip_ = dip;
  // The size stays the same, so neither the parent nor the siblings are laid out again.
  moved();
}

// Answers

void Frame::adopt() const {
  if (!settled_) return;
  const Vec2 now = object().localPosition();
  position_ += now - placed_;
  placed_ = now;
}

Vec2 Frame::position() const {
  adopt();
  return position_;
}

Vec2 Frame::size() const {
  if (object().inert()) return size_;
  // now_ means nothing before the first settling, so the frame puts itself on the list first.
  if (!settled_) const_cast<Frame*>(this)->contentChanged();
  if (Object::settlePlaces) Object::settlePlaces();
  return now_;
}

Vec2 Frame::pivot() const {
  if (pivot_) return *pivot_;
  // Each axis goes by itself: anchored at 1 the pivot is 1, anchored at 0.5 or stretched from 0 to
  // 1 it is 0.5.
  const auto edge = [](float min, float max) { return min == max && (min == 0 || min == 1) ? min : 0.5f; };
  return {edge(anchor_.min.x, anchor_.max.x), edge(anchor_.min.y, anchor_.max.y)};
}

Rect Frame::rect() const {
  const Vec2 size = this->size();
  return {-(pivot() * size), size - pivot() * size};
}

Rect Frame::worldRect() const {
  return object().matrix().around(rect());
}

Vec2 Frame::fromScreen(Vec2 pixel) const {
  const Ref<Canvas> canvas = this->canvas();
  return object().toLocal(canvas ? canvas->toWorld(pixel) : pixel);
}

Vec2 Frame::toScreen(Vec2 point) const {
  const Vec2 world = object().toWorld(point);
  const Ref<Canvas> canvas = this->canvas();
  return canvas ? canvas->toScreen(world) : world;
}

bool Frame::contains(Vec2 pixel) const {
  // At a scale of 0 there is no way back from the screen to its own units, so that is ruled out
  // first.
  return object().matrix().determinant() != 0 && rect().contains(fromScreen(pixel));
}

// Working it out

bool Frame::stretches(int axis) const {
  return anchor_.min[axis] != anchor_.max[axis];
}
bool Frame::isLaidOut() const {
  const Object* const above = object().parent();
  return !free_ && above && layoutOf(*above);
}
bool Frame::fits(int axis) const {
  return fit_ == Fit::Both || fit_ == (axis == 0 ? Fit::Width : Fit::Height);
}

Rect Frame::parentRect() const {
  const Frame* const above = parent();
  if (!above) return {};
  const Vec2 pivot = above->pivot();
  // Reads now_ and not size(), as this runs in the middle of settling, when the parent already has
  // its new size.
  return {-(pivot * above->now_), above->now_ - pivot * above->now_};
}

Vec2 Frame::origin() const {
  const Rect room = parentRect();
  Vec2 at;
  for (const int axis : {0, 1}) {
    const float start = room.min[axis], length = room.size()[axis];
    const float low = start + length * anchor_.min[axis], high = start + length * anchor_.max[axis];
    at[axis] = low;
    if (!stretches(axis)) continue;
    const float from = low + margin_.min[axis], to = high - margin_.max[axis];
    // In a parent from -200 to 200, anchors 0 to 1 with margins of 30 reach from -170 to 170, and
    // a pivot of 0.5 lies at 0.
    at[axis] = from + (to - from) * pivot()[axis];
  }
  return at;
}

Vec2 Frame::preferredSize(float width) const {
  Vec2 most;
  for (Component* component : object().components()) {
    if (!component->alive() || !component->switchedOn()) continue;
    const Sized* const sized = dynamic_cast<Sized*>(component);
    if (!sized) continue;
    const Vec2 size = sized->preferredSize(width);
    most = {std::max(most.x, size.x), std::max(most.y, size.y)};
  }
  return most;
}

Vec2 Frame::wantedSize(float width) const {
  Vec2 size = size_;
  if (fits(0)) size.x = preferredSize(0).x;
  // The height may depend on the width, so the width is found first.
  if (fits(1)) size.y = preferredSize(width > 0 ? width : size.x).y;
  return size;
}

void Frame::giveCorner(Vec2 lowerLeft) {
  // Uses the given size where there is one, since now_ still holds the old one until settle()
  // runs.
  position_ = lowerLeft + pivot() * given_.value_or(now_) - origin();
  placed_ = object().localPosition();
}

void Frame::settle(bool parentResized) {
  if (stale_ || parentResized || !settled_) {
    // A first settling with the object still at placed_ keeps the authored position.
    if (settled_ || object().localPosition() == placed_) {
      adopt();
    } else {  // it was given a place when it was made
      position_ = object().localPosition() - origin();
    }
    const Vec2 room = parentRect().size() * (anchor_.max - anchor_.min) - margin_.sum();
    Vec2 size = size_;
    if (given_) {
      size = *given_;
    } else {
      if (stretches(0)) size.x = room.x;
      if (stretches(1)) size.y = room.y;
      if (fits(0)) size.x = preferredSize(0).x;
      if (fits(1)) size.y = preferredSize(size.x).y;
    }
    // From here on this tells the children whether their own parent, this frame, has changed size.
    parentResized = size != now_ || !settled_;
    now_ = size;
    settled_ = true;
    knownParent_ = object().parent();
    // A canvas with no frame above it is not moved from here.
    if (!object().get<Canvas>() || parent()) {
      placed_ = origin() + position_ + dip_;
      object().setLocalPosition(placed_);
    }
    // Needs now_ to be set, and comes before the children settle, so that they find what it gave
    // them. They all settle afterwards, even if this size is unchanged.
    if (Layout* const layout = layoutOf(object()); layout && (stale_ || parentResized)) {
      layout->arrange(*this);
      parentResized = true;
    }
  }
  const bool deeper = parentResized || staleBelow_;
  stale_ = staleBelow_ = false;
  if (!deeper) return;
  for (const Object* child : object().children()) {
    Frame* const frame = of(*child);
    if (frame && (parentResized || frame->stale_ || frame->staleBelow_)) frame->settle(parentResized);
  }
}

void Frame::settleAll() {
  // Hook and list are emptied first, so size() doesn't start this again from within, and a frame
  // that is noted meanwhile sets the hook anew.
  Object::settlePlaces = nullptr;
  std::vector<Ref<Frame>> tops;
  tops.swap(*waiting);
  for (const Ref<Frame>& top : tops) {
    if (top) top->settle(false);
  }
  // The list keeps its memory for the next time.
  tops.clear();
  // If frames were noted meanwhile, the new list stays; swapping would lose them.
  if (waiting->empty()) tops.swap(*waiting);
}

}
