/*
 * Shows a unit's destruction and its return. Init copies the part template once for each usable
 * picture, and those copies are used again for every explosion. OnExplosion resets them, plays the
 * effects and flings them from the middle, fading them later if asked; OnReincarnation lets them
 * jump back and hides them. Below medium quality only the particle effects run.
 */
#include "battle/units/CharacterDeath.h"

#include "battle/effects/VFXTankManager.h"
#include "engine/animation/Tween.h"
#include "engine/drawing/Particles.h"
#include "engine/drawing/Sprite.h"
#include "engine/physics/Body.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/Random.h"

DESCRIBE(CharacterDeath, engine::Component, PartClone, Body, FX_Death, FX_Reicarnation, FX_Flame, PointExplosion,
         scalePart, explosionForce, ease, jumpPower, jumpDuration, eQuality)

using engine::Vec2;

namespace {

constexpr std::size_t MostParts = 5;

// About as large as the picture, and lying along its longer side.
void fitCollider(engine::Object& part, Vec2 size, float scale) {
  const auto collider = part.get<engine::CapsuleCollider>();
  if (!collider) return;
  // A picture of 2 by 1 at scale 2 gets a lying capsule of 1 by 0.5. A square one counts as
  // upright.
  collider->setSize(size / scale);
  collider->setOffset({});
  collider->setDirection(size.x > size.y ? engine::CapsuleDirection::Horizontal : engine::CapsuleDirection::Vertical);
}

}

void CharacterDeath::SetQuality(EQuality quality) {
  eQuality = quality;
  // The pictures are let go for good, so a later rise in quality finds none to make parts from.
  if (!hasParts()) Body.clear();
  for (const auto& effect : {FX_Death, FX_Reicarnation, FX_Flame}) {
    if (effect) VFXTankManager::SetEmissionVFX(effect->object(), quality);
  }
}

void CharacterDeath::Init(float force) {
  if (!hasParts() || !PartClone) return;
  explosionForce = force;
  parts.clear();
  for (std::size_t i = 0; i < std::min(Body.size(), MostParts); ++i) {
    // An empty entry still takes up one of the five places.
    if (!Body[i]) continue;
    const auto part = engine::World::copy(*PartClone, &object());
    const auto sprite = part->get<engine::Sprite>();
    sprite->setPicture(Body[i]);
    fitCollider(*part, sprite->drawnSize(), scalePart);
    parts.push_back(part);
  }
}

// Puts each part near the unit, turned a little at random, so that no two wrecks look alike.
void CharacterDeath::ResetPart() {
  engine::Random& random = engine::Random::shared();
  for (const auto& part : parts) {
    // A fade or jump from the last time would otherwise go on and hide the part in the middle of
    // the new explosion.
    engine::tween::stop(*part);
    part->setLocalPosition({random.fraction(-0.85f, 0.85f), random.fraction(-0.75f, 0.75f)});
    part->setLocalRotation(random.fraction(-20, 20));
    const auto body = part->get<engine::Body>();
    // Static and without contact until Fling releases it, so hidden parts neither fall nor push
    // anything.
    body->setKind(engine::BodyKind::Static);
    body->setMass(random.fraction(1, 2.5f));
    part->get<engine::Collider>()->setTrigger(true);
    part->get<engine::Sprite>()->setColor({});
    part->hide();
  }
}

void CharacterDeath::OnExplosion(bool fadePart) {
  ResetPart();
  PlayAt(FX_Death);
  PlayAt(FX_Flame);
  if (!hasParts()) return;
  for (const auto& part : parts) Fling(*part);
  if (fadePart && object().activeInTree()) start(Fade(4));
}

void CharacterDeath::Fling(engine::Object& part) const {
  part.show();
  const Vec2 away = (part.position() - Middle()).normalized();
  part.get<engine::Collider>()->setTrigger(false);
  const auto body = part.get<engine::Body>();
  body->setSimulated(true);
  body->setKind(engine::BodyKind::Dynamic);
  // Adding an upward unit tilts the throw: a part straight to the right flies at 45 degrees, with
  // about 707 of a force of 1000 each way.
  body->addForce((away + Vec2{0, 1}).normalized() * explosionForce);
}

void CharacterDeath::PlayAt(const engine::Ref<engine::Particles>& effect) const {
  if (!effect) return;
  effect->object().setPosition(Middle());
  effect->object().show();
  effect->restart();
}

Vec2 CharacterDeath::Middle() const {
  return PointExplosion ? PointExplosion->position() : object().position();
}

engine::Routine CharacterDeath::Fade(float delay) {
  co_await engine::Seconds(delay);
  for (const auto& part : parts) {
    engine::tween::fade(*part->get<engine::Sprite>(), 0, 1).onComplete([part] { part->hide(); });
  }
}

void CharacterDeath::OnReincarnation() {
  if (FX_Flame) FX_Flame->object().hide();
  PlayAt(FX_Reicarnation);
  if (hasParts()) start(ComeBack());
}

engine::Routine CharacterDeath::ComeBack() {
  co_await engine::Seconds(2);
  engine::Random& random = engine::Random::shared();
  for (const auto& part : parts) {
    // Gravity and collisions would work against the jump, so the body leaves the simulation of
    // moving bodies first.
    part->get<engine::Body>()->setKind(engine::BodyKind::Static);
    engine::tween::jump(*part, object().position(), jumpPower, 1, jumpDuration)
        .delay(random.fraction(0, 1))
        .ease(ease)
        .onComplete([part] { part->hide(); });
  }
}
