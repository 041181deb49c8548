/*
 * Connects the two equipment gachas of the shop with drawing, rating and their locks, and opens
 * the screen for tanks. Setup binds the handlers and belongs to the start; ReInit brings tickets,
 * milestones and locks up to date and may be repeated. Drawing and the tank screen are given
 * refreshScreens as a callback, so that the interface can be redrawn after them.
 */
#include "screens/shop/TabGacha.h"

#include "data/DataManager.h"
#include "engine/interface/Button.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/Toast.h"
#include "framework/ui/UIManager.h"
#include "progression/TutorialManager.h"
#include "screens/gacha/GachaButtons.h"
#include "screens/gacha/GachaMilestone.h"
#include "screens/gacha/UiGachaShort.h"
#include "screens/gacha/UiRateGacha.h"
#include "widgets/shell/UiTutorial.h"

DESCRIBE(ShopGacha, void, buttons, milestone, btnRate, lock)
DESCRIBE(TabGacha, engine::Component, blue, item, btnOpenGachaTankPopup)

namespace {

void refreshScreens() {
  UIManager::Instance()->RefreshUI();
}

}

void TabGacha::Setup() {
  BindClick(btnOpenGachaTankPopup, this, &TabGacha::OnClickGachaTankBtn);
  // The loop runs over copies of the blocks, whose references lead to the same controls. The
  // copies die with the loop, so the handlers below capture gacha by value and never block.
  for (const ShopGacha& block : {blue, item}) {
    const EGacha gacha = block.buttons->gacha;
    block.buttons->onPaid.add(this, [gacha](EPayment, int count) { UiGachaShort::Draw(gacha, count, refreshScreens); });
    // The lock is a button itself: pressing it names the level that opens the gacha.
    BindClick(block.lock, this, [gacha] { ShowToast("pass_level_x", Gacha(gacha).LevelToPassInShop()); });
    BindClick(block.btnRate, this,
              [] { UIManager::Instance()->ShowUI<UiRateGacha>(UIName::RateGacha)->ShowPopupRateItem(); });
  }
}

void TabGacha::OnClickGachaTankBtn() {
  UIManager::Instance()->ShowUI(UIName::Gacha, refreshScreens);
}

void TabGacha::ReInit() {
  for (const ShopGacha& block : {blue, item}) {
    block.buttons->ValidateTicket();
    block.milestone->Refresh();
    block.lock->object().setActive(Gacha(block.buttons->gacha).IsLockedInShop());
  }
}

bool TabGacha::HasNoti() const {
  // One block is enough. It must be open in the shop and have a pull within reach, by gems,
  // ticket, ad or for free, or a milestone to claim.
  return std::ranges::any_of(std::array{&blue, &item}, [](const ShopGacha* block) {
    const Gacha gacha(block->buttons->gacha);
    const bool hasGems = DataManager::Instance()->GetRes(RES_type::Gem) > gacha.Price(1);
    const bool canPull = hasGems || gacha.Tickets() > 0 || gacha.AdsLeft() > 0 || gacha.FreeLeft() > 0;
    return !gacha.IsLockedInShop() && (canPull || gacha.CanClaimMilestone());
  });
}

// Without a free pull the hand would point at nothing and lock the screen, so the step is passed over.
void TabGacha::ShowTutorial() {
  constexpr float HandAfter = 0.5f;  // seconds
  const auto tutorial = TutorialManager::Instance();
  const auto screens = UIManager::Instance();
  // The shop calls this whenever it is shown, so outside this step nothing may happen.
  if (!tutorial->IsTut(ETutorialStep::FreeDraw)) return;
  if (const Gacha gacha(EGacha::ItemBlue); gacha.IsLockedInShop() || gacha.FreeLeft() < 1) {
    tutorial->EndTut(ETutorialStep::FreeDraw);
    return screens->HideUiActive(UIName::Tutorial);
  }
  // The hand is aimed at the blue block's button, which belongs to the gacha tested above.
  auto& button = *blue.buttons->btnGachaFree->object().get<engine::Frame>();
  screens->ShowUI<UiTutorial>(UIName::Tutorial)->SetupTouch(button, -1, HandAfter);
}
