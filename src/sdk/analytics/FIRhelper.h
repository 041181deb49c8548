#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Component.h"
#include "platform/Analytics.h"

struct PromoGameOb;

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

  // Other games of ours to point to: the present one, the one after it, or several. There are none yet.
  static std::shared_ptr<PromoGameOb> getGamePromo() { return nullptr; }
  static std::shared_ptr<PromoGameOb> nextGamePromo() { return nullptr; }
  static std::vector<std::shared_ptr<PromoGameOb>> getListGamePromo(int /*num*/) { return {}; }
  // Leads the player to its page.
  static void onClickPromoGame(const PromoGameOb& game);

  void onCreated() override;
  void onStarted() override;

 private:
  void InitializeFirebase();
};
