/*
 * Checks the resource table and finds entries in it; GetDbRes searches, and Setup and At build on
 * it.
 */
#include "records/tables/DataResSO.h"

#include "engine/At.h"

DESCRIBE(DB_Res, void, type, name, name2, keyDes, icon, bg)
DESCRIBE(DataResSO, void, dataRes)

void DataResSO::Setup() {
  for (DB_Res& res : dataRes) {
    // The search gives one entry for a type, so another address than this one means a twin.
    if (GetDbRes(res.type) != &res) {
      throw std::invalid_argument("the resource table has " + DataTypeResource::GetKeyRes(res.type) + " twice");
    }
    if (res.name2.empty()) res.name2 = res.name;
  }
}

const DB_Res* DataResSO::GetDbRes(const DataTypeResource& type) const {
  return engine::findBy(dataRes, type, &DB_Res::type);
}

const DB_Res& DataResSO::At(const DataTypeResource& type) const {
  if (const DB_Res* const res = GetDbRes(type)) return *res;
  throw std::out_of_range("the resource table has no " + DataTypeResource::GetKeyRes(type));
}
