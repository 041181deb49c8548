#pragma once

#include "framework/ui/UIBase.h"
#include "records/DataResource.h"

namespace engine {
class Image;
class Label;
}

// An offer of the tournament's shop.
struct ItemCommanderPack {
  DESCRIBED(ItemCommanderPack)
  DataResource price;
  DataResource value;
  int dailyLimit = 0;  // for a week, despite its name; offers of the same thing share their count
  std::string icon;    // empty: that of what it sells

  int Left() const;  // none of a tank that the player has
};

class ItemInCommanderShopPopup : public engine::Component {
  DESCRIBED(ItemInCommanderShopPopup)

  engine::Ref<engine::Button> btnBuy;
  std::vector<std::string> spBuy;  // sold out or too dear, payable
  engine::Ref<engine::Image> imgIconPreview, imgIconPrice;
  engine::Ref<engine::Label> txtName, txtValue, txtPrice, txtItemLeft;

  bool IsSetup = false;  // its button has been bound
  ItemCommanderPack data;

  void Init(const ItemCommanderPack& data);
};

// Where the coins of the lane battles are spent. Each offer can be bought a few times a week.
class UiShopCommander : public UIBase {
  DESCRIBED(UiShopCommander)

  engine::Ref<ItemInCommanderShopPopup> ticketPack;  // the offers are copies of it
  engine::Ref<engine::Object> hold;
  engine::Ref<engine::Label> currencyLeft, timeTillResetTxt;
  std::vector<ItemCommanderPack> currentPacks;

  void Show(std::function<void()> onHideDone = {}) override;
  void RefreshUI() override { Init(); }
  void Init();
  void OnClickBuy(const ItemInCommanderShopPopup& cell);

  void onFrame() override;

 private:
  void InitTimeTillReset();

  std::vector<engine::Ref<ItemInCommanderShopPopup>> listObj;
  std::int64_t resetTime = 0;  // Unix ms
};
