/*
 * Puts the skeleton of a tank, a foe or a drone into a frame, as large as fits, and keeps it in
 * its idle animation. The public methods for showing differ only in where the skeleton data comes
 * from, and all end in Show. Cheer needs a figure that has been shown before.
 */
#include "widgets/tanks/FigureUi.h"

#include "data/DataManager.h"
#include "data/tanks/CharacterManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "engine/animation/Skeleton.h"
#include "engine/interface/Frame.h"
#include "engine/Object.h"
#include "progression/drones/DroneManager.h"

DESCRIBE(FigureUi, engine::Component, ske, mood)

void FigureUi::ShowTank(const DataTypeResource& tank, int skin) {
  Show(CharacterManager::Instance()->LoadSkeletonDataUnit(tank, skin));
}

// A captured tank fights by a template in a folder of its own, but looks as it always did.
void FigureUi::ShowFoe(const DataTypeResource& foe) {
  const std::string path = DataManager::Instance()->dbCharacter().GetLoadPath({.type = foe});
  // Only the last part of the path counts: "A/B/Tank" gives "Rig/Tank". Without a slash, npos + 1
  // wraps to 0 and the whole path is kept.
  Show(engine::SkeletonData::load("Rig/" + path.substr(path.rfind('/') + 1)));
}

void FigureUi::ShowDrone(std::int16_t id) {
  Show(DroneManager::Instance()->SkeletonAsset(id));
}

void FigureUi::Show(std::shared_ptr<engine::SkeletonData> data) {
  ske->object().setActive(data != nullptr);
  if (!data) return;
  // The same data again leaves the animation running and the measured size as it was. The scaling
  // below still runs, since the frame may have another size by now.
  if (data != ske->data()) {
    ske->setData(std::move(data));
    ske->play(0, "Idle", true);
    ShowMood(*ske, mood);
    // Takes up the pose at once, as the extent on the next line is measured from it.
    ske->pose();
    figure = ske->extent();
  }
  const engine::Vec2 room = object().get<engine::Frame>()->size();
  // The smaller ratio wins, so nothing sticks out: a figure of 100 by 200 in a frame of 200 by 300
  // gets min(2, 1.5) = 1.5.
  const float scale = std::min(room.x / figure.size().x, room.y / figure.size().y);
  ske->object().setLocalScale({scale, scale});
  // Brings the middle of the figure's lower edge to the origin. At scale 1.5, a centre at x 10 and
  // a lowest point at y -20 give the position (-15, 30).
  ske->object().get<engine::Frame>()->setPosition(engine::Vec2{figure.center().x, figure.min.y} * -scale);
}

float FigureUi::Cheer() {
  if (!ske->play(0, "Emotion", false)) return 0;
  ske->queue(0, "Idle", true);
  return ske->length("Emotion");
}
