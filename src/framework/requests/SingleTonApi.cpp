#include "framework/requests/SingleTonApi.h"

#include <nlohmann/json.hpp>

#include "sdk/app/GameHelper.h"

namespace {

// Counts what the answer says and the record doesn't know.
struct AnswerReader : engine::Reader {
  std::size_t unknown = 0;

  void unknownField(std::string_view) override { unknown += trail.empty(); }
};

}

std::int64_t BaseApi::Now() {
  return GameHelper::CurrentTimeMilisReal();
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
  // An object of which no field is known but a status, such as the apology of a busy server.
  const bool isApology = json.is_object() && reader.unknown > 0 && json.size() - json.count("status") <= reader.unknown;
  if (isApology) return "it speaks of something else" + size;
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
