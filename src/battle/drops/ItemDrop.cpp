/*
 * Handles pickups from boxes. A BoxDropItem picks its template when it starts, and DropItem puts
 * it into the level, where InitItem throws the new item up. It falls until it touches the ground
 * and is taken when the player's tank touches it, which leads through OnTakeItem to the TakeItem
 * of the derived class. ItemResDrop differs: it gives its contents to DropResManager as soon as it
 * starts.
 */
#include "battle/drops/ItemDrop.h"

#include "battle/drops/DropResManager.h"
#include "battle/hiddenstats/BaseHiddenStats.h"
#include "battle/hiddenstats/HiddenStatsManager.h"
#include "battle/levels/LevelManager.h"
#include "battle/units/BaseCharacter.h"
#include "engine/drawing/Particles.h"
#include "engine/drawing/Sprite.h"
#include "engine/physics/Body.h"
#include "engine/physics/Contact.h"
#include "engine/Random.h"
#include "records/Const.h"

DESCRIBE(ItemDrop, engine::Component, sprItem, VFX_TakeItem, LifeTime, _rb)
DESCRIBE(ItemResDrop, ItemDrop, dataResource)
DESCRIBE(ItemStatsDrop, ItemDrop, hiddenStats)
DESCRIBE(BoxDropItem, engine::Component, ItemDropPref, dropPercent)

using engine::Vec2;

void ItemDrop::InitItem() {
  constexpr float Force = 20, Gravity = 5;
  engine::Random& chance = engine::Random::shared();
  _rb->setKind(engine::BodyKind::Dynamic);
  _rb->setGravityScale(Gravity);
  // Up to 10 to either side and 20 to 40 upwards. The body has to be dynamic by now for the
  // impulse to move it.
  _rb->addImpulse(Vec2{chance.fraction(-0.5f, 0.5f), chance.fraction(1, 2)} * Force);
  if (LifeTime != 0) object().destroyAfter(LifeTime);
}

void ItemDrop::onTouch(const engine::Contact& contact) {
  const int layer = contact.other.layer();
  if (layer == Const::Layer_Player || layer == Const::Layer_WheelPlayer) {
    OnTakeItem(contact);
  } else if (layer == Const::Layer_Ground) {
    // Once static, the item stays where it landed and no longer falls or gets pushed.
    _rb->setVelocity({});
    _rb->setKind(engine::BodyKind::Static);
  }
}

void ItemDrop::OnTakeItem(const engine::Contact& contact) {
  // Switched off first, so that a second touch, say by a wheel after the hull, doesn't take the
  // item again. The object itself stays until its lifetime ends.
  contact.own.switchOn(false);
  sprItem->object().hide();
  if (const auto owner = contact.other.object().getAbove<BaseCharacter>()) TakeItem(*owner);
}

void ItemResDrop::InitItem() {
  ItemDrop::InitItem();
  // Each round spawns the whole list again, so the contents are multiplied: 10 gold in three
  // rounds makes 30.
  for (int times = engine::Random::shared().whole(2, 5); times > 0; --times)
    DropResManager::Instance()->SpawnDropRes(dataResource, object().position());
}

void ItemStatsDrop::TakeItem(BaseCharacter& owner) {
  // The effect lives on the taker, so that it isn't cut short when the pickup's time is up.
  const auto effects = HiddenStatsManager::Instance()->SpawnHiddenStats(std::make_shared<HiddenStats>(hiddenStats),
                                                                        owner, *owner.ContainHiddenStats);
  for (const auto& effect : effects) effect->OnActionHiddenStats();
  PlayVFX(owner.object());
}

// Hangs the effect on the taker, so that it moves along and doesn't depend on the pickup.
void ItemStatsDrop::PlayVFX(engine::Object& parent) const {
  if (!VFX_TakeItem) return;
  const auto shown = engine::instantiate(VFX_TakeItem, &parent, {.position = parent.position()});
  if (const auto particles = shown->get<engine::Particles>()) particles->play();
}

// Takes the chances off one draw until it is used up. With 0.3 and 0.5, a draw of 0.6 leaves 0.3,
// then -0.2, and picks the second; 0.9 leaves 0.1 and picks nothing.
engine::TemplateRef BoxDropItem::GetCurrentDrop() const {
  float left = engine::Random::shared().fraction(0, 1);
  for (std::size_t i = 0; i < std::min(dropPercent.size(), ItemDropPref.size()); ++i) {
    left -= dropPercent[i];
    if (left <= 0) return ItemDropPref[i];
  }
  return nullptr;
}

void BoxDropItem::DropItem() {
  if (!currentItemDrop) return;
  // The level becomes the parent, not the box, so the item doesn't hang on the box that dropped
  // it.
  const auto level = LevelManager::Instance()->currentLevel;
  engine::instantiate(currentItemDrop, level ? &level->object() : nullptr,
                      {.position = object().position() + Vec2{0, 2}});
}
