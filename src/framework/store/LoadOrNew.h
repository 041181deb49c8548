#pragma once

#include "framework/store/SaveLoadUtil.h"

// A record that is there from now on: as it was saved, or a new one.
template <class Record>
std::shared_ptr<Record> LoadOrNew(const std::string& fileName, Record fresh = {}) {
  return std::make_shared<Record>(SaveLoadUtil::LoadData<Record>(fileName).value_or(std::move(fresh)));
}

// A part of an account that may be missing there.
template <class Record>
std::shared_ptr<Record> OrNew(const std::shared_ptr<Record>& record) {
  return record ? record : std::make_shared<Record>();
}
