#include "records/saved/DataUnit.h"

DESCRIBE(DataUnit, void, type, level, levelEvolution, skin, listSkin, ListItem, stateStory, drones)

DataUnit DataUnit::Copy() const {
  DataUnit copy = *this;
  for (DataItemRef& item : copy.ListItem) item = std::make_shared<DataItem>(*item);
  return copy;
}
