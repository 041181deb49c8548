/*
 * Turns a plugin's callbacks, which come as a name and loose values, into typed reports.
 * routeByCode finds the callback and the route of its kind, lets read() check the remaining
 * values, and posts the report to AdEvents; a mismatch on the way drops it silently.
 */
#include "sdk/ads/AdsBridge.h"

std::optional<AdReport> PluginCallback::read(std::span<const engine::Ads::Value> arguments) const {
  if (arguments.size() != fields.size()) return std::nullopt;
  AdReport report;
  for (std::size_t i = 0; i < fields.size(); ++i) {
    const auto fill = [&]<class T>(T AdReport::* field) {
      // The field's type picks T, and nothing is converted: an int where the field is an int64
      // fails the whole report.
      const T* const value = std::get_if<T>(&arguments[i]);
      if (value) report.*field = *value;
      return value != nullptr;
    };
    if (!std::visit(fill, fields[i])) return std::nullopt;
  }
  return report;
}

void routeByCode(AdEvents& events, std::span<const PluginCallback> callbacks, bool (*wanted)(AdKind, AdHappening),
                 std::string_view name, const engine::Ads::Values& arguments) {
  const auto callback = std::ranges::find(callbacks, name, &PluginCallback::name);
  const int* const typeAds = arguments.empty() ? nullptr : std::get_if<int>(&arguments.front());
  if (callback == callbacks.end() || !typeAds) return;
  const auto kind = static_cast<AdKind>(*typeAds);
  const AdRoute* const route = routeOf(kind, callback->happening);
  if (!route || !wanted(kind, callback->happening)) return;
  if (auto report = callback->read(std::span(arguments).subspan(1))) events.post(route->callback, std::move(*report));
}
