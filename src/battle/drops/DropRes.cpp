/*
 * Moves a dropped piece to its end and then tells whoever sent it. Init flies it over the
 * interface to a counter; InitWithPhysics throws it into the world, where its first touch makes it
 * lie a moment, rise and fade. Show prepares the piece for either way, and both flights end in
 * Arrive, which calls the callback. A flight cut short by hiding the piece is completed, whereas
 * Stop drops the callback.
 */
#include "battle/drops/DropRes.h"

#include "battle/camera/CameraController.h"
#include "battle/levels/LevelManager.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Sprite.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Image.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/Random.h"
#include "framework/audio/AudioManager.h"

DESCRIBE(DropRes, engine::Component, sprite, image, body, collider)

using engine::Vec2;

void DropRes::Show(const std::shared_ptr<engine::Picture>& picture, bool isOnScreen, Done done) {
  onDone = std::move(done);
  sprite->setPicture(picture);
  // Colour and scale are set anew because a piece may be used again, and the last rise has faded
  // its sprite out.
  sprite->setColor({});
  sprite->object().setActive(!isOnScreen);
  image->setPicture(picture);
  image->object().setActive(isOnScreen);
  object().setLocalScale({1, 1});
}

// ---- To the counter

void DropRes::Init(Vec2 pos, const std::shared_ptr<engine::Picture>& picture, engine::Object& target, Done done) {
  constexpr float Scatter = 30;  // units of the interface
  engine::Random& chance = engine::Random::shared();
  // Physics has to be off here, or gravity and contacts would disturb the flight over the
  // interface.
  collider->switchOn(false);
  body->setSimulated(false);
  object().setParent(&target);
  Show(picture, true, std::move(done));
  const Vec2 screen = CameraController::Instance()->cameraMain->toScreen(pos);
  const auto canvas = engine::Canvas::of(target);
  // The place goes from the world to the screen and from there into the canvas; without a canvas
  // the screen's point is used as it is. The scatter of up to 30 units each way keeps pieces from
  // the same spot apart.
  object().setPosition((canvas ? canvas->toWorld(screen) : screen) +
                       Vec2{chance.fraction(-Scatter, Scatter), chance.fraction(-Scatter, Scatter)});
  MoveToTarget(target);
}

// No two pieces take quite the same way.
void DropRes::MoveToTarget(const engine::Object& target) {
  constexpr float Seconds = 0.8f, Unit = 10;  // one unit of the world is about so many of the interface
  engine::Random& chance = engine::Random::shared();
  const Vec2 aside{static_cast<float>(chance.whole(-2, 2)), static_cast<float>(chance.whole(-2, 2))};
  // The arc is 50 to 80 interface units high and ends up to 2 units beside the counter's middle.
  flyTween = engine::tween::jump(object(), target.position() + aside, chance.fraction(5, 8) * Unit, 1, Seconds)
                 .ease(engine::Easing::Linear)
                 .onComplete([this] { Ring(), Arrive(); });
}

// ---- Through the world

void DropRes::InitWithPhysics(Vec2 pos, const std::shared_ptr<engine::Picture>& picture, Done done) {
  constexpr float Force = 20, Gravity = 5;
  engine::Random& chance = engine::Random::shared();
  object().setParent(&LevelManager::Instance()->currentLevel->object(), engine::Place::KeepLocal);
  // Starts 2 units above the given place, which gives it room before it touches the ground.
  object().setPlace(pos + Vec2{0, 2}, 0);
  Show(picture, false, std::move(done));
  collider->switchOn(true);
  body->setSimulated(true);
  body->setKind(engine::BodyKind::Dynamic);
  body->setGravityScale(Gravity);
  // Clears what is left of an earlier fall, so that the impulse alone sets the throw: -10 to 10
  // sideways and 20 to 40 upward.
  body->setVelocity({});
  body->addImpulse(Vec2{chance.fraction(-0.5f, 0.5f), chance.fraction(1, 2)} * Force);
}

void DropRes::onTouch(const engine::Contact&) {
  // FlyUp switches the collider off at the first touch, so a second contact from the same step
  // can't start another flight.
  if (!collider->switchedOn()) return;
  // A kinematic body isn't pulled by gravity, which leaves the rise to the tween alone.
  body->setKind(engine::BodyKind::Kinematic);
  body->setVelocity({});
  FlyUp();
}

void DropRes::FlyUp() {
  constexpr float Lies = 0.8f, Rise = 16, Seconds = 1;
  collider->switchOn(false);
  const float goal = object().localPosition().y + Rise;
  // Lies for 0.8 seconds, rings, and then rises and fades together within 1 second.
  flyTween = engine::tween::sequence(*this)
                 .wait(Lies)
                 .call(&DropRes::Ring)
                 .append(engine::tween::moveLocalY(object(), goal, Seconds))
                 .join(engine::tween::fade(*sprite, 0, Seconds).ease(engine::Easing::InSine))
                 .onComplete([this] { Arrive(); });
}

// As the game closes, the pieces in the air arrive after the speaker has gone.
void DropRes::Ring() {
  if (const auto audio = Singleton<AudioManager>::Instance()) audio->PlayRising("Battle/gold");
}

// ---- Its end

void DropRes::Arrive() {
  flyTween = {};
  // The callback is taken out before it is called, so it runs once, and it may send this same
  // piece off again without its new callback being lost.
  if (const Done done = std::exchange(onDone, {})) done();
}

void DropRes::Stop() {
  // Dropped before the tween is stopped, so that nobody is told of an arrival.
  onDone = {};
  flyTween.stop();
}

void DropRes::onDisabled() {
  // Ends the flight at once, so that a piece hidden on its way still reports its arrival.
  if (flyTween.running()) flyTween.complete();
}
