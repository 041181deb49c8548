/*
 * Builds the shop's page from the tables and keeps its tabs and scroll position in step. Show
 * finds the purchase manager, fills the lists through RefreshUI and then moves to a section. A
 * pressed tab marks itself and starts a tween of the page, while scrolling by hand marks the tab
 * of the section in view. The scroll view is switched off during a tween, which is how the two are
 * told apart. Both record the section in idxTab, where the shop opens again.
 */
#include "screens/shop/UiShop.h"

#include "data/DataManager.h"
#include "engine/At.h"
#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/interface/Layout.h"
#include "engine/interface/Scroll.h"
#include "framework/audio/AudioManager.h"
#include "framework/MasterHelper.h"
#include "framework/SortCtrl.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/UIManager.h"
#include "progression/TutorialManager.h"
#include "screens/chests/ChestItemShop.h"
#include "screens/packs/PackEvolution.h"
#include "screens/shop/PackGoldUi.h"
#include "screens/shop/ShopPackUi.h"
#include "screens/shop/TabGacha.h"
#include "sdk/analytics/LogBuyPack.h"
#include "sdk/analytics/LogEvent.h"
#include "widgets/ButtonSprite.h"
#include "widgets/shell/UiTutorial.h"

DESCRIBE(UiShop, UIBase, leftBtn, btnSprite, contents, scrollRect, verticalContent, notiGacha, notiGoldGem, tabGacha,
         tabChest, holdPack, holdGem, holdGold, holdMiscItem, packEvoPf, packPf, packGemPf, packGoldPf, PackMiscItemPf)

namespace {

const DB_ShopSO& wares() {
  return *DataManager::Instance()->dbShop;
}

bool isTut(ETutorialStep step) {
  return TutorialManager::Instance()->IsTut(step);
}

bool isTutorialInShop() {
  return isTut(ETutorialStep::FirstTankDraw) || isTut(ETutorialStep::FreeDraw);
}

}

void UiShop::Setup() {
  constexpr std::array Names{"tab_gacha", "tab_pack", "tab_gold_gem", "tab_chest"};
  UIBase::Setup();
  for (int i = 0; i < engine::countOf(leftBtn); ++i) {
    // Names must keep the order of leftBtn, since one index serves both.
    BindClick(
        engine::at(leftBtn, i), this, [this, i] { OnClickBtn(i); }, LogEvent::ClickBtnInUiShop(engine::at(Names, i)));
  }
  tabGacha->Setup();
  scrollRect->moved.add(this, [this] {
    if (scrollRect->enabled()) MarkTab(SectionInView());  // or a tab moves the page
  });
}

void UiShop::Show(std::function<void()> onHideDone) {
  constexpr float HandAfter = 0.5f;  // seconds
  iapManager = AbsIAPManager::Find();
  // Leaves before RefreshUI, which uses the manager without testing it.
  if (!iapManager) return Hide();
  UIBase::Show(std::move(onHideDone));
  // The lists come before the move, because its target is summed from the sizes of the sections.
  RefreshUI();
  // Both steps of the tutorial begin at the top, wherever the shop was left.
  OnClickBtn(isTutorialInShop() ? Gacha : idxTab);
  // Both tutorial hands are set up after OnClickBtn, because that call removes a tutorial overlay
  // that is up.
  tabGacha->ShowTutorial();
  if (!isTut(ETutorialStep::FirstTankDraw)) return;
  auto& chests = *leftBtn.at(Chests)->object().get<engine::Frame>();
  UIManager::Instance()->ShowUI<UiTutorial>(UIName::Tutorial)->SetupTouch(chests, -1, HandAfter);
}

bool UiShop::HasNoti() const {
  return TabChest::HasNoti() || tabGacha->HasNoti();
}

// ---- The lists

void UiShop::RefreshUI() {
  AudioManager::Instance()->PlayMusicBgUI();
  InitPackEvolution();
  InitializedPack();
  InitGoldGemPack();
  InitMiscItemPack();
  tabChest->ReInit();
  tabGacha->ReInit();
  notiGoldGem->setActive(DataManager::Instance()->HasNotiShopGoldGem());
  notiGacha->setActive(tabGacha->HasNoti());
}

// These entries destroy themselves when they are bought or their time is over. They stand before all other packs.
void UiShop::InitPackEvolution() {
  // Drops the references to entries that are gone, so that only living ones are used again.
  std::erase(listPackEvo, nullptr);
  const auto& windows = iapManager->GetDataEvolutionPack()->listPackActive;
  MasterHelper::InitListObj(windows.size(), packEvoPf, listPackEvo, holdPack, [&](PackEvolution& entry, std::size_t i) {
    if (!iapManager->CheckActivePackEvo(*windows[i])) return entry.object().hide();
    // Ordinary packs share this holder, so entry i is put at place i to stay ahead of them.
    entry.object().setSiblingIndex(i);
    entry.Show();
    entry.Initialized(PackType::EvolutionPack, LogBuyPack::Shop);
    // Initialized may have ended the entry, which must not be touched then.
    if (entry.alive()) entry.Init(windows[i]->typeEvo);
  });
}

