/*
 * Fills one row with a possible reward and its chance.
 */
#include "widgets/info/HoldInfoItemChestGuildBoss.h"

#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "framework/ui/UIExtention.h"
#include "widgets/resources/VisualResUI.h"

DESCRIBE(HoldInfoItemChestGuildBoss, engine::Component, visual, txtDes)

void HoldInfoItemChestGuildBoss::Init(const DataResourceRdAmountWithRate& d) {
  visual->Init(d.type, d.star, d._bg, d._icon);
  // The rate is a share of 1, so 0.25 goes into the text as 25.
  UIExtention::SetText(txtDes, d.des, engine::format("{0:#}", d.rate * 100));
}
