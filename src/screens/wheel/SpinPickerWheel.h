#pragma once

#include "engine/Component.h"
#include "gacha/wheel/DB_SpinSO.h"

namespace engine {
class Image;
class Label;
class Skeleton;
class SoundSource;
}

// One prize on the wheel.
class SpinPiece : public engine::Component {
  DESCRIBED(SpinPiece)

  engine::Ref<engine::Image> bg, icon;
  engine::Ref<engine::Label> txtValue;

  void Init(const WheelPiece& piece);
  void ShowWon(std::string_view mark);
  void onAfterFrame() override;
};

// The wheel in its stand. It turns to the piece that it is told, and has a normal and a golden look.
class SpinPickerWheel : public engine::Component {
  DESCRIBED(SpinPickerWheel)

  engine::Ref<engine::Object> wheelCircle;  // all that turns
  engine::Ref<engine::Object> lineTemplate, linesParent, wheelPiecesParent;
  engine::Ref<SpinPiece> wheelPieceTemplate;
  std::string claimedSp;      // in the place of a prize that has been won
  int spinDuration = 8;       // seconds
  float defaultRotation = 0;  // degrees
  engine::Ref<engine::Skeleton> skeSpin;
  std::vector<engine::Ref<engine::Image>> imgGlow;  // seen in the golden look
  engine::Ref<engine::Object> pointer;              // each line that passes flicks it
  engine::Ref<engine::SoundSource> tick;

  void Init(const std::vector<WheelPiece>& pieces);
  // Marks the pieces of the normal wheel that have been won.
  void RedrawPieces();
  // To a piece; with -1, to one picked by weight. Nothing while it turns.
  void Spin(int fixedIndex);
  bool IsSpinning() const { return _isSpinning; }

  void IntroSpin();
  // The index of a wheel: 0 has the normal look, the others the golden one.
  engine::RoutineHandle ChangeSkin(int idxChange);
  void SetSkinSpin(int indexSkin);

 private:
  void Generate();
  void CalculateWeightsAndIndices();
  void InstantiatePiece(int index);
  void RedrawPiece(int index);
  void ActiveGlow(int indexSkin);
  int StoppingPiece(int fixedIndex) const;
  void FlickPointer();
  engine::Routine IEIntroSpin();
  engine::Routine IESpin();
  engine::Routine IEChangeSkin(int idxChange);
  engine::RoutineHandle Animate(engine::Routine routine);

  const std::vector<WheelPiece>* data = nullptr;
  std::vector<engine::Ref<SpinPiece>> listSpinPiece;
  float pieceAngle = 0;  // degrees
  std::vector<int> nonZeroChancesIndices;
  engine::RoutineHandle animation;
  bool _isSpinning = false;
  int pieceAtPointer = 0;
};
