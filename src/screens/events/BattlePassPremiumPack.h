#pragma once

#include "screens/home/HomeButton.h"
#include "screens/packs/BasePack.h"

class EventPreview;
class HeaderBattlePass;

// Sells the premium track of the running event pass. What comes at once is the event's, not the catalogue's; the event
// manager opens the track when the order is paid out.
class BattlePassPremiumPack : public BasePack {
  DESCRIBED(BattlePassPremiumPack)

  engine::Ref<ListResUi> listGiftFirst, listGiftVip;
  engine::Ref<EventPreview> ske_preview;

 protected:
  bool IsOnOffer() const override;
  void InitContent() override;
  void OnClickBuy(int index) override;
  PackOrder OrderOf(int index) const override;
  std::optional<std::int64_t> EndTime() const override;  // that of the event, in which the gifts have to be reached
  std::string_view TimeKey() const override { return "pack_ends_in_x"; }
};

// The way from home to the event pass, which shows its level. The first level is a present.
class BattlePassBtn : public HomeButton {
  DESCRIBED(BattlePassBtn)

  engine::Ref<HeaderBattlePass> level;

  void Refresh() override;
};
