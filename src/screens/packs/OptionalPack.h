#pragma once

#include "screens/packs/BasePack.h"

class ResUi;

// A slot of the optional pack, or one of the options for a slot.
class ResOptionalPack : public engine::Component {
  DESCRIBED(ResOptionalPack)

  engine::Ref<ResUi> resPreview;
  engine::Ref<engine::Object> imgSelect;  // in an empty slot
  engine::Ref<engine::Object> objSelect;  // the highlight
  engine::Ref<engine::Button> btn;

  // Without a resource it is an empty slot.
  void Init(bool isCur, const DataResource* data, std::function<void()> onClick);
  void onCreated() override;

 private:
  std::function<void()> onClick;
};

// A pack that the player fills himself, with one option for each slot. His choices go with the popup.
class OptionalPack : public BasePack {
  DESCRIBED(OptionalPack)

  engine::Ref<ResOptionalPack> resPf;
  engine::Ref<engine::Object> holdResSelected, holdResOption;

 protected:
  void InitContent() override;
  void OnClickBuy(int index) override;
  PackOrder OrderOf(int index) const override { return PackOrder::Of(*data, index, GetGift()); }

 private:
  static constexpr int None = -1;

  void InitResSelected();
  void InitOption();
  void OnSelect1(std::size_t idxOption);  // a slot
  void OnSelect2(std::size_t idxSelect);  // an option for the current slot
  void SetNewCurIdx();
  const DataResource* Choice(std::size_t slot) const;
  std::vector<DataResource> GetGift() const;

  const DB_OptionalPack* dbOptionalPack = nullptr;
  std::vector<int> listIndexSelect;  // the option of each slot
  std::size_t curIdx = 0;            // the slot whose options are listed
  std::vector<engine::Ref<ResOptionalPack>> listResSelected, listResOption;
};
