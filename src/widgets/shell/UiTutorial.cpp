#include "widgets/shell/UiTutorial.h"

#include "engine/drawing/Display.h"
#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Control.h"
#include "engine/interface/Hands.h"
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

// The hand's finger tip, and the way from there to the end of its palm.
struct Pose {
  engine::Vec2 tip, palm;
  bool isLying = false;
};

// Whether a hand held so would lie on another button. A large one, as the tank at home is, can still be seen under it.
bool hidesButton(const Pose& pose, const engine::Object& target) {
  constexpr float Parts[] = {0.4f, 0.6f, 0.8f};  // of the palm, whose end hides little
  constexpr float Large = 0.3f;                  // of the screen's height
  return std::ranges::any_of(Parts, [&](float part) {
    const engine::Vec2 pixel = pose.tip + part * pose.palm;
    const auto other = engine::Hands::at(pixel).target;
    if (!other || other == &target || !other->get<engine::Button>()) return false;
    const engine::Frame& button = *other->get<engine::Frame>();
    return button.contains(pixel) && button.worldRect().size().y < Large * engine::Display::size().y;
  });
}

bool isOnScreen(const Pose& pose) {
  return engine::Rect{{}, engine::Display::size()}.contains(pose.tip + pose.palm);
}

Pose poseFor(const engine::Frame& target) {
  constexpr float LowerEdge = 0.2f;                 // of the screen's height
  constexpr float Hand = 0.15f;                     // of the height of the 16:9 that the screen has room for
  constexpr float NearEdge = 0.3f, NearEnd = 0.4f;  // of the control's height, so that its text stays readable
  const engine::Vec2 screen = engine::Display::size();
  const engine::Rect control = target.worldRect();
  const engine::Vec2 middle = control.center(), up{0, Hand * std::min(screen.y, screen.x * 9 / 16)};
  const float inset = NearEdge * control.size().y;
  // A screen that can be pressed anywhere has no edge to point at, and often a text there.
  if (control.size().y > screen.y / 2) return {middle, -up};
  if (middle.y > screen.y * LowerEdge) return {{middle.x, middle.y - inset}, -up};

  // The text of a tab stands under its picture, so there the finger can reach further, and stay clear of what is above.
  const bool isTab = control.size().x < 1.5f * control.size().y;
  const Pose fromTheRight{{control.max.x - inset, middle.y + inset}, {inset + up.y, -inset}, true};
  const Pose fromAbove{{middle.x, isTab ? middle.y : middle.y + inset}, up};
  for (const Pose& pose : {fromTheRight, fromAbove})
    if (isOnScreen(pose) && !hidesButton(pose, target.object())) return pose;
  // From below, only a fingertip would be seen on a tab. The hand rather lies on its neighbours, where nobody is sent.
  if (isTab && isOnScreen(fromTheRight)) return fromTheRight;
  // From below, beside the text: as far up on the control as it takes to be seen whole above the screen's edge, also
  // while it draws back to tap.
  constexpr float DrawnBack = 1.25f, NearTop = 0.1f;
  const float wholeHand = std::min(std::max(middle.y, DrawnBack * up.y), control.max.y - NearTop * control.size().y);
  return {{control.max.x - NearEnd * control.size().y, wholeHand}, -up};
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

void UiTutorial::Spare(engine::Component& control) {
  spared = &control.object().add<engine::Canvas>();
  spared->order = AboveTheDimmer;
}

void UiTutorial::Lift(int order) {
  for (const auto& canvas : {lift, spared})
    if (canvas) canvas->order = order;
}

void UiTutorial::RemoveTutorial() {
  for (auto* const canvas : {&lift, &spared}) {
    if (*canvas) (*canvas)->object().remove(**canvas);
    *canvas = nullptr;
  }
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

// Something else has been opened on top.
bool UiTutorial::IsCovered() const {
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
  // The pause covers it too, though its layer lies below this one. So does the dimmer, which must let it be pressed.
  const bool paused{UIManager::Instance()->GetUiActive(UIName::SettingInGame)};
  const bool covered = paused || IsCovered(), isThere = targetObject->object().activeInTree();
  img->switchOn(isThere && !paused);  // with its control hidden, the dimmer would leave nothing to press
  Lift(covered ? 0 : AboveTheDimmer);
  const bool seen = !covered && isThere && engine::Time::now() >= handTime;
  hand->object().setActive(seen);
  if (!seen) return;
  const bool isBlocking = std::exchange(img->touchable, false);  // what it darkens is still there to be seen
  PlaceHand(hand->object(), *targetObject);
  img->touchable = isBlocking;
}

void UiTutorial::PlaceHand(engine::Object& hand, const engine::Frame& target) {
  const Pose pose = poseFor(target);
  hand.setPosition(pose.tip);
  hand.setLocalRotation(pose.isLying ? 90 : 0);
  hand.setLocalScale(pose.isLying ? engine::Vec2{-1, 1} : engine::Vec2{1, pose.palm.y > 0 ? -1.f : 1.f});
}
