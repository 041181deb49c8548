/*
 * Signs in a single player under an id that is made at the first sign-in and read from the file
 * afterwards. If the file fails, the id stays empty, and that alone decides both signedIn_ and the
 * status. signedIn_ changes at once, while the answer waits in the main thread's queue.
 */
#include "platform/local/LocalGameAccount.h"

#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/MainThreadQueue.h"
#include "engine/Random.h"

namespace engine {

void LocalGameAccount::signIn(std::function<void(Status, Player)> answered) {
  Player player;
  try {
    player = {.id = id(), .name = "Brigadier"};
  } catch (const FileError& error) {
    Log::warning(std::string("the local sign-in has no id: ") + error.what());
  }
  signedIn_ = !player.id.empty();
  const Status status = signedIn_ ? Status::Success : Status::InternalError;
  MainThreadQueue::shared().post([answered = std::move(answered), status, player] { answered(status, player); });
}

std::string LocalGameAccount::id() const {
  if (const auto kept = Files::read(file_, [](const std::string& text) { return !text.empty(); })) return *kept;
  const std::string fresh = newId();
  Files::keep(file_, fresh);
  return fresh;
}

}
