// The way between an adapter and its plugin:
//
//   adapter → bridge → proxy → plugin             requests, on the main thread
//   adapter ← AdEvents ← proxy ← plugin           reports, which change to the main thread in AdEvents
//
// An interface such as AdsAdmobMyIF spells each request out once, as a method's name and arguments. Bridge and proxy
// both have that interface, and differ in where a request goes next.
#pragma once

#include <memory>
#include <span>
#include <variant>

#include "engine/Log.h"
#include "engine/Object.h"
#include "sdk/ads/AdEvents.h"

class AdRequests {
 public:
  using Values = engine::Ads::Values;

  virtual ~AdRequests() = default;
  virtual bool request(std::string_view method, const Values& arguments = {}) = 0;
};

// Holds one object of a plugin's class. The listener runs on the plugin's threads.
template <class Interface>
class AdPluginProxy : public Interface {
 public:
  bool request(std::string_view method, const AdRequests::Values& arguments = {}) override {
    return engine::Ads::current().call(plugin, method, arguments);
  }

 protected:
  // Throws when the device has no such class.
  AdPluginProxy(const std::string& className, const std::string& interfaceName, engine::Ads::Listener listener)
      : plugin(std::make_shared<engine::Ads::Plugin>(className, interfaceName, std::move(listener))) {
    if (!engine::Ads::current().hasClass(className)) throw std::runtime_error("there is no plugin " + className);
  }

 private:
  std::shared_ptr<const engine::Ads::Plugin> plugin;
};

// The first live one of its class counts. Without a proxy its requests do nothing and its shows answer false.
template <class Self, class Interface>
class AdsBridge : public engine::Component, public Interface {
 public:
  static inline AdEvents events;
  static engine::Ref<Self> Instance() { return events.bridge().template as<Self>(); }

  bool request(std::string_view method, const AdRequests::Values& arguments = {}) override {
    return proxy && proxy->request(method, arguments);
  }

  void onCreated() override {
    if (!events.attach(*this)) return;
    object().name = type().name;
    try {
      proxy = makeProxy();
    } catch (const std::exception& error) {
      engine::Log::warning(std::string("mysdk: ads ") + error.what());
    }
  }

 protected:
  virtual std::unique_ptr<Interface> makeProxy() const { return nullptr; }

 private:
  std::unique_ptr<Interface> proxy;
};

// One callback of a plugin: what it reports, and where its arguments belong.
struct PluginCallback {
  using Field = std::variant<std::string AdReport::*, int AdReport::*, std::int64_t AdReport::*, double AdReport::*>;

  std::string_view name;
  AdHappening happening;
  std::vector<Field> fields;

  // Nothing when the arguments are others than these.
  std::optional<AdReport> read(std::span<const engine::Ads::Value> arguments) const;
};

// Hands on a callback whose first argument is the code of a kind. What is unknown or not `wanted` is dropped.
void routeByCode(AdEvents& events, std::span<const PluginCallback> callbacks, bool (*wanted)(AdKind, AdHappening),
                 std::string_view name, const engine::Ads::Values& arguments);
