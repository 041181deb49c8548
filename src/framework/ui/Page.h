#pragma once

#include "engine/drawing/Graphic.h"

// A screen that is a place of its own. When one page follows another, the upper of the two fades over the lower one: in
// when it comes, out when it goes. Nobody waits for that. The page that comes can be pressed at once, and the one that
// goes is gone; it is only seen for a moment longer.
class Page final : public engine::Group {
  DESCRIBED(Page)

  // Whether a page that has closed is still seen over this part of the interface.
  static bool isLeavingOver(const engine::Object& part);

  void onEnabled() override;
  void onDisabled() override;

 private:
  bool CoversNewcomer() const;
  bool IsUppermost() const;
  bool IsCovered() const;

  std::uint64_t openedIn = 0;  // the number of the frame
};
