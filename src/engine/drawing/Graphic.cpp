/*
 * Files graphics into lists and draws them sorted. Enabling a graphic calls join, disabling it
 * leave, and a new parent both; list_ remembers where it stands. A group's draw sorts its members
 * and paints them, and a member that is itself a group does the same with its own. The lists hold
 * bare pointers, so a graphic has to leave before it is destroyed.
 */
#include "engine/drawing/Graphic.h"

#include "engine/drawing/Stage.h"
#include "engine/Guard.h"
#include "engine/Object.h"

namespace engine {

REGISTER_TYPE(Graphic)
void Graphic::describe(TypeBuilder<Graphic>& type) {
  type.base<Component>();
  type.add<&Graphic::color_>("color");
  type.add<&Graphic::drawingLayer>("drawingLayer");
  type.add<&Graphic::order>("order");
  type.add<&Graphic::material>("material");
  type.add<&Graphic::setColor>("setColor");
  type.add<&Graphic::setAlpha>("setAlpha");
}
DESCRIBE(Group, Graphic, touchable)

namespace {
Group* groupAbove(const Graphic& graphic) {
  const Object* object = &graphic.object();
  // A group starts at its parent, or it would find itself. Other graphics start at their own
  // object, so a group beside them takes them in.
  if (dynamic_cast<const Group*>(&graphic)) object = object->parent();
  for (; object; object = object->parent()) {
    for (Component* component : object->components()) {
      if (!component->enabled()) continue;
      if (Group* const group = dynamic_cast<Group*>(component)) return group;
    }
  }
  return nullptr;
}
}

void Graphic::onEnabled() {
  join();
}
void Graphic::onDisabled() {
  leave();
}
void Graphic::onParentChanged() {
  leave();
  join();
}

void Graphic::join() {
  Group* const group = groupAbove(*this);
  list_ = group ? &group->members_ : &Stage::graphics();
  list_->add(*this);
}

void Graphic::leave() {
  if (list_) list_->remove(*this);
  list_ = nullptr;
}

Material& Graphic::ownMaterial() {
  // A material that was assigned since the last call differs from own_ and is copied afresh;
  // otherwise the same copy is returned again.
  if (!own_ || material != own_)
    material = own_ = material ? std::make_shared<Material>(*material) : std::make_shared<Material>();
  return *own_;
}

void Graphic::paint(Painter& painter) {
  guarded(this, "drawing", [&] {
    if (!material) return draw(painter);
    painter.pushTint(material->tint());
    painter.setBlend(material->shines ? Blend::Shine : Blend::Cover);
    draw(painter);
    // Graphics without a material set no blend and count on finding Cover.
    painter.setBlend(Blend::Cover);
    painter.popTint();
  });
}

void GraphicList::add(Graphic& graphic) {
  all_.push_back(&graphic);
  ++version_;
}

void GraphicList::remove(Graphic& graphic) {
  std::erase(all_, &graphic);
  std::erase_if(sorted_, [&graphic](const Entry& entry) { return entry.graphic == &graphic; });
  ++version_;
}

std::span<const GraphicList::Entry> GraphicList::sorted() {
  if (sortedVersion_ != version_) {
    sorted_.clear();
    for (Graphic* graphic : all_) sorted_.push_back({graphic});
    sortedVersion_ = version_;
  }
  for (Entry& entry : sorted_) {
    // Layer, order and z can change without an add or remove, so the keys are read anew on each
    // call.
    const Graphic& graphic = *entry.graphic;
    entry.layerAndOrder = static_cast<std::int64_t>(graphic.drawingLayer) << 32;
    // Adding keeps a negative order within its layer: layer 2 with order -1 gives 2 * 2^32 - 1,
    // behind order 0 of that layer but in front of all of layer 1.
    entry.layerAndOrder += graphic.order;
    entry.z = graphic.object().z();
    entry.age = graphic.object().number();
  }
  const auto before = [](const Entry& a, const Entry& b) {
    if (a.layerAndOrder != b.layerAndOrder) return a.layerAndOrder < b.layerAndOrder;
    if (a.z != b.z) return a.z > b.z;
    return a.age < b.age;
  };
  // From one frame to the next the order rarely changes.
  if (!std::is_sorted(sorted_.begin(), sorted_.end(), before)) std::stable_sort(sorted_.begin(), sorted_.end(), before);
  return sorted_;
}

void Group::draw(Painter& painter) {
  const bool tinted = color() != Color{};
  if (tinted) painter.pushTint(color());
  for (const auto& entry : members_.sorted()) entry.graphic->paint(painter);
  if (tinted) painter.popTint();
}

std::optional<Rect> Group::bounds() const {
  std::optional<Rect> whole;
  for (const Graphic* member : members_.all()) {
    const auto part = member->bounds();
    if (!part) continue;
    whole = whole ? whole->with(*part) : *part;
  }
  return whole;
}

// The graphics below a group move into its list when it is enabled.
void Group::onEnabled() {
  Graphic::onEnabled();
  for (Graphic* graphic : object().allBelow<Graphic>()) {
    // list_ is null while a graphic is disabled, and onParentChanged would list it all the same.
    if (graphic != this && graphic->list_) graphic->onParentChanged();
  }
}

void Group::onDisabled() {
  Graphic::onDisabled();
  // A copy, since the members take themselves out of members_ as they move. groupAbove passes over
  // this group only if enabled() is already false here.
  const std::vector<Graphic*> members = members_.all();
  for (Graphic* member : members) member->onParentChanged();
}

}
