/*
 * Lists the ranks under a heading with the player's own rank and total stars. RefreshUI fills both
 * from MilitaryManager, and Show then scrolls the list to the player's row.
 */
#include "screens/ranks/UiMilitary.h"

#include "data/DataManager.h"
#include "data/ranks/MilitaryManager.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "engine/interface/Scroll.h"
#include "engine/Text.h"
#include "framework/MasterHelper.h"
#include "framework/ui/Localized.h"
#include "framework/ui/UIExtention.h"
#include "screens/ranks/MilitaryObj.h"

DESCRIBE(UiMilitary, UIBase, militaryPf, holdAllMilitary, txtRankName, txtStar, imgRankIcon, scroll)

void UiMilitary::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  RefreshUI();
  // The rank's number is used as an index into the rows, so the table must keep the order of the
  // enum, from 0. The rows must be filled first, or at() throws.
  const auto rank = static_cast<std::size_t>(MilitaryManager::Instance()->GetCurRank());
  const engine::Frame& row = *listMilitary.at(rank)->object().get<engine::Frame>();
  const engine::Frame& first = *listMilitary.front()->object().get<engine::Frame>();
  // The distance from the first row down to the player's: with the first at y -50 and the player's
  // at -350, the offset is 300. For the first rank it is 0.
  scroll->setOffset({0, first.object().localPosition().y - row.object().localPosition().y});
}

void UiMilitary::RefreshUI() {
  const auto manager = MilitaryManager::Instance();
  const DB_Military& current = manager->GetCurRankDb();
  txtStar->setText(Localized("total_stars_x", DataManager::Instance()->DbCampain->TotalStars));
  UIExtention::SetText(txtRankName, current.name);
  UIExtention::SetSprite(imgRankIcon, current.iconRank);
  MasterHelper::InitListObj(manager->_dbMilitary.size(), militaryPf, listMilitary, holdAllMilitary,
                            [&](MilitaryObj& row, std::size_t i) {
                              row.object().show();
                              row.Init(manager->_dbMilitary[i], current.type);
                            });
}
