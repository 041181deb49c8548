#pragma once

#include <vector>

#include "battle/ground/CheckPoint.h"
#include "engine/Vector.h"

namespace engine {
class Body;
class HingeJoint;
class SpringJoint;
}

// A chain of links between two anchors, each link hinged to the one before and held up by a spring. It sways under a
// tank, and falls apart when it is broken: as a checkpoint, once the player has passed. It also serves as a tether.
class SuspensionBridge : public CheckPoint {
  DESCRIBED(SuspensionBridge)

  engine::Ref<engine::Body> anchorTopRight;
  engine::Ref<engine::Body> anchorTopLeft;
  engine::Ref<engine::Object> link;       // a hidden child, copied for every link
  float distanceBtwLink = 2.2f;           // also the length of one
  int startIndex = 1;                     // how many such distances the first link's middle lies from the left anchor
  engine::Ref<engine::Object> contains1;  // holds the links; made when it is missing
  engine::Ref<engine::Object> contains2;  // holds the points that the springs hang on
  std::vector<int> impact;                // impact sounds
  bool laysItself = false;                // at its start; otherwise its owner calls SpawnBridge

  std::vector<engine::Ref<engine::Body>> listRb;           // from left to right
  std::vector<engine::Ref<engine::HingeJoint>> listHinge;  // the left end of each link, and the right end of the last
  std::vector<engine::Ref<engine::SpringJoint>> listSpring;

  void onStarted() override;
  void SpawnBridge();
  void BreakBridge();
  void BreakLink(int index);  // nothing for a hinge that it doesn't have
  void BeakLink(const engine::Ref<engine::HingeJoint>& hinge);
  void ActiveLimitBack() override;

 private:
  void AddLink(engine::Vec2 place);
  engine::HingeJoint& AddHinge(engine::Ref<engine::Body> partner, float side);
  void AddSpring(engine::Vec2 place);
};
