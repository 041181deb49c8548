/*
 * Lays a bridge of hinged links between two anchors and breaks it once the player has passed.
 * SpawnBridge adds the links from left to right, each hinged to the one before and held by a
 * spring to a fixed point; the last is also hinged to the right anchor. The hinges and springs are
 * kept in lists, which BreakBridge goes through to loosen the whole before it removes single
 * hinges. The helpers for hinges and springs work on the newest link, so a link must be in listRb
 * before they are called.
 */
#include "battle/ground/SuspensionBridge.h"

#include "engine/At.h"
#include "engine/drawing/Particles.h"
#include "engine/physics/HingeJoint.h"
#include "engine/physics/SpringJoint.h"
#include "engine/Random.h"
#include "engine/World.h"
#include "framework/audio/AudioManager.h"
#include "records/Const.h"

DESCRIBE(SuspensionBridge, CheckPoint, anchorTopRight, anchorTopLeft, link, distanceBtwLink, startIndex, contains1,
         contains2, impact, laysItself, listRb, listHinge, listSpring, SpawnBridge, BreakBridge, BreakLink)

using engine::Vec2;

// ---- Laying

void SuspensionBridge::onStarted() {
  if (laysItself) SpawnBridge();
}

void SuspensionBridge::SpawnBridge() {
  if (!contains1) contains1 = &engine::World::create("Links", &object());
  listRb.clear();
  listHinge.clear();
  listSpring.clear();
  if (distanceBtwLink <= 0) return;

  const Vec2 left = anchorTopLeft->object().localPosition();
  // The fraction is cut off: a gap of 10 with links 0.8 apart gives 12 links.
  const auto count = static_cast<int>(left.distance(anchorTopRight->object().localPosition()) / distanceBtwLink);
  for (int i = 0; i < count; ++i) AddLink(left + Vec2{distanceBtwLink * static_cast<float>(i + startIndex), 0});
  // Closes the chain, so a laid bridge has one hinge more than it has links. This one is not told
  // to keep to its limits, unlike those between links.
  if (count > 0) AddHinge(anchorTopRight, 1).setPartnerAnchor({});
}

void SuspensionBridge::AddLink(Vec2 place) {
  constexpr float Mass = 0.5f;
  // Taken before the new link joins the list, or the link would be hinged to itself.
  const auto before = listRb.empty() ? anchorTopLeft : listRb.back();
  const auto made = engine::World::copy(*link, contains1.get());
  made->setLocalPosition(place);
  made->show();
  listRb.push_back(&made->add<engine::Body>());
  listRb.back()->setMass(Mass);
  AddHinge(before, -1).setLimited(true);
  AddSpring(place);
}

// At the left (-1) or the right (1) end of the newest link.
engine::HingeJoint& SuspensionBridge::AddHinge(engine::Ref<engine::Body> partner, float side) {
  constexpr float Bend = -2;  // degrees
  auto& hinge = listRb.back()->object().add<engine::HingeJoint>();
  hinge.setPartner(partner);
  hinge.setAnchor({side * distanceBtwLink / 2, 0});
  hinge.setLimits(Bend, Bend);
  listHinge.push_back(&hinge);
  return hinge;
}

void SuspensionBridge::AddSpring(Vec2 place) {
  constexpr float Slack = 0.005f, Frequency = 2, Damping = 0;
  // The fixed point takes the same local position as its link, so contains1 and contains2 need to
  // share an origin for the spring to hold the link where it was laid.
  engine::Object& point = engine::World::create("SpringPoint", contains2 ? contains2.get() : &object());
  point.setLocalPosition(place);
  auto& fixed = point.add<engine::Body>();
  fixed.setKind(engine::BodyKind::Static);

  auto& spring = listRb.back()->object().add<engine::SpringJoint>();
  spring.setPartner(&fixed);
  spring.setDistance(Slack);
  spring.setSpring(Frequency, Damping);
  listSpring.push_back(&spring);
}

// ---- Breaking

void SuspensionBridge::ActiveLimitBack() {
  CheckPoint::ActiveLimitBack();
  BreakBridge();
}

// The bridge goes limp, lets tanks fall through, and snaps in the middle and once on either side.
void SuspensionBridge::BreakBridge() {
  for (const auto& hinge : listHinge) {
    if (!hinge) continue;
    hinge->setLimited(false);
    hinge->object().setLayer(Const::Layer_Explosion);
  }
  // The springs have to go as well, since they would still hold up links whose hinges are loose.
  for (const auto& spring : listSpring) {
    if (spring) spring->object().remove(*spring);
  }

  engine::Random& chance = engine::Random::shared();
  const int hinges = engine::countOf(listHinge);
  // With 13 hinges the middle is 6; the other two breaks are drawn with the bounds 0 and 6, and 7
  // and 12.
  const int middle = hinges / 2;
  BreakLink(middle);
  BreakLink(chance.whole(0, middle));
  BreakLink(chance.whole(middle + 1, hinges - 1));
  AudioManager::Instance()->PlayImpact(impact);
  // Shown here too, so that a direct call of BreakBridge also closes the way.
  if (LimitBack) LimitBack->show();
}

void SuspensionBridge::BreakLink(int index) {
  // A bridge without hinges still gets here with index 0, which this test turns away.
  if (index >= 0 && index < std::ssize(listHinge)) BeakLink(engine::at(listHinge, index));
}

void SuspensionBridge::BeakLink(const engine::Ref<engine::HingeJoint>& hinge) {
  if (!hinge) return;
  if (const auto splinters = hinge->object().getBelow<engine::Particles>()) {
    // The splinters leave the link for the container, so that they don't move along with it as it
    // falls.
    splinters->object().setParent(contains1.get());
    splinters->play();
  }
  hinge->object().remove(*hinge);
}
