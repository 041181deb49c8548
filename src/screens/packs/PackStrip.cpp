#include "screens/packs/PackStrip.h"

#include "engine/At.h"
#include "screens/packs/PackBtn.h"
#include "shop/packs/IAPManager.h"

DESCRIBE(PackStrip, engine::Component, packBtns, maxPack, standingBtns)

// When all places are taken, a further button takes that of the first one that ranks below it.
void PackStrip::InitPackBtn() {
  std::vector<engine::Ref<PackBtn>> shown;
  for (engine::Ref<PackBtn> button : packBtns) {
    button->Init();
    if (!button->object().active()) continue;
    if (engine::countOf(shown) < maxPack) {
      shown.push_back(button);
      continue;
    }
    const auto ranksBelow = [&](const auto& other) {
      return IAPManager::ComparePriorityPackData(*other->data, *button->data);
    };
    if (const auto lower = std::ranges::find_if(shown, ranksBelow); lower != shown.end()) std::swap(*lower, button);
    button->object().hide();
  }
  for (const auto& button : standingBtns) button->Init();
}
