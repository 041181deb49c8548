#pragma once
#include <mutex>
#include <thread>
#include <vector>

#include "platform/Http.h"

namespace engine {

// Carries requests over the internet, side by side on a thread of its own. Certificates are checked, and an answer can
// only lead on to another web address, never from a safe one to an unsafe one.
class CurlCarrier : public HttpCarrier {
 public:
  // `authorities` is a file of the certificates to trust. Without one, SSL_CERT_FILE names it, or the system does.
  explicit CurlCarrier(std::string authorities = {});
  ~CurlCarrier() override;  // breaks off what is on its way

  void carry(HttpRequest request, Answered answered) override;

 private:
  struct Transfer;

  void run(std::stop_token stop);
  void startWaiting();
  void finishDone();

  const std::string authorities_;
  void* transfers_;  // libcurl's handle for many at once
  std::mutex mutex_;
  std::vector<std::unique_ptr<Transfer>> waiting_;
  std::vector<std::unique_ptr<Transfer>> running_;  // the thread's own
  std::jthread thread_;
};

}
