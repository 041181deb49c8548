/*
 * Serves HTTP on a loopback socket, one connection after the other, from a single thread. For each
 * caller serve has readRequest gather head and body into last_, and the answer function turns
 * target and body into the text sent back. Connections stay open in connections_ until the
 * destructor closes them, after the thread has ended.
 */
#include "support/LoopbackServer.h"

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <unistd.h>

LoopbackServer::LoopbackServer(Answer answer) : answer_(std::move(answer)), socket_(socket(AF_INET, SOCK_STREAM, 0)) {
  // Port 0 lets the system choose a free one, which getsockname then reads back.
  sockaddr_in address{.sin_family = AF_INET, .sin_port = 0, .sin_addr = {htonl(INADDR_LOOPBACK)}, .sin_zero = {}};
  socklen_t size = sizeof address;
  bind(socket_, reinterpret_cast<sockaddr*>(&address), size);
  listen(socket_, 8);
  getsockname(socket_, reinterpret_cast<sockaddr*>(&address), &size);
  port_ = ntohs(address.sin_port);
  thread_ = std::jthread([this] { serve(); });
}

LoopbackServer::LoopbackServer(std::map<std::string, std::string> byTarget)
    : LoopbackServer([byTarget](const std::string& target, const std::string&) mutable { return byTarget[target]; }) {}

LoopbackServer::~LoopbackServer() {
  // Ends the accept that serve is blocked in; without it the join would wait for ever.
  shutdown(socket_, SHUT_RDWR);
  thread_.join();
  for (const int connection : connections_) close(connection);
  close(socket_);
}

void LoopbackServer::serve() {
  for (int connection; (connection = accept(socket_, nullptr, nullptr)) >= 0;) {
    connections_.push_back(connection);
    // readRequest has to come first, as it fills last_ before the target is looked up there. In
    // "GET /a HTTP/1.1" the target starts at 4 and is 2 long.
    const std::size_t body = readRequest(connection), target = last_.find(' ') + 1;
    const std::string text = answer_(last_.substr(target, last_.find(' ', target) - target), last_.substr(body));
    if (text.empty()) continue;
    EXPECT_GT(send(connection, text.data(), text.size(), MSG_NOSIGNAL), 0);  // the game hangs up on a long answer
    shutdown(connection, SHUT_WR);
  }
}

std::size_t LoopbackServer::readRequest(int connection) {
  constexpr std::string_view EndOfHead = "\r\n\r\n", Length = "Content-Length: ";
  const auto readMore = [&] {
    char block[4096];
    const ssize_t size = read(connection, block, sizeof block);
    if (size > 0) last_.append(block, static_cast<std::size_t>(size));
    return size > 0;
  };
  last_.clear();
  while (last_.find(EndOfHead) == last_.npos) {
    if (!readMore()) return last_.size();
  }
  const std::size_t body = last_.find(EndOfHead) + EndOfHead.size(), length = last_.find(Length);
  // A missing length is npos, which is not below `body`, so no body is awaited.
  const std::size_t end = body + (length < body ? std::stoul(last_.substr(length + Length.size())) : 0);
  while (last_.size() < end && readMore()) {
  }
  return body;
}
