#pragma once

struct DB_SkinUnit;

// A screen that shows one tank after the other, and can be opened at any.
class HasUnits {
 public:
  virtual ~HasUnits() = default;
  virtual void GotoUnit(int index) = 0;
  virtual void ViewSkin(const DB_SkinUnit& skin) = 0;
};
