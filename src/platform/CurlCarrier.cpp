/*
 * Carries HTTP requests with libcurl on one thread of its own. carry() puts a Transfer into
 * waiting_ under the mutex and wakes the thread, which prepares it, moves it to running_, drives
 * it and calls its `answered` when it is done. The mutex guards waiting_ alone: running_ and the
 * curl handles belong to the thread until the destructor has joined it. Callbacks therefore run on
 * that thread, and a slow one holds up the other transfers.
 */
#include "platform/CurlCarrier.h"

#include <curl/curl.h>

#include "engine/Text.h"

namespace engine {
namespace {
// 8 MiB, counted after curl has unpacked the body.
constexpr std::size_t LongestAnswer = 8 << 20;

std::string defaultAuthorities() {
  const char* const file = std::getenv("SSL_CERT_FILE");
  return file ? file : "";
}
}

// One request on its way and what has come back of it so far.
struct CurlCarrier::Transfer {
  Transfer(HttpRequest request, Answered answered) : request(std::move(request)), answered(std::move(answered)) {}
  // The handle goes first, because it refers to the header list until then. Both are still null in
  // a transfer that was never prepared, which curl accepts.
  ~Transfer() {
    curl_easy_cleanup(handle);
    curl_slist_free_all(headers);
  }

  void prepare(const std::string& authorities) {
    handle = curl_easy_init();
    curl_easy_setopt(handle, CURLOPT_URL, request.url.c_str());
    // Keeps curl from using signals for timeouts, which don't go together with several threads.
    curl_easy_setopt(handle, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(handle, CURLOPT_QUICK_EXIT, 1L);  // else a silent name server keeps the game from closing
    curl_easy_setopt(handle, CURLOPT_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(handle, CURLOPT_FOLLOWLOCATION, 1L);
    curl_easy_setopt(handle, CURLOPT_MAXREDIRS, 10L);
    // A request that began with https can't be redirected to plain http, while one that began with
    // http may go either way.
    curl_easy_setopt(handle, CURLOPT_REDIR_PROTOCOLS_STR,
                     lowerCase(request.url).starts_with("http:") ? "http,https" : "https");
    if (!authorities.empty()) curl_easy_setopt(handle, CURLOPT_CAINFO, authorities.c_str());
    curl_easy_setopt(handle, CURLOPT_ACCEPT_ENCODING, "");
    // With 0 seconds curl's own default holds, which sets no limit to the whole transfer.
    if (request.seconds > 0) curl_easy_setopt(handle, CURLOPT_TIMEOUT, static_cast<long>(request.seconds));
    if (const auto& body = request.body) {
      curl_easy_setopt(handle, CURLOPT_POST, 1L);
      curl_easy_setopt(handle, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(body->bytes.size()));
      // curl doesn't copy these bytes. They must outlive the transfer, which is why the Transfer
      // owns the request.
      curl_easy_setopt(handle, CURLOPT_POSTFIELDS, body->bytes.data());
      addHeader("Content-Type", body->type);
      headers = curl_slist_append(headers, "Expect:");  // would cost a round trip
    }
    for (const auto& [name, value] : request.headers) addHeader(name, value);
    curl_easy_setopt(handle, CURLOPT_HTTPHEADER, headers);
    curl_easy_setopt(handle, CURLOPT_WRITEFUNCTION, takeBody);
    curl_easy_setopt(handle, CURLOPT_WRITEDATA, this);
    curl_easy_setopt(handle, CURLOPT_HEADERFUNCTION, takeHeader);
    curl_easy_setopt(handle, CURLOPT_HEADERDATA, this);
    curl_easy_setopt(handle, CURLOPT_ERRORBUFFER, error);
  }

  void addHeader(const std::string& name, const std::string& value) {
    headers = curl_slist_append(headers, (name + ": " + value).c_str());
  }

  void finish(CURLcode result) {
    long status = 0;
    curl_easy_getinfo(handle, CURLINFO_RESPONSE_CODE, &status);
    // Comes from takeBody, which refuses bytes beyond LongestAnswer.
    if (result == CURLE_WRITE_ERROR) {
      answer = HttpAnswer::failure("The answer is too long");
    } else if (result != CURLE_OK) {
      answer = HttpAnswer::failure(error[0] ? error : curl_easy_strerror(result));
    } else if (status >= 400) {
      answer = HttpAnswer::failure(statusLine);
    } else {
      answer.ok = true;
      answer.isOpenEnded = !isLengthKnown();
    }
    answered(std::move(answer));
  }

  // Without either header, an HTTP/1 body ends when the connection closes, so a broken-off answer
  // can look complete. HTTP/2 and later mark the end themselves.
  bool isLengthKnown() const {
    long version = 0;
    curl_easy_getinfo(handle, CURLINFO_HTTP_VERSION, &version);
    return version >= CURL_HTTP_VERSION_2_0 || !answer.header("Content-Length").empty() ||
           !answer.header("Transfer-Encoding").empty();
  }

  static std::size_t takeBody(char* bytes, std::size_t size, std::size_t count, void* self) {
    std::string& body = static_cast<Transfer*>(self)->answer.body;
    // Returning fewer bytes than were offered makes curl break off with CURLE_WRITE_ERROR.
    if (body.size() + size * count > LongestAnswer) return 0;
    body.append(bytes, size * count);
    return size * count;
  }

  // curl hands over one whole header line per call, without a terminating zero, hence the view
  // with its length.
  static std::size_t takeHeader(char* bytes, std::size_t size, std::size_t count, void* self) {
    auto& transfer = *static_cast<Transfer*>(self);
    const std::string_view line(bytes, size * count);
    const auto colon = line.find(':');
    if (line.starts_with("HTTP/")) {  // another answer begins, after a redirection for one
      transfer.statusLine = trimmed(line);
      transfer.answer.headers.clear();
    } else if (colon != line.npos) {
      transfer.answer.headers.emplace_back(line.substr(0, colon), trimmed(line.substr(colon + 1)));
    }
    return size * count;
  }

  HttpRequest request;
  Answered answered;
  HttpAnswer answer;
  std::string statusLine;
  CURL* handle = nullptr;
  curl_slist* headers = nullptr;
  char error[CURL_ERROR_SIZE] = "";
};

CurlCarrier::CurlCarrier(std::string authorities)
    : authorities_(authorities.empty() ? defaultAuthorities() : std::move(authorities)) {
  // Runs once for all carriers. The result is kept, so after a failure each later constructor
  // throws too.
  static const auto ready = curl_global_init(CURL_GLOBAL_DEFAULT);
  if (ready != CURLE_OK) throw std::runtime_error(curl_easy_strerror(ready));
  transfers_ = curl_multi_init();
  // Started last, as run() uses transfers_ at once.
  thread_ = std::jthread([this](std::stop_token stop) { run(stop); });
}

// The wake-up spares the join a wait of up to a second in the poll. The easy handles must leave
// the multi handle before running_ destroys them. Requests that are still waiting or running are
// dropped without an answer.
CurlCarrier::~CurlCarrier() {
  thread_.request_stop();
  curl_multi_wakeup(transfers_);
  thread_.join();
  for (const auto& transfer : running_) curl_multi_remove_handle(transfers_, transfer->handle);
  running_.clear();
  curl_multi_cleanup(transfers_);
}

void CurlCarrier::carry(HttpRequest request, Answered answered) {
  {
    std::lock_guard lock(mutex_);
    waiting_.push_back(std::make_unique<Transfer>(std::move(request), std::move(answered)));
  }
  curl_multi_wakeup(transfers_);
}

void CurlCarrier::run(std::stop_token stop) {
  while (!stop.stop_requested()) {
    startWaiting();
    int active = 0;
    curl_multi_perform(transfers_, &active);
    finishDone();
    // Returns on network activity, on a wake-up or after a second. A wake-up sent before the poll
    // begins still ends it, so a request queued in between isn't left lying.
    curl_multi_poll(transfers_, nullptr, 0, 1000, nullptr);
  }
}

void CurlCarrier::startWaiting() {
  std::vector<std::unique_ptr<Transfer>> starting;
  {
    std::lock_guard lock(mutex_);
    // Swapped out so that the lock is held only briefly and carry() needn't wait while handles are
    // prepared.
    starting.swap(waiting_);
  }
  for (auto& transfer : starting) {
    transfer->prepare(authorities_);
    curl_multi_add_handle(transfers_, transfer->handle);
    running_.push_back(std::move(transfer));
  }
}

void CurlCarrier::finishDone() {
  int left = 0;
  while (const auto* message = curl_multi_info_read(transfers_, &left)) {
    if (message->msg != CURLMSG_DONE) continue;
    // Copied first, because removing the handle makes the message invalid.
    const auto result = message->data.result;
    auto* const handle = message->easy_handle;
    // The iterator stays valid during the callback: a carry() made from there adds to waiting_,
    // not to running_, and finds the mutex free.
    const auto done = std::ranges::find(running_, handle, [](const auto& transfer) { return transfer->handle; });
    curl_multi_remove_handle(transfers_, handle);
    (*done)->finish(result);
    running_.erase(done);
  }
}

}
