#include "widgets/shell/UiTutorial.h"

#include "engine/drawing/Display.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Control.h"
#include "engine/interface/Image.h"
#include "engine/interface/Scroll.h"
#include "engine/Time.h"
#include "framework/ui/UIManager.h"

DESCRIBE(UiTutorial, UIBase, img, hand, alphaImg)

namespace {
constexpr int AboveTheDimmer = 1;  // the hand's canvas has 2

engine::Ref<engine::Scroll> listAround(const engine::Frame& control) {
  return control.object().getAbove<engine::Scroll>(engine::Inactive::Include);
}
}

void UiTutorial::SetupTouch(engine::Frame& target, float alpha, float delayShowHand, bool canInteractable) {
  RemoveTutorial();
  img->touchable = canInteractable;
  shade = alpha == -1 ? alphaImg : alpha;
  targetObject = &target;
  lift = &target.object().add<engine::Canvas>();
  lift->order = AboveTheDimmer;
  // At a desk, Return presses what the hand points at, unless that has keys of its own.
  if (const auto control = target.object().get<engine::Control>(); control && control->keys.empty()) {
    control->keys = {"Return"};
    lentReturn = control;
  }
  handTime = engine::Time::now() + static_cast<double>(delayShowHand);
  onAfterFrame();
}

void UiTutorial::RemoveTutorial() {
  if (lift) lift->object().remove(*lift);
  lift = nullptr;
  if (lentReturn) lentReturn->keys.clear();
  lentReturn = nullptr;
  if (const auto list = targetObject ? listAround(*targetObject) : nullptr) list->switchOn(true);
  targetObject = nullptr;
  img->switchOn(true);
  hand->object().hide();
}

void UiTutorial::Hide(bool hasShowOutAnim) {
  RemoveTutorial();
  UIBase::Hide(hasShowOutAnim);
}

// Something else has been opened on top. The pause counts too, though its layer lies below this one.
bool UiTutorial::IsCovered() const {
  if (UIManager::Instance()->GetUiActive(UIName::SettingInGame)) return true;
  const auto& siblings = object().parent()->children();
  const auto above = [this](const engine::Object* other) { return other->active() && other != &object(); };
  return std::any_of(siblings.begin() + static_cast<std::ptrdiff_t>(object().siblingIndex()), siblings.end(), above);
}

// The control may move, and so may the page that it stands on.
void UiTutorial::onAfterFrame() {
  constexpr double Nightfall = 0.2;  // seconds
  if (!targetObject) return;
  img->setAlpha(shade * engine::clamp01(static_cast<float>((engine::Time::now() - handTime) / Nightfall)));
  // A drag that begins on the control would scroll it out of sight, and nothing else could bring it back.
  if (const auto list = listAround(*targetObject)) list->switchOn(false);
  const bool covered = IsCovered(), isThere = targetObject->object().activeInTree();
  img->switchOn(isThere);  // with its control hidden, the dimmer would leave nothing to press
  lift->order = covered ? 0 : AboveTheDimmer;
  const bool seen = !covered && isThere && engine::Time::now() >= handTime;
  hand->object().setActive(seen);
  if (seen) PlaceHand(hand->object(), *targetObject);
}

// A screen that can be pressed anywhere has no edge to point at, and often a text there.
void UiTutorial::PlaceHand(engine::Object& hand, const engine::Frame& target, bool fromTheRight) {
  constexpr float NearEdge = 0.3f;  // of the control's height, so that its text stays readable
  const engine::Rect control = target.worldRect();
  const float height = engine::Display::size().y;
  const float inset = NearEdge * control.size().y;
  hand.setLocalRotation(fromTheRight ? 90 : 0);
  if (fromTheRight) {
    hand.setPosition({control.max.x - inset, control.center().y + inset});
    return hand.setLocalScale({-1, 1});
  }
  // The hand has no room below a control at the lower edge, so it points from above.
  const float side = control.center().y < height * LowerEdge ? 1.f : -1.f;
  hand.setPosition(control.center() + engine::Vec2{0, control.size().y < height / 2 ? side * inset : 0});
  hand.setLocalScale({1, -side});
}
