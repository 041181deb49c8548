/*
 * Passes listening, pushing and deleting on to the platform's realtime database. Each listener
 * stands in two records: listeners holds its callbacks by number, and dicEventChildAdd holds the
 * numbers by path. Reports go through the main thread's queue, while the completions of pushes and
 * deletions are called directly. If onCreated gets no database, dbReference stays null and
 * requests are answered at once.
 */
#include "social/chat/FIRDatabase.h"

#include "engine/Text.h"
#include "platform/RealtimeDatabase.h"
#include "sdk/app/MainThreadDispatcher.h"

DESCRIBE(FIRDatabase, engine::Component)

using engine::RealtimeDatabase;

namespace {

RealtimeDatabase::Done completion(FIRDatabase::OnDone cb, FIRDatabase::Fallback fallback) {
  return [cb = std::move(cb), fallback = std::move(fallback)](const std::string& error) {
    // A failure calls both, the fallback first and then cb with 0; a success calls only cb, with
    // 1.
    if (!error.empty() && fallback) fallback(error);
    if (cb) cb(error.empty() ? 1 : 0);
  };
}

}

void FIRDatabase::onCreated() {
  Singleton::onCreated();
  engine::Log::information("CheckErr FIREBASE 1");
  try {
    dbReference = &RealtimeDatabase::current();
  } catch (const std::exception& error) {
    engine::Log::information(engine::format("CheckErr FIREBASE Exception {0}", error.what()));
  }
}

void FIRDatabase::onDestroyed() {
  // Without a database no listener was ever added, so the loop never reaches a null dbReference.
  for (const auto& [handler, listening] : std::exchange(listeners, {})) dbReference->stop(handler);
}

bool FIRDatabase::IsConnected() const {
  return dbReference && dbReference->connected();
}

void FIRDatabase::ListenChildAdd(const std::string& databaseName, const std::string& orderByChild, OnChild cb,
                                 Fallback fallback) {
  if (!dbReference) {
    if (cb) cb("", "");
    return;
  }
  const auto listening = std::make_shared<Listening>(Listening{std::move(cb), std::move(fallback)});
  // The listeners map is the lasting owner, so erasing an entry there is what makes its queued
  // reports fall away.
  const auto handOver = [whileWanted = std::weak_ptr(listening)](const RealtimeDatabase::Report& report) {
    MainThreadDispatcher::Enqueue([whileWanted, report] {
      // The lock keeps the callbacks alive while they run, even if one of them stops this very
      // listener.
      const auto wanted = whileWanted.lock();
      if (!wanted) return;
      if (report.error.empty() && wanted->cb) wanted->cb(report.key, report.json);
      if (!report.error.empty() && wanted->fallback) wanted->fallback(report.error);
    });
  };
  const int handler = dbReference->listen(databaseName, orderByChild, handOver);
  listeners[handler] = listening;
  AddEventOnChildAdd(databaseName, handler, true);
}

void FIRDatabase::StopListenChildAdd(const std::string& databaseName, bool isRemoveEvent) {
  for (const int handler : GetEventOnChildAdd(databaseName, isRemoveEvent)) {
    // A number may still be recorded under its path after it was stopped, if isRemoveEvent was
    // false; the erase makes sure that it is stopped only once.
    if (listeners.erase(handler) > 0) dbReference->stop(handler);
  }
}

void FIRDatabase::AddEventOnChildAdd(const std::string& databaseName, int handler, bool isAdd) {
  if (databaseName.empty()) return;
  if (isAdd || !dicEventChildAdd.contains(databaseName)) dicEventChildAdd[databaseName].push_back(handler);
}

std::vector<int> FIRDatabase::GetEventOnChildAdd(const std::string& databaseName, bool isRemoveEvent) {
  const auto recorded = dicEventChildAdd.find(databaseName);
  if (recorded == dicEventChildAdd.end()) return {};
  // This must be a copy, since the erase below destroys the recorded vector.
  const std::vector<int> handlers = recorded->second;
  if (isRemoveEvent) dicEventChildAdd.erase(recorded);
  return handlers;
}

void FIRDatabase::PushData(const std::string& databaseName, const std::string& data, OnDone cb, Fallback fallback) {
  if (dbReference) return dbReference->push(databaseName, data, completion(std::move(cb), std::move(fallback)));
  if (cb) cb(0);
}

void FIRDatabase::DeleteDatabase(const std::string& path, OnDone cb, Fallback fallback) {
  if (dbReference) return dbReference->remove(path, completion(std::move(cb), std::move(fallback)));
  if (cb) cb(0);
}
