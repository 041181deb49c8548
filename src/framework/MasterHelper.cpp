/*
 * Holds the parts of the helper that need no template: scaling a figure to its frame, turning
 * described values into JSON and back, checking names and rounding.
 */
#include "framework/MasterHelper.h"

#include <nlohmann/json.hpp>

#include "engine/animation/Skeleton.h"
#include "engine/interface/Frame.h"
#include "engine/Numbers.h"
#include "engine/Text.h"

void MasterHelper::RecalculateTankSize(const engine::Ref<engine::Skeleton>& graphicSke) {
  // A missing figure counts as width 0, so the return below also keeps the division from a zero.
  const float width = graphicSke ? graphicSke->extent().size().x : 0;
  if (width <= 0) return;
  const float scale = graphicSke->object().get<engine::Frame>()->size().x / width;
  graphicSke->object().setLocalScale({scale, scale});
}

std::string MasterHelper::Write(const void* value, const engine::ValueType& type) {
  engine::Json json;
  type.write(value, json);
  return engine::writeJson(json);
}

// The pointer has lost its type, so `type` must describe exactly what `value` points to.
void MasterHelper::Read(std::string_view text, void* value, const engine::ValueType& type) {
  engine::Reader reader;
  type.read(value, engine::parseJson(text, "a text"), reader);
}

bool MasterHelper::ValidateName(std::string_view input) {
  constexpr std::u32string_view Signs = U"' .-";
  const auto fits = [&](char32_t c) {
    return engine::isLetter(c) || engine::isMark(c) || engine::isNumber(c) || Signs.find(c) != Signs.npos;
  };
  const auto name = engine::characters(input);
  // The test for an empty name comes first, as front() needs a character.
  return !name.empty() && name.front() != U' ' && std::ranges::all_of(name, fits);
}

float MasterHelper::Round(float value, int places) {
  // Round(0.125, 2) makes 12.5 of it, takes the even 12 and returns 0.12.
  const double unit = std::pow(10, places);
  return static_cast<float>(engine::roundHalfToEven(value * unit) / unit);
}
float MasterHelper::Floor(float value, int places) {
  // Goes down for negative values too: Floor(-1.25, 1) turns -12.5 into -13 and gives -1.3, where
  // Ceil gives -1.2.
  const float unit = std::pow(10.f, static_cast<float>(places));
  return std::floor(value * unit) / unit;
}
float MasterHelper::Ceil(float value, int places) {
  const float unit = std::pow(10.f, static_cast<float>(places));
  return std::ceil(value * unit) / unit;
}
