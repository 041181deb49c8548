#include "screens/ranks/MilitaryObj.h"

#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "framework/ui/UIExtention.h"
#include "progression/ranks/MilitaryManager.h"

DESCRIBE(MilitaryObj, engine::Component, txtName, txtRequire, txtBuffDame, imgIcon, imgActive, spActive)

void MilitaryObj::Init(const DB_Military& d, EMilitaryRank curRank) {
  UIExtention::SetText(txtName, d.name);
  UIExtention::SetText(txtRequire, "require_x_star", StateCapText::None, FormatText::F_Int, d.require);
  txtBuffDame->setText({});
  if (d.buffDame.value > 0) {
    const std::string buff =
        engine::format("<color=#67E61B>{0}{1}</color>", d.buffDame.value, d.buffDame.isPercent ? "%" : "");
    UIExtention::SetText(txtBuffDame, "buff_x_dame_alltank", StateCapText::None, FormatText::F_String, buff);
  }
  UIExtention::SetSprite(imgIcon, d.iconRank);
  UIExtention::SetSprite(imgActive, spActive.at(d.type == curRank ? 1 : 0));
}
