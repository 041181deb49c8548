/*
 * Leads a menu tank from its greeting into its idle animation and decides when its items' effects
 * show. Intro hides the effects, waits in real time and lets Idle bring them back, while intro1
 * returns to the idle animation without touching them. The flag isIntro carries this:
 * ShowEquipment hands over the items only while it is true. Each kind of greeting has its own
 * tween, so stopping one leaves the other running.
 */
#include "widgets/tanks/HoldTankUi.h"

#include "engine/animation/Skeleton.h"
#include "engine/drawing/Particles.h"
#include "engine/interface/Button.h"
#include "engine/Template.h"
#include "records/tables/DataBaseCharacter.h"
#include "widgets/tanks/IVFXTankUI.h"

DESCRIBE(HoldTankUi, engine::Component, ske, btnSelect, lockOb, vfxTank, emotionName, fx_intro)

namespace {
constexpr float Mix = 0.2f;  // seconds between two animations
}

engine::Ref<HoldTankUi> HoldTankUi::Spawn(const DB_SkinUnit& skin, engine::Object& hold) {
  const auto tank = engine::instantiate<HoldTankUi>(engine::Template::load(skin.loadPathUI), &hold);
  tank->FitFrame();
  return tank;
}

// Masts and sails may not reach beyond the frame.
void HoldTankUi::FitFrame() {
  // The skeleton's own scale is part of the height. A figure 400 high in a frame of 300 gets 0.75;
  // one 200 high would get 1.5 and is held at 1.
  const float height = ske->extent().size().y * ske->object().localScale().y;
  const float share = std::min(object().get<engine::Frame>()->size().y / height, 1.f);
  object().setLocalScale({share, share});
}

// Before the first greeting is over this passes on an empty list, and Idle shows the items stored
// here later. Once the tank idles, new items show at once.
void HoldTankUi::Init(DataUnitRef dataUnit) {
  data = std::move(dataUnit);
  ShowEquipment();
}

// The items' effects show while the tank plays its idle animation, and not while it greets.
void HoldTankUi::ShowEquipment() {
  if (!vfxTank) return;
  vfxTank.as<IVFXTankUI>()->InitVFXTankUI(isIntro && data ? data->ListItem : std::vector<DataItemRef>{});
}

void HoldTankUi::Intro(bool onUpgrade) {
  // An end still pending from an earlier greeting would cut this one short and show the items too
  // early.
  tw.stop();
  isIntro = false;
  ShowEquipment();
  const float seconds = onUpgrade ? 0 : Greet(emotionName);
  // Zero means either the workshop or a tank without this animation, and both go straight to
  // idling.
  if (seconds == 0) return Idle();
  tw = engine::tween::later(*this, seconds, [this] { Idle(); }).realTime();
}

void HoldTankUi::intro1() {
  RemoveIE_Intro1();
  ie_intro = engine::tween::later(*this, Greet("Emotion"), [this] { Breathe(); });
}

// The answer is how many seconds the greeting takes: none for a tank without that animation.
float HoldTankUi::Greet(std::string_view animation) {
  const auto greeting = ske->play(0, animation, false);
  if (!greeting) return 0;
  greeting->mix = Mix;
  PlayFxIntro();
  return greeting->length();
}

// Stops the end of intro1 and clears the particles. The tween of Intro runs on, so Idle still
// follows and the items come back.
void HoldTankUi::OffIntro() {
  RemoveIE_Intro1();
  for (const auto& effect : fx_intro) effect->clear();
}

void HoldTankUi::PlayFxIntro() {
  for (const auto& effect : fx_intro) effect->restart();
}

void HoldTankUi::Breathe() {
  if (const auto idle = ske->play(0, "Idle", true)) idle->mix = Mix;
}

void HoldTankUi::Idle() {
  Breathe();
  // Has to be set before ShowEquipment, which would otherwise pass on an empty list.
  isIntro = true;
  ShowEquipment();
}

void HoldTankUi::SetLockSate(bool isLocked) {
  constexpr float Dark = 0.3f;
  if (lockOb) lockOb->setActive(isLocked);
  ske->setColor(isLocked ? engine::Color{Dark, Dark, Dark, 1} : engine::Color{});
}
