/*
 * Fits canvases to the screen, lists what stands on them, and draws or touches that list. The walk
 * through the tree yields parts from back to front, each with the tint, clip and order it
 * inherits. Drawing reads them forwards and touching backwards, so what is seen uppermost is asked
 * first. Only outermost canvases are placed and drawn; an inner one merely passes on its order and
 * its state as a group.
 */
#include "engine/interface/Canvas.h"

#include "engine/drawing/Camera.h"
#include "engine/drawing/Display.h"
#include "engine/drawing/Painter.h"
#include "engine/interface/Backdrop.h"
#include "engine/interface/Control.h"
#include "engine/interface/Echo.h"
#include "engine/Object.h"
#include "engine/PerRun.h"

namespace engine {

REGISTER_TYPE(Canvas)
void Canvas::describe(TypeBuilder<Canvas>& type) {
  type.base<Group>();
  type.add<&Canvas::referenceSize>("referenceSize");
  type.add<&Canvas::weight_>("weight");
  type.add<&Canvas::camera>("camera");
  type.add<&Canvas::overlay_>("overlay");
  type.add<&Canvas::setOverlay>("setOverlay");
}
DESCRIBE(Mask, Component)
DESCRIBE(FrameGraphic, Graphic, touchable)
DESCRIBE(Echo, FrameGraphic, of)

namespace {
PerRun<std::vector<Canvas*>> enabledCanvases;

// The first part of the uppermost backdrop that isn't fading.
auto firstUncovered(const std::vector<Canvas::Part>& parts) {
  auto first = parts.begin();
  for (const Backdrop* backdrop : Backdrop::thatFillTheScreen()) {
    const auto isInIt = [&](const Canvas::Part& part) { return part.part->object().standsUnder(backdrop->object()); };
    // The search begins at the best start so far, so a further backdrop can move it up but never
    // back down.
    const auto found = std::find_if(first, parts.end(), isInIt);
    // A backdrop whose first part is still translucent hides nothing yet, so what lies beneath
    // must go on being drawn.
    if (found != parts.end() && found->tint.a >= 1) first = found;
  }
  return first;
}
}

// Where it stands

Ref<Canvas> Canvas::of(const Object& object) {
  Ref<Canvas> outermost;
  // Goes on to the root instead of stopping at the first canvas, so the last one found is the
  // outermost.
  for (const Object* above = &object; above; above = above->parent()) {
    if (const Ref<Canvas> canvas = above->get<Canvas>()) outermost = canvas;
  }
  return outermost;
}

bool Canvas::inside() const {
  return object().parent() && of(*object().parent());
}

void Canvas::placeAll() {
  for (Canvas* canvas : *enabledCanvases) canvas->place();
}

std::vector<Canvas*> Canvas::all() {
  std::vector<Canvas*> outermost = *enabledCanvases;
  std::erase_if(outermost, [](const Canvas* canvas) { return !canvas->alive() || canvas->inside(); });
  // Stable, so canvases of equal order stay in the order in which they were enabled.
  std::stable_sort(outermost.begin(), outermost.end(), [](auto* a, auto* b) { return a->order < b->order; });
  return outermost;
}

void Canvas::setWeight(float ofHeight) {
  weight_ = clamp01(ofHeight);
  place();
}

void Canvas::setOverlay(bool overlay) {
  overlay_ = overlay;
  place();
}

void Canvas::place() {
  if (inside()) return;
  const Vec2 screen = Display::size();
  const Vec2 ratio = screen / referenceSize;
  // Blends the two ratios by powers. With a reference of 1920 x 1080 and a screen of 960 x 1080
  // the ratios are 0.5 and 1: weight 0 gives a scale of 0.5 and a size of 1920 x 2160, weight 0.5
  // a scale of about 0.71, and weight 1 a scale of 1.
  scale_ = std::pow(ratio.x, 1 - weight_) * std::pow(ratio.y, weight_);
  size_ = screen / scale_;
  // place() runs at every draw, so the content is only told when the size has really changed.
  if (Frame* const frame = Frame::of(object()); frame && frame->given_ != size_) {
    frame->give(size_);
    frame->contentChanged();
  }
  // overlay() is also true without a camera, so it must be asked before the camera is used.
  const bool seen = !overlay() && camera->object().alive();
  // Twice the camera's size is taken as the screen's height in the world. At scale 0.5, camera
  // size 5 and 1000 pixels of height, one unit becomes 0.5 * 10 / 1000 = 0.005.
  const float unit = seen ? scale_ * 2 * camera->size / screen.y : scale_;
  object().setLocalScale({unit, unit});
  object().setPosition(seen ? camera->object().position() : screen * 0.5f);
}

void Canvas::onEnabled() {
  Group::onEnabled();
  enabledCanvases->push_back(this);
  place();
}

void Canvas::onDisabled() {
  Group::onDisabled();
  std::erase(*enabledCanvases, this);
}

Vec2 Canvas::toWorld(Vec2 pixel) const {
  return overlay() ? pixel : camera->toWorld(pixel);
}
Vec2 Canvas::toScreen(Vec2 worldPoint) const {
  return overlay() ? worldPoint : camera->toScreen(worldPoint);
}

Matrix Canvas::view(Vec2 pictureSize) const {
  if (!overlay()) return camera->view(pictureSize);
  const Vec2 ratio = pictureSize / Display::size();
  return {{ratio.x, 0}, {0, ratio.y}, {}};
}

// What is seen

namespace {
template <class T>
T* as(Component& component) {
  return component.type().isA(T::typeInfo()) ? static_cast<T*>(&component) : nullptr;
}

Rect common(Rect a, Rect b) {
  const Vec2 min{std::max(a.min.x, b.min.x), std::max(a.min.y, b.min.y)};
  // Rectangles that don't meet give an empty one instead of one turned inside out: 0 to 10 and 20
  // to 30 become 20 to 20.
  return {min, {std::max(min.x, std::min(a.max.x, b.max.x)), std::max(min.y, std::min(a.max.y, b.max.y))}};
}

// Goes by each one's own switch, so that a branch that has just been hidden can be listed too.
void list(const Object& object, Canvas::Part state, std::vector<Canvas::Part>& parts) {
  bool masks = false, hasSurface = false;
  // A first pass gathers what all components of the object contribute, so that a tint or group
  // counts for a graphic listed before it.
  for (Component* component : object.components()) {
    if (!component->switchedOn() || !component->alive()) continue;
    if (const Canvas* const canvas = as<Canvas>(*component)) {
      state.order = canvas->order;
    } else if (const Control* const control = as<Control>(*component)) {
      state.tint = state.tint * control->tint();
    }
    // No else to the canvas above: a canvas is a group too, and its colour and touchability count
    // as well.
    if (const Group* const group = as<Group>(*component)) {
      state.tint = state.tint * group->color();
      state.touchable = state.touchable && group->touchable;
    } else if (const FrameGraphic* const surface = as<FrameGraphic>(*component)) {
      hasSurface = hasSurface || surface->touchable;
    }
    masks = masks || as<Mask>(*component);
  }
  for (Component* component : object.components()) {
    if (!component->switchedOn() || !component->alive() || as<Group>(*component)) continue;
    state.part = component;
    state.graphic = as<Graphic>(*component);
    // A control beside a touchable graphic isn't listed itself. That graphic stands in for it, so
    // its touchedAt decides which points belong to the object.
    if (state.graphic || (!hasSurface && as<Control>(*component))) parts.push_back(state);
  }
  // Comes after the object's own parts were added, so a mask clips its children but not the
  // graphics beside it. Masks within masks narrow the clip further.
  if (masks) {
    if (const Frame* const frame = Frame::of(object)) {
      state.clip = state.clipped ? common(state.clip, frame->worldRect()) : frame->worldRect();
      state.clipped = true;
    }
  }
  for (const Object* child : object.children()) {
    if (child->active() && child->alive()) list(*child, state, parts);
  }
}

std::vector<Canvas::Part> partsOf(const Object& branch) {
  std::vector<Canvas::Part> parts;
  list(branch, {}, parts);
  const auto before = [](const Canvas::Part& a, const Canvas::Part& b) { return a.order < b.order; };
  // Only an inner canvas with a lower order than what precedes it makes sorting necessary. Stable
  // sorting keeps the order of the tree among equals.
  if (!std::is_sorted(parts.begin(), parts.end(), before)) std::stable_sort(parts.begin(), parts.end(), before);
  return parts;
}

// A part that has faded this far can't be seen, but would cost its textures and the time to draw it.
constexpr float Unseen = 0.01f;

void drawParts(Painter& painter, std::span<const Canvas::Part> parts) {
  const Canvas::Part* clip = nullptr;
  for (const Canvas::Part& part : parts) {
    if (!part.graphic || part.tint.a <= Unseen) continue;
    // `clip` points to the part whose clip is in force. Neighbours with equal clips share one
    // push; any change first pops the old one, so there is never more than one on the painter from
    // here.
    if (part.clipped != (clip != nullptr) || (clip && clip->clip != part.clip)) {
      if (clip) painter.popClip();
      clip = part.clipped ? &part : nullptr;
      if (clip) painter.pushClip(clip->clip);
    }
    painter.pushTint(part.tint);
    part.graphic->paint(painter);
    painter.popTint();
  }
  if (clip) painter.popClip();
}
}

std::vector<Canvas::Part> Canvas::parts() const {
  return object().activeInTree() ? partsOf(object()) : std::vector<Part>{};
}

void Canvas::draw(Painter& painter) {
  if (inside()) return;  // the outer one draws it
  // Repeated at each draw, so a changed screen or a moved camera is taken in before the view is
  // made.
  place();
  const Matrix before = painter.view();
  painter.setView(view(painter.size()));
  const std::vector<Part> parts = this->parts();
  drawParts(painter, {firstUncovered(parts), parts.end()});
  painter.setView(before);
}

void Echo::draw(Painter& painter) {
  if (!of || of->activeInTree()) return;
  const Vec2 at = object().position(), scale = object().localScale();
  const Matrix before = painter.view();
  // Scales about the echo's position: at 100 with a scale of 1.5 the shift is 100 - 150 = -50, so
  // the point 100 stays at 100.
  painter.setView(before * Matrix{{scale.x, 0}, {0, scale.y}, at - at * scale});
  painter.pushTint(color());
  drawParts(painter, partsOf(*of));
  painter.popTint();
  painter.setView(before);
}

Ref<Object> Canvas::touchedAt(Vec2 pixel) {
  const std::vector<Canvas*> canvases = all();
  for (auto entry = canvases.rbegin(); entry != canvases.rend(); ++entry) {
    const Canvas* const canvas = *entry;
    const std::vector<Part> parts = canvas->parts();
    // Clips are in the canvas's world, frames are asked in pixels, and a graphic in the units of
    // its frame, so one finger is needed in three forms.
    const Vec2 point = canvas->toWorld(pixel);
    for (auto part = parts.rbegin(); part != parts.rend(); ++part) {
      if (!part->touchable || (part->clipped && !part->clip.contains(point))) continue;
      const Frame* const frame = Frame::of(part->part->object());
      if (!frame || !frame->contains(pixel)) continue;
      // A control listed without a graphic takes touches anywhere in its frame.
      if (part->graphic) {
        const FrameGraphic* const surface = as<FrameGraphic>(*part->part);
        if (!surface || !surface->touchable || !surface->touchedAt(frame->fromScreen(pixel))) continue;
      }
      return &part->part->object();
    }
  }
  return nullptr;
}

bool FrameGraphic::touchedAt(Vec2 point) const {
  return rect().contains(point);
}

Frame& FrameGraphic::frame() const {
  Frame* const frame = Frame::of(object());
  if (!frame) throw std::logic_error("it needs a Frame beside it");
  return *frame;
}

}
