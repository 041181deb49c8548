#pragma once

#include <optional>

#include "engine/Layers.h"
#include "engine/Template.h"
#include "records/Const.h"

namespace engine {
class Body;
class Collider;
class Particles;
}

class BaseCharacter;
class ICanTakeDamage;

// What attacks and bullets ask of the battle around them.
namespace battlefield {

constexpr engine::LayerMask Ground = engine::LayerMask::of(Const::Layer_Ground);

// Everything that a battle makes stands under its level, so that it ends with it. Nothing when there is no level.
engine::Object* level();
engine::Ref<engine::Object> spawn(const engine::TemplateRef& original, engine::Vec2 place, float rotation = 0);
// The player's tank in play, if there is one.
engine::Ref<BaseCharacter> player();
// A sign that something will land there. It goes by itself.
engine::Ref<engine::Object> warn(const engine::TemplateRef& marker, engine::Vec2 place);

// The ground straight below, if there is any within `reach`.
std::optional<engine::Vec2> groundBelow(engine::Vec2 place, float reach);
// The ground below a place, or above it when the place lies inside a hill.
std::optional<engine::Vec2> groundAt(engine::Vec2 place);
engine::Vec2 anywhereIn(engine::Vec2 middle, engine::Vec2 size);
// Lifts a unit that has just been put on the ground to where it hangs or flies. A level file says that itself, and
// there it stays where it is.
void lift(engine::Object& unit, float height);

// The unit or bullet that a collider belongs to, if it can be hurt.
engine::Ref<ICanTakeDamage> targetOf(const engine::Collider& collider);

// The point of a unit at which others aim; of a collider that is no unit's, its own object.
engine::Object& aimOf(const BaseCharacter& unit);
engine::Object& aimOf(const engine::Collider& collider);
// The layer of bullets that hit these targets.
int bulletLayer(engine::LayerMask targets);
// Both sides may field the same tank, so its shots and marks have a red child "Hostile". That is shown on those which
// are meant for the player.
void showSide(const engine::Object& look, engine::LayerMask targets);

bool isTournament();
// The player's tank is down, and may still be revived. Nobody enters meanwhile, or it would rise in the middle of them.
bool isHalted();
bool isOver();
// More than so many units beyond the left or right edge of the screen.
bool isOffScreen(float x, float margin = 1);
// So far behind the player that it is out of the battle. Nobody falls behind while a boss draws the view to himself.
bool isLeftBehind(float x, float margin = 20);
// An enemy that the player has driven past, until nothing of it is in the picture. It holds its fire, which nobody
// could see coming.
bool isPassed(const BaseCharacter& unit);
// What the camera sees; without one, the whole field.
engine::Rect view();
void shake(float seconds, float strength);
// Gives a body another gravity for a while. One that has that gravity already is left alone.
void weighDown(engine::Body& body, float gravityScale, float seconds);

// Shows an effect and plays it from its start; a missing one is fine.
void play(const engine::Ref<engine::Particles>& effect);

}
