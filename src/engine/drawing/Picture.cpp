/*
 * Looks up pictures by path in an index read from pictures.json and builds each from its part of a
 * sheet. A load goes through Content::shared under a key made of the path; its callback finds the
 * row, loads the sheet's texture and turns pixels into world units and shares. A path that isn't
 * in the index gives a checkered pattern instead, so callers get a picture either way.
 */
#include "engine/drawing/Picture.h"

#include <nlohmann/json.hpp>

#include "engine/Content.h"
#include "engine/Log.h"
#include "engine/PerRun.h"

namespace engine {

namespace {
struct Row {
  int sheet;
  std::array<float, 16> numbers;
  bool sliced;
};

// pictures.json, as the kitchen writes it. Its thousands of names needn't keep their order, which would take long to
// read.
struct Index {
  std::vector<std::string> sheets;
  std::unordered_map<std::string, Row> rows;

  // Without the file the index stays empty: exists() is then false and load() gives the pattern.
  Index() {
    const auto text = Content::text("pictures.json", Missing::IsFine);
    if (!text) return;
    const auto file = nlohmann::json::parse(*text);
    for (const auto& sheet : file.at("sheets")) sheets.push_back("sheets/" + sheet.get<std::string>());
    for (const auto& [name, json] : file.at("pictures").items()) {
      // Twelve entries are the sheet's number and the eleven numbers up to perUnit. Longer rows
      // also bring a border, and that makes a picture sliced. Numbers that are left out stay 0.
      Row row{json[0].get<int>(), {}, json.size() > 12};
      for (std::size_t i = 1; i < std::min<std::size_t>(json.size(), 16); ++i)
        row.numbers[i - 1] = json[i].get<float>();
      rows.emplace(name, row);
    }
  }
};
PerRun<Index> pictures;

std::shared_ptr<Picture> placeholder() {
  constexpr int Size = 64, Field = 16;
  Pixels pixels(Size, Size);
  for (int y = 0; y < Size; ++y) {
    for (int x = 0; x < Size; ++x) {
      // Pixel (20, 5) lies in field 1 + 0, which is odd and so dark.
      const bool dark = (x / Field + y / Field) % 2;
      std::uint8_t* const pixel = pixels.at(x, y);
      pixel[0] = pixel[2] = dark ? 40 : 255;
      pixel[1] = dark ? 40 : 0;
      pixel[3] = 255;
    }
  }
  return Picture::of(Texture::make(std::move(pixels)), Size);
}

std::shared_ptr<Picture> fromRow(const Row& row) {
  const auto [x, y, width, height, fullWidth, fullHeight, left, top, pivotX, pivotY, perUnit, borderLeft, borderBottom,
              borderRight, borderTop, unused] = row.numbers;
  const auto picture = std::make_shared<Picture>();
  picture->texture = Texture::load(pictures->sheets.at(static_cast<std::size_t>(row.sheet)));
  const Vec2 sheet{static_cast<float>(picture->texture->width()), static_cast<float>(picture->texture->height())};
  picture->size = Vec2{fullWidth, fullHeight} / perUnit;
  picture->pivot = {pivotX, pivotY};
  picture->pixelsPerUnit = perUnit;
  picture->border = {borderLeft / perUnit, borderBottom / perUnit, borderRight / perUnit, borderTop / perUnit};
  picture->sliced = row.sliced;
  // Rows count `top` from the upper edge, ink from the lower one: with fullHeight 100, top 10 and
  // height 60, ink reaches from 0.3 to 0.9.
  picture->ink = {{left / fullWidth, 1 - (top + height) / fullHeight},
                  {(left + width) / fullWidth, 1 - top / fullHeight}};
  picture->inTexture = {{x / sheet.x, (y + height) / sheet.y}, {(x + width) / sheet.x, y / sheet.y}};
  return picture;
}
}

std::shared_ptr<Picture> Picture::load(std::string_view path) {
  return std::static_pointer_cast<Picture>(Content::shared("picture " + std::string(path), [path] {
    const auto row = pictures->rows.find(std::string(path));
    if (row != pictures->rows.end()) return fromRow(row->second);
    Log::error("there is no picture " + std::string(path));
    return placeholder();
  }));
}

bool Picture::exists(std::string_view path) {
  return pictures->rows.contains(std::string(path));
}

std::shared_ptr<Picture> Picture::of(std::shared_ptr<Texture> texture, float pixelsPerUnit, Vec2 pivot) {
  const auto picture = std::make_shared<Picture>();
  picture->size = Vec2{static_cast<float>(texture->width()), static_cast<float>(texture->height())} / pixelsPerUnit;
  picture->pivot = pivot;
  picture->pixelsPerUnit = pixelsPerUnit;
  // Moved last, as the size above is still read from it.
  picture->texture = std::move(texture);
  return picture;
}

}
