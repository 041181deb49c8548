/*
 * Moves a tank's aim point up and down and fires shells from its muzzle. Keys call raise and fire
 * by name; raise only changes way_, which onFrame turns into movement.
 */
#include "sandbox/SandboxGun.h"

#include "engine/physics/Body.h"
#include "engine/Time.h"

using namespace engine;

void SandboxGun::describe(TypeBuilder<SandboxGun>& type) {
  type.base<Component>();
  type.add<&SandboxGun::figure_>("figure");
  type.add<&SandboxGun::hidden_>("hidden");
  type.add<&SandboxGun::aim_>("aim");
  type.add<&SandboxGun::aimSpeed_>("aimSpeed");
  type.add<&SandboxGun::highest_>("highest");
  type.add<&SandboxGun::lowest_>("lowest");
  type.add<&SandboxGun::muzzle_>("muzzle");
  type.add<&SandboxGun::flash_>("flash");
  type.add<&SandboxGun::shell_>("shell");
  type.add<&SandboxGun::shellSpeed_>("shellSpeed");
  type.add<&SandboxGun::reload_>("reload");
  type.add<&SandboxGun::raise>("raise");
  type.add<&SandboxGun::fire>("fire");
}
REGISTER_TYPE(SandboxGun)

void SandboxGun::onStarted() {
  for (const std::string& slot : hidden_) figure_->emptySlot(slot);
}

void SandboxGun::onFrame() {
  const Vec2 aim = aim_->localPosition();
  // With way_ at 1 and an aimSpeed_ of 10, a frame of 0.02 seconds lifts the point by 0.2 units,
  // and the clamp stops it at the range's ends.
  const float height = aim.y + static_cast<float>(way_) * aimSpeed_ * Time::frame();
  aim_->setLocalPosition({aim.x, std::clamp(height, lowest_, highest_)});
}

void SandboxGun::fire() {
  // A call before the gun is loaded is dropped, not kept for later.
  if (Time::now() < loadedAt_) return;
  loadedAt_ = Time::now() + reload_;
  figure_->play(1, "Shoot", false);
  flash_->restart();
  const auto shell =
      instantiate<Body>(shell_, nullptr, {.position = muzzle_->position(), .rotation = muzzle_->rotation()});
  // The tank's own velocity is added, so a shell leaves a moving tank at shellSpeed_ relative to
  // it.
  shell->setVelocity(muzzle_->right() * shellSpeed_ + object().get<Body>()->velocity());
}
