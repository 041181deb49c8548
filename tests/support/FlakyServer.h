#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "platform/Http.h"

// Stands between the game and the local server, and makes single paths misbehave. A path is what follows
// "/api/kestrel/", without the query; "" stands for all that have no rule of their own.
//
//   FlakyServer server;                          // once the game runs; after a restart, server.connect()
//   server.fail("mail/list");
//   server.lie("battle-log/save", "{\"status\":");
//   server.lag("guild/show"), press("Guild"), server.answerLate();
//   EXPECT_EQ(server.requests("mail/list").size(), 1u);
class FlakyServer {
 public:
  FlakyServer() { connect(); }
  // Puts itself in the place of the game's carrier, with the rules that it has.
  void connect();

  void fail(const std::string& path) { rules[path] = {Fault::Fails}; }
  // The server never sees the request.
  void lie(const std::string& path, std::string answer) { rules[path] = {Fault::Lies, std::move(answer)}; }
  void repeat(const std::string& path) { rules[path] = {Fault::AnswersTwice}; }
  // Requests wait until answerLate, loseAnswers or timeOut.
  void lag(const std::string& path) { rules[path] = {Fault::Lags}; }
  void mend(const std::string& path) { rules.erase(path); }

  void answerLate();
  void loseAnswers();  // of a server that has done what it was asked
  void timeOut();

  // All that the game has sent to a path, the oldest first.
  std::vector<engine::HttpRequest> requests(const std::string& path) const;

 private:
  enum class Fault { None, Fails, Lies, AnswersTwice, Lags };
  struct Rule {
    Fault fault = Fault::None;
    std::string answer = {};
  };
  class Carrier;

  void carry(const engine::HttpRequest& request, const engine::HttpCarrier::Answered& answered);

  std::map<std::string, Rule> rules;
  std::vector<engine::HttpRequest> sent;
  std::vector<std::pair<engine::HttpRequest, engine::HttpCarrier::Answered>> waiting;
  // The game keeps its carrier for longer than a test may keep this.
  const std::shared_ptr<FlakyServer*> self = std::make_shared<FlakyServer*>(this);
};