void UiShop::InitializedPack() {
  // A copy, so that sorting leaves the table's own order alone.
  std::vector<DB_ShopPack> rows = wares().dataPack;
  SortCtrl::Sort(rows, [this](const DB_ShopPack& x, const DB_ShopPack& y) {
    return !iapManager->IsMaxPurchase(x.type) || iapManager->IsMaxPurchase(y.type);
  });
  // An entry takes only the type from its row, so the sorted copy may vanish when this method
  // returns.
  MasterHelper::InitListObj(rows.size(), packPf, listPack, holdPack,
                            [&](ShopPackUi& entry, std::size_t i) { entry.Init(rows[i], LogBuyPack::Shop); });
}

void UiShop::InitGoldGemPack() {
  MasterHelper::InitListObj(wares().dataGem.size(), packGemPf, listGem, holdGem,
                            [](PackGemUi& entry, std::size_t i) { entry.Init(wares().dataGem[i], LogBuyPack::Shop); });
  // Gold entries keep the address of their row, so they are given the table's own rows and not a
  // copy. The same holds for the other items below.
  MasterHelper::InitListObj(wares().dataGold.size(), packGoldPf, listGold, holdGold,
                            [](PackGoldUi& entry, std::size_t i) { entry.Init(wares().dataGold[i]); });
}

void UiShop::InitMiscItemPack() {
  MasterHelper::InitListObj(wares().dataItem.size(), PackMiscItemPf, listMiscItem, holdMiscItem,
                            [](PackItemUi& entry, std::size_t i) { entry.Init(wares().dataItem[i]); });
}

// ---- The tabs

// The tutorial has chosen the section already. In another one its overlay would block the screen and point at nothing.
void UiShop::SelectTab(int idx) {
  if (isTutorialInShop()) return;
  // Only the first selection from outside waits, so that the section sizes which TopOf adds up can
  // settle. Later ones move at once.
  if (std::exchange(isInitVertical, true)) return OnClickBtn(idx);
  start(SelectTabLater(idx));
}

engine::Routine UiShop::SelectTabLater(int idx) {
  constexpr float Settled = 0.2f;  // seconds
  co_await engine::Seconds(Settled);
  OnClickBtn(idx);
}

void UiShop::OnClickBtn(int idx) {
  // The tab is marked before the move starts, because OnMoveDone reads idxTab to see where the
  // page has arrived.
  MarkTab(idx);
  // The hand lets go of the tab while the page moves, or a hasty player would start the move again and again.
  if (const auto overlay = UIManager::Instance()->GetUiActive<UiTutorial>(UIName::Tutorial)) overlay->RemoveTutorial();
  MoveTab(idx);
}

void UiShop::MarkTab(int idx) {
  idxTab = idx;
  for (int i = 0; i < engine::countOf(leftBtn); ++i) {
    SetButtonSprite(engine::at(leftBtn, i), btnSprite, i != idx);
  }
}

// The padding, then the height and spacing of each section before this one. With padding 20,
// spacing 10 and heights 300 and 500, section 1 begins at 330 and section 2 at 840.
float UiShop::TopOf(int section) const {
  float top = verticalContent->padding.max.y;
  for (int i = 0; i < section; ++i) top += engine::at(contents, i)->size().y + verticalContent->spacing;
  return top;
}

int UiShop::SectionInView() const {
  // The section that holds the middle of the view counts, searched from the last one upwards. With
  // tops at 20, 330 and 840, an offset of 400 in a view 600 high gives a middle of 700, hence
  // section 1. Above the first top it is still section 0.
  const float middle = scrollRect->offset().y + engine::Frame::of(scrollRect->object())->size().y / 2;
  int section = engine::countOf(contents) - 1;
  while (section > 0 && TopOf(section) > middle) --section;
  return section;
}

void UiShop::MoveTab(int idx) {
  // A section near the end may be too short to reach the top of the view, so the target stops at
  // the furthest offset: a top of 840 with a limit of 700 scrolls to 700.
  MoveVertivalGroup(std::min(TopOf(std::min(idx, engine::countOf(contents) - 1)), scrollRect->furthest().y));
}

void UiShop::MoveVertivalGroup(float target) {
  constexpr float Moving = 0.5f;  // seconds
  KillMove();
  // Must follow KillMove, which switches scrolling on. While it is off, the moved handler ignores
  // the tween's own steps and the chosen tab stays marked.
  scrollRect->switchOn(false);
  tw_move = engine::tween::value(*this, scrollRect->offset().y, target, Moving,
                                 [this](float y) { scrollRect->setOffset({0, y}); });
  tw_move.onComplete([this] { OnMoveDone(); });
}

void UiShop::OnMoveDone() {
  scrollRect->switchOn(true);
  // The tutorial goes on only if the shop is still enabled and the page was sent to the chests.
  if (enabled() && idxTab == Chests && isTut(ETutorialStep::FirstTankDraw)) tabChest->SetupTut3();
}

void UiShop::KillMove() {
  tw_move.stop();
  // Without this a move that is stopped halfway could leave the page locked.
  scrollRect->switchOn(true);
}
