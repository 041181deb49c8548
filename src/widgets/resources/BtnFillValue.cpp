/*
 * Shows a resource's icon with the gathered and the required amount, such as "30/50", and fills
 * the bar by ShareOf the same two numbers.
 */
#include "widgets/resources/BtnFillValue.h"

#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "engine/Text.h"
#include "widgets/FillBar.h"
#include "widgets/resources/VisualResUI.h"

DESCRIBE(BtnFillValue, engine::Component, btn, icon, txtValue, fill)

void BtnFillValue::Init(const DataTypeResource& data, int value, int require) {
  icon->Init(data);
  txtValue->setText(engine::format("{0}/{1}", value, require));
  fill->setFill(ShareOf(value, require));
}
