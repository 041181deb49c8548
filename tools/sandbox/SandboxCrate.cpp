/*
 * Breaks a crate into planks that fly off with part of the shell's blow, has the Sandbox count the
 * place, and only then destroys the crate.
 */
#include "sandbox/SandboxCrate.h"

#include "engine/Random.h"
#include "sandbox/Sandbox.h"

using namespace engine;

void SandboxCrate::describe(TypeBuilder<SandboxCrate>& type) {
  type.base<Component>();
  type.add<&SandboxCrate::plank_>("plank");
  type.add<&SandboxCrate::planks_>("planks");
}
REGISTER_TYPE(SandboxCrate)

void SandboxCrate::burst(Vec2 blow) {
  constexpr float LifeOfAPlank = 3;  // seconds
  Random& random = Random::shared();
  for (int i = 0; i < planks_; ++i) {
    // One random point gives both the plank's offset and its outward speed, so a plank that starts
    // left of the centre also flies left.
    const auto [x, y] = random.inCircle();
    const auto plank = instantiate<Body>(
        plank_, nullptr, {.position = object().position() + Vec2{x, y}, .rotation = random.fraction(0, 360)});
    plank->setVelocity(blow * 0.2f + Vec2{x, y} * 12 + Vec2{0, 14});
    plank->setAngularVelocity(random.fraction(-500, 500));
    plank->object().destroyAfter(LifeOfAPlank);
  }
  World::find<Sandbox>()->count(object().position());
  object().destroy();
}
