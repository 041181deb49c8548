/*
 * Keeps a window of cards around the current index and moves their holder until that card is in
 * the middle. A card stands at its index times spaceX and stays there, so one step makes at most
 * one card and releases at most one. The list holds neighbouring indexes in rising order, which
 * Current relies on. Init comes first, since the number of cards limits the window.
 */
#include "widgets/tanks/HorizontalScrollResource.h"

#include "engine/At.h"
#include "engine/interface/Frame.h"

DESCRIBE(HorizontalScrollResource, engine::Component, holdAll, maxViewSize, spaceX, durMove, easeMove)

using engine::Object;
using engine::Ref;

void HorizontalScrollResource::Init(int curIndex, int maxObj) {
  this->maxObj = maxObj;
  GoToObj(curIndex, false);
}

void HorizontalScrollResource::GoToObj(int id, bool isTween) {
  curIdx = id;
  for (const Ref<Object>& card : listObj) Release(*card);
  listObj.clear();
  // With two neighbours on each side and id 0 this runs from -2 to 2, and only 0, 1 and 2 become
  // cards. The id itself must be a valid index, or there is no current card.
  for (int i = id - maxViewSize; i <= id + maxViewSize; ++i) {
    if (IsIndex(i)) listObj.push_back(MakeCard(i));
  }
  OnGotoObj(id, *Current());
  MoveHolder(isTween);
}

void HorizontalScrollResource::ChangeObj(bool isRight) {
  // Worked out before curIdx changes. With one neighbour on each side, a step right from 3 gives
  // old 2 and next 5, so the window 2 to 4 becomes 3 to 5.
  const int old = isRight ? curIdx - maxViewSize : curIdx + maxViewSize;
  curIdx += isRight ? 1 : -1;
  const int next = isRight ? curIdx + maxViewSize : curIdx - maxViewSize;
  // The new card is made before the old one is released, so a class that reuses its cards needs
  // one more than the window holds.
  if (IsIndex(next)) isRight ? listObj.push_back(MakeCard(next)) : listObj.push_front(MakeCard(next));
  if (IsIndex(old)) {
    Release(isRight ? *listObj.front() : *listObj.back());
    isRight ? listObj.pop_front() : listObj.pop_back();
  }
  OnGotoObj(curIdx, *Current());
  MoveHolder(true);
}

void HorizontalScrollResource::ReplaceCurrent(Ref<Object> card) {
  card->get<engine::Frame>()->setPosition({spaceX * static_cast<float>(curIdx), 0});
  Release(*Current());
  Current() = std::move(card);
}

void HorizontalScrollResource::Release(Object& card) {
  card.destroy();
}

Ref<Object> HorizontalScrollResource::MakeCard(int index) {
  return OnGetObj(index, {spaceX * static_cast<float>(index), 0});
}

Ref<Object>& HorizontalScrollResource::Current() {
  // Takes the window's first index from the current one. With one neighbour on each side, index 0
  // is at place 0 and index 3 at place 3 - 2 = 1.
  return engine::at(listObj, curIdx - std::max(curIdx - maxViewSize, 0));
}

void HorizontalScrollResource::MoveHolder(bool isTween) {
  // The holder goes the opposite way: at a spacing of 1000, card 3 stands at 3000 and the holder
  // moves to -3000.
  const float x = -spaceX * static_cast<float>(curIdx);
  tw_move.stop();
  if (!isTween) return holdAll->setX(x);
  tw_move = engine::tween::moveX(*holdAll, x, durMove).ease(easeMove);
}
