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

void TabResInfor::Show(const DataResource& d) {
  const DataManager& hub = *DataManager::Instance();
  resPreview->Init(d);
  UIExtention::SetValue(txtName, ResName(d.type));
  UIExtention::SetText(txtDes, hub.dbRes->At(d.type).keyDes);
  if (d.type.resType != RES_type::Char_Player || !hub.IsOwned(d.type)) return;
  const int gems = hub.dbCharacter().GetDatabaseCharacter(d.type).gemValue;
  txtDes->setText(txtDes->text() + "\n" + Localized("tank_again_x", gems));
}
