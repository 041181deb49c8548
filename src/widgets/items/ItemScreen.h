#pragma once

struct DataItem;

// The screen that an item cell opens: it shows one of the player's items in full.
class ItemScreen {
 public:
  virtual ~ItemScreen() = default;
  virtual void Init(const DataItem& item) = 0;
};
