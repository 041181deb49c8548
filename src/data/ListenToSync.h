#pragma once

#include "data/GameManager.h"
#include "engine/Log.h"
#include "engine/Text.h"

// Lets a manager take its records from the server's copy of the account. If it fails, `failure` is written with the
// reason at {0}, and the other managers still take theirs.
template <class Manager>
void ListenToSync(Manager* manager, void (Manager::*take)(DataUser&), const char* failure) {
  GameManager::OnSyncData->add(manager, [=](DataUser& copy) {
    try {
      (manager->*take)(copy);
    } catch (const std::exception& error) {
      engine::Log::error(engine::format(failure, error.what()));
    }
  });
}
