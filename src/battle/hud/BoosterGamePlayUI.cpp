/*
 * Shows an icon for each one-time booster, with the sprite of the resource that its booster type
 * maps to.
 */
#include "battle/hud/BoosterGamePlayUI.h"

#include "data/DataManager.h"
#include "data/tanks/BoosterManager.h"
#include "engine/interface/Image.h"
#include "framework/MasterHelper.h"
#include "framework/ui/UIExtention.h"

DESCRIBE(BoosterGamePlayUI, engine::Component, hold, imSpawn)

void BoosterGamePlayUI::Init() {
  const auto& boosters = BoosterManager::Instance()->OneTimeBoosterDatas();
  // The list's size sets the number of icons, so every index up to it has a booster to look up.
  MasterHelper::InitListObj(boosters.size(), imSpawn, shown, hold, [&boosters](engine::Image& icon, std::size_t i) {
    const auto type = BoosterManagerExtension::DataTypeResourceFromBoostType(boosters[i]->boostType);
    UIExtention::SetSprite(&icon, DataManager::Instance()->GetSprite(type));
    icon.object().show();
  });
}
