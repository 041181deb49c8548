#pragma once
#include <functional>
#include <memory>
#include <string_view>

#include "platform/Http.h"

namespace engine {

// Knows which advertisement or link brought the player here, and is told what comes of it.
class Attribution {
 public:
  // Called on the main thread.
  struct Answers {
    std::function<void(const NamedTexts&)> installed;  // how he found the game
    std::function<void(std::string_view error)> failed;
    std::function<void(const NamedTexts&)> linked;  // a link has opened the game
  };

  static Attribution& current();
  static void use(std::unique_ptr<Attribution> attribution);

  virtual ~Attribution() = default;

  virtual void begin(Answers answers) = 0;
  virtual void send(std::string_view event, const NamedTexts& parameters) = 0;
};

}
