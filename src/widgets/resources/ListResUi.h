#pragma once

#include <vector>

#include "engine/animation/Tween.h"
#include "engine/Component.h"
#include "records/DataResource.h"

class ResUi;

// A list of resources in cells.
class ListResUi : public engine::Component {
  DESCRIBED(ListResUi)

  engine::Ref<ResUi> resPf;  // the original, hidden
  engine::Ref<engine::Object> holdRes;
  std::vector<RES_type> ignoreType;  // left out
  std::vector<RES_type> onlyType;    // if there are any, all others are left out
  bool isOffOnNotData = false;       // hides holdRes when nothing is shown
  float delay = 0;                   // seconds until the first of those that appear one after the other

  // With isAnim the cells that aren't seen yet appear one after the other, if asked with a sound for each.
  void Init(const std::vector<DataResource>& items, bool isAnim = false, bool isPlaySound = false);
  // Empties the list first, so that every cell has its turn.
  void Reveal(const std::vector<DataResource>& items);
  const std::vector<engine::Ref<ResUi>>& ListRes() const { return listRes; }

  void onDisabled() override { sequence.stop(); }

 private:
  bool IsShown(RES_type kind) const;
  void ShowInTurn(const std::vector<engine::Ref<ResUi>>& listAnimRes, bool isPlaySound);

  std::vector<engine::Ref<ResUi>> listRes;  // all that were ever made
  engine::Tween sequence;
};
