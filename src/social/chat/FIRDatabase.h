#pragma once

#include <map>

#include "framework/Singleton.h"

namespace engine {
class RealtimeDatabase;
}

// The game's way to the realtime database. Every callback may be empty.
class FIRDatabase : public master::SingletonAutoCreate<FIRDatabase> {
  DESCRIBED(FIRDatabase)
 public:
  using OnChild = std::function<void(const std::string& key, const std::string& json)>;
  using OnDone = std::function<void(int)>;  // 1 or 0
  using Fallback = std::function<void(const std::string& error)>;

  void onCreated() override;
  void onDestroyed() override;

  bool IsConnected() const;

  // Reports each child that is there and each that comes, on the main thread. Without a database: one empty report.
  void ListenChildAdd(const std::string& databaseName, const std::string& orderByChild, OnChild cb, Fallback fallback);
  // Ends all listening that is recorded for that path. Reports that are still on their way are dropped.
  void StopListenChildAdd(const std::string& databaseName, bool isRemoveEvent = true);

  // The record of who listens where. A handler is the number that the database gave a listener. A path that has one
  // already takes another only with `isAdd`; with `isRemoveEvent` the path is forgotten.
  void AddEventOnChildAdd(const std::string& databaseName, int handler, bool isAdd);
  std::vector<int> GetEventOnChildAdd(const std::string& databaseName, bool isRemoveEvent);

  // These answer on the database's own thread, so their callbacks must touch nothing of the game.
  void PushData(const std::string& databaseName, const std::string& data, OnDone cb, Fallback fallback);
  void DeleteDatabase(const std::string& path, OnDone cb, Fallback fallback);

 private:
  struct Listening {
    OnChild cb;
    Fallback fallback;
  };

  engine::RealtimeDatabase* dbReference = nullptr;
  std::map<int, std::shared_ptr<Listening>> listeners;  // those not stopped yet, by their number
  std::map<std::string, std::vector<int>> dicEventChildAdd;
};
