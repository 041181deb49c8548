/*
 * Draws a unit's health and shield as fills between 0 and 1 and starts the texts that rise from
 * it. ResetHealthBar picks the side's gradient, and that choice later also decides whether damage
 * is shown as a loss of the player's side. Health and trail each have one tween, which is stopped
 * before a new value is set. The shield keeps its own count here and hides itself when that runs
 * out. Texts pass through SpawnText to the shared manager, except for the losses, which go to it
 * directly.
 */
#include "battle/units/BarCharacter.h"

#include "battle/attacks/Battlefield.h"
#include "battle/effects/StarCommander.h"
#include "battle/effects/TextDamage.h"
#include "battle/effects/TextDamageManager.h"
#include "data/ConfigStats.h"
#include "data/GameManager.h"
#include "data/tanks/CharacterManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "engine/drawing/Sprite.h"
#include "engine/Numbers.h"
#include "engine/Random.h"
#include "framework/ui/Localized.h"
#include "records/Const.h"

DESCRIBE(BarCharacter, engine::Component, GrFriendly, GrEnemy, sprHealtBar, sprShrinkBar, barType, Line, HitCount,
         sprShield, LineShield, starCommander, sprStarRank, sprStars)

using engine::Vec2;

namespace {

constexpr int FullWidth = 100;

float shareOf(int most, int current) {
  // 30 of 120 gives 0.25. Health above the maximum gives 1, below zero 0, and a maximum of 0 gives
  // 0 instead of a division by zero.
  return most > 0 ? engine::clamp01(static_cast<float>(current) / static_cast<float>(most)) : 0;
}

std::string damageText(int damage, bool isCrit, float magnification = 1) {
  const std::string number = "-" + std::to_string(damage);
  if (!isCrit) return number;
  // At a magnification of 1.5 the word is set in size 48. It stands on a line of its own above the
  // number, which keeps its size.
  const std::string size = std::to_string(std::lround(32 * magnification));
  return "  <size=" + size + "><color=#ff8a4c>" + Localized("hit_critical") + "</color></size>\n" + number;
}

}

// ---- Health

void BarCharacter::HealthBar(int maxHealth, int currentHealth, float duration, float delay) {
  const float share = shareOf(maxHealth, currentHealth);
  // A former tween would go on writing its own values over the new ones. The next starts from the
  // fill that is on the screen, so a second hit during the first one's animation causes no jump.
  tw_Health.stop();
  if (duration == 0) return ShowHealth(share);
  tw_Health = engine::tween::value(*this, sprHealtBar->fill, share, duration, [this](float s) { ShowHealth(s); });
  tw_Health.delay(delay);
}

void BarCharacter::ShowHealth(float share) {
  sprHealtBar->setFill(share);
  // Until ResetHealthBar has chosen a gradient, the sprite keeps its colour.
  if (GrHpBar) sprHealtBar->setColor((*GrHpBar)(share));
}

void BarCharacter::ShrinkBar(int maxHealth, int currentHealth, float duration, float delay) {
  const float share = shareOf(maxHealth, currentHealth);
  tw_Shrink.stop();
  if (duration == 0) return sprShrinkBar->setFill(share);
  tw_Shrink =
      engine::tween::value(*this, sprShrinkBar->fill, share, duration, [this](float s) { sprShrinkBar->setFill(s); });
  tw_Shrink.delay(delay);
}

void BarCharacter::FillUp(float duration) {
  // With a duration of 0 both bars are emptied at once. Without this the last call would start
  // from the fill shown now, not from nothing. The trail stays empty.
  ShrinkBar(1, 0, 0, 0);
  HealthBar(1, 0, 0, 0);
  HealthBar(1, 1, duration, 0);
}

void BarCharacter::ResetHealthBar(ETeam team) {
  // Set before ShowHealth, which takes the colour from it.
  GrHpBar = team == ETeam::Friendly ? &GrFriendly : &GrEnemy;
  tw_Health.stop();
  tw_Shrink.stop();
  ShowHealth(1);
  sprShrinkBar->setFill(1);
  object().show();
  if (barType == HPBarType::SPLIT) Divide(lines, Line, HitCount);
}

