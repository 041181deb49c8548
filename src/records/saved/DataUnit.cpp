/*
 * Describes a unit for the engine and copies one with items of its own.
 */
#include "records/saved/DataUnit.h"

REGISTER_TYPE(DataUnit)
void DataUnit::describe(engine::TypeBuilder<DataUnit>& type) {
  ENGINE_FOR_EACH(ENGINE_ADD_MEMBER, DataUnit, type, level, levelEvolution, skin, listSkin, ListItem, stateStory,
                  drones)
  type.nullWhenEmpty({"ListItem", "drones"});
}

DataUnit DataUnit::Copy() const {
  DataUnit copy = *this;
  // The copied list still points to this unit's items until here; none of them may be null.
  for (DataItemRef& item : copy.ListItem) item = std::make_shared<DataItem>(*item);
  return copy;
}
