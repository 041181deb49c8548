#pragma once

#include "screens/packs/BasePack.h"

class ResUi;

// One milestone of the campaign: a free gift, and a bundle for money.
class PackChapterObj : public engine::Component {
  DESCRIBED(PackChapterObj)

  engine::Ref<engine::Label> txtChapter;
  engine::Ref<ResUi> gift1;
  engine::Ref<engine::Button> btnClaim, btnClaimAds;
  engine::Ref<engine::Object> objActive, noti, objDone, objLock1;

  engine::Ref<ListResUi> listGiftPack;
  engine::Ref<GroupPack> groupPack;
  engine::Ref<engine::Component> animBuy;
  engine::Ref<engine::Object> objDeactivePack, objBuyPackDone;

  void Init(const DB_PackChapter& dbChapter, GroupPackData giftPack, bool canClaim, int numOfPurchase);
};

// The level of a milestone, on the bar of progress.
class LevelPackChapter : public engine::Component {
  DESCRIBED(LevelPackChapter)

  engine::Ref<engine::Label> txt;
  engine::Ref<engine::Object> objDeactive;
};

// The milestones of the campaign, each of which opens when its level is reached.
class PackChapter : public BasePack {
  DESCRIBED(PackChapter)

  engine::Ref<PackChapterObj> packPf;
  engine::Ref<LevelPackChapter> lvPf;
  engine::Ref<engine::Object> holdPack, holdLv;
  engine::Ref<engine::Image> imgFill;

 protected:
  void InitContent() override;
  void OnClickBuy(int index) override;
  PackOrder OrderOf(int index) const override;
  void OnBuySuccess(const PackOrder&) override { RefreshUI(); }

 private:
  void ScrollToGift(std::span<const DB_PackChapter> rows);
  void InitProgress(std::span<const DB_PackChapter> rows);
  void OnClickClaim(const DB_PackChapter& row);
  void OnClickClaimAds(const DB_PackChapter& row);
  void Claim(const DB_PackChapter& row);

  std::vector<engine::Ref<PackChapterObj>> listPack;
  std::vector<engine::Ref<LevelPackChapter>> listLv;
  bool isInit = false;
};
