#include "records/tables/DataResSO.h"

DESCRIBE(DB_Res, void, type, name, keyDes, icon, bg)
DESCRIBE(DataResSO, void, dataRes)

const DB_Res* DataResSO::GetDbRes(const DataTypeResource& type) const {
  const auto found = std::ranges::find(dataRes, type, &DB_Res::type);
  return found == dataRes.end() ? nullptr : &*found;
}
