#include "widgets/info/TabResInfor.h"

#include "data/DataManager.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "framework/ui/UIExtention.h"
#include "records/tables/DataResSO.h"
#include "widgets/resources/ResName.h"
#include "widgets/resources/ResUi.h"

DESCRIBE(TabResInfor, TabResInforBase, resPreview, txtName, txtDes)

void TabResInfor::Show(const DataResource& d) {
  const DB_Res& res = DataManager::Instance()->dbRes->At(d.type);
  resPreview->Init(d);
  UIExtention::SetValue(txtName, ResName(d.type));
  UIExtention::SetText(txtDes, res.keyDes);
}
