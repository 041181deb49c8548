/*
 * Runs a board on which a paid spin draws one of the open cells and a light travels to it. Init
 * looks the board up and builds its cells, Refresh sets the buttons from it, and the spin works on
 * what Init has stored. A spin goes from OnSpinClick through the payment to Spin, which settles
 * the result and wins the prize before RunTo shows anything. HandOver then gives the prize out,
 * whether the run ended by itself, was skipped or was cut short.
 */
#include "screens/minigames/UiMinigame16Slot.h"

#include "data/modes/MinigameDataManager.h"
#include "data/Odds.h"
#include "data/packs/AbsIAPManager.h"
#include "data/Wallet.h"
#include "engine/At.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "engine/Owned.h"
#include "framework/audio/AudioManager.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/Toast.h"
#include "framework/ui/UIManager.h"
#include "screens/events/EventWidgets.h"
#include "screens/minigames/MinigameSlot.h"
#include "sdk/analytics/LogBuyPack.h"
#include "sdk/analytics/LogEvent.h"
#include "sdk/analytics/LogServer.h"
#include "widgets/ButtonSprite.h"

DESCRIBE(UiMinigame16Slot, engine::Component, minigameSlot, holdSlot, slotSide, slotXFactor, slotYFactor, rollCurve,
         spinButton, btnInapp, btnReceiceDaily, infoButton, closeInfoButton, sprite, ticketRequired, txTime, noti,
         infoGo, mask)
DESCRIBE(UiMinigame12Slot, UIBase, board)

namespace {

// Whole laps over the open cells, and then on to the chosen one.
int stepsOfRun(const std::vector<int>& open, int chosen) {
  // The length is cut to whole laps, then the place of the chosen cell in the open list, counted
  // from 1, is added. With 5 open cells and the third chosen, 30 + 3 gives 33 steps, and the last
  // one, 32 % 5 = 2, is that third cell. The list must not be empty, because its size divides, and
  // it must hold the chosen cell.
  const int cells = engine::countOf(open);
  const int length = std::clamp(6 * cells, 16, 80);
  return length - length % cells + static_cast<int>(std::ranges::find(open, chosen) - open.begin()) + 1;
}

}

void UiMinigame16Slot::onCreated() {
  BindClick(spinButton, this, &UiMinigame16Slot::OnSpinClick);
  BindClick(btnInapp, this, &UiMinigame16Slot::ShowInapp, LogEvent::ClickInHalloween("shop_spin"));
  BindClick(infoButton, this, [this] { infoGo->show(); });
  BindClick(closeInfoButton, this, [this] { infoGo->hide(); });
  BindClick(btnReceiceDaily, this, &UiMinigame16Slot::ReceiveDaily);
}

void UiMinigame16Slot::Init() {
  board = LuckyBoard::Find();
  object().setActive(board.has_value());
  if (!board) return;
  mask->hide();
  infoGo->hide();
  // Init runs again at each showing, so the cells of the last one go first; otherwise two sets
  // would lie over each other.
  for (const auto& slot : std::exchange(_slotList, {})) slot->object().destroy();
  for (int i = 0; i < engine::countOf(slotXFactor); ++i) {
    const auto cell = engine::World::copy(minigameSlot->object(), holdSlot.get());
    cell->show();
    cell->get<engine::Frame>()->setPosition({slotSide * slotXFactor[i], slotSide * engine::at(slotYFactor, i)});
    _slotList.push_back(cell->get<MinigameSlot>());
    // The index i ties the cell's place, its prize and its entry in _slotList together; Spin and
    // RunTo look cells up by it.
    _slotList.back()->Init(board->PrizeOf(i), i);
  }
  Refresh();
}

