/*
 * Flies a shell nose first along its path until it touches something or its life_ runs out.
 */
#include "sandbox/SandboxShell.h"

#include "engine/physics/Body.h"
#include "engine/physics/Contact.h"
#include "sandbox/SandboxCrate.h"

using namespace engine;

void SandboxShell::describe(TypeBuilder<SandboxShell>& type) {
  type.base<Component>();
  type.add<&SandboxShell::explosion_>("explosion");
  type.add<&SandboxShell::life_>("life");
}
REGISTER_TYPE(SandboxShell)

void SandboxShell::onStarted() {
  object().destroyAfter(life_);
}

void SandboxShell::onStep() {
  object().setRotation(object().get<Body>()->velocity().angle());
}

void SandboxShell::onTouch(const Contact& contact) {
  instantiate(explosion_, nullptr, {.position = contact.place});
  // The blow is the shell's velocity at the touch, read while its object is still there. Whatever
  // has no SandboxCrate just gets the explosion.
  if (const auto crate = contact.other.object().get<SandboxCrate>()) crate->burst(object().get<Body>()->velocity());
  object().destroy();
}
