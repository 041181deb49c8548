#pragma once

#include "engine/Component.h"
#include "records/tables/DB_ShopSO.h"

namespace engine {
class Button;
class Image;
class Label;
}

// A random amount of something, for a price or a rewarded ad.
class PackItemUi : public engine::Component {
  DESCRIBED(PackItemUi)

  engine::Ref<engine::Button> btnBuy;
  engine::Ref<engine::Label> txtName, txtValue, txtPrice;
  engine::Ref<engine::Image> iconPreview, iconPrice;
  engine::Ref<engine::Object> holdPrice, holdAds;

  virtual void Init(const DB_PackItem& data);

 protected:
  virtual void OnClickBuy();
  bool Buy(const std::string& reason);
  void Grant(const std::string& reason, int amount) const;

  const DB_PackItem* data = nullptr;
};

// An offer of gold, which may begin each day with a free helping, and whose ads are limited.
class PackGoldUi : public PackItemUi {
  DESCRIBED(PackGoldUi)

  engine::Ref<engine::Label> txtLimitAds;
  engine::Ref<engine::Object> holdFree, noti;

  void Init(const DB_PackGold& data) override;

 protected:
  void OnClickBuy() override;

 private:
  bool IsFree() const;
  int AdsLeft() const;
  void ClaimFree();
};
