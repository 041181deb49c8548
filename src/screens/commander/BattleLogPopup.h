#pragma once

#include "engine/Component.h"
#include "records/saved/DataCommander.h"

namespace engine {
class Button;
class Label;
}

class BattleLogPopup;
class CommanderPlate;

// One battle of the log, with the attacker on the left. A player who was attacked and lost may hit back once, for no
// ticket.
class BattleLogItem : public engine::Component {
  DESCRIBED(BattleLogItem)

  engine::Ref<CommanderPlate> initiator, defender;
  engine::Ref<engine::Label> winText, timeText;
  engine::Ref<engine::Button> btnRematch;
  engine::Ref<BattleLogPopup> popup;

  void Init(const BattleLog& log);
  void Rematch();

  void onCreated() override;

 private:
  std::string enemyId;
  int battleLogId = 0;
};

// The player's battles, the newest first. It stands beside a ReusedList.
class BattleLogListCommander : public engine::Component {
  DESCRIBED(BattleLogListCommander)

  engine::Ref<engine::Object> emptyNotice;

  void ReinitData();

 private:
  void ProvideData(engine::Object& row, int idx) const;

  std::vector<BattleLog> battleLogs;
};

// The panel of the lobby that shows the log.
class BattleLogPopup : public engine::Component {
  DESCRIBED(BattleLogPopup)

  engine::Ref<BattleLogListCommander> battleLogListCommander;
  engine::Ref<engine::Button> btnClose;
  engine::Ref<engine::Object> overlay;     // while the opponent of a rematch is asked for
  engine::Ref<engine::Object> backToMain;  // the lobby's, away while this is shown

  void Show();
  void Close();
  void Rematch(const std::string& enemyId, int battleLogId);

  void onCreated() override;

 private:
  int lastRematch = 0;  // counts the requests, of which only the latest may start a battle
};
