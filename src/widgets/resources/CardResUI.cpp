/*
 * Shows a resource together with the caller's text, which is set as it stands.
 */
#include "widgets/resources/CardResUI.h"

#include "engine/interface/Label.h"
#include "widgets/resources/VisualResUI.h"

DESCRIBE(CardResUI, engine::Component, res, txPercent)

void CardResUI::Init(const DataTypeResource& type, std::string text) {
  res->Init(type);
  txPercent->setText(std::move(text));
}
