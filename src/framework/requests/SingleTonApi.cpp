#include "framework/requests/SingleTonApi.h"

#include <nlohmann/json.hpp>

#include "framework/MGTime.h"

namespace {

// Counts what the answer says and the record doesn't know.
struct AnswerReader : engine::Reader {
  std::size_t unknown = 0;

  void unknownField(std::string_view) override { unknown += trail.empty(); }
};

// The apology of a busy server has the status of an error, or nothing that was asked for beside a status of 0. Any
// other status is an outcome, whatever is said about it.
bool isApology(const engine::Json& answer, std::size_t unknown) {
  constexpr int FirstError = 400;  // of HTTP
  if (!answer.is_object()) return false;
  const auto status = answer.find("status");
  const bool hasStatus = status != answer.end() && status->is_number();
  if (hasStatus && *status >= FirstError) return true;
  const std::size_t known = answer.size() - unknown;
  return unknown > 0 && (known == 0 || (known == 1 && hasStatus && *status == 0));
}

}

std::int64_t BaseApi::Now() {
  return MGTime::GetUtcTime();
}

std::string BaseApi::Refusal(const engine::HttpAnswer& answer, void* value, const engine::ValueType& type) {
  if (!answer.ok) return answer.error;
  const std::string size = " (" + std::to_string(answer.body.size()) + " bytes)";
  engine::Json json;
  try {
    json = engine::parseJson(answer.body, "");
  } catch (const std::exception&) {
    return "it can't be read" + size;
  }
  // A number that was cut short still reads as a number; anything else that was cut can't be read at all.
  if (answer.isOpenEnded && json.is_number()) return "its end may be missing" + size;
  AnswerReader reader;
  try {
    type.read(value, json, reader);
  } catch (const std::exception&) {
    return "it isn't what was asked for" + size;
  }
  if (isApology(json, reader.unknown)) return "it speaks of something else" + size;
  return "";
}

void BaseApi::Send(engine::HttpRequest request, std::int64_t idRequest) {
  std::string address = request.url.substr(0, request.url.find('?'));  // what follows names the player
  engine::Http::shared().send(std::move(request), Reading(idRequest, std::move(address)));
}

void BaseApi::GetRequest(std::int64_t idRequest, std::string url, int timeout) {
  Send({.url = std::move(url), .seconds = timeout}, idRequest);
}
void BaseApi::PostRequest(std::int64_t idRequest, std::string url, engine::HttpBody body, int timeout) {
  Send({.url = std::move(url), .seconds = timeout, .body = std::move(body)}, idRequest);
}
