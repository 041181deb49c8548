/*
 * Fills the info tab of a single resource: the preview takes the whole resource, while the name
 * and the description are looked up by its type.
 */
#include "framework/TabResInfor.h"

#include "data/DataManager.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "framework/ResUi.h"
#include "framework/UIExtention.h"
#include "records/DataResSO.h"

DESCRIBE(TabResInfor, TabResInforBase, resPreview, txtName, txtDes)

void TabResInfor::Show(const DataResource& d) {
  const auto hub = DataManager::Instance();
  resPreview->Init(d);
  UIExtention::SetValue(txtName, hub->GetName(d.type));
  UIExtention::SetText(txtDes, hub->dbRes->GetDbRes(d.type)->keyDes);
}
