/*
 * Plays the chest, the reward cards and the counting stack of the opening screen, which decides
 * what happens when. A Show method starts a clip and returns at once, while its Done partner jumps
 * to the end of it, so that a tap can cut the movement short. Clips and skins are found by name,
 * so the names here must match the assets.
 */
#include "screens/chests/ResourceChest.h"

#include "data/DataManager.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/animation/Skeleton.h"
#include "engine/animation/Tween.h"
#include "engine/drawing/Particles.h"
#include "engine/interface/Label.h"
#include "framework/ui/UIExtention.h"
#include "widgets/resources/ResName.h"
#include "widgets/resources/ResUi.h"

DESCRIBE(ResourceChest, engine::Component, chestSkeleton, openParticleSystem, lightRayFx)
DESCRIBE(ResourceCard, engine::Component, resourceCardAnimation, appearEffect, resUI, txtName)
DESCRIBE(ResourceCountCard, engine::Component, cardNumber)

// ---- The chest

void ResourceChest::SetChest(int id) {
  // Id 2 has no case of its own and gets Skin_1, as does an id that isn't known here.
  chestSkeleton->setSkin(id == 0 ? "Skin_2" : id == 1 ? "Skin_3" : id == 3 ? "Skin_4" : "Skin_1");
  chestSkeleton->pose();
}

void ResourceChest::ShowChest() {
  constexpr float Landed = 0.5f;  // seconds
  chestSkeleton->playOnce("Intro");
  // The burst is timed from the start of the intro, not from its end, so a change to that clip may
  // need another delay.
  engine::tween::later(*this, Landed, [this] { openParticleSystem->play(); });
}

void ResourceChest::PlayAnimOpenChest() {
  chestSkeleton->playOnce("Open_chest_fast");
  lightRayFx->play();
}

void ResourceChest::DoneAnimOpenChest() {
  PlayAnimOpenChest();
  const auto opening = chestSkeleton->playing(0);
  // The clip was just started again and is now moved to its last moment, so the result is the same
  // whatever the skeleton was playing.
  opening->setCurrent(opening->length());
}

void ResourceChest::StopOpenParticleSystem() {
  openParticleSystem->stop();
}

// ---- A reward

void ResourceCard::Init(const DataResource& reward) {
  object().show();
  resUI->Init(reward);
  txtName->setText(ResName(reward.type));
}

void ResourceCard::ShowSpawnAnimation() {
  resourceCardAnimation->play("ResourceCardSpawn");
}

void ResourceCard::DoneSpawnAnimation() {
  resourceCardAnimation->stopAtEnd();
}

void ResourceCard::ShowDespawnAnimation() {
  StopAppearEffect();
  resourceCardAnimation->play("ResourceCardDespawn");
}

void ResourceCard::ShowDisplayAnimation() {
  constexpr float Below = -10, Rising = 0.2f;
  resourceCardAnimation->play("ResourceCardDisplay");
  // The card waits 0.2 seconds at 10 below its place and rises for another 0.2, so it is at rest
  // after 0.4.
  object().setLocalPosition({0, Below});
  engine::tween::moveLocalY(object(), 0, Rising).delay(Rising);
}

void ResourceCard::DoneDisplayAnimation() {
  resourceCardAnimation->stopAtEnd();
}

void ResourceCard::PlayAppearEffect() {
  // A second call while the effect plays leaves it running instead of starting it over.
  if (!appearEffect->isPlaying()) appearEffect->play();
}

void ResourceCard::StopAppearEffect() {
  appearEffect->clear();
}

// ---- The stack

void ResourceCountCard::Play(const char* clip, std::string text) {
  // The copies are made from a hidden original, so they have to be shown before their clip can be
  // seen.
  object().show();
  cardNumber->setText(std::move(text));
  object().get<engine::ClipPlayer>()->play(clip);
}

void ResourceCountCard::SpawnToDisplay(int number) {
  Play("SpawnToDisplay", std::to_string(number));
}

void ResourceCountCard::SpawnToBehind() {
  object().moveToStart();
  // The card behind carries no number until SpawnToDisplay gives it one.
  Play("SpawnToBehind", "");
}

void ResourceCountCard::Despawn() {
  Play("Despawn", "");
}
