#pragma once
#include <functional>
#include <memory>
#include <set>
#include <string>

#include "platform/Http.h"

namespace engine {

// Messages that a server sends to the device. This one is the stand-in: no token and no message ever comes, topics are
// only remembered, and there is no permission to ask for.
class Push {
 public:
  // Called on any thread.
  struct Listeners {
    std::function<void(std::string token)> token;
    std::function<void(std::string from, NamedTexts data)> message;
  };

  static Push& current();
  static void use(std::unique_ptr<Push> push);

  virtual ~Push() = default;

  // Registers the device. Empty listeners end the listening.
  virtual void listen(Listeners) {}
  virtual void follow(const std::string& topic, bool follows);
  bool follows(const std::string& topic) const { return topics_.contains(topic); }

  // Whether the system shows messages only with the player's permission, and he hasn't given it.
  virtual bool lacksPermission() const { return false; }
  virtual void askPermission() {}

 private:
  std::set<std::string> topics_;
};

}
