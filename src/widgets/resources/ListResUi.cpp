/*
 * Fills cells with resources, hides those of an unwanted kind and can let the others appear in
 * turn. Init collects the cells to be shown and ShowInTurn schedules them. The schedule is kept in
 * `sequence`, so that the next Init, or disabling the component, can stop it.
 */
#include "widgets/resources/ListResUi.h"

#include "framework/audio/AudioManager.h"
#include "framework/audio/AudioPaths.h"
#include "framework/MasterHelper.h"
#include "widgets/resources/ResUi.h"

DESCRIBE(ListResUi, engine::Component, resPf, holdRes, ignoreType, onlyType, isOffOnNotData, delay)

void ListResUi::Init(const std::vector<DataResource>& items, bool isAnim, bool isPlaySound) {
  std::vector<engine::Ref<ResUi>> shown;
  MasterHelper::InitListObj(items.size(), resPf, listRes, holdRes, [&](ResUi& cell, std::size_t i) {
    if (!IsShown(items[i].type.resType)) return cell.object().hide();
    // With isAnim the cell is left as it is, so that ShowInTurn can tell new cells from those
    // already active.
    if (!isAnim) cell.object().show();
    cell.Init(items[i]);
    shown.push_back(&cell);
  });
  holdRes->setActive(!shown.empty() || !isOffOnNotData);
  sequence.stop();
  if (isAnim) ShowInTurn(shown, isPlaySound);
}

void ListResUi::Reveal(const std::vector<DataResource>& items) {
  Init({});
  Init(items, true);
}

bool ListResUi::IsShown(RES_type kind) const {
  // A kind that is in both lists is left out.
  const bool isWanted = onlyType.empty() || std::ranges::count(onlyType, kind) > 0;
  return isWanted && std::ranges::count(ignoreType, kind) == 0;
}

void ListResUi::ShowInTurn(const std::vector<engine::Ref<ResUi>>& listAnimRes, bool isPlaySound) {
  constexpr float Interval = 0.15f;  // seconds
  for (const auto& cell : listAnimRes) {
    // It isn't shrunk, but it still has its turn below.
    if (cell->object().active()) continue;
    cell->object().setLocalScale({0, 0});  // it keeps its place, or the others would move aside for it
    cell->object().show();
  }
  auto reveals = engine::tween::sequence(*this);
  for (std::size_t i = 0; i < listAnimRes.size(); ++i) {
    // With a delay of 0.5 the first three cells have their turn after 0.5, 0.65 and 0.8 seconds.
    // Cells that were left out take up no turn.
    reveals.callAt(delay + Interval * static_cast<float>(i), [cell = listAnimRes[i], isPlaySound] {
      cell->object().setLocalScale({1, 1});
      engine::tween::punchScale(cell->object(), {0.25f, 0.25f}, 0.3f).realTime();
      if (isPlaySound) AudioManager::Instance()->PlayRising(AudioPaths::Of(EAudioClip::gachaItemCard));
    });
  }
  sequence = reveals.realTime();
}
