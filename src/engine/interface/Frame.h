#pragma once

#include <optional>

#include "engine/Component.h"
#include "engine/interface/Anchor.h"

namespace engine {

class Canvas;
class Layout;

ENUM(Fit, None, Width, Height, Both)

// What knows how much room it would like: labels, pictures, layouts, and what a game draws itself.
class Sized {
 public:
  // `width` is what it may take; 0 or less when nothing limits it.
  virtual Vec2 preferredSize(float width) const = 0;

 protected:
  ~Sized() = default;
};

// The place of an object in the interface: a rectangle that holds on to its parent's. The object's own position is
// where its pivot lies, and moving the object moves the frame.
//
//   "Frame": { "anchor": "top right", "position": [-20, -20], "size": [300, 90] }
//   "Frame": { "anchor": "fill", "margin": 30 }
//
// Places are worked out when someone reads them, so what has been changed is always in its place by then.
class Frame final : public Component {
  DESCRIBED(Frame)
  ~Frame() override;

  Anchor anchor() const { return anchor_; }
  // From the anchor to the pivot.
  Vec2 position() const;
  // The size that it has now, which a stretch, a layout or its content may decide.
  Vec2 size() const;
  // Left out, the pivot lies on the edge that the frame holds on to, else in the middle.
  Vec2 pivot() const;

  void setAnchor(Anchor anchor);
  void setPosition(Vec2 position);
  void setX(float x) { setPosition({x, position().y}); }
  void setY(float y) { setPosition({position().x, y}); }
  // A stretched axis keeps following its parent, with other margins.
  void setSize(Vec2 size);
  void setWidth(float width) { setSize({width, size().y}); }
  void setMargin(Margin margin);
  void setPivot(Vec2 pivot);  // keeps anchor and position
  // Takes the anchor and the size of another frame.
  void placeLike(const Frame& other);

  // In its own units, about its pivot.
  Rect rect() const;
  // Upright around it, in the world; for an overlay that is in pixels.
  Rect worldRect() const;

  // Between the screen, in pixels from the lower left, and its own units. What stands in the battle comes by way of the
  // camera that sees it: fromScreen(camera->toScreen(place)).
  Vec2 fromScreen(Vec2 pixel) const;
  Vec2 toScreen(Vec2 point) const;
  bool contains(Vec2 pixel) const;

  Frame* parent() const;
  Ref<Canvas> canvas() const;
  static Frame* of(const Object& object);

  // Takes no place in its parent's layout.
  bool free() const { return free_; }
  void setFree(bool free);
  // Its share of the room that is left in a row or column.
  float grow() const { return grow_; }

  // Its content or its siblings have changed: whatever depends on its size is laid out again.
  void contentChanged();

  // Moves what is seen without changing its place, as a pressed button does.
  void setDip(Vec2 dip);

  void onEnabled() override;
  void onDisabled() override;
  void onParentChanged() override;
  void onReordered() override { contentChanged(); }

 private:
  friend class Layout;
  friend class Canvas;

  // The size that it wants in a layout that is `width` wide; 0 when nothing limits it.
  Vec2 wantedSize(float width) const;
  Vec2 preferredSize(float width) const;
  bool fits(int axis) const;
  bool stretches(int axis) const;
  bool isLaidOut() const;

  // What a layout or a canvas decides.
  void give(std::optional<Vec2> size) { given_ = size; }
  void giveCorner(Vec2 lowerLeft);  // in the parent's units

  void moved();
  void noteAbove();
  void adopt() const;
  Vec2 origin() const;  // where the pivot lies at position 0, in the parent's units
  Rect parentRect() const;
  void settle(bool parentResized);
  static void settleAll();

  Anchor anchor_;
  mutable Vec2 position_;
  Vec2 size_{100, 100};
  Margin margin_;
  std::optional<Vec2> pivot_;
  Fit fit_ = Fit::None;
  bool free_ = false;
  float grow_ = 0;

  std::optional<Vec2> given_;
  Vec2 now_;  // the size when it was last settled
  Vec2 dip_;
  mutable Vec2 placed_;  // where the object was put last
  const Object* knownParent_ = nullptr;
  bool stale_ = false;       // its own size or place
  bool staleBelow_ = false;  // something in it
  bool settled_ = false;
};

}
