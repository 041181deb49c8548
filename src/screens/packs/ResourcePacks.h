#pragma once

#include "screens/packs/BasePack.h"

// The popups of packs that are nothing but lists of resources.

// A popup that closes after every purchase.
class PackResource : public BasePack {
  DESCRIBED(PackResource)

 protected:
  void OnBuySuccess(const PackOrder&) override { Hide(); }
  std::string_view TimeKey() const override { return "pack_ends_in_x"; }
};

// The pack of the dice or of the slot machine. The screen below it looks anew at its pack button when this closes.
class PackMinigame : public PackResource {
  DESCRIBED(PackMinigame)

  void Hide(bool hasShowOutAnim = false) override;
};

// Shows the gifts of an option in up to three lists, each of which keeps some kinds.
class UIPackage : public BasePack {
  DESCRIBED(UIPackage)

  std::vector<engine::Ref<ListResUi>> listRes2, money;

 protected:
  void InitContent() override;
};

// The ways to be rid of ads, each of which is sold until its ads are gone.
class PackRemoveAds : public BasePack {
  DESCRIBED(PackRemoveAds)

  std::vector<engine::Ref<engine::Object>> objDone;  // by option

 protected:
  void InitContent() override;
  void OnBuySuccess(const PackOrder&) override { RefreshUI(); }
};

// The removal of all ads, offered for a time.
class PackRemoveAdsFull : public BasePack {
  DESCRIBED(PackRemoveAdsFull)

 protected:
  std::string_view TimeKey() const override { return "pack_ends_in_x"; }
};
