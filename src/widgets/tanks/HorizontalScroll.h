#pragma once

#include <functional>

#include "engine/interface/Frame.h"
#include "engine/World.h"
#include "widgets/tanks/HorizontalScrollResource.h"

// A row of cards that are all alike: they are copies of one original, and those that leave are used again.
template <class T>
class HorizontalScroll : public HorizontalScrollResource {
 public:
  using OnSetup = std::function<void(int index, T& card, engine::Vec2 position)>;  // fills, places and shows a card
  using OnGoto = std::function<void(int index, T& card)>;

  engine::Ref<T> objPf;  // the original, hidden

  void Init(int curIndex, int maxObj, OnSetup onSetupObj, OnGoto onGotoObj) {
    this->onSetupObj = std::move(onSetupObj);
    this->onGotoObj = std::move(onGotoObj);
    objPf->object().hide();
    HorizontalScrollResource::Init(curIndex, maxObj);
  }

 private:
  engine::Ref<engine::Object> OnGetObj(int index, engine::Vec2 position) override {
    if (pool.empty()) pool.push_back(engine::World::copy(objPf->object(), &holdAll->object()));
    const engine::Ref<engine::Object> card = pool.front();
    pool.pop_front();
    onSetupObj(index, *card->get<T>(), position);
    return card;
  }
  void OnGotoObj(int index, engine::Object& card) override {
    if (onGotoObj) onGotoObj(index, *card.get<T>());
  }
  void Release(engine::Object& card) override {
    card.hide();
    pool.push_back(&card);
  }

  std::deque<engine::Ref<engine::Object>> pool;
  OnSetup onSetupObj;
  OnGoto onGotoObj;
};
