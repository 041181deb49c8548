/*
 * Puts each tank on the place with the same index, hides the places left over and passes over
 * tanks beyond the last place.
 */
#include "screens/commander/LineUp.h"

#include "engine/Object.h"
#include "widgets/tanks/FigureUi.h"

DESCRIBE(LineUp, engine::Component, places)

void LineUp::Show(const std::vector<DataUnitRef>& tanks) {
  for (std::size_t i = 0; i < places.size(); ++i) {
    places[i]->object().setActive(i < tanks.size());
    if (i < tanks.size()) places[i]->ShowTank(tanks[i]->type, tanks[i]->skin);
  }
  object().show();
}
