#include "widgets/resources/VisualResUI.h"

#include "data/DatabaseCharacterSO.h"
#include "data/DataManager.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "framework/ui/UIExtention.h"
#include "progression/items/ItemManager.h"

DESCRIBE(VisualResUI, engine::Component, bg, icon, faction, bgSet, imgIconSet, bgStar, txtStar, fxFrame)

void VisualResUI::Init(const DataTypeResource& type, int star, std::string_view bgDf, std::string_view iconDf) {
  const auto hub = DataManager::Instance();
  for (const auto& part : {faction, bgSet, bgStar, fxFrame}) {
    if (part) part->object().hide();
  }
  UIExtention::SetSprite(bg, bgDf.empty() ? hub->GetBg(type, star) : bgDf);
  UIExtention::SetSprite(icon, iconDf.empty() ? hub->GetSprite(type) : iconDf);
  if (DataTypeResource::IsItem(type)) {
    InitItem(ItemManager::Instance()->GetDbItem(type), star);
  } else if (type.resType == RES_type::Char_Player || DataTypeResource::IsEvolution(type)) {
    InitCharacter({RES_type::Char_Player, type.id});
  }
}

void VisualResUI::InitCharacter(const DataTypeResource& type) {
  const DatabaseCharacterSO& units = DataManager::Instance()->dbCharacter();
  const DataBaseCharacter* const tank = units.FindCharacter(type);
  if (!tank || !faction) return;
  UIExtention::SetSprite(faction, units.GetDbFaction(tank->faction).icon);
  faction->object().show();
}

void VisualResUI::InitItem(const DB_Item& item, int star) {
  const DataBaseItemSO& items = *ItemManager::Instance()->dbItem;
  const DB_SpriteItem* const sprites = items.GetSpriteItem(item.rarity);
  if (bgSet && imgIconSet) {
    if (sprites) UIExtention::SetSprite(bgSet, sprites->bgSet);
    UIExtention::SetSprite(imgIconSet, items.iconPosition.at(static_cast<std::size_t>(item.position)));
    bgSet->object().show();
  }
  if (bgStar && txtStar && star > 0) {
    if (sprites) UIExtention::SetSprite(bgStar, sprites->bgStar);
    txtStar->setText(std::to_string(star));
    bgStar->object().show();
  }
  if (fxFrame && sprites && sprites->hasFxItem) {
    fxFrame->setColor(sprites->colorFxItem);
    fxFrame->object().show();
  }
}
