#pragma once

#include "engine/Template.h"
#include "framework/ui/UIBase.h"

struct GroupPackBattlePass {
  DESCRIBED(GroupPackBattlePass)
  std::string path;  // of the page
  engine::Ref<engine::Button> btn;
};

// The two passes, with a tab for each: first that of the chapters, then that of the days.
class UiPackBattlePass : public UIBase {
  DESCRIBED(UiPackBattlePass)

  std::vector<GroupPackBattlePass> groupPacks;
  engine::Ref<engine::Object> holdPack;
  std::vector<std::string> spBtn;  // a tab that waits, and the chosen one

  void Setup() override;
  void Show(std::function<void()> onHideDone = {}) override;

 private:
  void OnClickBtn(std::size_t idx);

  std::map<std::size_t, engine::Ref<UIBase>> dicCachePack;
  engine::Ref<UIBase> curPack;
};
