#include "widgets/resources/ShowPrice.h"

#include "data/Wallet.h"
#include "engine/interface/Label.h"
#include "framework/ui/Colored.h"
#include "framework/ui/Grouped.h"

void ShowPrice(const engine::Ref<engine::Label>& label, const DataResource& price) {
  label->setText(Grouped(price.amount));
  label->setColor(RedUnless(Wallet::CanPay(price)));
}
