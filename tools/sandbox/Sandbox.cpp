/*
 * Drops three crates at the start and whenever dropCrates() is called, and shows the tank's speed
 * every frame while the view glides after it. count() turns each burst crate into points and a new
 * row in the list; crates_ is the one number behind both.
 */
#include "sandbox/Sandbox.h"

#include "engine/animation/Tween.h"
#include "engine/Time.h"

using namespace engine;

void Sandbox::describe(TypeBuilder<Sandbox>& type) {
  type.base<Component>();
  type.add<&Sandbox::view_>("view");
  type.add<&Sandbox::ground_>("ground");
  type.add<&Sandbox::tank_>("tank");
  type.add<&Sandbox::crate_>("crate");
  type.add<&Sandbox::score_>("score");
  type.add<&Sandbox::speed_>("speed");
  type.add<&Sandbox::speedText_>("speedText");
  type.add<&Sandbox::row_>("row");
  type.add<&Sandbox::dropCrates>("dropCrates");
}
REGISTER_TYPE(Sandbox)

namespace {
constexpr int PointsForACrate = 100;
constexpr float TopSpeed = 20;
}

void Sandbox::onCreated() {
  ground_->rebuildCollider();
}

void Sandbox::onStarted() {
  dropCrates();
}

void Sandbox::dropCrates() {
  for (const Vec2 place : {Vec2{18, 14}, Vec2{24, 17}, Vec2{30, 20}}) {
    instantiate(crate_, nullptr, {.position = tank_->object().position() + place});
  }
}

void Sandbox::count(Vec2 place) {
  ++crates_;
  const int points = crates_ * PointsForACrate;
  // The count starts from the total before this crate: the third one runs from 200 to 300.
  tween::count(*score_, points - PointsForACrate, points, 0.6f,
               [this](std::int64_t value) { score_->setText(std::to_string(value)); });
  tween::punchScale(score_->object(), {0.25f, 0.25f}, 0.4f);

  // row_ serves only as the pattern and stays as it is; the text, place and visibility are set on
  // the copy.
  const Ref<Object> row = World::copy(*row_, row_->parent());
  row->get<Label>()->setText("Crate " + std::to_string(crates_) + " at " + std::to_string(std::lround(place.x)));
  row->moveToStart();  // the newest first
  row->show();
}

void Sandbox::onFrame() {
  const float speed = tank_->velocity().length();
  speed_->setFill(speed / TopSpeed);
  speedText_->setText(std::to_string(std::lround(speed)));
}

void Sandbox::onAfterFrame() {
  constexpr Vec2 Ahead{9, 6};
  constexpr float Haste = 8;  // shares of the way to there, a second
  const Vec2 goal = tank_->object().position() + Ahead;
  // At 60 frames a second each frame covers 8 / 60, about 13%, of the remaining way. The cap of 1
  // keeps a frame longer than an eighth of a second from overshooting the goal.
  view_->setPosition(lerp(view_->position(), goal, std::min(Haste * Time::frame(), 1.0f)));
}
