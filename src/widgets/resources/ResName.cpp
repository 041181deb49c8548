/*
 * Chooses how to name a resource by its kind: items have a text of their own, evolutions and skins
 * put a tank's name into a phrase, and the rest go by a key made from the type.
 */
#include "widgets/resources/ResName.h"

#include "data/DataManager.h"
#include "framework/ui/Localized.h"
#include "records/tables/DataResSO.h"

std::string ResName(const DataTypeResource& type) {
  const DataManager& hub = *DataManager::Instance();
  // Evolutions and skins carry the id of their tank.
  const DataTypeResource tank{RES_type::Char_Player, type.id};
  if (DataTypeResource::IsItem(type)) return Localized(hub.GetName(type));
  if (DataTypeResource::IsEvolution(type)) return Localized("res_cards_of_x", LocalizedName(hub.GetName(tank)));
  if (DataTypeResource::IsSkinUnit(type)) return Localized("res_paint_of_x", LocalizedName(hub.GetName(tank)));
  return MutilLanguage::getStringWithKeyNormal("res_" + DataTypeResource::GetKeyRes(type),
                                               LocalizedName(hub.dbRes->At(type).name2));
}