void UiMinigame16Slot::Refresh() {
  if (!board) return;
  // Once the event is over, a ticket is of no use before the next one.
  const bool isOn = LuckyBoard::Find().has_value();
  const bool canSpin = isOn && board->CanSpin();
  ticketRequired->setText(std::to_string(board->Price().amount));
  spinButton->setUsable(canSpin);
  SetButtonSprite(spinButton, sprite, canSpin);
  noti->setActive(canSpin);
  btnReceiceDaily->object().setActive(isOn && board->HasDailyTicket());
  btnInapp->object().setActive(isOn && !board->OpenCells().empty());
}

void UiMinigame16Slot::onStep() {
  if (board) txTime->setText(EventTimeText(board->Event()));
}

void UiMinigame16Slot::ReceiveDaily() {
  board->ReceiveDaily();
  Refresh();
}

void UiMinigame16Slot::ShowInapp() {
  const auto packs = AbsIAPManager::Find();
  if (packs) packs->ShowPopupPromo(PackType::Minigame16SlotPack, LogBuyPack::Minigame16Slot, false);
}

// ---- A spin

void UiMinigame16Slot::OnSpinClick() {
  // The event can end while the board is open, so it is looked up afresh before anything is paid.
  if (!LuckyBoard::Find()) return ShowToast("event_has_end");
  if (!board->CanSpin() || prize.IsWaiting()) return;
  Wallet::Pay(board->Price(), LogServer::Minigame16Slot, [this] { Spin(); });
}

void UiMinigame16Slot::Spin() {
  // Taken before the draw is recorded, so that the light runs over the cells that were open when
  // it was made.
  const std::vector<int> open = board->OpenCells();
  const int chosen = board->GetRandomGiftIdx(engine::Random::shared());
  GameManager::LogEvent(LogEvent::ClaimGiftSpinHalloween(std::to_string(chosen)));
  MinigameDataManager::RolledMinigame12Slot(chosen);
  prize.Win(LogServer::SpinHalloween, {board->PrizeOf(chosen)});
  wonSlot = engine::at(_slotList, chosen);
  // With a single open cell there is nothing to run over, so neither the mask nor the light is
  // needed.
  if (open.size() == 1) return HandOver();
  mask->show();
  UIManager::Instance()->IsAction = true;
  start(RunTo(chosen, open));
}

// The list is taken by value because the routine goes on after Spin, and with it Spin's own list,
// is gone.
engine::Routine UiMinigame16Slot::RunTo(int chosen, std::vector<int> open) {
  constexpr float ChanceOfFlicker = 0.1f, PrizeSeen = 2;
  const int steps = stepsOfRun(open, chosen);
  AudioManager::Instance()->PlaySFX(EAudioClip::slotDraw);
  // Stops one step early: the last step falls on wonSlot, which is lit after the loop and stays
  // lit.
  for (int step = 0; step < steps - 1; ++step) {
    const auto slot = engine::at(_slotList, open[step % open.size()]);
    slot->frame->show();
    if (Odds::Roll(engine::Random::shared()) < ChanceOfFlicker) slot->Flicker(false);
    co_await engine::Seconds(rollCurve(static_cast<float>(step) / steps));
    slot->frame->hide();
  }
  wonSlot->frame->show();
  wonSlot->Flicker(true);
  AudioManager::Instance()->PlaySFX(EAudioClip::slotReceive);
  co_await engine::Seconds(PrizeSeen);
  HandOver();
}

void UiMinigame16Slot::HandOver() {
  mask->hide();
  UIManager::Instance()->IsAction = false;
  prize.HandOver().Show(ETypeReceiveGiftt::popup, engine::owned(wonSlot.get(), &MinigameSlot::SetupClaimed));
}

// When the whole scene ends, the prize waits on disk for the next start.
void UiMinigame16Slot::onDisabled() {
  if (prize.IsWaiting() && alive()) HandOver();
}

void UiMinigame12Slot::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  // Init switches the board's object off when there is no event, and the next line reads that to
  // close the screen.
  board->Init();
  if (!board->object().active()) Hide();
}
