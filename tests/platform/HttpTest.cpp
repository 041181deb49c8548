/*
 * Checks the Http front, which holds the answers of an exchangeable carrier until deliver is
 * called, and the helpers that encode addresses and bodies. A scripted carrier stores each request
 * with its callback, so a test decides when and in what order the answers arrive.
 */
#include "platform/Http.h"

#include <gtest/gtest.h>

#include "engine/Files.h"
#include "support/WatchLog.h"

using namespace engine;

namespace {

// Answers when the test says so.
struct ScriptedCarrier : HttpCarrier {
  void carry(HttpRequest request, Answered answered) override { calls.push_back({std::move(request), answered}); }
  // The index is the order of sending, and at() throws for a request that was never sent.
  void answer(std::size_t call, std::string body) { calls.at(call).second({.ok = true, .body = std::move(body)}); }

  std::vector<std::pair<HttpRequest, Answered>> calls;
};

}

TEST(Http, DeliversAnswersOnceInTheOrderOfTheirArrival) {
  Http http;
  auto owned = std::make_unique<ScriptedCarrier>();
  // Ownership goes to http on the next line, so this reference holds only until another carrier is
  // put in its place.
  auto& carrier = *owned;
  http.use(std::move(owned));
  std::string heard;
  const auto hear = [&](const HttpAnswer& answer) { heard += answer.body; };
  http.send({.url = "a"}, hear);
  // A handler that throws must cost nobody else an answer: "a" arrives after this one and is still
  // heard. The exception's text ends up as an error line.
  http.send({.url = "b"}, [](auto&) { throw std::runtime_error("no such guild"); });
  http.send({.url = "c"}, hear);
  // Arrival is 2, 1, 0, so "c" is heard before "a". Nothing is heard until deliver, and the second
  // deliver finds nothing left.
  carrier.answer(2, "c");
  carrier.answer(1, "");
  carrier.answer(0, "a");
  EXPECT_EQ(heard, "");
  expectError("no such guild");
  http.deliver();
  http.deliver();
  EXPECT_EQ(heard, "ca");

  http.send({.url = "late"}, hear);
  // Copied out before the carrier is replaced, to play an answer that comes too late. It must be
  // dropped.
  const auto late = carrier.calls.back().second;
  http.use(std::make_unique<NoHttpCarrier>());
  late({.ok = true, .body = "late"});
  http.deliver();
  EXPECT_EQ(heard, "ca");
}

TEST(Http, ReadsFilesWithoutANetwork) {
  Files::write("caches/icon.png", "pixels");
  Http http;
  std::vector<HttpAnswer> answers;
  // A file that exists, one that doesn't, and a host with no carrier set: all three get an answer,
  // and the failures give a reason.
  for (const auto& url :
       std::vector<std::string>{"file://" + (Files::folder() / "caches/icon.png").string(),
                                "file://" + (Files::folder() / "caches/none").string(), "https://host"}) {
    http.send({.url = url}, [&](const HttpAnswer& answer) { answers.push_back(answer); });
  }
  http.deliver();
  ASSERT_EQ(answers.size(), 3);
  EXPECT_TRUE(answers[0].ok && answers[0].body == "pixels");
  EXPECT_TRUE(!answers[1].ok && !answers[1].error.empty());
  EXPECT_TRUE(!answers[2].ok && !answers[2].error.empty());
}

TEST(Http, KnowsAPlaceholderByItsHostAlone) {
  // Scheme, letter case, port and query don't matter, only that the host ends in .invalid. The
  // same word further inside the host or in the path doesn't count.
  for (const char* address : {"a.invalid", "https://a.invalid", "http://a.INVALID:80/b", "https://a.invalid?b"})
    EXPECT_TRUE(engine::isPlaceholder(address)) << address;
  for (const char* address : {"", "https://a.invalid.example/", "https://a.example/b.invalid/"})
    EXPECT_FALSE(engine::isPlaceholder(address)) << address;
}

TEST(Http, EncodesWhatItSends) {
  // Escaping works on UTF-8 bytes, so é becomes two escapes, and a space becomes %20 and not a
  // plus.
  EXPECT_EQ(urlWith("https://host/a", {{"name", "A&B é=?"}, {"version", 21}}),
            "https://host/a?name=A%26B%20%c3%a9%3d%3f&version=21");
  EXPECT_EQ(HttpBody::form("a=(1)").bytes, "a%3d(1)");
  Files::write("log.txt", "lines");
  const auto parts = HttpBody::parts({{"user", "Anh"}}, {{"file", "log.txt"}});
  // The boundary is read from the content type, since the body can only be checked against the one
  // it was built with. Two more hyphens close the last part.
  const auto boundary = parts.type.substr(parts.type.find('=') + 1);
  EXPECT_EQ(parts.bytes, "--" + boundary + "\r\nContent-Disposition: form-data; name=\"user\"\r\n\r\nAnh\r\n--" +
                             boundary +
                             "\r\nContent-Disposition: form-data; name=\"file\"; filename=\"log.txt\"\r\n"
                             "Content-Type: application/octet-stream\r\n\r\nlines\r\n--" +
                             boundary + "--\r\n");
}
