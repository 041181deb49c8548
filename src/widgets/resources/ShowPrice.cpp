/*
 * Writes a price and colours it by whether the wallet can pay it at the time of the call.
 */
#include "widgets/resources/ShowPrice.h"

#include "data/Wallet.h"
#include "engine/interface/Label.h"
#include "framework/ui/Colored.h"

void ShowPrice(const engine::Ref<engine::Label>& label, const DataResource& price) {
  label->setText(std::to_string(price.amount));
  label->setColor(RedUnless(Wallet::CanPay(price)));
}
