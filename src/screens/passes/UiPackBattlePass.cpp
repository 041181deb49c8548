/*
 * Switches between tabs whose pages are instantiated on first use and then kept under the tab's
 * index. Show opens tab 0, through the same OnClickBtn that serves the clicks.
 */
#include "screens/passes/UiPackBattlePass.h"

#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "framework/ui/BindClick.h"
#include "widgets/ButtonSprite.h"

DESCRIBE(GroupPackBattlePass, void, path, btn)
DESCRIBE(UiPackBattlePass, UIBase, groupPacks, holdPack, spBtn)

void UiPackBattlePass::Setup() {
  UIBase::Setup();
  for (std::size_t i = 0; i < groupPacks.size(); ++i) BindClick(groupPacks[i].btn, this, [this, i] { OnClickBtn(i); });
}

void UiPackBattlePass::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  OnClickBtn(0);
}

// The page is filled every time, since the player may have come further while the screen was closed.
void UiPackBattlePass::OnClickBtn(std::size_t idx) {
  for (std::size_t i = 0; i < groupPacks.size(); ++i) {
    SetButtonSprite(groupPacks[i].btn, spBtn, i == idx);
  }
  // For a new index this inserts an empty entry, and through the reference the next line stores
  // the page in the map.
  auto& page = dicCachePack[idx];
  if (!page) page = engine::instantiate<UIBase>(engine::Template::load(groupPacks.at(idx).path), holdPack.get());
  if (curPack && curPack != page) curPack->Hide();
  curPack = page;
  curPack->Show();
}
