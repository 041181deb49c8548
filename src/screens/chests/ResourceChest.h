#pragma once

#include "engine/Component.h"

// The three things that move while a chest is opened.

namespace engine {
class ClipPlayer;
class Label;
class Particles;
class Skeleton;
}
class ResUi;
struct DataResource;

// The chest itself.
class ResourceChest : public engine::Component {
  DESCRIBED(ResourceChest)

  engine::Ref<engine::Skeleton> chestSkeleton;
  engine::Ref<engine::Particles> openParticleSystem, lightRayFx;

  void SetChest(int id);
  void ShowChest();
  void PlayAnimOpenChest();
  void DoneAnimOpenChest();  // as it stands at the end of that
  void StopOpenParticleSystem();
};

// The card of one reward.
class ResourceCard : public engine::Component {
  DESCRIBED(ResourceCard)

  engine::Ref<engine::ClipPlayer> resourceCardAnimation;
  engine::Ref<engine::Particles> appearEffect;
  engine::Ref<ResUi> resUI;
  engine::Ref<engine::Label> txtName;

  void Init(const DataResource& reward);

  // Out of the chest, and away again.
  void ShowSpawnAnimation();
  void DoneSpawnAnimation();
  void ShowDespawnAnimation();
  // In the summary.
  void ShowDisplayAnimation();
  void DoneDisplayAnimation();

  void PlayAppearEffect();
  void StopAppearEffect();
};

// A card of the small stack that says how many rewards are left.
class ResourceCountCard : public engine::Component {
  DESCRIBED(ResourceCountCard)

  engine::Ref<engine::Label> cardNumber;

  void SpawnToDisplay(int number);
  void SpawnToBehind();
  void Despawn();

 private:
  void Play(const char* clip, std::string text);
};
