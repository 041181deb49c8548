#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <vector>

#include "engine/Component.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/Painter.h"

namespace engine {

// From the back to the front.
ENUM(DrawingLayer, Background, World, Front, UI)

class Graphic;

// Graphics that are drawn together, sorted by layer, order and z (the smaller lies in front), then by age.
class GraphicList {
 public:
  struct Entry {
    Graphic* graphic;
    std::int64_t layerAndOrder = 0;
    float z = 0;
    std::uint64_t age = 0;
  };

  void add(Graphic& graphic);
  void remove(Graphic& graphic);
  std::span<const Entry> sorted();
  const std::vector<Graphic*>& all() const { return all_; }
  // Rises when one comes or goes.
  std::uint32_t version() const { return version_; }

 private:
  std::vector<Graphic*> all_;
  std::vector<Entry> sorted_;
  std::uint32_t version_ = 0;
  std::uint32_t sortedVersion_ = 0;
};

// Something that is drawn: by the nearest Group above it, or else by every camera.
class Graphic : public Component {
  DESCRIBED(Graphic)

  DrawingLayer drawingLayer = DrawingLayer::World;
  int order = 0;                       // the larger lies in front
  std::shared_ptr<Material> material;  // may be missing

  Color color() const { return color_; }
  virtual void setColor(Color color) { color_ = color; }
  float alpha() const { return color_.a; }
  void setAlpha(float alpha) { setColor(color_.faded(alpha)); }

  // A copy of the material that only this graphic uses.
  Material& ownMaterial();

  // Draws it with its material; an error in it is reported.
  void paint(Painter& painter);
  virtual void draw(Painter& painter) = 0;
  // What it covers in the world, as far as it knows.
  virtual std::optional<Rect> bounds() const { return std::nullopt; }
  // It lies on the screen, above what the cameras see. The view is in pixels then.
  virtual bool onScreen() const { return false; }

  // An override calls these too.
  void onEnabled() override;
  void onDisabled() override;
  void onParentChanged() override;

 private:
  friend class Group;
  void join();
  void leave();

  Color color_;
  GraphicList* list_ = nullptr;  // while it is enabled
  std::shared_ptr<Material> own_;
};

// Everything below it is drawn as one, at the group's own place in the order. Its colour tints them all.
class Group : public Graphic {
  DESCRIBED(Group)

  bool touchable = true;  // or touches go through all of it; for the interface

  void draw(Painter& painter) override;
  std::optional<Rect> bounds() const override;
  void onEnabled() override;
  void onDisabled() override;

 protected:
  GraphicList members_;

 private:
  friend class Graphic;
};

}
