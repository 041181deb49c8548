/*
 * Holds one card's price and cooldown and turns them into what the player sees and may tap. Init
 * ties the card to its tank and its battle; from then on mana arrives through OnManaUpdate, while
 * the cooldown is counted down in each frame. Both ways end in UpdateButtonInteractable, which
 * decides whether the button can be used.
 */
#include "battle/lane/TankCardCommander.h"

#include "battle/lane/LevelCommander.h"
#include "data/DataManager.h"
#include "data/GameManager.h"
#include "data/tanks/CharacterManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "data/tanks/Portrait.h"
#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "engine/Time.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/Colored.h"
#include "framework/ui/UIExtention.h"

DESCRIBE(TankCardCommander, engine::Component, _button, _cdMask, _manaMask, _tankIcon, _levelText, _manaText,
         _energyIcon, _energySprite, frame, bg)

void TankCardCommander::onCreated() {
  BindClick(_button, this, &TankCardCommander::OnButtonClick);
}

void TankCardCommander::Init(const LevelCommanderTankInfor& tankInfor, LevelCommander& levelCommander,
                             std::function<void()> onCardClickCallback) {
  _levelCommander = &levelCommander;
  _onCardClickCallback = std::move(onCardClickCallback);
  _cd = tankInfor.tankCd;
  _mana = tankInfor.tankManaCost;
  _currentCd = 0;
  levelCommander.OnManaUpdate.add(this, &TankCardCommander::OnManaChanged);

  const DatabaseCharacterSO& tanks = DataManager::Instance()->dbCharacter();
  const auto& look = tanks.GetTankCardSpriteForRarity(tanks.GetDatabaseCharacter(tankInfor.tankType).rarity);
  _levelText->setText(std::to_string(tankInfor.tankEvo));
  _manaText->setText(std::to_string(_mana));
  UIExtention::SetSprite(_tankIcon, PortraitOf(*CharacterManager::GetOwnedOrNew(tankInfor.tankType)));
  UIExtention::SetSprite(frame, look.resPfFrame);
  UIExtention::SetSprite(bg, look.resPfBackground);
}

void TankCardCommander::onDisabled() {
  // Undoes the subscription made in Init, or the battle would go on calling a card that is out of
  // play. A card that was never given a battle has nothing to undo.
  if (_levelCommander) _levelCommander->OnManaUpdate.removeAll(this);
}

void TankCardCommander::OnManaChanged(int mana) {
  const bool isEnough = mana >= _mana;
  _currentMana = mana;
  _manaMask->setActive(!isEnough);
  _manaText->setColor(RedUnless(isEnough));
  // The bool serves as an index: 0 for too little mana, 1 for enough, so the list needs both
  // entries.
  UIExtention::SetSprite(_energyIcon, _energySprite.at(isEnough));
  UpdateButtonInteractable();
}

// The battle takes the mana, and tells every card what is left.
void TankCardCommander::OnButtonClick() {
  if (GameManager::Instance()->gameState != GameState::PLAYING) return;
  // Set before the callback, so that a mana update sent from there already finds the card cooling
  // down.
  _currentCd = _cd;
  _onCardClickCallback();
  UpdateButtonInteractable();
}

void TankCardCommander::onFrame() {
  _currentCd = std::max(0.f, _currentCd - engine::Time::frame());
  // With a cooldown of 4 s and 1 s left, a quarter stays covered. A card without a cooldown must
  // not divide by zero.
  _cdMask->setFill(_cd > 0 ? _currentCd / _cd : 0);
  UpdateButtonInteractable();
}

void TankCardCommander::UpdateButtonInteractable() {
  const bool isReady = _currentMana >= _mana && _currentCd <= 0;
  // This runs in each frame, so the button is touched only when its state changes.
  if (isReady != _button->usable()) _button->setUsable(isReady);
}
