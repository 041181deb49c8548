#include "platform/CurlCarrier.h"

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <unistd.h>

#include <future>

using namespace engine;
using namespace std::chrono_literals;

namespace {

// A web server on this machine: answers what the test wrote for a path, and says nothing for any other path.
class Server {
 public:
  explicit Server(std::map<std::string, std::string> answers) : answers_(std::move(answers)) {
    sockaddr_in address{.sin_family = AF_INET, .sin_port = 0, .sin_addr = {htonl(INADDR_LOOPBACK)}, .sin_zero = {}};
    socklen_t size = sizeof address;
    bind(socket_, reinterpret_cast<sockaddr*>(&address), size);
    listen(socket_, 8);
    getsockname(socket_, reinterpret_cast<sockaddr*>(&address), &size);
    port_ = ntohs(address.sin_port);
    thread_ = std::jthread([this] { serve(); });
  }
  ~Server() {
    shutdown(socket_, SHUT_RDWR);
    thread_.join();
    for (const int connection : connections_) close(connection);
    close(socket_);
  }

  std::string url(const std::string& path) const { return "http://127.0.0.1:" + std::to_string(port_) + path; }
  const std::string& lastRequest() const { return last_; }

 private:
  void serve() {
    for (int connection; (connection = accept(socket_, nullptr, nullptr)) >= 0;) {
      connections_.push_back(connection);
      char block[4096];
      last_.clear();
      while (last_.find("\r\n\r\n") == last_.npos) last_.append(block, read(connection, block, sizeof block));
      const auto start = last_.find(' ') + 1;
      const auto answer = answers_.find(last_.substr(start, last_.find(' ', start) - start));
      if (answer == answers_.end()) continue;
      const auto& text = answer->second;
      EXPECT_EQ(write(connection, text.data(), text.size()), static_cast<ssize_t>(text.size()));
      shutdown(connection, SHUT_WR);
    }
  }

  std::map<std::string, std::string> answers_;
  std::string last_;
  std::vector<int> connections_;
  int socket_ = socket(AF_INET, SOCK_STREAM, 0), port_;
  std::jthread thread_;
};

HttpAnswer ask(HttpCarrier& carrier, HttpRequest request) {
  std::promise<HttpAnswer> promise;
  carrier.carry(std::move(request), [&](HttpAnswer answer) { promise.set_value(std::move(answer)); });
  auto future = promise.get_future();
  return future.wait_for(10s) == std::future_status::ready ? future.get() : HttpAnswer::failure("never answered");
}

}

TEST(CurlCarrier, CarriesRequestsAndAnswers) {
  const Server server({{"/time", "HTTP/1.1 200 OK\r\nDate: Sat, 01 Mar 2025 10:00:00 GMT\r\n\r\n1700"},
                       {"/moved", "HTTP/1.1 302 Found\r\nLocation: /time\r\nX-Old: 1\r\n\r\n"},
                       {"/broken", "HTTP/1.1 500 Out of Fuel\r\n\r\n{\"secret\": 1}"},
                       {"/inward", "HTTP/1.1 302 Found\r\nLocation: file:///etc/hostname\r\n\r\n"}});
  CurlCarrier carrier;
  for (const auto* path : {"/time", "/moved"}) {
    const auto answer = ask(carrier, {.url = server.url(path)});
    EXPECT_TRUE(answer.ok) << answer.error;
    EXPECT_EQ(answer.body, "1700");
    EXPECT_EQ(answer.header("date"), "Sat, 01 Mar 2025 10:00:00 GMT");
    EXPECT_EQ(answer.header("x-old"), "");
  }
  ask(carrier, {.url = server.url("/time"), .body = HttpBody::json("{}"), .headers = {{"X-Id", "7"}}});
  for (const auto* part : {"POST /time", "\r\nContent-Type: application/json\r\n", "\r\nX-Id: 7\r\n", "\r\n\r\n{}"}) {
    EXPECT_NE(server.lastRequest().find(part), std::string::npos) << part << " in " << server.lastRequest();
  }

  const auto broken = ask(carrier, {.url = server.url("/broken")});
  EXPECT_FALSE(broken.ok);
  EXPECT_EQ(broken.error, "HTTP/1.1 500 Out of Fuel");
  EXPECT_EQ(broken.body, "");
  EXPECT_FALSE(ask(carrier, {.url = server.url("/inward")}).ok);
}

TEST(CurlCarrier, GivesUpInTimeAndWhenItEnds) {
  const Server server({});
  std::atomic<bool> answered = false;
  const auto start = std::chrono::steady_clock::now();
  {
    CurlCarrier carrier;
    carrier.carry({.url = server.url("/silence")}, [&](auto) { answered = true; });
    EXPECT_FALSE(ask(carrier, {.url = server.url("/silence"), .seconds = 1}).ok);
  }
  EXPECT_LT(std::chrono::steady_clock::now() - start, 3s);
  EXPECT_FALSE(answered);
}
