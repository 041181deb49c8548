#pragma once

#include "screens/packs/BasePack.h"

// The row of one boss.
class BossPackObj : public engine::Component {
  DESCRIBED(BossPackObj)

  engine::Ref<engine::Label> txtBossName, txtDes;
  engine::Ref<ListResUi> gift;
  engine::Ref<engine::Button> btnClaim;
  engine::Ref<engine::Object> noti, objDone, objDeactive;

  void Init(const DB_BossPackGift& d, bool hasBuy, bool isActive, bool canClaim);
};

// A pack that is bought once, and pays for every boss of its list that is beaten, before or after.
class BossPack : public BasePack {
  DESCRIBED(BossPack)

  engine::Ref<BossPackObj> packPf;
  engine::Ref<engine::Object> holdAll;
  engine::Ref<engine::Object> firstGift;  // around what the purchase gives at once

 protected:
  void InitContent() override;
  void OnBuySuccess(const PackOrder&) override { RefreshUI(); }

 private:
  void OnClickClaim(const DB_BossPackGift& boss);

  std::vector<engine::Ref<BossPackObj>> listPack;
};
