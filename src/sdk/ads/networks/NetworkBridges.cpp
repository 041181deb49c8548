/*
 * Makes the Android proxies for the myTarget and Yandex bridges, and finds the app-open bridge in
 * the world on each request.
 */
#include "sdk/ads/networks/NetworkBridges.h"

#include "engine/World.h"
#include "sdk/ads/networks/NetworkProxies.h"

DESCRIBE(AdsFbMyBridge, engine::Component)
DESCRIBE(AdsMaxMyBridge, engine::Component)
DESCRIBE(AdsMyTargetBridge, engine::Component)
DESCRIBE(AdsMyYandexBridge, engine::Component)
DESCRIBE(MyAdsOpenBridge, engine::Component)

std::unique_ptr<AdsMyTargetIF> AdsMyTargetBridge::makeProxy() const {
  return std::make_unique<mygame::plugin::Android::AdsMyTargetAndroid>();
}

std::unique_ptr<AdsMyYandexIF> AdsMyYandexBridge::makeProxy() const {
  return std::make_unique<mygame::plugin::Android::AdsMyYandexAndroid>();
}

engine::Ref<MyAdsOpenBridge> MyAdsOpenBridge::Instance() {
  return engine::World::find<MyAdsOpenBridge>();
}

void MyAdsOpenBridge::onCreated() {
  // Only the bridge that the lookup finds takes the type's name; another copy keeps its own.
  if (Instance() == this) object().name = type().name;
}

void MyAdsOpenBridge::load(const std::string& path, bool) {
  // The failure is raised before load returns, so listeners must be added beforehand.
  if (path.size() <= 4) CBLoadFail("Path not correct");
}
