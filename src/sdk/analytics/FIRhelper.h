#pragma once

#include <string>
#include <string_view>

#include "engine/Component.h"
#include "platform/Analytics.h"

// Where every event of the game goes. What is logged before the analytics service is ready waits for it.
class FIRhelper : public engine::Component {
  DESCRIBED(FIRhelper)
 public:
  using Parameters = engine::Analytics::Parameters;

  static engine::Ref<FIRhelper> Instance();

  static void logEvent(std::string_view eventName, const Parameters& dicParams = {});
  static void setUserProperty(std::string_view name, std::string_view property);
  // Only when remote configuration asks for them.
  static void logEvent4CheckErr(std::string_view eventName);
  // How long a step took, in whole seconds up to ten.
  static void logTime4Firebase(std::string_view key, std::int64_t milliseconds);

  void onCreated() override;
  void onStarted() override;

 private:
  void InitializeFirebase();
};
