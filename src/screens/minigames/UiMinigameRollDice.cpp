/*
 * Moves a tank around a ring of tiles by the throw of a die and shows how many rounds are
 * complete. The base class takes the payment and calls SpinControllResult, where DiceBoard decides
 * the roll and the gifts are stored before anything moves. One sequence then shows the die, the
 * hops and the tile's prize, and its end calls EndTurn. A tile is an index into tilePositions
 * throughout, and the place at opening comes from the saved record.
 */
#include "screens/minigames/UiMinigameRollDice.h"

#include "data/modes/MinigameDataManager.h"
#include "data/packs/AbsIAPManager.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/animation/Skeleton.h"
#include "engine/At.h"
#include "engine/drawing/Particles.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "engine/Random.h"
#include "framework/audio/AudioManager.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/Localized.h"
#include "framework/ui/UIManager.h"
#include "gacha/minigames/DiceBoard.h"
#include "quests/events/EventMinigame.h"
#include "sdk/analytics/LogServer.h"
#include "widgets/FillBar.h"
#include "widgets/resources/ResUi.h"
#include "widgets/resources/VisualResUI.h"

DESCRIBE(UiMinigameRollDice, UiEventMinigame, btnRollDice, btnRollDiceAds, txtRollLeft, txtRollAdsLeft, noti, player,
         tilePositions, diceSkeleton, tankRotation, completeRoundRw, ticks, completeRoundProgress, txtRoundComplete)

const EventMinigame& UiMinigameRollDice::Game() const {
  return EventMinigame::RollDice;
}

void UiMinigameRollDice::Setup() {
  UiEventMinigame::Setup();
  packs = AbsIAPManager::Find();
  BindClick(btnRollDice, this, [this] { TicketSpinClick(LogServer::RollDice); });
  BindClick(btnRollDiceAds, this, [this] { AdsSpinClick(); });
  ShowReward();
}

void UiMinigameRollDice::Show(std::function<void()> onHideDone) {
  UiEventMinigame::Show(std::move(onHideDone));
  const int tiles = engine::countOf(tilePositions);
  // The clamp keeps a saved index usable when the board has fewer tiles than it had when the index
  // was saved.
  const int tile = std::clamp(MinigameDataManager::Record().currentRollDiceIndex, 0, tiles - 1);
  player->setPosition(tilePositions[tile]->position());
  // Turns the tank to the tile it would enter next; the remainder leads from the last tile back to
  // 0.
  CheckRotation(tile, (tile + 1) % tiles);
  diceSkeleton->object().hide();
}

void UiMinigameRollDice::Hide(bool hasShowOutAnim) {
  // Brings a running roll to its end before the base class hides the screen, so that the turn is
  // not left open.
  rolling.complete();
  UiEventMinigame::Hide(hasShowOutAnim);
}

// ---- What is seen

// The tank leaves the board to an offer or a reward that lies over it.
void UiMinigameRollDice::onStep() {
  UiEventMinigame::onStep();
  const bool isCovered = (packs && packs->IsPromoShown()) || UIManager::Instance()->GetUiActive(UIName::ReceiveGift);
  TogglePlayer(!isCovered);
}

void UiMinigameRollDice::TogglePlayer(bool toggle) {
  player->object().setActive(toggle);
}

engine::Object& UiMinigameRollDice::PrizeOn(int tile) const {
  return *engine::at(tilePositions, tile)->object().child("Prize");
}

void UiMinigameRollDice::ShowReward() {
  // The entries of the config go with the tiles in order, so there must not be more entries than
  // tiles.
  for (int tile = 0; const ListRdReward& prizes : MinigameConfig::Get().minigameRollDiceReward) {
    engine::Object& picture = PrizeOn(tile++);
    picture.setActive(!prizes.rewards.empty());
    if (!picture.active()) continue;
    // A tile may list several rewards; its picture shows the first.
    const DataResource& first = prizes.rewards.front();
    picture.getBelow<VisualResUI>()->Init(first.type, 0, first._bg, first._icon);
  }
}

void UiMinigameRollDice::RefreshUI() {
  UiEventMinigame::RefreshUI();
  // The round of a running roll is counted already, and the bar would tell.
  if (!IsPlaying()) UpdateProgressBar();
}

void UiMinigameRollDice::ValidateTicket() {
  const int tickets = Game().Tickets();
  // The ad button replaces the ticket button when no ticket is left but an ad is. With 0 tickets
  // and 0 ads the ticket button stays in sight, unusable.
  const bool offersAd = tickets < 1 && Game().AdsLeft() > 0;
  btnRollDiceAds->object().setActive(offersAd);
  txtRollAdsLeft->setText(Localized("roll_x_of_y", Game().AdsLeft(), Game().AdsPerDay()));
  btnRollDice->object().setActive(!offersAd);
  btnRollDice->setUsable(tickets > 0 && !IsPlaying());
  btnRollDiceAds->setUsable(!IsPlaying());
  txtRollLeft->setText(engine::format("x{0}", tickets));
  noti->setActive(tickets > 0);
}

