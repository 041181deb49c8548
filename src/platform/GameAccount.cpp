/*
 * Holds the run's games account and falls back to one that refuses a sign-in with InternalError,
 * posted to the main thread's queue so that the answer doesn't come from inside signIn().
 */
#include "platform/GameAccount.h"

#include "engine/MainThreadQueue.h"
#include "engine/PerRun.h"

namespace engine {
namespace {

// A device without a games service.
class NoGameAccount : public GameAccount {
  bool exists() const override { return false; }
  void signIn(std::function<void(Status, Player)> answered) override {
    MainThreadQueue::shared().post([answered = std::move(answered)] { answered(Status::InternalError, {}); });
  }
};

PerRun<std::unique_ptr<GameAccount>> used;

}

GameAccount& GameAccount::current() {
  if (!*used) *used = std::make_unique<NoGameAccount>();
  return **used;
}

void GameAccount::use(std::unique_ptr<GameAccount> account) {
  *used = std::move(account);
}

}
