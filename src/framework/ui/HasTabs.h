#pragma once

// A screen that can be opened at one of its sections.
class HasTabs {
 public:
  virtual ~HasTabs() = default;
  virtual void SelectTab(int index) = 0;
};
