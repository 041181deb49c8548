/*
 * Checks the curl carrier over real connections: against a loopback server with prepared answers,
 * against one that answers with nothing, and against an openssl process with its own certificate.
 * The helper ask turns the carrier's callback into a call that waits, so each test reads as a
 * question and its answer.
 */
#include "platform/CurlCarrier.h"

#include <gtest/gtest.h>

#include <cstring>
#include <future>

#include "driver/TemporaryFolder.h"
#include "support/LoopbackServer.h"

using namespace engine;
using namespace std::chrono_literals;

namespace {

// The callback fills a promise and the caller waits on its future. After ten seconds a failed
// answer is returned instead, so a lost reply fails the test with a message and doesn't hang it.
HttpAnswer ask(HttpCarrier& carrier, HttpRequest request) {
  std::promise<HttpAnswer> promise;
  carrier.carry(std::move(request), [&](HttpAnswer answer) { promise.set_value(std::move(answer)); });
  auto future = promise.get_future();
  return future.wait_for(10s) == std::future_status::ready ? future.get() : HttpAnswer::failure("never answered");
}

}

TEST(CurlCarrier, CarriesRequestsAndAnswers) {
  const LoopbackServer server({{"/time", "HTTP/1.1 200 OK\r\nDate: Sat, 01 Mar 2025 10:00:00 GMT\r\n\r\n1700"},
                               {"/moved", "HTTP/1.1 302 Found\r\nLocation: /time\r\nX-Old: 1\r\n\r\n"},
                               {"/broken", "HTTP/1.1 500 Out of Fuel\r\n\r\n{\"secret\": 1}"},
                               {"/inward", "HTTP/1.1 302 Found\r\nLocation: file:///etc/hostname\r\n\r\n"}});
  CurlCarrier carrier;
  // Both paths must end in the same answer, because /moved leads to /time. X-Old belongs to the
  // redirect, so it must not show up among the headers of the final answer.
  for (const auto* path : {"/time", "/moved"}) {
    const auto answer = ask(carrier, {.url = server.url(path)});
    EXPECT_TRUE(answer.ok) << answer.error;
    EXPECT_EQ(answer.body, "1700");
    EXPECT_EQ(answer.header("date"), "Sat, 01 Mar 2025 10:00:00 GMT");
    EXPECT_EQ(answer.header("x-old"), "");
  }
  // Nothing here asks for POST: having a body is what makes the request one. Its content type
  // comes from HttpBody::json.
  ask(carrier, {.url = server.url("/time"), .body = HttpBody::json("{}"), .headers = {{"X-Id", "7"}}});
  for (const auto* part : {"POST /time", "\r\nContent-Type: application/json\r\n", "\r\nX-Id: 7\r\n", "\r\n\r\n{}"}) {
    EXPECT_NE(server.lastRequest().find(part), std::string::npos) << part << " in " << server.lastRequest();
  }

  const auto broken = ask(carrier, {.url = server.url("/broken")});
  EXPECT_FALSE(broken.ok);
  // For a failing status the error is the status line, and the body is held back.
  EXPECT_EQ(broken.error, "HTTP/1.1 500 Out of Fuel");
  EXPECT_EQ(broken.body, "");
  // A redirect from http to a file address must fail and not read the local file.
  EXPECT_FALSE(ask(carrier, {.url = server.url("/inward")}).ok);
}

TEST(CurlCarrier, GivesUpInTimeAndWhenItEnds) {
  const LoopbackServer server([](auto&&...) { return ""; });
  std::atomic<bool> answered = false;
  const auto start = std::chrono::steady_clock::now();
  {
    // The carrier ends with this block while its first request is still open. Less than three
    // seconds in all, one of them for the limit of the second request, shows that the destructor
    // doesn't wait for the first, whose callback is never called.
    CurlCarrier carrier;
    carrier.carry({.url = server.url("/silence")}, [&](auto) { answered = true; });
    EXPECT_FALSE(ask(carrier, {.url = server.url("/silence"), .seconds = 1}).ok);
  }
  EXPECT_LT(std::chrono::steady_clock::now() - start, 3s);
  EXPECT_FALSE(answered);
}

TEST(CurlCarrier, SpeaksOnlyToAPeerWhoseCertificateIsVouchedForAndBearsItsName) {
  const TemporaryFolder folder;
  const std::string serveFourTimes =
      "cd '" + folder.path().string() +
      "' && exec 2> errors && openssl req -x509 -newkey ed25519 -nodes -subj /CN=127.0.0.1"
      " -keyout server.pem -out server.pem"
      " && timeout 20 openssl s_server -accept 127.0.0.1:0 -naccept 4 -www";
  const std::unique_ptr<FILE, int (*)(FILE*)> server(popen(serveFourTimes.c_str(), "r"), pclose);
  char line[200], address[64] = "";
  // Reading up to the ACCEPT line yields the address and also waits until the server listens. The
  // width of 63 leaves room for the final zero in address.
  while (std::fgets(line, sizeof line, server.get()) && std::sscanf(line, "ACCEPT %63s", address) != 1) {
  }
  if (!*address) GTEST_SKIP() << "this machine has no openssl";

  const std::string port = std::strchr(address, ':');
  const std::string authority = folder.path() / "server.pem";
  // The variable is set only while this one carrier is built, so the carrier has to take it in at
  // construction, and wary, built afterwards, knows nothing of the certificate.
  setenv("SSL_CERT_FILE", authority.c_str(), 1);
  CurlCarrier trustingTheSystem;
  unsetenv("SSL_CERT_FILE");
  CurlCarrier wary, trusting(authority);
  // The first is refused because its carrier can't vouch for the certificate, the second because
  // localhost isn't the name the certificate bears.
  for (const auto& refused :
       {ask(wary, {.url = "https://127.0.0.1" + port}), ask(trusting, {.url = "https://localhost" + port})}) {
    EXPECT_FALSE(refused.ok);
    EXPECT_NE(refused.error.find("certificate"), std::string::npos) << refused.error;
  }
  for (CurlCarrier* const carrier : {&trusting, &trustingTheSystem}) {
    const auto answer = ask(*carrier, {.url = "https://127.0.0.1" + port});
    EXPECT_TRUE(answer.ok) << answer.error;
    EXPECT_NE(answer.body.find("s_server"), std::string::npos) << answer.body;
  }
}
