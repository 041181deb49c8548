#include "widgets/info/HoldInfoItemChestGuildBoss.h"

#include "data/DataManager.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "framework/ui/UIExtention.h"
#include "widgets/resources/VisualResUI.h"

DESCRIBE(HoldInfoItemChestGuildBoss, engine::Component, visual, txtDes, txtRate)

void HoldInfoItemChestGuildBoss::Init(const DataResourceRdAmountWithRate& d) {
  visual->Init(d.type, d.star, d._bg, d._icon);
  const std::string name = DataManager::Instance()->GetName(d.type);
  UIExtention::SetValue(txtDes, d.minAmount == d.maxAmount
                                    ? engine::format("{0} x{1}", name, d.minAmount)
                                    : engine::format("{0} x{1}-{2}", name, d.minAmount, d.maxAmount));
  UIExtention::SetValue(txtRate, engine::format("{0:0}%", d.rate * 100));
}
