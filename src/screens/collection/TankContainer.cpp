/*
 * Draws one tank of the collection from a ShownUnit, and can be filled again with another tank at
 * any time. Init therefore sets both states of each mark, not just the one that is on. The click
 * is bound by the screen that owns the list, which uses Database to tell which tank the card
 * shows.
 */
#include "screens/collection/TankContainer.h"

#include "data/DataManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "data/tanks/TankSteps.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "framework/ui/UIExtention.h"
#include "screens/garage/TabUnit.h"
#include "widgets/FillBar.h"
#include "widgets/items/ListItemUi.h"
#include "widgets/resources/VisualResUI.h"
#include "widgets/tanks/FigureUi.h"
#include "widgets/tanks/HoldTopInforUnit.h"

DESCRIBE(TankContainer, engine::Component, infor, bgRarity, iconRarity, ske, listItem, visualCard, imgProgress, txtCard,
         holdCards, objSelect, objLock, btnDetail)

void TankContainer::Init(const ShownUnit& tank) {
  const auto hub = DataManager::Instance();
  // It has to change with each filling, since the click handler stays with the card and reads the
  // tank from here.
  Database = tank.character;
  infor->Init(*Database, *tank.unit, tank.Power());
  const TankCardSpriteForRarity& sprites = hub->dbCharacter().GetTankCardSpriteForRarity(Database->rarity);
  UIExtention::SetSprite(bgRarity, sprites.background1);
  UIExtention::SetSprite(iconRarity, sprites.iconRarity);
  listItem->Init(tank.unit->ListItem);
  ske->ShowTank(tank.unit->type, tank.unit->skin);
  objSelect->setActive(tank.IsCurrent());
  objLock->setActive(!tank.isOwned);

  const int cards = hub->GetRes(Database->evoType), price = TankSteps::CardsAsked(*tank.unit);
  holdCards->setActive(price > 0);
  // With no cards asked for, their row is hidden and there is no share to work out. With 30 held
  // of 40 the text is "30/40".
  if (price == 0) return;
  visualCard->Init(Database->evoType);
  txtCard->setText(engine::format("{0}/{1}", cards, price));
  imgProgress->setFill(ShareOf(cards, price));
}
