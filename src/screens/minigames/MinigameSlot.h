#pragma once

#include "engine/Component.h"
#include "records/DataResource.h"

namespace engine {
class ClipPlayer;
class Image;
class Label;
}
class ResUi;

// A cell of the Halloween board.
class MinigameSlot : public engine::Component {
  DESCRIBED(MinigameSlot)

  engine::Ref<engine::Image> bg;
  std::vector<std::string> spBg;  // of most cells, of every fourth
  engine::Ref<ResUi> resPf;
  engine::Ref<engine::Object> tick, mask;  // on a cell that is won
  engine::Ref<engine::Object> frame;       // the highlight
  engine::Ref<engine::Object> fx;          // on every fourth
  engine::Ref<engine::ClipPlayer> animation;
  std::string flickerAnimationName, flickerFinalAnimationName;
  // Kinds of prizes that are shown in another way than elsewhere.
  std::vector<RES_type> removeBGType, rescaleIconType, replaceIconType;
  std::vector<std::string> replaceIcon;  // one for each of replaceIconType

  void Init(const DataResource& data, int idx);
  void SetupClaimed();
  void Flicker(bool isFinal);

 private:
  void AdaptTo(const DataResource& data);
};

// A row of the board's price list.
class TicketRequire : public engine::Component {
  DESCRIBED(TicketRequire)
  engine::Ref<engine::Label> roll, require;
};

// Lists what each spin of the board costs.
class Minigame16SlotInfo : public engine::Component {
  DESCRIBED(Minigame16SlotInfo)

  engine::Ref<TicketRequire> ticketRequire;  // the original, hidden
  engine::Ref<engine::Object> holder;

  void onCreated() override;

 private:
  std::vector<engine::Ref<TicketRequire>> listTicketRequire;
};
