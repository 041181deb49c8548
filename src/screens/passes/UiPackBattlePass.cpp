#include "screens/passes/UiPackBattlePass.h"

#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "framework/NotiEventDispatcher.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/UIExtention.h"
#include "framework/ui/UIManager.h"

DESCRIBE(GroupPackBattlePass, void, path, btn, noti)
DESCRIBE(UiPackBattlePass, UIBase, groupPacks, holdPack, spBtn)
DESCRIBE(BtnPackBattlePass, engine::Component, btn, noti)

namespace {

constexpr std::array Dots{ENotiEvent::Noti_BattlePass1, ENotiEvent::Noti_BattlePass2};  // by tab

bool waits(ENotiEvent dot) {
  return NotiEventDispatcher::Instance().GetResult(dot);
}

}

void UiPackBattlePass::Setup() {
  UIBase::Setup();
  for (std::size_t i = 0; i < groupPacks.size(); ++i) BindClick(groupPacks[i].btn, this, [this, i] { OnClickBtn(i); });
  for (const ENotiEvent dot : Dots)
    NotiEventDispatcher::Instance().RegisterListener(dot, this, &UiPackBattlePass::OnHasNoti);
}

void UiPackBattlePass::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  OnHasNoti(true);
  OnClickBtn(0);
}

void UiPackBattlePass::OnHasNoti(bool) {
  for (std::size_t i = 0; i < Dots.size(); ++i) groupPacks.at(i).noti->setActive(waits(Dots[i]));
}

// The page is filled every time, since the player may have come further while the screen was closed.
void UiPackBattlePass::OnClickBtn(std::size_t idx) {
  for (std::size_t i = 0; i < groupPacks.size(); ++i) {
    UIExtention::SetSprite(groupPacks[i].btn->object().get<engine::Image>(), spBtn.at(i == idx));
  }
  auto& page = dicCachePack[idx];
  if (!page) page = engine::instantiate<UIBase>(engine::Template::load(groupPacks.at(idx).path), holdPack.get());
  if (curPack && curPack != page) curPack->Hide();
  curPack = page;
  curPack->Show();
}

void BtnPackBattlePass::onStarted() {
  BindClick(btn, this, [] { UIManager::Instance()->ShowUI(UIName::PackBattlePass); });
  for (const ENotiEvent dot : Dots)
    NotiEventDispatcher::Instance().RegisterListener(dot, this, &BtnPackBattlePass::OnHasNoti);
  OnHasNoti(true);
}

// Home comes back after every battle, which may have finished a chapter.
void BtnPackBattlePass::onEnabled() {
  for (const ENotiEvent dot : Dots) NotiEventDispatcher::Instance().PostEventNoti(dot);
}

void BtnPackBattlePass::OnHasNoti(bool) {
  noti->setActive(std::ranges::any_of(Dots, waits));
}
