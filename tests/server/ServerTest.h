#pragma once

#include "server/LocalServer.h"
#include "support/EngineTest.h"

// What the server's stand-in answers. Both ends share their records, so tests spell out what goes over the wire.
class ServerTest : public engine::EngineTest {
 protected:
  // Each request finds a server that has just been started, so it hears only what is on disk.
  static std::string ask(const std::string& pathAndQuery, const std::string& body = "") {
    const auto answer = LocalServer("server").Answer(
        {.url = "https://game.invalid/api/kestrel/" + pathAndQuery, .body = engine::HttpBody::json(body)});
    return answer.ok ? answer.body : answer.error;
  }
};
