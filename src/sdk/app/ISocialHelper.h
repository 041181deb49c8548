#pragma once

#include <functional>
#include <string>

// What the game asks of the sign-in. 1 means signed in; then id, name and the address of the picture are known.
class ISocialHelper {
 public:
  virtual ~ISocialHelper() = default;
  using OnLogin = std::function<void(int status, const std::string& id, const std::string& name, const std::string&)>;
  virtual void authentSocialDelay(OnLogin onLogin, float seconds) = 0;
};
