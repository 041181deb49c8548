#pragma once

#include "engine/drawing/Graphic.h"
#include "engine/interface/Frame.h"

namespace engine {

class Camera;

// What the interface stands on. It covers the whole screen, and its units are those of the reference size on any
// device. What stands on it is drawn in the order of the tree, later siblings above earlier ones.
//
// Without a camera, its world is the screen in pixels. With one it stands before that camera, so that its parts have
// places in the world. A canvas inside another only has an order of its own, compared with that of the outer one.
class Canvas final : public Group {
  DESCRIBED(Canvas)
  Canvas() { drawingLayer = DrawingLayer::UI; }

  Vec2 referenceSize{1920, 1080};
  Ref<Camera> camera;

  // How much the height decides about the scale; the width decides the rest. 0 to 1.
  void setWeight(float ofHeight);
  // An overlay ignores its camera and lies on the screen.
  void setOverlay(bool overlay);
  bool overlay() const { return overlay_ || !camera; }

  Vec2 size() const { return size_; }     // in its units
  float scale() const { return scale_; }  // pixels for each unit

  // Between the screen, in pixels from the lower left, and the canvas's world.
  Vec2 toWorld(Vec2 pixel) const;
  Vec2 toScreen(Vec2 worldPoint) const;

  // The outermost canvas on which an object stands.
  static Ref<Canvas> of(const Object& object);
  // The uppermost object there that takes touches.
  static Ref<Object> touchedAt(Vec2 pixel);
  // The outermost ones, the lowest first.
  static std::vector<Canvas*> all();
  static void placeAll();

  // What is seen of it, from back to front.
  struct Part {
    Component* part = nullptr;  // a graphic, or a control
    Graphic* graphic = nullptr;
    Color tint;
    Rect clip;  // in its world
    bool clipped = false;
    bool touchable = true;
    int order = 0;
  };
  std::vector<Part> parts() const;

  void draw(Painter& painter) override;
  std::optional<Rect> bounds() const override { return std::nullopt; }
  bool onScreen() const override { return true; }
  void onCreated() override { place(); }
  void onEnabled() override;
  void onDisabled() override;

 private:
  friend class Frame;
  bool inside() const;  // another canvas
  void place();
  Matrix view(Vec2 pictureSize) const;

  float weight_ = 0;
  bool overlay_ = false;
  Vec2 size_;
  float scale_ = 1;
};

// Shows only what lies inside its frame.
class Mask final : public Component {
  DESCRIBED(Mask)
};

// A graphic that fills a frame. One of a game's own says how it is drawn, and perhaps what size it would like and where
// it can be touched.
class FrameGraphic : public Graphic, public Sized {
  DESCRIBED(FrameGraphic)

  bool touchable = true;  // or touches go through it

  Vec2 preferredSize(float) const override { return {}; }
  // The point is in the units of the frame.
  virtual bool touchedAt(Vec2 point) const;

  Frame& frame() const;
  Rect rect() const { return frame().rect(); }
};

}
