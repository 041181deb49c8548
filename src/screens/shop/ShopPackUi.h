#pragma once

#include "records/tables/DB_ShopSO.h"
#include "screens/packs/BasePack.h"

// The packs that stand in the shop's lists. Unlike popups they are kept, and closing one opens no other offer.

class FigureUi;

// A pack for money. One that can't be bought any more stays in the list, and says why.
class ShopPackUi : public BasePack {
  DESCRIBED(ShopPackUi)

  engine::Ref<FigureUi> skePreview;  // in place of the icon, for a pack with a tank or its cards
  engine::Ref<ListResUi> listGiftPreview;
  std::vector<engine::Ref<engine::Object>> objDeActive;
  engine::Ref<engine::Label> txtDeActive;

  void Init(const DB_ShopPack& row, const std::string& where);
  void Hide(bool = false) override { object().hide(); }

 protected:
  bool IsOnOffer() const override { return BasePack::IsOnOffer() || iapManager->IsMaxPurchase(type); }
  std::optional<std::int64_t> EndTime() const override;
  void InitContent() override;
  PackOrder OrderOf(int index) const override;
  void OnBuySuccess(const PackOrder&) override {}
};

// Gems for money.
class ShopGemUi : public BasePack {
  DESCRIBED(ShopGemUi)

  engine::Ref<engine::Label> txtValue, txtValueFirst;
  engine::Ref<engine::Object> holdFirstPurchase;

  void Init(PackType tp);
  void Hide(bool = false) override {}

 protected:
  PackOrder OrderOf(int index) const override;
};

// Gems for money, with everything doubled at the first purchase.
class PackGemUi : public ShopGemUi {
  DESCRIBED(PackGemUi)

  void Init(const DB_PackGem& row, const std::string& where);

 protected:
  void InitContent() override;
  PackOrder OrderOf(int index) const override;
};
