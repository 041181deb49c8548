/*
 * Runs what the event games share: the time left, the pack, the quests and the course of a turn. A
 * click passes CanPlay and the payment, BeginTurn locks the screen, and the derived class plays
 * its game in SpinControllResult. That class must call EndTurn when it is done, or the mask stays
 * up and no further turn can start.
 */
#include "screens/minigames/UiEventMinigame.h"

#include "data/RewardedAd.h"
#include "data/Wallet.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "framework/MasterHelper.h"
#include "framework/MGTime.h"
#include "framework/ui/DataUIBase.h"
#include "framework/ui/Localized.h"
#include "framework/ui/TimeLeft.h"
#include "framework/ui/Toast.h"
#include "framework/ui/UIManager.h"
#include "quests/events/EventMinigame.h"
#include "quests/tasks/QuestManager.h"
#include "records/tables/DB_Event.h"
#include "screens/minigames/MinigameTask.h"
#include "screens/packs/PackBtn.h"

DESCRIBE(UiEventMinigame, UIBase, txtTime, packBtn, taskPf, holdAllTask, mask)

void UiEventMinigame::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  const DB_Event* const event = Game().Event();
  if (!event) return Hide();
  // Kept as a time of its own, so the countdown needs no event to run on.
  endOfTime = event->startTime + event->endPreviewTime;
  Game().OfferPack(*event);
  RefreshUI();
}

void UiEventMinigame::RefreshUI() {
  ValidateTicket();
  packBtn->Init();
  InitQuest();
}

void UiEventMinigame::InitQuest() {
  const std::vector<DB_Task>& tasks = QuestManager::Instance()->MinigameQuest(Game().quests).tasks;
  MasterHelper::InitListObj(tasks.size(), taskPf, listTask, holdAllTask, [&](MinigameTask& row, std::size_t i) {
    row.object().show();
    row.Init(tasks[i]);
  });
}

void UiEventMinigame::Hide(bool hasShowOutAnim) {
  UIBase::Hide(hasShowOutAnim);
  UIManager::Instance()->RefreshUI();
}

void UiEventMinigame::onStep() {
  const std::int64_t left = endOfTime - MGTime::GetUtcTime();
  // The label goes at zero but the screen stays open; the next attempt to play finds that the
  // event is over and closes it.
  txtTime->object().setActive(left > 0);
  txtTime->setText(Localized("minigame_end_in_x", TimeLeft::Brief(left)));
}

// ---- A turn

// The event may have ended while the screen was open.
bool UiEventMinigame::CanPlay() {
  if (IsPlaying()) return false;
  if (Game().Event()) return true;
  ShowToast("event_has_end");
  Hide();
  return false;
}

void UiEventMinigame::TicketSpinClick(std::string_view where) {
  // The turn starts from the payment's callback, not from the click itself.
  if (CanPlay()) Wallet::Pay({Game().ticket, 1}, where, [this] { BeginTurn(); });
}

void UiEventMinigame::AdsSpinClick() {
  if (!CanPlay() || Game().AdsLeft() < 1) return;
  RewardedAd::Watch(this, Game().place, [this] {
    // The ad is counted in the callback, together with the turn it pays for.
    Game().WatchAds();
    BeginTurn();
  });
}

bool UiEventMinigame::IsPlaying() const {
  return mask->active();
}

void UiEventMinigame::BeginTurn() {
  // The mask is also the record of a running turn, so it goes up before the game starts and
  // CanPlay refuses a second click.
  mask->show();
  closeBtn->object().hide();
  UIManager::Instance()->ShowTop(DataUIBase::None);
  SpinControllResult();
}

void UiEventMinigame::ShowPopGift() {
  if (prize.IsWaiting()) prize.HandOver().Show(ETypeReceiveGiftt::popup);
}

void UiEventMinigame::EndTurn() {
  ShowPopGift();
  // Lowered before RefreshUI, because ValidateTicket may ask IsPlaying and would otherwise keep
  // the spin buttons hidden.
  mask->hide();
  closeBtn->object().show();
  UIManager::Instance()->ShowTop(DataUIBase::Of(uiName)->topIdx);
  RefreshUI();
}
