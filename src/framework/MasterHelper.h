#pragma once

#include <string_view>
#include <vector>

#include "engine/World.h"

// What lists, names and numbers of every part of the game have in common.
class MasterHelper {
 public:
  // Fills a list with widgets: those made before are used again, missing ones are copies of the template, surplus ones
  // are hidden. `onSetup` gets each with its index, and shows it.
  template <class T, class Setup>
  static void InitListObj(std::size_t num, const engine::Ref<T>& objPf, std::vector<engine::Ref<T>>& objs,
                          const engine::Ref<engine::Object>& holdObj, const Setup& onSetup) {
    objPf->object().hide();
    for (std::size_t i = 0; i < num; ++i) {
      if (i == objs.size()) {
        objs.push_back(engine::World::copy(objPf->object(), holdObj.get())->template get<T>());
      }
      onSetup(*objs[i], i);
    }
    for (std::size_t i = num; i < objs.size(); ++i) objs[i]->object().hide();
  }

  // Letters, marks and digits of any script, apostrophes, blanks, full stops and hyphens; no blank at the start.
  static bool ValidateName(std::string_view input);

  // To so many decimal places. A half goes to the even neighbour.
  static float Round(float value, int places = 0);
  static float Floor(float value, int places = 0);
  static float Ceil(float value, int places = 0);
};
