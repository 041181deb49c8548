#pragma once

#include <map>

#include "battle/drops/IDropResourceUI.h"
#include "framework/ui/UIBase.h"

class DropObjUi;

// A battle's display that can count what the player collects. It opens with no counter.
class UIWithLoot : public UIBase, public IDropResourceUI {
  DESCRIBED(UIWithLoot)

  engine::Ref<DropObjUi> dropPf;  // the counters are copies of it
  engine::Ref<engine::Object> holdDropRes;

  void Setup() override;
  void Show(std::function<void()> onHideDone = {}) override;
  bool StandsAlone() const override { return true; }  // the foes would fire on behind a gift

  engine::Ref<engine::Object> CounterOf(const std::string& key) const override;
  void InitDropRes(const std::vector<DataTypeResource>& data) override;
  void UpdateTextDrop(const std::string& key, int value) override;

 private:
  std::map<std::string, engine::Ref<DropObjUi>> dicDropRes;
};
