#include "framework/requests/SingleTonApi.h"

#include <nlohmann/json.hpp>

#include "sdk/app/GameHelper.h"

std::int64_t BaseApi::Now() {
  return GameHelper::CurrentTimeMilisReal();
}

void BaseApi::Parse(const std::string& data, void* value, const engine::ValueType& type) {
  engine::Reader reader;
  type.read(value, engine::parseJson(data, "answer"), reader);
}

ApiManager::Result BaseApi::Answered(std::int64_t idRequest) {
  return [this, idRequest](bool ok, const std::string& text) {
    ok ? onLoadOk(idRequest, text) : onLoadErr(idRequest, text);
  };
}

void BaseApi::GetRequest(std::int64_t idRequest, std::string url, int timeout) {
  ApiManager::getRequest(std::move(url), Answered(idRequest), timeout);
}
void BaseApi::PostRequest(std::int64_t idRequest, std::string url, engine::HttpBody body, int timeout) {
  ApiManager::postRequest(std::move(url), std::move(body), Answered(idRequest), timeout);
}
