#pragma once

#include "engine/Signal.h"
#include "framework/ui/UIBase.h"
#include "quests/gifts/DB_Gift7DaySO.h"

namespace engine {
class Label;
}
class ListResUi;

// One day of a week of login gifts.
class GiftDayIn7Day : public engine::Component {
  DESCRIBED(GiftDayIn7Day)

  engine::Ref<engine::Label> txtDay;
  engine::Ref<ListResUi> listRes;
  engine::Ref<engine::Button> btnClaim;
  engine::Ref<engine::Object> objDone, objActive;

  void Init(const std::vector<DataResource>& data, int dayIdx, bool canClaim, bool isDone);
};

// Such a week: the days before the one on offer are done.
class GiftWeek : public engine::Component {
  DESCRIBED(GiftWeek)

  std::vector<engine::Ref<GiftDayIn7Day>> giftDay;
  engine::Signal<> onClaim;  // the day on offer was pressed

  void Init(const std::vector<GroupGift>& gifts, int dayOnOffer, bool canClaim);
  void onCreated() override;
};

// The gifts of a new player's first days. A new day opens it by itself.
class UiGift7Day : public UIBase {
  DESCRIBED(UiGift7Day)

  engine::Ref<GiftWeek> week;
  engine::Ref<engine::Label> txtTime;

  void Setup() override;
  void Show(std::function<void()> onHideDone = {}) override;
  void RefreshUI() override;
  void onStep() override;

 private:
  void OnClickClaimGift();
};
