#pragma once

#include <filesystem>

#include "platform/GameAccount.h"

namespace engine {

// Stands in for the games service. Its one player has a random id, which is kept beside the stand-in server's files and
// so outlasts the saves. It has no leaderboards and no achievements.
class LocalGameAccount : public GameAccount {
 public:
  explicit LocalGameAccount(const std::filesystem::path& folder) : file_(folder / "sign-in.txt") {}

  void signIn(std::function<void(Status, Player)> answered) override;
  bool signedIn() const override { return signedIn_; }

 private:
  std::string id() const;

  std::filesystem::path file_;
  bool signedIn_ = false;
};

}
