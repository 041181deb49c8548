/*
 * Takes the network's place: install() hands a carrier to the shared Http and returns the queue
 * both share, through which a test reads the requests and answers them in an order of its own.
 */
#pragma once

#include <deque>

#include "platform/Http.h"

// Keeps every request until the test answers it.
class ScriptedCarrier : public engine::HttpCarrier {
 public:
  struct Sent {
    engine::HttpRequest request;
    Answered answered;

    void ok(std::string body) { answered({.ok = true, .body = std::move(body)}); }
    void fail(std::string reason) { answered(engine::HttpAnswer::failure(std::move(reason))); }
  };
  using Requests = std::shared_ptr<std::deque<Sent>>;

  static Requests install() {
    auto carrier = std::make_unique<ScriptedCarrier>();
    // Copied before the move, which leaves carrier null.
    auto sent = carrier->sent_;
    engine::Http::shared().use(std::move(carrier));
    return sent;
  }
  void carry(engine::HttpRequest request, Answered answered) override {
    sent_->push_back({std::move(request), std::move(answered)});
  }

 private:
  Requests sent_ = std::make_shared<std::deque<Sent>>();
};
