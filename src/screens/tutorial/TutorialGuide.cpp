#include "screens/tutorial/TutorialGuide.h"

#include "data/GameManager.h"
#include "engine/interface/Button.h"
#include "engine/interface/Frame.h"
#include "engine/interface/Hands.h"
#include "engine/Time.h"
#include "framework/ui/UIManager.h"
#include "progression/TutorialManager.h"
#include "widgets/shell/UiTutorial.h"

DESCRIBE(TutorialWay, void, steps, button)
DESCRIBE(TutorialGuide, engine::Component, hand, ways, patience)

using engine::Button;
using engine::Ref;

namespace {

engine::Frame& frameOf(const Button& button) {
  return *button.object().get<engine::Frame>();
}

bool canPress(const Ref<Button>& button) {
  if (!button || !button->enabled() || !button->usable()) return false;
  return engine::Hands::at(frameOf(*button).worldRect().center()).target == &button->object();
}

template <class Meant>
Ref<Button> findButton(const Meant& isMeant) {
  for (Button* const button : UIManager::Instance()->object().allBelow<Button>()) {
    if (isMeant(*button) && canPress(button)) return button;
  }
  return nullptr;
}

Ref<Button> findWithKey(std::string_view key) {
  return findButton([key](const Button& button) { return std::ranges::count(button.keys, key) > 0; });
}

bool isFinished() {
  return TutorialManager::Instance()->StepTutorial() > static_cast<int>(ETutorialStep::StarterOffer);
}

bool isAtHome() {
  const auto top = UIManager::Instance()->GetLastUiActive();
  return top && top->uiName == UIName::Main;
}

bool isOverlayPointing() {
  const auto overlay = UIManager::Instance()->GetUiActive<UiTutorial>(UIName::Tutorial);
  return overlay && overlay->hand->object().active();
}

}

void TutorialGuide::onStarted() {
  if (isFinished()) return object().hide();
  start(Watch());
}

// The last step may end in the workshop. The hand still leads home then, where the starter offer waits.
engine::Routine TutorialGuide::Watch() {
  constexpr float Glance = 0.1f;  // seconds
  while (!isFinished() || !isAtHome()) {
    if (const auto way = FindWay(); way != target) {
      target = way;
      since = engine::Time::real();
    }
    co_await engine::RealSeconds(Glance);
  }
  object().hide();
}

Ref<Button> TutorialGuide::FindWay() const {
  const GameState state = GameManager::Instance()->gameState;
  if (state == GameState::PLAYING || state == GameState::PAUSE || isOverlayPointing()) return nullptr;
  const auto isGift = [](const Button& button) { return button.object().name.starts_with("Claim"); };
  if (const auto gift = findButton(isGift)) return gift;
  const auto isDue = [](ETutorialStep step) {
    return step == ETutorialStep::StarterOffer ? TutorialManager::Instance()->IsEndTut()
                                               : TutorialManager::Instance()->IsTut(step);
  };
  for (const TutorialWay& way : ways) {
    const auto control = UIManager::Instance()->object().child(way.button);
    if (control && std::ranges::any_of(way.steps, isDue) && canPress(control->get<Button>()))
      return control->get<Button>();
  }
  if (UIManager::Instance()->GetUiActive(UIName::LoseCampain)) return nullptr;  // a defeat lights its own way on
  // Return may spend something or lead further away, so it is only for screens that can't simply be left.
  const auto leaves = findWithKey("Escape");
  return leaves ? leaves : findWithKey("Return");
}

void TutorialGuide::onAfterFrame() {
  hand->setActive(target && target->enabled() && engine::Time::real() >= since + static_cast<double>(patience));
  if (hand->active()) UiTutorial::PlaceHand(*hand, frameOf(*target));
}
