// Small components for backgrounds and effects. Templates name them; no code calls them.
#pragma once

#include <string>
#include <vector>

#include "engine/Calls.h"
#include "engine/Component.h"

namespace engine {
class Graphic;
class Group;
class Skeleton;
class SkeletonEntry;
}

// Lets the picture of its object run sideways, as clouds and water do.
class MoveOffset : public engine::Component {
  DESCRIBED(MoveOffset)

  float speed = 5;  // pictures a second
  int direction = 1;

  void onStarted() override;
  void onFrame() override;

 private:
  engine::Ref<engine::Graphic> graphic;
  float _offset = 0;
};

// Has a group drawn as one in the commander mode only, where many units stand in one lane.
class ActiveSortingGroup : public engine::Component {
  DESCRIBED(ActiveSortingGroup)

  engine::Ref<engine::Group> sortingGroup;

  void onStarted() override;
};

// A decoration that is there only half of the time, so that the same piece of ground doesn't always look the same.
class rdorg : public engine::Component {
  DESCRIBED(rdorg)

  bool activate = false;

  void onStarted() override;
};

struct DatRigEvent {
  DESCRIBED(DatRigEvent)
  engine::Calls boundEvent;
  std::string eventName;
};

// Makes authored calls at the events of a skeleton's animations.
class TestFxEvent : public engine::Component {
  DESCRIBED(TestFxEvent)

  engine::Ref<engine::Skeleton> skeletonAnimation;  // in the world
  engine::Ref<engine::Skeleton> skeletonView;       // on a screen
  std::vector<DatRigEvent> datRig;
  bool isGraphic = false;  // it listens to the one on a screen

  void onStarted() override;
  void HandleEvent(engine::SkeletonEntry& entry, const std::string& event);
};
