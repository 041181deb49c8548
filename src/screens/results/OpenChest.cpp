/*
 * Plays the opening of a chest as one sequence in real time. ShowGift puts the chest back, empties
 * the grid and starts the jump; ShowItems adds an opening and a FlyOut for each item that IsShown
 * lets through. onCreated has to run first, since it builds the grid and remembers where the chest
 * starts.
 */
#include "screens/results/OpenChest.h"

#include "engine/animation/Skeleton.h"
#include "engine/At.h"
#include "engine/drawing/Particles.h"
#include "engine/interface/Layout.h"
#include "engine/World.h"
#include "framework/audio/AudioManager.h"
#include "widgets/resources/ResUi.h"

DESCRIBE(OpenChest, engine::Component, chestTransform, chestStayPosition, chestJumpCurve, chestScaleCurve,
         chestSkeleton, lightRay, container, refContainer, resourceUI, resourceUIPosition, ignoreType, onlyType)

namespace {
constexpr float JumpHeight = 200, JumpTime = 0.7f;
}

void OpenChest::onCreated() {
  container->placeLike(*refContainer);
  engine::Grid& grid = container->object().add<engine::Grid>();
  grid.cellSize = resourceUI->object().get<engine::Frame>()->size();
  grid.spacing = grid.cellSize / 8;
  grid.align = engine::Anchor::point({0.5f, 0.5f});
  // The places get the size of a cell, so a cell that lands on one fits it.
  resourceUIPosition->setSize(grid.cellSize);
  chestStart = chestTransform->position();
}

void OpenChest::ShowGift(const std::vector<DataResource>& items) {
  constexpr float Wait = 1.5f;  // seconds
  // Stopped before the cells are destroyed, because steps still waiting would refer to them.
  reveal.stop();
  container->object().destroyChildren();
  chestTransform->setPosition(chestStart);
  chestTransform->object().setLocalScale({1, 1});
  auto steps = engine::tween::sequence(*this);
  steps.insert(Wait, engine::tween::jump(*chestTransform, chestStayPosition->position(), JumpHeight, 1, JumpTime)
                         .ease(chestJumpCurve));
  // Inserted at the same time as the jump, so the chest stretches while it flies.
  steps.insert(Wait, engine::tween::scale(chestTransform->object(), {1.2f, 0.9f}, JumpTime).ease(chestScaleCurve));
  ShowItems(items, steps, Wait);
  reveal = steps.realTime();
}

void OpenChest::ShowItems(const std::vector<DataResource>& items, engine::Sequence& steps, float begin) {
  constexpr float Smallest = 0.4f, Interval = 0.8f;
  // Up to six items keep full size, and each further one takes off a tenth: eight give 0.8, twelve
  // 0.4, and more stay at 0.4.
  const float scale = std::clamp(1 + 0.1f * static_cast<float>(6 - engine::countOf(items)), Smallest, 1.f);
  engine::Object& grid = container->object();
  grid.setLocalScale({scale, scale});
  std::vector<engine::Ref<engine::Frame>> slots;
  // The grid arranges these empty places, and the cells fly to them. There is one per item, even
  // for those left out below, so the places at the end may stay empty.
  for (std::size_t i = 0; i < items.size(); ++i) {
    slots.push_back(engine::World::copy(resourceUIPosition->object(), &grid)->get<engine::Frame>());
    slots.back()->object().show();
  }
  int activeItem = 0;
  for (const DataResource& item : items) {
    if (!IsShown(item.type.resType)) continue;
    const auto cell = engine::World::copy(resourceUI->object(), &grid)->get<engine::Frame>();
    // Free of the grid's layout, so FlyOut can move it by hand.
    cell->setFree(true);
    cell->object().get<ResUi>()->Init(item);
    // With begin at 1.5 the first opening comes at 2.0 and the second at 2.8. The first cell
    // leaves at 2.2, just as the chest's jump of 0.7 ends.
    const float opens = begin + 0.5f + Interval * static_cast<float>(activeItem);
    steps.callAt(opens, [this] {
      chestSkeleton->play(0, "Open_chest", false);
      lightRay->play();
    });
    // The index rises when the step is made, not when it runs, so each step keeps its own place
    // and items left out use up none.
    steps.callAt(opens + 0.2f, [this, cell, slot = engine::at(slots, activeItem++)] { FlyOut(*cell, *slot); });
  }
}

void OpenChest::FlyOut(engine::Frame& cell, const engine::Frame& slot) {
  cell.object().show();
  cell.object().setPosition(slot.worldRect().center());
  if (!object().activeInTree()) return;  // the player has left: it only takes its place
  // Read after moving the cell to its slot, which turns the slot's world centre into the cell's
  // own coordinates for the jump.
  const engine::Vec2 place = cell.position();
  cell.object().setPosition(chestTransform->object().position());
  cell.object().setLocalScale(container->object().localScale());
  engine::tween::jump(cell, place, JumpHeight, 1, JumpTime).realTime();
  engine::tween::scale(cell.object(), 1, JumpTime).realTime();
}

// A kind on both lists is left out.
bool OpenChest::IsShown(RES_type kind) const {
  return std::ranges::count(ignoreType, kind) == 0 && (onlyType.empty() || std::ranges::count(onlyType, kind) > 0);
}
