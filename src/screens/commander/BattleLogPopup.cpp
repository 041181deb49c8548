/*
 * Lists the stored battles and starts a rematch from one of them. The panel tells the list to copy
 * the stored battles, the list gives one to each row that its ReusedList asks for, and a row
 * passes a tap on its rematch button back up to the panel. Show draws what is stored, then asks
 * the server and draws again. A rematch raises the overlay, waits for the opponent, then changes
 * the scene and starts the level.
 */
#include "screens/commander/BattleLogPopup.h"

#include "battle/lane/LevelCommander.h"
#include "data/DataManager.h"
#include "data/modes/CommanderDataManager.h"
#include "engine/At.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "engine/interface/ReusedList.h"
#include "engine/Owned.h"
#include "framework/MGTime.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/Localized.h"
#include "framework/ui/TimeLeft.h"
#include "framework/ui/Toast.h"
#include "framework/ui/UIManager.h"
#include "screens/commander/CommanderPlate.h"

DESCRIBE(BattleLogItem, engine::Component, initiator, defender, winText, timeText, btnRematch, popup)
DESCRIBE(BattleLogListCommander, engine::Component, emptyNotice)
DESCRIBE(BattleLogPopup, engine::Component, battleLogListCommander, btnClose, overlay, backToMain)

using EStatusRequest = CommanderManager::EStatusRequest;

// ---- A battle

void BattleLogItem::onCreated() {
  BindClick(btnRematch, this, &BattleLogItem::Rematch);
}

// The player is shown with the name and picture that he has now.
void BattleLogItem::Init(const BattleLog& log) {
  const DataUser& me = DataManager::Instance()->GetMyInfo();
  const bool isMine = log.initiatorId == me.userId;
  const DataUser other =
      isMine ? DataUser{.name = log.defenderName, .avaId = log.defenderAvaId, .frameId = log.defenderFrameId}
             : DataUser{.name = log.initiatorName, .avaId = log.initiatorAvaId, .frameId = log.initiatorFrameId};
  // Each side shows the elo kept in the log, so the badge tells the rank at that battle and not
  // the one of today.
  initiator->Show(isMine ? me : other, log.initiatorBaseElo);
  initiator->ShowFormation(log.initiatorFormation, isMine);
  defender->Show(isMine ? other : me, log.defenderBaseElo);
  defender->ShowFormation(log.defenderFormation, !isMine);
  enemyId = isMine ? log.defenderId : log.initiatorId;
  battleLogId = log.id;

  // The status is told from the attacker's side: 1 is his win, 0 the defender's. With status 0, a
  // player who was attacked reads "pvp_win" and one who attacked reads "pvp_lose".
  const bool hasWon = log.initiatorWinStatus == (isMine ? 1 : 0);
  winText->setText(Localized(hasWon ? "pvp_win" : "pvp_lose"));
  winText->setColor(engine::Color::fromText(hasWon ? "#2f8a2c" : "#c8322a"));
  timeText->setText(TimeLeft::Ago(MGTime::GetUtcTime() - std::max<std::int64_t>(0, log.creationTime)));
  btnRematch->object().setActive(log.canRematch != 0 && log.defenderId == me.userId && log.initiatorWinStatus == 1);
}

// The cell may show another battle by the time the server answers, so the panel takes over.
void BattleLogItem::Rematch() {
  popup->Rematch(enemyId, battleLogId);
}

// ---- The list

void BattleLogListCommander::ReinitData() {
  // The rows read this copy, so a change in the stored battles, such as a used rematch, shows only
  // after the next call.
  battleLogs = CommanderDataManager::Data().battleLogs;
  emptyNotice->setActive(battleLogs.empty());
  object().get<engine::ReusedList>()->show(engine::countOf(battleLogs),
                                           std::bind_front(&BattleLogListCommander::ProvideData, this));
}

void BattleLogListCommander::ProvideData(engine::Object& row, int idx) const {
  row.get<BattleLogItem>()->Init(engine::at(battleLogs, idx));
}

// ---- The panel

void BattleLogPopup::onCreated() {
  BindClick(btnClose, this, &BattleLogPopup::Close);
}

// The stored battles are shown at once, however long the server takes.
void BattleLogPopup::Show() {
  object().show();
  backToMain->hide();
  battleLogListCommander->ReinitData();
  CommanderManager::Instance()->GetBattleLog(engine::owned(this, [this](EStatusRequest status) {
    // The panel may have been closed before the answer came. Then nothing is drawn and no failure
    // is told.
    if (!enabled()) return;
    if (status == EStatusRequest::Failure) ShowToast("request_faild");
    battleLogListCommander->ReinitData();
  }));
}

// Hiding the overlay also gives up a rematch that is still asked for, since its answer is dropped
// when the overlay isn't active.
void BattleLogPopup::Close() {
  overlay->hide();
  object().hide();
  backToMain->show();
}

void BattleLogPopup::Rematch(const std::string& enemyId, int battleLogId) {
  // Runs once the scene has changed. The stored battle loses its rematch before the level starts,
  // so the log won't offer it again from the stored data.
  const auto fight = [this, battleLogId](const DataUser& enemy) {
    Close();
    for (BattleLog& log : CommanderDataManager::Data().battleLogs) {
      if (log.id == battleLogId) log.canRematch = 0;
    }
    LevelCommander::Start(enemy, battleLogId);
  };
  // Each request takes the next number. If a second one is sent while the first is open,
  // lastRematch is 2 and the answer numbered 1 is dropped. The status isn't read: an answer
  // without an opponent counts as a failure.
  const auto answered = [this, fight, request = ++lastRematch](EStatusRequest, const std::optional<DataUser>& enemy) {
    if (request != lastRematch || !overlay->activeInTree()) return;  // the player has stopped waiting for this one
    if (enemy) return UIManager::Instance()->ChangeScene(engine::owned(this, [=] { fight(*enemy); }));
    ShowToast("request_faild");
    overlay->hide();
  };
  overlay->show();
  // The id may belong to a row that gets another battle later, so it is used only here and isn't
  // kept for the answer.
  CommanderManager::Instance()->RequestRematch(enemyId, engine::owned(this, answered));
}
