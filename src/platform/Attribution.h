#pragma once
#include <functional>
#include <memory>
#include <string_view>

#include "platform/Http.h"

namespace engine {

// Knows which advertisement or link brought the player here, and is told what comes of it.
class Attribution {
 public:
  struct Account {
    std::string host, devKey, appId;
    bool isDebug = false;
  };

  struct Link {
    enum class Status { Found, NotFound, Error } status = Status::Found;
    bool isDeferred = false;  // it was followed before the game was installed
    NamedTexts values = {};
  };

  // Called on the main thread. An empty one isn't wanted.
  struct Answers {
    std::function<void(const NamedTexts&)> installed;  // how he found the game
    std::function<void(std::string_view error)> installUnknown;
    std::function<void(std::string_view text)> opened;  // what has made him open it this time
    std::function<void(std::string_view error)> openingUnknown;
    std::function<void(const Link&)> linked;
  };

  struct AdRevenue {
    std::string network;
    int mediation = 0;  // the service's number of who has chosen the network
    std::string currency;
    double amount = 0;
  };

  static Attribution& current();
  static void use(std::unique_ptr<Attribution> attribution);

  virtual ~Attribution() = default;

  virtual void prepare(const Account& account, Answers answers) = 0;
  // No answer comes before this.
  virtual void start() = 0;
  virtual void send(std::string_view event, const NamedTexts& parameters) = 0;
  virtual void sendRevenue(const AdRevenue& revenue, const NamedTexts& parameters) = 0;
};

}
