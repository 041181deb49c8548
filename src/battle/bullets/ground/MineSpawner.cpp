/*
 * The thrown bullet turns into a mine at its first contact with the ground, and hands its targets,
 * damage and callback on to it.
 */
#include "battle/bullets/ground/MineSpawner.h"

#include "battle/attacks/Battlefield.h"
#include "engine/physics/Contact.h"

DESCRIBE(MineSpawner, Projectile, mine)

void MineSpawner::onStep() {
  if (active) Turn(1);
}

void MineSpawner::onTouch(const engine::Contact& contact) {
  if (!active || contact.other.object().tag != Const::Tag_Ground) return;
  // Cleared first, so that touching a second piece of ground lays no second mine.
  active = false;
  ShowPicture(false);
  PlaySfx(true);
  Stop();
  const auto laid = battlefield::spawn(mine, Position());
  laid->show();
  laid->get<Projectile>()->Init({}, 0, layerTarget, projectileInfor, cbResult1);
}
