/*
 * Shows a reward's picture with either its amount or the mark for a taken one. isDone switches the
 * two in opposite directions.
 */
#include "widgets/resources/RewardUi.h"

#include "engine/interface/Label.h"
#include "widgets/resources/VisualResUI.h"

DESCRIBE(RewardUi, engine::Component, visual, txtAmount, objDone)

void RewardUi::Init(const DataResource& dataResource, bool isDone) {
  visual->Init(dataResource.type, dataResource.star, dataResource._bg, dataResource._icon);
  txtAmount->setText(std::to_string(dataResource.amount));
  txtAmount->object().setActive(!isDone);
  objDone->setActive(isDone);
}
