#pragma once

#include <deque>

#include "engine/animation/Easing.h"
#include "engine/animation/Tween.h"
#include "engine/Component.h"

// A long row of cards of which only the one in the middle and its neighbours exist. A derived class makes each card,
// and hears which one has come to the middle.
class HorizontalScrollResource : public engine::Component {
  DESCRIBED(HorizontalScrollResource)

  engine::Ref<engine::Frame> holdAll;  // the cards stand in it, and it moves
  int maxViewSize = 1;                 // neighbours on each side
  float spaceX = 1000;                 // from one card to the next
  float durMove = 0.5f;                // seconds
  engine::Easing easeMove = engine::Easing::OutQuint;

  void Init(int curIndex, int maxObj);
  // Moves by one card. The caller must not go beyond the ends.
  void ChangeObj(bool isRight);
  // Makes all cards anew.
  void GoToObj(int id, bool isTween);
  bool IsScrolling() const { return tw_move.running(); }
  int CurIdx() const { return curIdx; }
  int MaxObj() const { return maxObj; }
  const std::deque<engine::Ref<engine::Object>>& ListObj() const { return listObj; }

 protected:
  virtual engine::Ref<engine::Object> OnGetObj(int index, engine::Vec2 position) = 0;
  virtual void OnGotoObj(int index, engine::Object& card) = 0;
  // A card has left the row.
  virtual void Release(engine::Object& card);
  // Puts another card in the place of the middle one.
  void ReplaceCurrent(engine::Ref<engine::Object> card);

 private:
  bool IsIndex(int index) const { return index >= 0 && index < maxObj; }
  engine::Ref<engine::Object> MakeCard(int index);
  engine::Ref<engine::Object>& Current();
  void MoveHolder(bool isTween);

  std::deque<engine::Ref<engine::Object>> listObj;  // by index
  int curIdx = 0;
  int maxObj = 0;
  engine::Tween tw_move;
};
