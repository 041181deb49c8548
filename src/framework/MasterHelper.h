#pragma once

#include <string_view>
#include <vector>

#include "engine/animation/Tween.h"
#include "engine/Numbers.h"
#include "engine/World.h"

namespace engine {
class Skeleton;
}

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

  // The same, for a caller that lets the widgets enter with the empty sequence that it gets.
  template <class T, class Setup>
  static engine::Sequence InitListObjTween(std::size_t num, const engine::Ref<T>& objPf,
                                           std::vector<engine::Ref<T>>& objs,
                                           const engine::Ref<engine::Object>& holdObj, const Setup& onSetup) {
    InitListObj(num, objPf, objs, holdObj, onSetup);
    return engine::tween::sequence(*holdObj);
  }

  // Shows one of `objs` that is hidden, or else a new copy of the template, above the others.
  template <class T>
  static T& ShowSpare(const engine::Ref<T>& objPf, std::vector<engine::Ref<T>>& objs) {
    auto spare = std::ranges::find_if(objs, [](const auto& obj) { return !obj->object().active(); });
    if (spare == objs.end()) {
      spare = objs.insert(spare, engine::World::copy(objPf->object(), objPf->object().parent())->template get<T>());
    }
    (*spare)->object().moveToEnd();
    (*spare)->object().show();
    return **spare;
  }

  // Scales a figure in the interface so that it is as wide as its own frame.
  static void RecalculateTankSize(const engine::Ref<engine::Skeleton>& graphicSke);

  static constexpr bool HasLayer(int idxLayerCheck, int valueAllLayer) {
    return HasLayerValue(1 << (idxLayerCheck & 31), valueAllLayer);
  }
  // Whether every layer of the first mask is in the second.
  static constexpr bool HasLayerValue(int valueLayerCheck, int valueAllLayer) {
    return (valueLayerCheck & valueAllLayer) == valueLayerCheck;
  }

  // The value that a text gives by its name or its number, whether T has a name for that number or not; else 0.
  template <engine::DescribedEnum T>
  static T CovertToEnum(std::string_view nameOfEnum) {
    const auto number = engine::readWhole(nameOfEnum);
    return number ? static_cast<T>(*number) : engine::fromName<T>(nameOfEnum).value_or(T{});
  }
  // The same with `defaulEnum` for all that T has no name for.
  template <engine::DescribedEnum T>
  static T CovertToEnum(std::string_view nameOfEnum, T defaulEnum) {
    const auto number = engine::readWhole(nameOfEnum);
    return number ? CovertToEnum(*number, defaulEnum) : engine::fromName<T>(nameOfEnum).value_or(defaulEnum);
  }
  template <engine::DescribedEnum T>
  static T CovertToEnum(int idEnum, T defaulEnum) {
    return engine::nameOf(static_cast<T>(idEnum)).empty() ? defaulEnum : static_cast<T>(idEnum);
  }

  // Any described value as a JSON text, and back. A text that can't be read gives the default value.
  template <class T>
  static std::string JsonSerializeObject(const T& t) {
    return Write(&t, engine::valueType<T>());
  }
  template <class T>
  static T JsonDeserialize(std::string_view ob) {
    try {
      return JsonRead<T>(ob);
    } catch (const std::exception&) {
      return T{};
    }
  }
  // Throws for a text that can't be read.
  template <class T>
  static T JsonRead(std::string_view text) {
    T value{};
    Read(text, &value, engine::valueType<T>());
    return value;
  }

  // Letters, marks and digits of any script, apostrophes, blanks, full stops and hyphens; no blank at the start.
  static bool ValidateName(std::string_view input);

  // To so many decimal places. A half goes to the even neighbour.
  static float Round(float value, int places = 0);
  static float Floor(float value, int places = 0);
  static float Ceil(float value, int places = 0);

 private:
  static std::string Write(const void* value, const engine::ValueType& type);
  static void Read(std::string_view text, void* value, const engine::ValueType& type);
};
