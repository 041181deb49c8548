/*
 * Decides whether the uppermost screen needs another picture, and examines the texts of a screen
 * whose picture is taken. missingPicture builds the file's name from the screen and a number drawn
 * from the names of its parts; hang saves to the path it is given and lists the labels that are
 * hard to read. Both work in the folder options.gallery.
 */
#include "monkey/Gallery.h"

#include <set>

#include "driver/Driver.h"
#include "engine/drawing/Display.h"
#include "engine/interface/Frame.h"
#include "engine/interface/Label.h"
#include "framework/ui/UIManager.h"
#include "monkey/Run.h"

using namespace engine;
namespace fs = std::filesystem;

namespace {

// Pages and dialogues stand near the top of a screen's tree, and rows and badges deep down.
void collectParts(const Object& object, int depth, std::set<std::string>& names) {
  for (const Object* child : object.children()) {
    // A hidden part is left out with all that is below it, so turning a page changes the look.
    if (!child->active()) continue;
    names.insert(child->name);
    if (depth > 1) collectParts(*child, depth - 1, names);
  }
}

std::size_t lookOf(const UIBase& screen) {
  // The set sorts and drops duplicates: five rows of one name count once, in whatever order they
  // stand.
  std::set<std::string> names;
  collectParts(screen.object(), 2, names);
  std::string all;
  for (const std::string& name : names) all += name;
  // Looks that fall on the same number count as one.
  return std::hash<std::string>()(all) % 10'000;
}

bool spills(const Label& label) {
  constexpr float Outline = 6;  // units
  // At font size 40 the height may exceed the frame by 8 units; at 20 this gives 4, and the
  // outline's 6 hold.
  const float accentsAndTails = 0.2f * static_cast<float>(label.fontSize());
  const Vec2 over = label.textRect().size() - Frame::of(label.object())->rect().size();
  return !label.text().empty() && (over.x > Outline || over.y > std::max(Outline, accentsAndTails));
}

// On a phone with 6 inches from corner to corner.
float millimetres(float pixels) {
  // At 1280x720 the diagonal is about 1469 pixels, so 20 pixels make 2.08 mm and 19 make 1.97.
  return pixels / Display::size().length() * 152.4f;
}

}

std::optional<fs::path> gallery::missingPicture() {
  constexpr int MostLooks = 5;
  const auto screens = UIManager::Instance();
  const auto screen = screens ? screens->GetLastUiActive() : nullptr;
  if (!screen) return {};
  // The dash keeps out pictures of another screen whose name merely begins with this one.
  const std::string name = std::string(nameOf(screen->uiName)) + "-";
  const fs::path picture = options.gallery / (name + std::to_string(lookOf(*screen)) + ".png");
  const auto isOfScreen = [&](const auto& file) { return file.path().filename().string().starts_with(name); };
  const auto looks = std::ranges::count_if(fs::directory_iterator(options.gallery), isOfScreen);
  return looks < MostLooks && !fs::exists(picture) ? std::optional(picture) : std::nullopt;
}

void gallery::hang(const Driver& driver, const fs::path& picture) {
  driver.save(picture);
  constexpr float Readable = 2;  // millimetres
  for (const Label* label : UIManager::Instance()->GetLastUiActive()->object().allBelow<Label>()) {
    const float height = millimetres(label->drawnFontSize());
    const bool isSmall = height > 0 && height < Readable;
    if (!isSmall && !spills(*label)) continue;
    const Object& object = label->object();
    // A label that is both small and spilling is listed with its height alone.
    append(options.gallery / "texts",
           format("{0} {1}/{2} {3}: {4}", picture.stem().string(), object.parent()->name, object.name,
                  isSmall ? format("{0} mm", height) : "spills", label->plainText()));
  }
}
