/*
 * Builds a wheel of prizes from two templates, turns it to a chosen piece and plays the stand's
 * animations around it. Init has to come first: it points to the caller's pieces, sets the angle
 * of one piece and lays out the copies that the other methods use. Spin runs a tween for the
 * circle and a routine for the skeleton side by side, both timed by spinDuration. The stand's
 * routines go through Animate, so a new one replaces the one that is running.
 */
#include "screens/wheel/SpinPickerWheel.h"

#include "data/DataManager.h"
#include "engine/animation/Skeleton.h"
#include "engine/animation/Tween.h"
#include "engine/At.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "engine/Random.h"
#include "engine/sound/SoundSource.h"
#include "framework/audio/AudioManager.h"
#include "framework/ui/UIExtention.h"
#include "gacha/wheel/SpinManager.h"
#include "widgets/resources/AmountRange.h"

DESCRIBE(SpinPiece, engine::Component, bg, icon, txtValue)
DESCRIBE(SpinPickerWheel, engine::Component, wheelCircle, lineTemplate, linesParent, wheelPiecesParent,
         wheelPieceTemplate, claimedSp, spinDuration, defaultRotation, skeSpin, imgGlow, pointer, tick)

namespace {
constexpr float Breath = 0.05f;  // seconds between two animations of the stand

// Outlives a single wheel, so the long intro is played once in a run of the game.
struct OfThisRun {
  bool isPlayIntro = true;
};
engine::PerRun<OfThisRun> ofThisRun;
}

// Undoes ShowWon as well, so a piece can be drawn again at any time.
void SpinPiece::Init(const WheelPiece& piece) {
  const DataTypeResource type{piece.resType, piece.id};
  bg->object().setActive(!piece.bg.empty());
  UIExtention::SetSprite(bg, piece.bg);
  UIExtention::SetSprite(icon, piece.icon.empty() ? DataManager::Instance()->GetSprite(type) : piece.icon);
  txtValue->setText(AmountRange(piece.minAmount, piece.maxAmount));
  txtValue->object().show();
}

void SpinPiece::ShowWon(std::string_view mark) {
  UIExtention::SetSprite(icon, mark);
  bg->object().hide();
  txtValue->object().hide();
}

// Wherever the wheel is, all that it holds can be read.
void SpinPiece::onAfterFrame() {
  icon->object().setRotation(0);
}

// ---- The pieces

void SpinPickerWheel::Init(const std::vector<WheelPiece>& pieces) {
  // Only the address is kept, so the vector must outlive its use here. It must not be empty, as
  // its size divides the circle: 8 pieces give 45 degrees each.
  data = &pieces;
  pieceAngle = 360.f / static_cast<float>(pieces.size());
  wheelCircle->setLocalRotation(defaultRotation);
  Generate();
  CalculateWeightsAndIndices();
}

void SpinPickerWheel::Generate() {
  // Copies are only added, and each keeps the angle it was made with, so later data for the same
  // wheel needs the same number of pieces.
  for (int index = engine::countOf(listSpinPiece); index < engine::countOf(*data); ++index) InstantiatePiece(index);
  RedrawPieces();
}

void SpinPickerWheel::CalculateWeightsAndIndices() {
  nonZeroChancesIndices.clear();
  for (int index = 0; index < engine::countOf(*data); ++index) {
    if ((*data)[index].Chance > 0) nonZeroChancesIndices.push_back(index);
  }
  if (nonZeroChancesIndices.empty()) engine::Log::error("You can't set all pieces chance to zero");
}

void SpinPickerWheel::InstantiatePiece(int index) {
  const auto place = [](const engine::Object& original, engine::Object& parent, float clockwise) {
    const auto copy = engine::World::copy(original, &parent);
    copy->setLocalRotation(-clockwise);
    copy->show();
    return copy;
  };
  const float angle = pieceAngle * static_cast<float>(index), halfPieceAngle = pieceAngle / 2;
  // With 8 pieces, piece 2 lies 90 degrees clockwise, and the line after it at 112.5 plus
  // defaultRotation.
  place(*lineTemplate, *linesParent, defaultRotation + angle + halfPieceAngle);
  listSpinPiece.push_back(place(wheelPieceTemplate->object(), *wheelPiecesParent, angle)->get<SpinPiece>());
}

void SpinPickerWheel::RedrawPieces() {
  for (int index = 0; index < engine::countOf(*data); ++index) RedrawPiece(index);
}

void SpinPickerWheel::RedrawPiece(int index) {
  const auto rules = SpinManager::Instance();
  // Compares addresses, not contents: the marks appear only if Init got the very vector of
  // dataNormal.
  const bool isNormal = data == &rules->dataNormal();
  listSpinPiece[index]->Init((*data)[index]);
  if (isNormal && rules->IsWon(index)) listSpinPiece[index]->ShowWon(claimedSp);
}

// ---- A turn

