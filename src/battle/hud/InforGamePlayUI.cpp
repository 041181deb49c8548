/*
 * Binds the tank's panel to one unit at a time. Init fills in the portrait and stars and
 * subscribes to the unit's health event; from then on SetHealBarHP redraws the number and both
 * bars and lets WarnOf decide on the sound.
 */
#include "battle/hud/InforGamePlayUI.h"

#include "battle/units/BaseCharacter.h"
#include "data/DataManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "data/tanks/Portrait.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "framework/audio/AudioManager.h"
#include "framework/ui/UIExtention.h"
#include "widgets/stats/HoldStarUi.h"

DESCRIBE(InforGamePlayUI, engine::Component, imIcon, gradient, imBarHP, imShink, holdStar, txHP, valueFull)

void InforGamePlayUI::Init(const engine::Ref<BaseCharacter>& unit) {
  // Otherwise the former unit would still trigger redraws, and a second Init with the same unit
  // would subscribe twice.
  if (baseCharacter) baseCharacter->actionSetHealth.remove(this, &InforGamePlayUI::SetHealBarHP);
  baseCharacter = unit;
  if (!unit) return;
  const DataManager& data = *DataManager::Instance();
  const auto& row = data.dbCharacter().GetDatabaseCharacter(unit->Data->type);
  UIExtention::SetSprite(imIcon, PortraitOf(*unit->Data));
  holdStar->InitStar(unit->Data->levelEvolution, true, row.mix);
  SetHealBarHP();
  unit->actionSetHealth.add(this, &InforGamePlayUI::SetHealBarHP);
}

void InforGamePlayUI::SetHealBarHP() {
  constexpr float Least = 0.01f;  // a smaller change isn't seen
  const int health = std::max(0, baseCharacter->CurrentHealth()), full = std::max(1, baseCharacter->stats->health);
  if (txHP) txHP->setText(std::to_string(health));
  const float part = static_cast<float>(health) / static_cast<float>(full);
  // The text is already up to date here. With 1000 health and a full bar, 995 leaves the bar
  // alone, but 985 moves it, because the comparison is with the last part drawn.
  if (std::abs(part - percentPrevious) < Least) return;

  // The old part is kept as the start of the slow bar: from full to 0.6 with a width of 255, the
  // main bar jumps to 153 and the other shrinks from 255 to 153 after a short delay.
  const float before = std::exchange(percentPrevious, part);
  WarnOf(part);
  imBarHP->frame().setWidth(part * valueFull);
  imBarHP->setColor(gradient(part));
  tweenShink.stop();
  tweenShink = engine::tween::value(*imShink, before * valueFull, part * valueFull, 1, [this](float width) {
                 imShink->frame().setWidth(width);
               }).delay(0.25f);
}

// Once, however often a little of it comes back and goes again.
void InforGamePlayUI::WarnOf(float health) {
  constexpr float Danger = 0.25f, Safe = 0.5f;
  // Two limits keep the sound from repeating: after a warning at 0.2, a rise to 0.4 and a fall to
  // 0.2 stay silent, and only 0.5 or more arms it again.
  if (health >= Safe) isBoiling = false;
  // The exchange has to stand last, so that the flag is set only when the sound is really played.
  if (health <= 0 || health >= Danger || std::exchange(isBoiling, true)) return;
  AudioManager::Instance()->PlayMoment("Battle/boil-over");
}
