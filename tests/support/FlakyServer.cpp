/*
 * Stands between the game and a local server and spoils the traffic as a test demands. Each
 * request is recorded, then handled by the rule for its path: it fails, gets an invented answer,
 * waits, or goes to the real server. Requests that wait stay in a list until a test has them
 * answered, lost or timed out.
 */
#include "support/FlakyServer.h"

#include "sdk/app/PrefsBase.h"
#include "server/LocalServer.h"

using engine::HttpAnswer;
using engine::HttpRequest;

namespace {

std::string pathOf(const HttpRequest& request) {
  constexpr std::string_view Base = "/api/kestrel/";
  const std::string address = request.url.substr(0, request.url.find('?'));
  const auto base = address.find(Base);
  return base == address.npos ? address : address.substr(base + Base.size());
}

// Each request finds a server that has just been started, so a test may change its files in between.
HttpAnswer trueAnswer(const HttpRequest& request) {
  return LocalServer(PrefsBase::getString("local_server_folder", "server")).Answer(request);
}

}

class FlakyServer::Carrier : public engine::HttpCarrier {
 public:
  explicit Carrier(std::weak_ptr<FlakyServer*> server) : server(std::move(server)) {}

  void carry(HttpRequest request, Answered answered) override {
    // The carrier may outlive the test's server; requests then go straight to the real one.
    const auto flaky = server.lock();
    flaky ? (*flaky)->carry(request, answered) : answered(trueAnswer(request));
  }

 private:
  std::weak_ptr<FlakyServer*> server;
};

void FlakyServer::connect() {
  waiting.clear();
  engine::Http::shared().use(std::make_unique<Carrier>(self));
}

void FlakyServer::carry(const HttpRequest& request, const engine::HttpCarrier::Answered& answered) {
  sent.push_back(request);
  // The rule under the empty path applies where a path has none. It is copied, so a callback may
  // change the rules.
  const Rule rule = rules.contains(pathOf(request)) ? rules[pathOf(request)] : rules[""];
  if (rule.fault == Fault::Fails) return answered(HttpAnswer::failure("There is no network"));
  if (rule.fault == Fault::Lies) return answered({.ok = true, .body = rule.answer});
  if (rule.fault == Fault::Lags) return waiting.push_back({request, answered});
  const HttpAnswer answer = trueAnswer(request);
  answered(answer);
  if (rule.fault == Fault::AnswersTwice) answered(answer);
}

void FlakyServer::answerLate() {
  // The list is emptied first, so a callback can make new requests without disturbing the loop.
  for (const auto& [request, answered] : std::exchange(waiting, {})) answered(trueAnswer(request));
}

void FlakyServer::loseAnswers() {
  // The server carries out each request, but its answer is thrown away.
  for (const auto& [request, answered] : waiting) trueAnswer(request);
  timeOut();
}

void FlakyServer::timeOut() {
  for (const auto& [request, answered] : std::exchange(waiting, {})) answered(HttpAnswer::failure("Timeout"));
}

std::vector<HttpRequest> FlakyServer::requests(const std::string& path) const {
  std::vector<HttpRequest> found = sent;
  std::erase_if(found, [&](const HttpRequest& request) { return pathOf(request) != path; });
  return found;
}
