#include "sdk/remote/RemoteKey.h"

#include <charconv>
#include <cmath>
#include <nlohmann/json.hpp>

#include "engine/Numbers.h"
#include "engine/Text.h"
#include "sdk/analytics/FIRhelper.h"
#include "sdk/app/PrefsBase.h"
#include "sdk/app/SdkUtil.h"

void RemoteKey::ApplyAll(std::initializer_list<RemoteKey> keys) {
  for (const RemoteKey& key : keys) {
    const std::string text = FIRhelper::FirConfigGet(key.name, "");
    if (!text.empty()) Try(key.name, [&] { key.apply(text); });
  }
}

void RemoteKey::Try(std::string_view part, const std::function<void()>& apply) {
  try {
    apply();
  } catch (const std::exception& error) {
    SdkUtil::logW(engine::format("fir ex={0} is ignored: {1}", part, error.what()));
  }
}

int RemoteKey::Whole(std::string_view text, int least, int most) {
  const std::optional<int> number = engine::readWhole(text);
  if (number && *number >= least && *number <= most) return *number;
  throw std::invalid_argument(engine::format("it is no whole number from {0} to {1}", least, most));
}

double RemoteKey::Fraction(std::string_view text) {
  double number = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  if (error == std::errc() && end == text.data() + text.size() && std::isfinite(number)) return number;
  throw std::invalid_argument("it is no number");
}

engine::Json RemoteKey::Object(std::string_view text) {
  engine::Json json = engine::parseJson(text, "its text");
  if (json.is_object()) return json;
  throw std::invalid_argument("it is no object");
}

RemoteKey RemoteKey::Int(std::string_view name, std::string_view storeKey) {
  return {name, [key = storeKey.empty() ? name : storeKey](const auto& text) { PrefsBase::setInt(key, Whole(text)); }};
}

RemoteKey RemoteKey::Text(std::string_view name, std::string_view storeKey) {
  return {name, [key = storeKey.empty() ? name : storeKey](const auto& text) { PrefsBase::setString(key, text); }};
}

RemoteKey RemoteKey::Then(std::function<void(int)> tell) const {
  return Then([tell](const std::string& text) { tell(Whole(text)); });
}

RemoteKey RemoteKey::Then(std::function<void(const std::string&)> tell) const {
  return {name, [store = apply, tell](const std::string& text) {
            store(text);
            tell(text);
          }};
}
