#pragma once

#include "platform/RemoteConfig.h"

namespace engine {

// Answers with the content's remote.json. Without that file the fetch succeeds and brings no key.
class LocalRemoteConfig : public RemoteConfig {
 public:
  void fetch(std::function<void(std::optional<Values>)> answered) override;
};

}