void SpinPickerWheel::Spin(int fixedIndex) {
  constexpr float DegreesASecond = 720;
  if (std::exchange(_isSpinning, true)) return;
  Animate(IESpin());

  const float halfPieceAngleWithPaddings = pieceAngle / 2 * 0.75f;  // it never rests near a line
  const float off = engine::Random::shared().fraction(-halfPieceAngleWithPaddings, halfPieceAngleWithPaddings);
  const float rest = pieceAngle * static_cast<float>(StoppingPiece(fixedIndex)) + off;
  const float seconds = static_cast<float>(spinDuration);
  // The whole turns don't move the goal, as 720 times a whole number of seconds is a multiple of
  // 360. In 8 seconds the target is 5400 degrees, or 15 turns, below rest, so piece 3 of 8 ends at
  // 135 degrees, give or take 16.875.
  engine::tween::rotate(*wheelCircle, rest + 360 - DegreesASecond * seconds, seconds)
      .ease(engine::Easing::InOutQuart)
      .onStep([this] { FlickPointer(); })
      .onComplete([this] { _isSpinning = false; });
}

// The wheel never rests on a piece without a chance.
int SpinPickerWheel::StoppingPiece(int fixedIndex) const {
  // A given piece without a chance is swapped for one that has a chance, regardless of weight. If
  // none has, it is kept.
  const int wanted = fixedIndex == -1 ? SpinManager::GetRandomPieceIndex(engine::Random::shared(), *data) : fixedIndex;
  if (engine::at(*data, wanted).Chance > 0 || nonZeroChancesIndices.empty()) return wanted;
  return engine::Random::shared().oneOf(nonZeroChancesIndices);
}

void SpinPickerWheel::FlickPointer() {
  constexpr float Flick = 24, SwingBack = 0.25f;  // degrees, seconds
  // Rounding changes the number just where a line passes: at 45 degrees a piece, 22 gives 0 and 23
  // gives 1. It is only compared with the last one, so its sign doesn't matter.
  const int piece = static_cast<int>(std::lround(wheelCircle->localRotation() / pieceAngle)) % engine::countOf(*data);
  if (std::exchange(pieceAtPointer, piece) == piece) return;
  if (AudioManager::soundEnable()) tick->play();
  engine::tween::stop(*pointer);
  pointer->setLocalRotation(Flick);
  engine::tween::rotate(*pointer, 0, SwingBack).ease(engine::Easing::OutBack);
}

// ---- The stand

engine::RoutineHandle SpinPickerWheel::Animate(engine::Routine routine) {
  animation.stop();
  // An intro stopped halfway would otherwise leave the pieces hidden.
  wheelPiecesParent->show();
  return animation = start(std::move(routine));
}

engine::Routine SpinPickerWheel::IESpin() {
  const float starting = skeSpin->play(0, "Start_spin", false)->length() + Breath;
  const float ending = skeSpin->length("End_spin") + Breath;
  co_await engine::Seconds(starting);
  skeSpin->play(0, "Idle_spin", true);
  // End_spin must be over when the wheel stops. With clips of 1 and 1.5 seconds in a spin of 8,
  // this waits 5.4 and the last clip ends at 7.95.
  co_await engine::Seconds(static_cast<float>(spinDuration) - starting - ending);
  skeSpin->play(0, "End_spin", false);
  skeSpin->queue(0, "Idle", true);
}

void SpinPickerWheel::IntroSpin() {
  Animate(IEIntroSpin());
}

engine::Routine SpinPickerWheel::IEIntroSpin() {
  wheelPiecesParent->hide();
  co_await engine::Seconds(0.1f);
  if (std::exchange(ofThisRun->isPlayIntro, false)) {
    co_await engine::Seconds(skeSpin->play(0, "Intro", false)->length() + Breath);
  }
  skeSpin->play(0, "Idle", true);
  wheelPiecesParent->show();
}

engine::RoutineHandle SpinPickerWheel::ChangeSkin(int idxChange) {
  return Animate(IEChangeSkin(idxChange));
}

engine::Routine SpinPickerWheel::IEChangeSkin(int idxChange) {
  co_await engine::Seconds(skeSpin->play(0, idxChange != 0 ? "Change_Skin" : "Privious_Skin", false)->length());
  SetSkinSpin(idxChange);
  skeSpin->play(0, "Idle", true);
}

void SpinPickerWheel::SetSkinSpin(int indexSkin) {
  skeSpin->setSkin(indexSkin != 0 ? "Skin_1" : "Skin_0");
  ActiveGlow(indexSkin);
}

void SpinPickerWheel::ActiveGlow(int indexSkin) {
  constexpr float FadeSeconds = 2;
  for (const auto& glow : imgGlow) {
    // After a quick change of looks, the opposite fade may still be running.
    engine::tween::stop(*glow);
    engine::tween::fade(*glow, indexSkin != 0 ? 1 : 0, FadeSeconds);
  }
}
