#pragma once

#include "framework/ui/UIBase.h"

namespace engine {
class Image;
class Label;
}
struct DataPackNormalSpinTicket;

// One offer of spin tickets.
class SpinTicketNormalObj : public engine::Component {
  DESCRIBED(SpinTicketNormalObj)

  engine::Ref<engine::Button> btnBuy, btnAds;
  engine::Ref<engine::Image> imgIconPreview;
  engine::Ref<engine::Label> txtValue, txtPrice, txtAds;

  void Init(int idx);
  void onCreated() override;

 private:
  const DataPackNormalSpinTicket& Offer() const;
  int AdsLeft() const;
  void OnClickAds();
  void OnClickBuy();

  int idx = 0;
};

// Sells tickets for the normal wheel.
class UiBuyNormalSpinTicket : public UIBase {
  DESCRIBED(UiBuyNormalSpinTicket)

  engine::Ref<SpinTicketNormalObj> spinNormalObjPf;  // the original, hidden
  engine::Ref<engine::Object> hold;

  void Show(std::function<void()> onHideDone = {}) override;
  void RefreshUI() override;

 private:
  std::vector<engine::Ref<SpinTicketNormalObj>> listObj;
};
