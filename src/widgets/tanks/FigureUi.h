#pragma once

#include <memory>

#include "engine/Component.h"
#include "records/DataTypeResource.h"
#include "widgets/tanks/Mood.h"

namespace engine {
class Skeleton;
class SkeletonData;
}

// A tank or a drone that breathes, as large as its frame allows. It stands on the frame's lower edge.
class FigureUi : public engine::Component {
  DESCRIBED(FigureUi)

  engine::Ref<engine::Skeleton> ske;
  Mood mood = Mood::Plain;

  void ShowTank(const DataTypeResource& tank, int skin);
  void ShowFoe(const DataTypeResource& foe);  // a boss, an enemy, or a tank that fights for them
  void ShowDrone(std::int16_t id);
  // Plays "Emotion" once, if the figure has it. The answer is how many seconds that takes.
  float Cheer();

 private:
  void Show(std::shared_ptr<engine::SkeletonData> data);

  engine::Rect figure;  // what it takes when it stands still
};
