#pragma once

#include "commander/CommanderManager.h"
#include "framework/ui/UIBase.h"

namespace engine {
class Label;
}

class BattleLogPopup;
class CommanderChestController;
class CommanderPlate;
class FindMatchScreen;
class RankingListCommander;
class UIChooseTank;

// The lobby of the commander mode: how the player stands in this week's tournament, his chests, and the way into a
// battle. Tickets grow back only while it is open, for all the time since they were spent.
class UiSelectLevelCommander : public UIBase {
  DESCRIBED(UiSelectLevelCommander)

  engine::Ref<engine::Button> btnPlay, btnChooseTank, btnBackToMain, btnBattleLog, btnShop, btnInfo, btnCloseInfo;
  engine::Ref<CommanderPlate> plate;
  engine::Ref<engine::Label> txtPower, txtRankName, txtPlace, txtCountDown, txtTicket, txtCurrency;
  engine::Ref<engine::Label> txtFinding;  // stands where the play button was
  engine::Ref<engine::Object> loadingOverlay, lockedOverlay, infoPanel;
  engine::Ref<BattleLogPopup> battleLogPopup;
  engine::Ref<CommanderChestController> chestController;
  engine::Ref<RankingListCommander> rankingList;
  engine::Ref<UIChooseTank> uiChooseTank;
  engine::Ref<FindMatchScreen> findMatchScreen;
  // A rank whose GetRateMatchBot is above this meets generated opponents, and the others ask the server for a player.
  // At -1 no rank asks.
  float rateMatchBotThreshold = -1;

  void Setup() override;
  void Show(std::function<void()> onHideDone = {}) override;
  void RefreshUI() override;
  void Hide(bool hasShowOutAnim = false) override;
  bool StandsAlone() const override;

  void PlayCommander();
  void ShowChooseTank();
  void ShowShopPVP();
  void ShowInfo(bool show);
  void BackToMain();

  void onFrame() override;

 private:
  using Status = CommanderManager::EStatusPVPTournament;

  void TellOfFailure();
  void UpdatePlayerInfo();
  void OnTopPlayer(CommanderManager::EStatusRequest answer);
  void InitTournamentData();
  void OnTournamentInfo(CommanderManager::EStatusRequest answer);
  void SetupStatus();
  void PointAtFormation();
  std::string CountDownText() const;
  static float GetRateMatchBot();  // of the player's rank
  engine::Routine FindOpponent();
  void OnFindPlayer(CommanderManager::EStatusRequest answer, const std::optional<DataUser>& player);
  engine::Routine Meet(DataUser opponent);
  void EndSearch();

  bool _isTournamentDataFetched = false;  // in this run
  Status _tournamentStatus = Status::Closed;
  bool isPlay = false;            // an opponent is being looked for
  bool hasToldOfFailure = false;  // since it was opened
};