void UiMinigameRollDice::UpdateProgressBar() {
  const std::vector<int>& marks = MinigameConfig::Get().specialCompleteRoundReward;
  const int rounds = MinigameDataManager::Record().completedRoundMinigameRollDice;
  const int lastMark = engine::countOf(marks) - 1;
  completeRoundProgress->setFill(0);
  for (int i = 0; i <= lastMark; ++i) {
    const bool isReached = rounds >= marks[i];
    engine::at(ticks, i)->setActive(isReached);
    // The bar jumps from mark to mark and does not move in between. If the marks were 5, 10 and
    // 20, then 12 rounds would light the first two ticks and fill ShareOf(1, 2). The marks have to
    // ascend, as the last one reached sets the fill.
    if (isReached) completeRoundProgress->setFill(ShareOf(i, lastMark));
    engine::at(completeRoundRw, i)->Init(DiceBoard::RoundReward(marks[i]).at(0));
  }
  txtRoundComplete->setText(Localized("completed_round_x", rounds));
}

// ---- A roll

void UiMinigameRollDice::SpinControllResult() {
  const DiceRoll roll = DiceBoard::Roll(engine::Random::shared(), engine::countOf(tilePositions));
  // A roll without gifts stores no prize, but its sequence is shown and ends in EndTurn all the
  // same.
  if (!roll.gifts.empty()) prize.Win(LogServer::MinigameRollDiceReward, roll.gifts);

  engine::Sequence show = engine::tween::sequence(*this);
  JumpX(show, roll.pips);
  Jump(show, roll);
  if (roll.hasTilePrize) AppendPrize(show, roll.to);
  rolling = show.onComplete([this] { EndTurn(); });
}

void UiMinigameRollDice::JumpX(engine::Sequence& show, int pips) {
  // Used for the spin and again for the result, and divided by the speed so that the waits keep
  // pace with the skeleton: at speed 2 each lasts 1 second.
  const float seconds = 2 / diceSkeleton->speed;
  diceSkeleton->object().show();
  diceSkeleton->play(0, "Spin", true);
  AudioManager::Instance()->PlaySFX(EAudioClip::luckyDice);
  show.wait(seconds).call([this, pips] { diceSkeleton->play(0, engine::format("No{0}", pips), false); }).wait(seconds);
}

void UiMinigameRollDice::Jump(engine::Sequence& show, const DiceRoll& roll) {
  constexpr float HopSeconds = 0.5f, HopHeight = 36;
  // A lone hop starts and lands softly. Several hops run at an even pace, or the tank would slow
  // down on each tile.
  const engine::Easing easing = roll.pips == 1 ? engine::Easing::InOutSine : engine::Easing::Linear;
  for (int hop = 0, from = roll.from; hop < roll.pips; ++hop) {
    // Wraps past the last tile: on 20 tiles, 3 pips from tile 18 lead over 19 and 0 to 1.
    const int to = (from + 1) % engine::countOf(tilePositions);
    // Copies from and to, because the turn is played later, when the loop has moved on.
    show.call([=, this] { CheckRotation(from, to); });
    show.append(engine::tween::jump(*player, tilePositions[to]->position(), HopHeight, 1, HopSeconds).ease(easing));
    from = to;
  }
}

void UiMinigameRollDice::AppendPrize(engine::Sequence& show, int tile) {
  const auto clips = PrizeOn(tile).getBelow<engine::ClipPlayer>();
  const auto sparks = PrizeOn(tile).getBelow<engine::Particles>();
  show.call([clips] { clips->play("RewardShowUp"); }).wait(0.5f);
  show.call([sparks] { sparks->restart(); }).wait(1);
  // Nothing waits after this call, so the turn ends as soon as the picture is back in its idle
  // clip, 1.5 seconds after the prize began to show.
  show.call([clips] { clips->play("RewardIdle"); });
}

void UiMinigameRollDice::CheckRotation(int from, int to) {
  constexpr float Straight = 2;  // a way that leans less than this is straight up or down
  const engine::Vec2 way = tilePositions[to]->position() - tilePositions[from]->position();
  // A level way has no rotation among the six, so the tank keeps the one it has.
  if (way.y == 0) return;
  const bool isUp = way.y > 0;
  // Index into tankRotation: 0 up right, 1 down right, 2 up left, 3 down left, 4 straight down, 5
  // straight up. A way of (50, 30) gives 0, and (1, -40) gives 4, since 1 is within Straight.
  const int direction = way.x > Straight ? (isUp ? 0 : 1) : way.x < -Straight ? (isUp ? 2 : 3) : (isUp ? 5 : 4);
  engine::tween::rotateShortWay(*player->object().child(0), tankRotation.at(direction), 0.2f)
      .ease(engine::Easing::Linear);
}
