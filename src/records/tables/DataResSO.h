#pragma once

#include "records/DataTypeResource.h"

// How a resource is shown.
struct DB_Res {
  DESCRIBED(DB_Res)
  DataTypeResource type;
  std::string name;
  std::string keyDes;  // text key
  std::string icon, bg;
};

struct DataResSO {
  DESCRIBED(DataResSO)
  std::vector<DB_Res> dataRes;

  // Nothing when it isn't in the table.
  const DB_Res* GetDbRes(const DataTypeResource& type) const;
};
