#pragma once

#include "records/DataTypeResource.h"

// How a resource is shown.
struct DB_Res {
  DESCRIBED(DB_Res)
  DataTypeResource type;
  std::string name;
  std::string name2;   // the name on information panels; the same as `name` unless one is authored
  std::string keyDes;  // text key
  std::string icon, bg;
};

struct DataResSO {
  DESCRIBED(DataResSO)
  std::vector<DB_Res> dataRes;

  // Throws when a resource stands in the table twice.
  void Setup();
  // Nothing when it isn't in the table.
  const DB_Res* GetDbRes(const DataTypeResource& type) const;
  // Throws when it isn't.
  const DB_Res& At(const DataTypeResource& type) const;
};
