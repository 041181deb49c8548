#pragma once

#include <string>
#include <vector>

#include "engine/animation/Gradient.h"
#include "engine/animation/Tween.h"
#include "engine/Object.h"
#include "records/enums/Battle.h"
#include "records/enums/Units.h"
#include "records/saved/DataUnit.h"

class StarCommander;

namespace engine {
class Picture;
class Sprite;
}

// A split bar counts hits, whatever each would have done.
ENUM(HPBarType, NORMAL = 0, SPLIT)

// The health bar over a unit, with a trail that follows a moment later, the shield that takes hits in its place, and
// the texts that jump out of the unit. A full bar is 100 wide.
class BarCharacter : public engine::Component {
  DESCRIBED(BarCharacter)

  engine::Gradient GrFriendly;  // from empty to full
  engine::Gradient GrEnemy;
  engine::Ref<engine::Sprite> sprHealtBar;
  engine::Ref<engine::Sprite> sprShrinkBar;
  HPBarType barType = HPBarType::NORMAL;
  engine::Ref<engine::Object> Line;  // copied for each divider of a split bar
  int HitCount = 5;                  // of a split bar
  engine::Ref<engine::Sprite> sprShield;
  engine::Ref<engine::Object> LineShield;
  engine::Ref<StarCommander> starCommander;
  engine::Ref<engine::Sprite> sprStarRank;
  std::vector<std::shared_ptr<engine::Picture>> sprStars;  // a frame for each 11 levels of a player's tank

  bool IsActiveShield = false;

  // It stays level when its unit leans.
  void onAfterFrame() override { object().setRotation(0); }

  virtual void HealthBar(int maxHealth, int currentHealth, float duration, float delay);
  virtual void ResetHealthBar(ETeam team);
  void ShrinkBar(int maxHealth, int currentHealth, float duration, float delay);
  void FillUp(float duration);  // from nothing to full health
  void InitStarCommander(const DataUnit& unit, int dicMove);
  void InitBoderHpBar(const DataUnit& unit);

  void ActiveShieldBar(int maxShield, HPBarType type, int count);
  void DeactiveShieldBar();
  void TakeShield(const BarCharacter& former);         // as it is, from a unit that has turned into this one
  int ShieldsRaised() const { return shieldsRaised; }  // tells one shield from the next
  // Healing doesn't count as a hit that a split shield blocks.
  bool ShieldTakes(int damage) const { return IsActiveShield && (damage >= 0 || shieldType != HPBarType::SPLIT); }
  void ShieldBar(int damage);  // negative damage refills a normal one

  void ActiveMissMessage(engine::Vec2 place);
  void ActiveBlockMessage(engine::Vec2 place);
  void ActiveEffectMessage(const std::string& word, engine::Vec2 place);
  void ActiveCritMessage(int damage, bool isCrit, engine::Vec2 place);
  void ActiveTrueDamageMessage(int damage, bool isCrit, engine::Vec2 place);
  void ActiveHpRegen(int healed, engine::Vec2 place);

 private:
  using Dividers = std::vector<engine::Ref<engine::Object>>;

  void ShowHealth(float share);
  static void Divide(Dividers& dividers, const engine::Ref<engine::Object>& line, int parts);
  engine::Vec2 StartOfText(engine::Vec2 place, engine::Vec2 spread) const;
  void SpawnText(engine::Vec2 place, engine::Vec2 spread, const std::string& text, TextType type) const;
  void ShowDamage(engine::Vec2 place, engine::Vec2 spread, int damage, bool isCrit, TextType type) const;

  const engine::Gradient* GrHpBar = nullptr;  // of its side
  engine::Tween tw_Health;
  engine::Tween tw_Shrink;
  HPBarType shieldType = HPBarType::NORMAL;
  int shieldsRaised = 0;
  int maxShield = 0;
  int currentShield = 0;
  Dividers lines;
  Dividers shieldLines;
};
