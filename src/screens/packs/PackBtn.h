#pragma once

#include "data/packs/AbsIAPManager.h"
#include "records/enums/Events.h"

namespace engine {
class Button;
class Image;
class Label;
}

// Opens one pack, and is only seen while that pack is on offer. Its screen calls Init whenever it refreshes.
class PackBtn : public engine::Component {
  DESCRIBED(PackBtn)

  PackType type = PackType::StarterPack;
  engine::Ref<engine::Button> btn;
  engine::Ref<engine::Label> txtTime;   // optional
  engine::Ref<engine::Label> txtTitle;  // for a wide button; the round ones at the edge of a screen have no room for it
  engine::Ref<engine::Image> imgIcon;

  const PackData* data = nullptr;

  virtual void Init();
  void OnClickPromo();
  void onStep() override;

 protected:
  engine::Ref<AbsIAPManager> iapManager;

 private:
  bool IsSetup = false;
};

// Opens the packs of bosses, with a red dot while a boss's gift waits. When all gifts of a pack have been taken, the
// button takes that pack off the offer.
class BossPackBtn : public PackBtn {
  DESCRIBED(BossPackBtn)

  engine::Ref<engine::Object> noti;

  void Init() override;
};

// Opens the pack of the chapters, with a red dot while a free gift waits there.
class PackChapterBtn : public PackBtn {
  DESCRIBED(PackChapterBtn)

  engine::Ref<engine::Object> noti;

  void Init() override;
};

// Opens the pack of an event. It is only seen during that event, until the pack has been bought there.
class PackEventBtn : public PackBtn {
  DESCRIBED(PackEventBtn)

  EEventName eventName = EEventName::BattlePass;
  EEventPosition eventPosition = EEventPosition::BattlePassInMain;

  void Init() override;
};

// Opens the pack that removes ads.
class BtnShowAdsPack : public PackBtn {
  DESCRIBED(BtnShowAdsPack)

  void Init() override;
};
