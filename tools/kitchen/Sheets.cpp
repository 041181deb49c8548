#include "Sheets.h"

#include <algorithm>
#include <optional>
#include <stdexcept>

namespace {
constexpr int LARGEST = 2048;
// The game holds a whole sheet in memory to draw one picture of it, so sheets that pictures share are kept small.
constexpr int LARGEST_SHARED = 512;
constexpr int PADDING = 2;
// Columns are filled in steps: as tight to the eye, and much faster. A sheet of whole steps can be halved twice.
constexpr int STEP = 4;

using Pictures = std::vector<const Picture*>;

// How far each column of a sheet is filled.
class Columns {
 public:
  explicit Columns(int width) : _filled(width / STEP) {}

  // The highest place where the box still fits, taken at once.
  std::optional<Box> take(int width, int height, int limit) {
    const int needed = (width + STEP - 1) / STEP;
    Box best{0, limit + 1, width, height};
    for (int column = 0; column + needed <= int(_filled.size()); ++column) {
      const int top = *std::max_element(&_filled[column], &_filled[column] + needed);
      if (top < best.y) best.x = column * STEP, best.y = top;
    }
    if (best.y + height > limit) return std::nullopt;
    std::fill_n(&_filled[best.x / STEP], needed, best.y + height);
    return best;
  }
  int height() const { return *std::max_element(_filled.begin(), _filled.end()); }

 private:
  std::vector<int> _filled;
};

// A list shows the portraits of many figures at once, and must not need the sheet of each for that.
bool standsAlone(const Picture& picture) {
  const int width = picture.image.width(), height = picture.image.height();
  const bool isLarge =
      std::max(width, height) + 2 * PADDING > LARGEST_SHARED || width * height > LARGEST_SHARED * LARGEST_SHARED / 2;
  return picture.repeats || isLarge || picture.name == "portrait";
}

int wholeSteps(int length) {
  return (length + STEP - 1) / STEP * STEP;
}

Sheet alone(const Picture& picture) {
  if (picture.repeats) return {picture.image, {{&picture, 0, 0}}};
  constexpr int padding = PADDING;
  Sheet sheet{Image(wholeSteps(picture.image.width() + 2 * padding), wholeSteps(picture.image.height() + 2 * padding)),
              {{&picture, padding, padding}}};
  sheet.image.paste(picture.image, padding, padding, padding);
  return sheet;
}

// Finds places in a sheet of this width; what finds none stays in the list.
std::pair<std::vector<Sheet::Place>, int> fill(Pictures& pictures, int width) {
  Columns columns(width);
  std::vector<Sheet::Place> places;
  Pictures left;
  for (const Picture* picture : pictures) {
    const auto box = columns.take(picture->image.width() + 2 * PADDING, picture->image.height() + 2 * PADDING, width);
    if (box) {
      places.push_back({picture, box->x + PADDING, box->y + PADDING});
    } else {
      left.push_back(picture);
    }
  }
  pictures = std::move(left);
  return {places, columns.height()};
}

// The smallest square that holds them all, or a full sheet.
Sheet fillNext(Pictures& pictures) {
  for (int width = 128;; width += 128) {
    Pictures left = pictures;
    auto [places, height] = fill(left, width);
    if (!left.empty() && width < LARGEST_SHARED) continue;
    pictures = std::move(left);
    Sheet sheet{Image(width, wholeSteps(height)), std::move(places)};
    for (const auto& [picture, x, y] : sheet.places) sheet.image.paste(picture->image, x, y, PADDING);
    return sheet;
  }
}
}

std::vector<Sheet> pack(const std::vector<Picture>& pictures) {
  std::vector<Sheet> sheets;
  Pictures small;
  for (const Picture& picture : pictures) {
    const int padding = picture.repeats ? 0 : 2 * PADDING;
    if (std::max(picture.image.width(), picture.image.height()) + padding > LARGEST)
      throw std::runtime_error(picture.source + ": " + picture.name + " is larger than a sheet of " +
                               std::to_string(LARGEST) + " pixels");
    if (standsAlone(picture))
      sheets.push_back(alone(picture));
    else
      small.push_back(&picture);
  }
  std::stable_sort(small.begin(), small.end(), [](auto* a, auto* b) { return a->image.height() > b->image.height(); });
  while (!small.empty()) sheets.push_back(fillNext(small));
  for (Sheet& sheet : sheets) sheet.image.spreadColours();
  return sheets;
}
