#pragma once

#include <vector>

#include "battle/levels/IBattleResult.h"
#include "framework/ui/UIBase.h"
#include "records/DataResource.h"

class ListResUi;
namespace engine {
class Label;
}

// Every battle of the Halloween event ends here, and gives the reward of its progress level at once. A rewarded ad
// gives it again, with blue equipment in the place of any other.
class UiWinHalloween : public UIBase, public IBattleResult {
  DESCRIBED(UiWinHalloween)

  engine::Ref<ListResUi> listRes, listResUix5;  // what was given, and what it comes to with the ad
  engine::Ref<engine::Button> btnTapContinue, btnX5Ads;
  engine::Ref<engine::Label> txTime, txDamage;

  void Setup() override;
  void Show(std::function<void()> onHideDone = {}) override;  // with the battle that has just ended
  // The tickets were granted in the battle, and are only listed.
  void InitRewardWin(int progress, int dropTicket);
  void InitTimeAndDamage(int damage, std::int64_t milliseconds);

 private:
  void GetRewardWin() override;
  void ListRewardX5();
  void VisualResouces(const std::vector<DataResource>& tickets);
  void VisualResourcesX5(const std::vector<DataResource>& tickets);
  void OnClickTapReward();
  void OnClickTapToContinue();

  std::vector<DataResource> finalReward;
  std::vector<DataResource> finalRewardX1;        // what the ad grants
  std::vector<DataResource> finalRewardX2;        // what both grants come to
  std::vector<DataResource> finalRewardX2Ticket;  // the same with the tickets, as it is shown
  int level = 0;
};