// Set-up comes more than once: the dividers stay as long as their number is right.
void BarCharacter::Divide(Dividers& dividers, const engine::Ref<engine::Object>& line, int parts) {
  // A bar of 5 parts needs 4 dividers; one of 1 part or fewer needs none, and loses those it had.
  if (!line || static_cast<int>(dividers.size()) == std::max(0, parts - 1)) return;
  for (const auto& divider : dividers) divider->destroy();
  dividers.clear();
  for (int i = 1; i < parts; ++i) {
    const auto divider = engine::World::copy(*line, line->parent());
    // The division is in whole numbers: 5 parts put dividers at 20, 40, 60 and 80, and 3 parts at
    // 33 and 66.
    divider->setLocalPosition({static_cast<float>(FullWidth / parts * i), line->localPosition().y});
    divider->show();
    dividers.push_back(divider);
  }
}

void BarCharacter::InitStarCommander(const DataUnit& unit, int dicMove) {
  if (!starCommander || GameManager::Instance()->gameMode != GameMode::Commander) return;
  engine::Object& badge = starCommander->object();
  // Takes over only the sign of the direction, so a second set-up leaves the badge as it is, where
  // multiplying by -1 would flip it back.
  badge.setLocalScale({std::copysign(badge.localScale().x, static_cast<float>(dicMove)), badge.localScale().y});
  const auto* const character = CharacterManager::Instance()->dbCharacter->FindCharacter(unit.type);
  if (!character) return;
  starCommander->SetTextStar(unit.levelEvolution, character->mix);
  badge.show();
}

void BarCharacter::InitBoderHpBar(const DataUnit& unit) {
  if (sprStars.empty() || unit.type.resType != RES_type::Char_Player || !sprStarRank) return;
  // With 11 levels to a frame, level 25 gives frame 2. A negative level counts as 0, and a level
  // beyond the last frame keeps the last.
  const auto rank = static_cast<std::size_t>(std::max(0, unit.level) / ConfigStats::LEVEL_PER_EVO);
  sprStarRank->setPicture(sprStars[std::min(rank, sprStars.size() - 1)]);
  sprStarRank->object().show();
}

// ---- Shield

void BarCharacter::ActiveShieldBar(int max, HPBarType type, int count) {
  // A shield of nothing is ignored and leaves one that is already up as it was.
  if (max <= 0) return;
  maxShield = currentShield = max;
  shieldType = type;
  IsActiveShield = true;
  ++shieldsRaised;
  // A normal shield asks for 1 part, which clears away the dividers of a split one before it.
  Divide(shieldLines, LineShield, type == HPBarType::SPLIT ? count : 1);
  if (!sprShield) return;
  sprShield->setFill(1);
  sprShield->object().show();
}

void BarCharacter::TakeShield(const BarCharacter& former) {
  if (former.IsActiveShield) ActiveShieldBar(former.maxShield, former.shieldType, former.maxShield);
  // Copied after ActiveShieldBar, which fills the new shield and adds 1 to the count of shields
  // raised. In the other order a worn shield would come back full and pass for a new one.
  currentShield = former.currentShield;
  shieldsRaised = former.shieldsRaised;
  if (sprShield) sprShield->setFill(shareOf(maxShield, currentShield));
}

void BarCharacter::ShieldBar(int damage) {
  if (shieldType == HPBarType::SPLIT) {
    // A split shield loses one hit whatever the damage: 3 becomes 2 for a scratch as for a heavy
    // blow.
    --currentShield;
    ActiveBlockMessage(object().position());
  } else {
    // 50 less a damage of 20 leaves 30, and a damage of -10 makes it 60. The arithmetic saturates,
    // since negating the lowest integer would overflow.
    currentShield = engine::addSaturated(currentShield, engine::multiplySaturated(damage, -1));
  }
  if (currentShield <= 0) return DeactiveShieldBar();
  if (sprShield) sprShield->setFill(shareOf(maxShield, currentShield));
}

void BarCharacter::DeactiveShieldBar() {
  IsActiveShield = false;
  currentShield = 0;
  if (sprShield) sprShield->object().hide();
}

// ---- Texts

