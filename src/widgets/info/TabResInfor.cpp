/*
 * Shows a resource with its name and description. For a tank or skin that the player owns, a line
 * with the gems he gets instead is added.
 */
#include "widgets/info/TabResInfor.h"

#include "data/DataManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "framework/ui/Localized.h"
#include "framework/ui/UIExtention.h"
#include "records/tables/DataResSO.h"
#include "widgets/resources/ResName.h"
#include "widgets/resources/ResUi.h"

DESCRIBE(TabResInfor, TabResInforBase, resPreview, txtName, txtDes)

namespace {

// What the player gets for a tank or a skin that he has already.
int gemsInstead(const DataTypeResource& gift) {
  const DataManager& hub = *DataManager::Instance();
  if (gift.resType == RES_type::Char_Player && hub.IsOwned(gift))
    return hub.dbCharacter().GetDatabaseCharacter(gift).gemValue;
  // A tank that he doesn't own comes to this check as well. A result of 0 means there is no line
  // to add.
  if (!hub.HasSkin(gift)) return 0;
  // A skin carries the id of its tank, which leads to the character whose table holds the skin's
  // price.
  const DataTypeResource tank{RES_type::Char_Player, gift.id};
  return hub.dbCharacter().GetDatabaseCharacter(tank).GetDbSkin(gift.SkinNumber())->price.amount;
}

}

void TabResInfor::Show(const DataResource& d) {
  resPreview->Init(d);
  UIExtention::SetValue(txtName, ResName(d.type));
  UIExtention::SetText(txtDes, DataManager::Instance()->dbRes->At(d.type).keyDes);
  // This has to follow SetText, because it appends to the text just written there.
  if (const int gems = gemsInstead(d.type); gems > 0)
    txtDes->setText(txtDes->text() + "\n" + Localized("owned_again_x", gems));
}
