#pragma once

#include "data/packs/AbsIAPManager.h"
#include "data/packs/PackPopup.h"

namespace engine {
class Image;
class Label;
}
class GroupPack;
class ListResUi;

// One line of a pack's description.
struct GroupDesPack {
  DESCRIBED(GroupDesPack)
  engine::Ref<engine::Label> txtDes;
  engine::Ref<engine::Object> holdDes;
};

// Shows one pack and sells its options. The pack manager opens it as a popup; the shop and the passes use it as a part
// of their pages. The gifts are granted by the pack manager, because a purchase may complete after the popup has gone.
class BasePack : public PackPopup {
  DESCRIBED(BasePack)

  std::vector<engine::Ref<GroupPack>> packs;    // one for each option
  std::vector<engine::Ref<ListResUi>> listRes;  // the gifts of each option
  std::string bgRes;                            // behind every gift, in place of its own colour
  std::vector<GroupDesPack> des;
  // The day pass has no title, only packs that run out have a time, and the chapter and premium packs have no pictures.
  engine::Ref<engine::Label> txtTitle, txtTime;
  engine::Ref<engine::Object> holdTime;
  engine::Ref<engine::Image> imgIcon, imgBg;  // they keep their authored picture for a pack that has none

  void Setup() override;
  void Show(std::function<void()> onHideDone = {}) override;
  void Initialized(PackType tp, const std::string& where) override;
  void RefreshUI() override { Initialized(type, where); }
  // Destroys the popup and lets the next waiting offer open.
  void Hide(bool hasShowOutAnim = false) override;
  void onStep() override;

 protected:
  // What a kind of popup shows beyond the title, prices and gifts. It is only called for a pack that is on offer.
  virtual void InitContent() {}
  virtual bool IsOnOffer() const { return iapManager->IsActive(type); }

  virtual void OnClickBuy(int index);
  // What the player gets for an option.
  virtual PackOrder OrderOf(int index) const;
  // The order has been granted and counted. A pack that is no longer on offer closes.
  virtual void OnBuySuccess(const PackOrder& order);

  // When the offer ends, in Unix milliseconds; nothing without a time limit.
  virtual std::optional<std::int64_t> EndTime() const;
  // The text key that goes around the time left; without one the time stands alone.
  virtual std::string_view TimeKey() const { return {}; }

  void InitDes(const std::vector<std::string>& keys);
  void ListGifts(const std::vector<engine::Ref<ListResUi>>& lists) const;
  bool HasBuy() const { return iapManager->GetNumOfPurchase(type) > 0; }
  void ShowNextPromo();

  engine::Ref<AbsIAPManager> iapManager;
  PackType type = PackType::StarterPack;
  const PackData* data = nullptr;
  std::string where;  // who has offered the pack, for the logs
};
