/*
 * Lists what a kind of chest may hold, the usual gifts with their amounts and the rare ones with
 * their odds. Init fills the screen once per chest, and RefreshUI renews the buttons alone,
 * because opening a chest changes its stock but not its contents.
 */
#include "screens/chests/UiChestPreview.h"

#include "data/DataManager.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "framework/ui/NumberText.h"
#include "framework/ui/UIExtention.h"
#include "screens/chests/ChestButtons.h"
#include "shop/chests/ShopChest.h"
#include "widgets/resources/AmountRange.h"
#include "widgets/resources/ListResUi.h"
#include "widgets/resources/ResUi.h"

DESCRIBE(UiChestPreview, UIBase, chestIcon, chestBackground, chestNameText, listResUi, smallChanceListResUi, buttons)

namespace {

std::string noteOf(const DataResourceRdAmount& gift) {
  // A fixed amount, with a minimum and maximum of 5, gets an "x" in front; a range of 3 to 5 goes
  // without.
  return (gift.minAmount == gift.maxAmount ? "x" : "") + AmountRange(gift.minAmount, gift.maxAmount);
}

std::string noteOf(const DataResourceRdAmountWithRate& gift) {
  // The rate is a share of one: 0.125 becomes 12.5%, and 0.05 becomes 5%.
  return WithDecimals(engine::format("{0:0.#}%", gift.rate * 100));
}

template <class Gift>
void fill(ListResUi& list, const std::vector<Gift>& gifts) {
  // The list must have its cells before the notes are written, as note i goes into cell i. The
  // type of the gift picks the noteOf that is used.
  list.Init({gifts.begin(), gifts.end()});
  for (std::size_t i = 0; i < gifts.size(); ++i) {
    list.ListRes()[i]->object().child("Note")->get<engine::Label>()->setText(noteOf(gifts[i]));
  }
}

}

void UiChestPreview::Init(const DataTypeResource& chestType) {
  this->chestType = chestType;
  const ChestItemShopInfor& chestInfor = ShopChest(chestType).chestInfor;
  UIExtention::SetSprite(chestIcon, DataManager::Instance()->GetSprite(chestType));
  UIExtention::SetSprite(chestBackground, chestInfor.background);
  UIExtention::SetText(chestNameText, chestInfor.chestName);
  fill(*listResUi, chestInfor.actualReward);
  fill(*smallChanceListResUi, chestInfor.actualRareReward);
  RefreshUI();
}

void UiChestPreview::RefreshUI() {
  // A refresh can come before Init has named a chest, and then there is nothing to show.
  if (chestType) buttons->Init(*chestType);
}
