/*
 * Draws a resource in layers. Init clears what the last resource left, sets the general ground and
 * icon, lets InitItem or InitCharacter add what items and tanks have besides, and applies the
 * caller's own pictures at the end. A later step may replace what an earlier one has set, so their
 * order matters.
 */
#include "widgets/resources/VisualResUI.h"

#include "data/DataManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "framework/ui/UIExtention.h"
#include "progression/items/ItemManager.h"

DESCRIBE(VisualResUI, engine::Component, bg, icon, frame, faction, bgSet, imgIconSet, bgStar, txtStar, fxFrame, holdFx,
         dish)

void VisualResUI::Init(const DataTypeResource& type, int star, std::string_view bgDf, std::string_view iconDf) {
  const auto hub = DataManager::Instance();
  for (const auto& part : {frame, faction, bgSet, bgStar, fxFrame, holdFx}) {
    if (part) part->object().hide();
  }
  // The cell's first ground is remembered once and put back at each Init, so that one resource's
  // ground doesn't carry over to the next.
  if (bg && !plain) plain = bg->picture();
  if (bg) bg->setPicture(plain);
  SetGround(hub->GetBg(type, star));
  UIExtention::SetSprite(icon, hub->GetSprite(type));
  if (DataTypeResource::IsItem(type)) {
    InitItem(ItemManager::Instance()->GetDbItem(type), star);
  } else if (type.resType == RES_type::Char_Player || DataTypeResource::IsEvolution(type)) {
    // An evolution is drawn as the tank with the same id.
    InitCharacter({RES_type::Char_Player, type.id});
  }
  // These come last, so that the caller's pictures win over those chosen above.
  SetGround(std::string(bgDf));
  UIExtention::SetSprite(icon, iconDf);
}

// Cells and saucers come in the same colours.
void VisualResUI::SetGround(std::string picture) {
  constexpr std::string_view Cell = "ui/cell";
  // With a dish of "ui/saucer", "ui/cell_blue" becomes "ui/saucer_blue". Pictures that begin
  // otherwise are left alone.
  if (!dish.empty() && picture.starts_with(Cell)) picture.replace(0, Cell.size(), dish);
  UIExtention::SetSprite(bg, picture);
}

void VisualResUI::InitCharacter(const DataTypeResource& type) {
  const auto hub = DataManager::Instance();
  const DataBaseCharacter* const tank = hub->dbCharacter().FindCharacter(type);
  // Without an entry for the tank, the general ground and icon from Init remain.
  if (!tank) return;
  const TankCardSpriteForRarity& card = hub->dbCharacter().GetTankCardSpriteForRarity(tank->rarity);
  UIExtention::SetSprite(frame, card.resPfFrame);
  SetGround(card.resPfBackground);
  UIExtention::SetSprite(icon, hub->GetSprite(type));
  UIExtention::SetSprite(faction, hub->dbCharacter().GetDbFaction(tank->faction).icon);
  // Init has hidden both, so they have to be shown again.
  for (const auto& part : {frame, faction}) {
    if (part) part->object().show();
  }
}

void VisualResUI::InitItem(const DB_Item& item, int star) {
  const auto items = ItemManager::Instance();
  const DB_SpriteItem& sprites = items->GetDbSpriteItem(item.rarity);
  InitStar(sprites.bgStar, star);
  InitSet(items->GetIconPostion(item.position), sprites.bgSet);
  InitFx(sprites, star);
}

void VisualResUI::InitStar(std::string_view badge, int star) {
  // Init has already hidden the badge, so returning here leaves an item without stars bare of it.
  if (!bgStar || !txtStar || star == 0) return;
  UIExtention::SetSprite(bgStar, badge);
  txtStar->setText(std::to_string(star));
  bgStar->object().show();
}

void VisualResUI::InitSet(std::string_view place, std::string_view badge) {
  constexpr float Scale = 1.2f;
  if (!bgSet || !imgIconSet) return;
  UIExtention::SetSprite(imgIconSet, place);
  imgIconSet->object().setLocalScale({Scale, Scale});
  UIExtention::SetSprite(bgSet, badge);
  bgSet->object().show();
}

void VisualResUI::InitFx(const DB_SpriteItem& sprites, int star) {
  // This effect depends on the stars, while holdFx depends on the sprites for the item's rarity.
  // An item without stars can therefore have the second without the first.
  if (fxFrame) fxFrame->object().setActive(star > 0);
  if (!holdFx || !sprites.hasFxItem) return;
  holdFx->setColor(sprites.colorFxItem);
  holdFx->object().show();
}
