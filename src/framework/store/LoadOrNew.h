#pragma once

#include "framework/store/SaveLoadUtil.h"

// Loads a record, or gives the new one when no file has it.
template <class Record>
std::shared_ptr<Record> LoadOrNew(const std::string& fileName, Record fresh = {}) {
  return std::make_shared<Record>(SaveLoadUtil::LoadData<Record>(fileName).value_or(std::move(fresh)));
}

// The record from an account of the server, or a new one where the account lacks it.
template <class Record>
std::shared_ptr<Record> OrNew(const std::shared_ptr<Record>& record) {
  return record ? record : std::make_shared<Record>();
}
