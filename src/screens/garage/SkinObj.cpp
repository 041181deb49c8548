/*
 * Fills one cell of the skin list and answers from the lock icon's visibility whether its skin is
 * still locked, so the icon is the only record of that.
 */
#include "screens/garage/SkinObj.h"

#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "framework/ui/Localized.h"
#include "framework/ui/UIExtention.h"
#include "records/tables/DataBaseCharacter.h"

DESCRIBE(SkinObj, engine::Component, objTick, objLock, imgBg, imgIcon, imgBtn, txtName, btn)

void SkinObj::Init(int idx, const DB_SkinUnit& db, bool isSelect, bool isLocked) {
  this->idx = idx;
  // Only the address is kept, so the table entry has to outlive the cell.
  data = &db;
  objTick->setActive(isSelect);
  objLock->setActive(isLocked);
  txtName->setText(LocalizedName(db.skinName));
  UIExtention::SetSprite(imgBg, db.bg);
  UIExtention::SetSprite(imgIcon, db.icon);
}

bool SkinObj::IsLocked() const {
  return objLock->active();
}
