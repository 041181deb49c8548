#include "platform/Http.h"

#include "engine/Files.h"
#include "engine/Guard.h"
#include "engine/PerRun.h"
#include "engine/Random.h"

namespace engine {
namespace {

constexpr std::string_view fileScheme = "file://";

HttpAnswer readFile(std::string_view path) {
  try {
    if (auto content = Files::read(path)) return {.ok = true, .body = std::move(*content)};
    return HttpAnswer::failure("There is no file " + std::string(path));
  } catch (const FileError& error) {
    return HttpAnswer::failure(error.what());
  }
}

// A name inside the quotes of a part's header.
std::string inQuotes(std::string_view name) {
  std::string text = "\"";
  for (const char c : name) {
    // A quote or a line break would end the name or the header early, so a"b goes out as a%22b.
    if (c == '"' || c == '\r' || c == '\n') {
      text += c == '"' ? "%22" : c == '\r' ? "%0D" : "%0A";
    } else {
      text += c;
    }
  }
  return text + '"';
}

}

HttpBody HttpBody::empty() {
  return form("");
}
HttpBody HttpBody::form(std::string_view text) {
  return {"application/x-www-form-urlencoded", percentEncode(text)};
}
HttpBody HttpBody::json(std::string text) {
  return {"application/json", std::move(text)};
}

HttpBody HttpBody::parts(const NamedTexts& fields,
                         const std::vector<std::pair<std::string, std::filesystem::path>>& files) {
  std::string boundary = "part";
  Random random;
  // So long a random boundary makes it all but impossible that a content holds it, which would cut
  // that part short.
  for (int i = 0; i < 32; ++i) boundary += static_cast<char>('a' + random.whole(0, 26));

  std::string bytes;
  const auto add = [&](const std::string& header, std::string_view content) {
    bytes.append("--" + boundary + "\r\nContent-Disposition: form-data; name=" + header + "\r\n\r\n");
    bytes.append(content).append("\r\n");
  };
  for (const auto& [name, text] : fields) add(inQuotes(name), text);
  for (const auto& [name, path] : files) {
    const auto content = Files::read(path);
    // A missing file throws here, before there is a request, whereas readFile() turns it into a
    // failed answer.
    if (!content) throw FileError("There is no file " + path.string());
    add(inQuotes(name) + "; filename=" + inQuotes(path.filename().string()) +
            "\r\nContent-Type: application/octet-stream",
        *content);
  }
  // The two dashes after the last boundary end the body; without them a server would wait for
  // another part.
  return {"multipart/form-data; boundary=" + boundary, bytes + "--" + boundary + "--\r\n"};
}

HttpAnswer HttpAnswer::failure(std::string reason) {
  HttpAnswer answer;
  answer.error = std::move(reason);
  return answer;
}

std::string_view HttpAnswer::header(std::string_view name) const {
  const auto wanted = lowerCase(name);
  for (const auto& [own, value] : headers) {
    if (lowerCase(own) == wanted) return value;
  }
  return {};
}

void NoHttpCarrier::carry(HttpRequest, Answered answered) {
  answered(HttpAnswer::failure("There is no network"));
}

Http& Http::shared() {
  static PerRun<Http> instance;
  return *instance;
}

Http::Http() {
  use(std::make_unique<NoHttpCarrier>());
}

void Http::use(std::unique_ptr<HttpCarrier> carrier) {
  // Requests on their way keep the old inbox, which deliver() no longer looks into, so their
  // answers vanish with it.
  inbox_ = std::make_shared<Inbox>();
  carrier_ = std::move(carrier);
}

void Http::send(HttpRequest request, Done done) {
  if (!done) done = [](const HttpAnswer&) {};
  send(std::move(request), Reader([done = std::move(done)](HttpAnswer answer) {
         return [done, answer = std::move(answer)] { done(answer); };
       }));
}

void Http::send(HttpRequest request, Reader read) {
  const auto arrive = [inbox = inbox_, read = std::move(read)](HttpAnswer answer) {
    // Read before locking, so that a slow reader doesn't hold up the main thread in deliver().
    auto deliver = read(std::move(answer));
    std::lock_guard lock(inbox->mutex);
    inbox->arrived.push_back(std::move(deliver));
  };
  if (request.url.starts_with(fileScheme)) {
    arrive(readFile(std::string_view(request.url).substr(fileScheme.size())));
  } else {
    carrier_->carry(std::move(request), arrive);
  }
}

void Http::deliver() {
  std::vector<std::function<void()>> arrived;
  {
    std::lock_guard lock(inbox_->mutex);
    arrived.swap(inbox_->arrived);
  }
  for (const auto& deliver : arrived) guarded(nullptr, "an answer from the network", deliver);
}

bool isPlaceholder(std::string_view address) {
  if (const auto scheme = address.find("://"); scheme != address.npos) address.remove_prefix(scheme + 3);
  return lowerCase(address.substr(0, address.find_first_of(":/?#"))).ends_with(".invalid");
}

std::string percentEncode(std::string_view text) {
  constexpr std::string_view plain = "()*-._~";
  std::string result;
  for (const char c : text) {
    const auto byte = static_cast<unsigned char>(c);
    // The check for 128 keeps the bytes of UTF-8 letters out of isalnum(), whose answer for them
    // depends on the locale.
    if ((byte < 128 && std::isalnum(byte)) || plain.find(c) != plain.npos) {
      result += c;
    } else {
      result += "%" + hexOf(byte);
    }
  }
  return result;
}

std::string urlWith(std::string_view address, std::initializer_list<std::pair<std::string_view, FormatValue>> query) {
  std::string url(address);
  char mark = contains(address, "?") ? '&' : '?';
  for (const auto& [name, value] : query) {
    url.append(1, mark).append(name).append("=").append(percentEncode(format("{0}", value)));
    mark = '&';
  }
  return url;
}

}
