#pragma once
#include <filesystem>
#include <functional>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/Text.h"

namespace engine {

using NamedTexts = std::vector<std::pair<std::string, std::string>>;

// What a POST sends, with its content type.
struct HttpBody {
  std::string type, bytes;

  static HttpBody empty();
  static HttpBody form(std::string_view text);  // the whole text percent-encoded
  static HttpBody json(std::string text);
  static HttpBody parts(const NamedTexts& fields,
                        const std::vector<std::pair<std::string, std::filesystem::path>>& files);
};

struct HttpRequest {
  std::string url;
  int seconds = 0;                    // until it counts as failed; 0 or less waits for ever
  std::optional<HttpBody> body = {};  // a POST if there is one, else a GET
  NamedTexts headers = {};
};

struct HttpAnswer {
  bool ok = false;
  std::string body = {};   // text or bytes; empty after a failure
  std::string error = {};  // the reason of a failure, such as "HTTP/1.1 404 Not Found"
  NamedTexts headers = {};
  bool isOpenEnded = false;  // nothing said how long it is, so a part of it would look like the whole

  static HttpAnswer failure(std::string reason);

  // In any letter case; empty if the answer has none.
  std::string_view header(std::string_view name) const;
};

// The way to other computers. It may answer from any thread, at once or much later, but once.
class HttpCarrier {
 public:
  using Answered = std::function<void(HttpAnswer)>;

  virtual ~HttpCarrier() = default;
  virtual void carry(HttpRequest request, Answered answered) = 0;
};

// Without a network every request fails at once.
class NoHttpCarrier : public HttpCarrier {
 public:
  void carry(HttpRequest request, Answered answered) override;
};

// Requests from the main thread and answers to it, in the order in which they arrive. file:// addresses are read from
// this device.
class Http {
 public:
  using Done = std::function<void(const HttpAnswer&)>;
  // Reads an answer where it arrives, which may be another thread, and gives what the main thread is to do with it.
  using Reader = std::function<std::function<void()>(HttpAnswer)>;

  static Http& shared();

  Http();

  // Drops all requests that are on their way.
  void use(std::unique_ptr<HttpCarrier> carrier);

  void send(HttpRequest request, Done done);
  void send(HttpRequest request, Reader read);

  // Called once a frame: hands over what has arrived. An error ends only the call that it is in.
  void deliver();

 private:
  // Shared with the answers on their way, which may outlive their carrier.
  struct Inbox {
    std::mutex mutex;
    std::vector<std::function<void()>> arrived;
  };

  std::shared_ptr<Inbox> inbox_;
  std::unique_ptr<HttpCarrier> carrier_;
};

// Whether an address, or a bare host, names a host that ends in ".invalid". None on the internet does, so the settings
// have such names where a service doesn't exist yet.
bool isPlaceholder(std::string_view address);

// Letters, digits and ( ) * - . _ ~ stay, every other byte becomes %xx.
std::string percentEncode(std::string_view text);

// urlWith("https://host/path", {{"name", name}, {"version", 21}}): each value encoded, in the order given.
std::string urlWith(std::string_view address, std::initializer_list<std::pair<std::string_view, FormatValue>> query);

}
