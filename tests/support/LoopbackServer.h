#pragma once

#include <functional>
#include <map>
#include <string>
#include <thread>
#include <vector>

// A web server on this machine, on a thread of its own.
class LoopbackServer {
 public:
  // Gets the path with its query and the body, and gives the whole answer with its head. After an empty one the caller
  // waits for ever.
  using Answer = std::function<std::string(const std::string& target, const std::string& body)>;

  explicit LoopbackServer(Answer answer);
  explicit LoopbackServer(std::map<std::string, std::string> byTarget);
  ~LoopbackServer();

  std::string address() const { return "127.0.0.1:" + std::to_string(port_); }
  std::string url(const std::string& path) const { return "http://" + address() + path; }
  const std::string& lastRequest() const { return last_; }

 private:
  void serve();
  // Answers where its body begins.
  std::size_t readRequest(int connection);

  Answer answer_;
  std::string last_;
  std::vector<int> connections_;
  int socket_, port_;
  std::jthread thread_;
};
