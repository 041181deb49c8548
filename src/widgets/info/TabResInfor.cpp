#include "widgets/info/TabResInfor.h"

#include "data/DataManager.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "framework/ui/UIExtention.h"
#include "records/tables/DataResSO.h"
#include "widgets/resources/ResUi.h"

DESCRIBE(TabResInfor, TabResInforBase, resPreview, txtName, txtDes)

void TabResInfor::Show(const DataResource& d) {
  const auto hub = DataManager::Instance();
  resPreview->Init(d);
  UIExtention::SetValue(txtName, hub->GetName(d.type));
  UIExtention::SetText(txtDes, hub->dbRes->GetDbRes(d.type)->keyDes);
}