// Texts begin right above the bar and its badge, so that they hide neither these nor a face, and no farther aside than
// the bar reaches, so that they aren't taken for a neighbour's. Those of a unit that is in the picture begin in it.
Vec2 BarCharacter::StartOfText(Vec2 place, Vec2 spread) const {
  constexpr float Head = 7;  // from a text's place to the top of a critical hit's
  constexpr float HalfABar = 1.5f, HalfItsHeight = 0.25f, TopOfBadge = 2.1f;  // in the bar's own units
  const engine::Rect view = battlefield::view();
  const float scale = std::abs(object().localScale().y);
  const auto within = [](float reach) { return reach > 0 ? engine::Random::shared().fraction(-reach, reach) : 0; };

  // The spread is cut to half the bar's width: one of 4 at a scale of 2 becomes 3.
  float x = place.x + within(std::min(spread.x, HalfABar * scale));
  // Only a unit whose own place is in view has its text pushed back into the picture. Clamping the
  // others would pin their texts to the edge.
  if (view.min.x < place.x && place.x < view.max.x) x = std::clamp(x, view.min.x, view.max.x);

  const bool hasBadge = starCommander && starCommander->object().active();
  const float top = object().position().y + (hasBadge ? TopOfBadge : HalfItsHeight) * scale;
  const float above = top - TextDamageManager::Foot;
  // Starts above the bar, or lower where the picture ends, but not below `place`. With `above` 20
  // and `place.y` 12, a view up to 40 gives 20, one up to 25 gives 18 and one up to 15 gives 12.
  // The inner min keeps the lower bound from exceeding the upper, which std::clamp requires. The
  // random part only raises the text.
  return {x, std::clamp(view.max.y - Head, std::min(place.y, above), above) + std::abs(within(spread.y))};
}

void BarCharacter::SpawnText(Vec2 place, Vec2 spread, const std::string& text, TextType type) const {
  const auto texts = TextDamageManager::Instance();
  if (!texts) return;
  if (const auto shown = texts->SpawnText(StartOfText(place, spread), text, type)) shown->Accompany(object());
}

void BarCharacter::ActiveMissMessage(Vec2 place) {
  SpawnText(place, {4, 0}, Localized("hit_missed"), TextType::MISS);
}
void BarCharacter::ActiveBlockMessage(Vec2 place) {
  SpawnText(place, {4, 0}, Localized("hit_blocked"), TextType::BLOCKED);
}

void BarCharacter::ActiveEffectMessage(const std::string& word, Vec2 place) {
  SpawnText(place, {}, word, TextType::EFFECT);
}

void BarCharacter::ActiveCritMessage(int damage, bool isCrit, Vec2 place) {
  // While a split shield has hits left, ShieldBar shows the word for a block, and a number would
  // claim a loss that didn't happen. The count is tested too, because shieldType stays SPLIT after
  // the shield is gone.
  const bool isBlocked = shieldType == HPBarType::SPLIT && currentShield > 0;
  if (damage < 1 || isBlocked) return;
  ShowDamage(place, {4, 0}, damage, isCrit, isCrit ? TextType::CRIT : TextType::DAMAGE);
}

void BarCharacter::ActiveTrueDamageMessage(int damage, bool isCrit, Vec2 place) {
  if (damage >= 1) ShowDamage(place, {4, 2}, damage, isCrit, TextType::TRUEDAMAGE);
}

// The losses of the player's side fall behind its back, where no enemy's number rises, and end before its health bar.
// Behind its tower in the tournament the picture ends.
void BarCharacter::ShowDamage(Vec2 place, Vec2 spread, int damage, bool isCrit, TextType type) const {
  constexpr Vec2 Back{-4, 0.5f};
  // The gradient's address tells the side. The enemy's losses, and those of a bar not yet reset,
  // rise as ordinary texts.
  if (GrHpBar != &GrFriendly) return SpawnText(place, spread, damageText(damage, isCrit), type);
  const float scale = isCrit ? Const::SCALE_TXT_CRIT : Const::SCALE_TXT_DMG;
  // With the unit at 10 and the picture's left edge at 8, the text starts at 8 and not at 6.
  const Vec2 behind{std::max(place.x + Back.x, battlefield::view().min.x), place.y + Back.y};
  // The number is legible from afar as it is. A larger one would cover the faces of his tanks in the tournament.
  const std::string text = damageText(damage, isCrit, TextDamageManager::Magnification());
  if (const auto texts = TextDamageManager::Instance()) texts->SpawnLoss(object(), behind, text, scale);
}

void BarCharacter::ActiveHpRegen(int healed, Vec2 place) {
  if (healed != 0) SpawnText(place, {2, 0}, "+" + std::to_string(healed), TextType::REGEN);
}
