/*
 * Declares the shop page, which joins tab buttons, page sections and lists of entries. Buttons and
 * sections are both indexed by Shop::Section, and idxTab uses the same numbering. Each list is
 * filled from one hidden original into a holder, and is kept between refreshes so that its entries
 * can be used again.
 */
#pragma once

#include "engine/animation/Tween.h"
#include "framework/ui/HasTabs.h"
#include "framework/ui/UIBase.h"
#include "widgets/Shop.h"

namespace engine {
class Column;
class Scroll;
}
class AbsIAPManager;
class PackEvolution;
class PackGemUi;
class PackGoldUi;
class PackItemUi;
class ShopPackUi;
class TabChest;
class TabGacha;

// The shop: one long page of four sections, and a tab for each that scrolls there.
class UiShop : public UIBase, public HasTabs {
  DESCRIBED(UiShop)

  using enum Shop::Section;

  std::vector<engine::Ref<engine::Button>> leftBtn;  // by section
  std::vector<std::string> btnSprite;                // the chosen tab, and the others
  std::vector<engine::Ref<engine::Frame>> contents;  // by section
  engine::Ref<engine::Scroll> scrollRect;
  engine::Ref<engine::Column> verticalContent;
  engine::Ref<engine::Object> notiGacha, notiGoldGem;

  engine::Ref<TabGacha> tabGacha;
  engine::Ref<TabChest> tabChest;
  // Evolution packs and ordinary packs both stand in holdPack.
  engine::Ref<engine::Object> holdPack, holdGem, holdGold, holdMiscItem;
  // Originals, hidden.
  engine::Ref<PackEvolution> packEvoPf;
  engine::Ref<ShopPackUi> packPf;
  engine::Ref<PackGemUi> packGemPf;
  engine::Ref<PackGoldUi> packGoldPf;
  engine::Ref<PackItemUi> PackMiscItemPf;

  void Setup() override;
  void Show(std::function<void()> onHideDone = {}) override;
  // Needs the manager that Show looks up, so it must not run before the first successful Show.
  void RefreshUI() override;
  void SelectTab(int idx) override;
  bool HasNoti() const;
  void InitGoldGemPack();
  void InitMiscItemPack();
  // Stops a running move and gives scrolling back to the player.
  void KillMove();

 private:
  void InitPackEvolution();
  void InitializedPack();
  void OnClickBtn(int idx);
  void MarkTab(int idx);
  float TopOf(int section) const;
  int SectionInView() const;
  void MoveTab(int idx);
  void MoveVertivalGroup(float target);
  void OnMoveDone();
  engine::Routine SelectTabLater(int idx);

  // Looked up anew at each Show.
  engine::Ref<AbsIAPManager> iapManager;
  // Survives closing, so the shop reopens at the section where it was left, unless the tutorial
  // wants the top.
  int idxTab = Gacha;
  bool isInitVertical = false;  // a tab has been selected from outside before
  // One move at a time: a new one stops the one before.
  engine::Tween tw_move;
  // Entries here can vanish by themselves, so null references are removed before each refill.
  std::vector<engine::Ref<PackEvolution>> listPackEvo;
  std::vector<engine::Ref<ShopPackUi>> listPack;
  std::vector<engine::Ref<PackGemUi>> listGem;
  std::vector<engine::Ref<PackGoldUi>> listGold;
  std::vector<engine::Ref<PackItemUi>> listMiscItem;
};
