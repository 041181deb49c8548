#pragma once

#include <functional>
#include <map>

#include "engine/interface/Scroll.h"

namespace engine {

// A long list that has only as many rows as can be seen. It stands beside its Scroll and asks for row i when that comes
// into view:
//
//   list->show(count, [this](Object& row, int i) { row.get<GuildRow>()->init(guilds[i]); });
class ReusedList final : public Component {
  DESCRIBED(ReusedList)

  Ref<Object> row;  // the original, which it hides
  Vec2 spacing;
  Margin padding;
  int columns = 1;  // or rows, when it scrolls sideways

  using Fill = std::function<void(Object& row, int index)>;
  // Begins again at the first row.
  void show(int count, Fill fill);
  // Fills the rows in view once more, and keeps the place.
  void refresh();
  void refresh(int count);
  void showRow(int index);  // scrolls to it
  int count() const { return count_; }
  // The row's object while it is in view.
  Ref<Object> at(int index) const;

  // Set by an owner who makes and takes back the rows himself.
  std::function<Ref<Object>(int index)> get;
  std::function<void(Object& row)> giveBack;

  void onStarted() override;
  void onAfterFrame() override { update(); }

 private:
  Scroll& scroll() const;
  Frame& content() const;
  bool sideways() const { return scroll().horizontal; }
  Vec2 step() const;  // from one row to the next
  Vec2 corner(int index) const;
  void update();
  void put(Object& object, int index);
  void drop(Object& object);

  Fill fill_;
  int count_ = 0;
  std::map<int, Ref<Object>> shown_;
  std::vector<Ref<Object>> spare_;
};

}
