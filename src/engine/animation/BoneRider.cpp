/*
 * Places an object on a skeleton's bone, once when enabled and then whenever ride is called for
 * the riders listed with the skeleton.
 */
#include "engine/animation/BoneRider.h"

#include "engine/Object.h"

namespace engine {

DESCRIBE(BoneRider, Component, bone, skeleton, turns)

void BoneRider::onEnabled() {
  if (!skeleton) skeleton = object().getAbove<Skeleton>(Inactive::Include);
  if (!skeleton) throw std::runtime_error("there is no skeleton to ride on");
  skeleton->riders_.push_back(this);
  ride();
}

void BoneRider::onDisabled() {
  if (skeleton) std::erase(skeleton->riders_, Ref<BoneRider>(this));
}

void BoneRider::ride() {
  const auto place = skeleton->bone(bone);
  if (!place) return;
  const Object& figure = skeleton->object();
  object().setPosition(figure.toWorld(place->origin));
  // Mirroring reverses the turn: a figure at 10 degrees with its bone at 30 gives -20.
  if (turns) object().setRotation(figure.rotation() + (figure.mirrored() ? -1 : 1) * place->xAxis.angle());
}

}
