/*
 * Fills a row with a rank's name, stars, buff and icon, and marks the row whose type is the
 * player's current rank.
 */
#include "screens/ranks/MilitaryObj.h"

#include "data/ranks/MilitaryManager.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "framework/ui/Colored.h"
#include "framework/ui/NumberText.h"
#include "framework/ui/UIExtention.h"

DESCRIBE(MilitaryObj, engine::Component, txtName, txtRequire, txtBuffDame, imgIcon, imgActive, spActive)

void MilitaryObj::Init(const DB_Military& d, EMilitaryRank curRank) {
  UIExtention::SetText(txtName, d.name);
  UIExtention::SetText(txtRequire, "require_x_star", d.require);
  ShowBuff(txtBuffDame, d, "2F8A2C");  // on paper
  UIExtention::SetSprite(imgIcon, d.iconRank);
  // Index 1 is the player's own rank and 0 any other; at() throws if spActive has fewer entries
  // than that.
  UIExtention::SetSprite(imgActive, spActive.at(d.type == curRank ? 1 : 0));
}

void MilitaryObj::ShowBuff(const engine::Ref<engine::Label>& label, const DB_Military& rank, std::string_view color) {
  const DB_MilitaryValue& buff = rank.buffDame;
  if (buff.value <= 0) return label->setText({});
  const std::string amount =
      Colored(color, WithDecimals(engine::format("{0}{1}", buff.value, buff.isPercent ? "%" : "")));
  UIExtention::SetText(label, "buff_x_dame_alltank", amount);
}
