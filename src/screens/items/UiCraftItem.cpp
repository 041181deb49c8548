/*
 * Runs the crafting screen: the player fills an anvil from a list of spare items, then crafts that
 * selection or everything at once. ReadItems starts each round by solving what can be crafted into
 * arrayCheck, emptying listItemSelect and refilling the list. Clicks on cells and on the anvil
 * both end in onClickItem, which changes the selection and redraws from it. After a craft the
 * screen is read anew first, and then the result page plays, followed by the refund.
 */
#include "screens/items/UiCraftItem.h"

#include "data/packs/AbsIAPManager.h"
#include "data/Receipt.h"
#include "engine/At.h"
#include "engine/drawing/Particles.h"
#include "engine/interface/Button.h"
#include "framework/audio/AudioManager.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/UIManager.h"
#include "screens/items/HoldCraftStats.h"
#include "screens/items/ItemCraftUi.h"
#include "screens/items/TabItemCraftAll.h"
#include "screens/items/UiCraftItemAction.h"
#include "sdk/analytics/LogBuyPack.h"
#include "widgets/ButtonSprite.h"
#include "widgets/items/ItemShelf.h"
#include "widgets/items/ItemUi.h"

DESCRIBE(GroupItemCraft, void, btn, itemPreview, holdItem)
DESCRIBE(GroupFxCraft, void, hold, fx)
DESCRIBE(UiCraftItem, UIBase, tabItemCraft, groupItemUp, groupItemMain, groupItemCraft1, groupItemCraft2, holdStats,
         objHint, btnCraft, btnAutoCraft, btnInfor, spBtnCraft, spBtnAutoCraft, fxMain, fxSub, fxPreview,
         uiCraftItemAction, tabCraftItemInfor, tabItemCraftAll)

namespace {

// The craft rule for an item, found by its rarity and star. It says how many items the craft takes
// and whether the chain ends here.
const DB_StatsItemRarity& stepOf(const DataItem& item) {
  const DB_Item& db = ItemManager::Instance()->GetDbItem(item.type);
  return ItemManager::Instance()->dbCraftItem->GetConditionCheckCraftItem(db.rarity, db.star);
}

// Passed to ShowRefund after a single craft, and does nothing if there is no pack manager.
void offerPack() {
  if (const auto packs = AbsIAPManager::Find())
    packs->ShowPopupPromo(PackType::SupperSale2, LogBuyPack::CraftItemDone, false);
}

}

void GroupItemCraft::Show(const DataItem* item) const {
  // A null item empties the place: the preview is hidden and keeps its old content.
  itemPreview->object().setActive(item);
  if (item) itemPreview->InitItem(*item);
}

void UiCraftItem::Setup() {
  UIBase::Setup();
  tabItemCraft->fillCell = std::bind_front(&UiCraftItem::FillCell, this);
  BindClick(btnCraft, this, &UiCraftItem::OnClickCraft);
  BindClick(btnAutoCraft, this, &UiCraftItem::OnClickAutoCraft);
  BindClick(btnInfor, this, [this] { tabCraftItemInfor->Show(); });
  for (std::size_t place = 0; const GroupItemCraft* group : {&groupItemMain, &groupItemCraft1, &groupItemCraft2}) {
    // Each button keeps its place by value, 0 to 2, and looks up the item when pressed, as the
    // selection changes after Setup.
    BindClick(group->btn, this, [this, place = place++] { onClickItem(listItemSelect.at(place)); });
  }
}

void UiCraftItem::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  // Counts crafts of this visit only, so that Hide redraws the other screens just when something
  // was made.
  hasCraftItem = false;
  uiCraftItemAction->object().hide();
  tabCraftItemInfor->object().hide();
  tabItemCraftAll->object().hide();
  ReadItems();
}

void UiCraftItem::Hide(bool hasShowOutAnim) {
  UIBase::Hide(hasShowOutAnim);
  if (hasCraftItem) UIManager::Instance()->RefreshUI();
}

// ---- What is seen

// Begins with an empty anvil and the player's spare items as they are now.
void UiCraftItem::ReadItems() {
  // Has to come first: the sorting, the locks on the cells and the auto craft button all read
  // arrayCheck. The selection is emptied before the list is filled, because FillCell looks at it
  // too.
  InitSolve();
  listItemSelect = {};
  ShowSelection();
  tabItemCraft->InitScrollItem(SortItem(), ItemShelf::AllItems);
  SetStateBtn(true);
}

void UiCraftItem::InitSolve() {
  const auto manager = ItemManager::Instance();
  // Sorted before the solve, so that arrayCheck is built from the list in its final order.
  manager->SortDataItem();
  arrayCheck = manager->GetArrayCheckCraftItem(manager->ListItemOwn);
}

// The spare items, those that can be crafted first.
std::vector<DataItemRef> UiCraftItem::SortItem() const {
  // Works on a copy, so the craft order doesn't disturb the player's own list.
  std::vector<DataItemRef> items = ItemManager::Instance()->ListItemOwn;
  ItemManager::Instance()->SortItemCraft(items, arrayCheck);
  return items;
}

bool UiCraftItem::CheckAutoCraft() const {
  return !ItemManager::Instance()->GetAllItemCraft(arrayCheck).empty();
}

void UiCraftItem::SetStateBtn(bool checkAutoCraft) {
  SetButtonSprite(btnCraft, spBtnCraft, IsFull());
  // Skipped on a mere change of selection, which leaves arrayCheck and so the answer as they were.
  if (checkAutoCraft) SetButtonSprite(btnAutoCraft, spBtnAutoCraft, CheckAutoCraft());
}

void UiCraftItem::FillCell(engine::Object& object, const DataItemRef& item) {
  ItemCraftUi& cell = *object.get<ItemCraftUi>();
  // With an empty anvil a cell is open if its item can start a craft, otherwise if it can join the
  // main one. A locked cell can still be pressed; Select then turns it down.
  const bool isOpen = listItemSelect[Main] ? CanJoin(item) : ItemManager::Instance()->CanCraft(arrayCheck, *item);
  cell.item = item;
  cell.visual->InitItem(*item);
  cell.objLockCraft->setActive(!isOpen);
  cell.objTick->setActive(IsSelected(item));
  // Cells are reused for other items, so the click is bound the first time only. It reads
  // cell.item at the press and thus follows whatever the cell shows by then.
  if (std::exchange(cell.IsSetupBtnSelect, true)) return;
  BindClick(cell.btnSelect, this, [this, &cell] { onClickItem(cell.item); });
}

void UiCraftItem::ShowSelection() {
  const DataItemRef& main = listItemSelect[Main];
  groupItemMain.Show(main.get());
  groupItemCraft1.Show(listItemSelect[1].get());
  groupItemCraft2.Show(listItemSelect[2].get());
  // The third place appears for a craft of three. With two items, or with an empty anvil where
  // MaxSelect is 0, it is hidden.
  groupItemCraft2.holdItem->setActive(MaxSelect() == MostItems);
  holdStats->object().setActive(main != nullptr);
  objHint->setActive(!main);
  // Both effects end with each change of selection, so PlayFx must be called after this method.
  fxMain.hold->hide();
  fxSub.hold->hide();
  SetStateBtn(false);
  // The result place is cleared, and there is nothing to compare without a main item.
  if (!main) return groupItemUp.Show(nullptr);

  const DataItem result = ItemManager::Instance()->GetResultCraft(*main);
  groupItemUp.Show(&result);
  holdStats->initStats(*main, result);
}

void UiCraftItem::PlayFx(const GroupFxCraft& group, bool isLooping) const {
  group.hold->show();
  for (const auto& particles : group.fx) {
    particles->loops = isLooping;
    particles->restart();
  }
  fxPreview->restart();
}

// ---- Choosing

std::vector<DataItemRef> UiCraftItem::Selected() const {
  std::vector<DataItemRef> items(listItemSelect.begin(), listItemSelect.end());
  // Empty places are dropped and the order is kept, so the main item comes first, as
  // UiCraftItemAction::Init expects.
  std::erase(items, nullptr);
  return items;
}

int UiCraftItem::MaxSelect() const {
  return listItemSelect[Main] ? stepOf(*listItemSelect[Main]).require : 0;
}

bool UiCraftItem::IsFull() const {
  // The test for a main item matters: without one, 0 selected would equal a MaxSelect of 0 and
  // pass as full.
  return listItemSelect[Main] && engine::countOf(Selected()) == MaxSelect();
}

// An item that lies on the anvil leaves it, and the main one takes all others along.
void UiCraftItem::onClickItem(DataItemRef item) {
  // The item is held by value, because the lines below clear the very places it may have come
  // from. Items at the end of the chain are ignored.
  if (!item || stepOf(*item).IsMax) return;
  if (!IsSelected(item)) return Select(item);
  // No place may stay filled without a main item, since the rest of the screen judges the others
  // by it.
  if (item == listItemSelect[Main]) listItemSelect = {};
  std::ranges::replace(listItemSelect, item, nullptr);
  ShowSelection();
  tabItemCraft->RefreshCells();
}

void UiCraftItem::Select(const DataItemRef& item) {
  const bool isMain = !listItemSelect[Main];
  if (isMain) {
    const auto manager = ItemManager::Instance();
    bool canCraft = false;
    // The main item fixes who can join, and the list stays in use until another main item is
    // chosen.
    ListItemCraft = manager->GetListCraftItem(arrayCheck, manager->GetDbItem(item->type), canCraft);
  }
  // The main item has to be in its own list too; if it isn't, the anvil stays empty. Past this
  // line the first free place is taken, which is Main on an empty anvil and otherwise any gap left
  // by a removed item.
  if (IsFull() || !CanJoin(item)) return;
  *std::ranges::find(listItemSelect, nullptr) = item;
  ShowSelection();
  tabItemCraft->RefreshCells();
  // For a craft of three, the first item plays fxMain once, the second plays fxSub once, and the
  // third sets both looping.
  if (isMain || IsFull()) PlayFx(fxMain, IsFull());
  if (!isMain) PlayFx(fxSub, IsFull());
}

// ---- Crafting. The items have changed before any show begins.

void UiCraftItem::OnClickCraft() {
  // Copied now, because ReadItems empties the anvil while the show still needs the used items.
  const std::vector<DataItemRef> used = Selected();
  const ItemManager::Crafted crafted = ItemManager::Instance()->CraftItem(used);
  // An empty result leaves the selection as it is.
  if (crafted.items.empty()) return;
  hasCraftItem = true;
  ReadItems();
  AudioManager::Instance()->PlaySFX(EAudioClip::showItemCraft);
  // Init comes before Show, which reads from the cells how many items take part.
  uiCraftItemAction->Init(used, *crafted.items.front());
  uiCraftItemAction->Show([refund = crafted.refund] { ShowRefund(refund, offerPack); });
}

void UiCraftItem::OnClickAutoCraft() {
  // While the result of an earlier craft is on screen, a press does nothing.
  if (uiCraftItemAction->object().active() || tabItemCraftAll->object().active()) return;
  const ItemManager::Crafted crafted = ItemManager::Instance()->CraftAll();
  if (crafted.items.empty()) return;
  hasCraftItem = true;
  ReadItems();
  AudioManager::Instance()->PlaySFX(EAudioClip::btnCraft);
  tabItemCraftAll->ShowItems(crafted.items, [refund = crafted.refund] { ShowRefund(refund, [] {}); });
}

void UiCraftItem::ShowRefund(const std::vector<DataResource>& refund, std::function<void()> after) {
  // The follow-up runs in either case: at once without a refund, otherwise it is handed to the
  // popup.
  refund.empty() ? after() : Receipt{.gifts = refund}.Show(ETypeReceiveGiftt::popup, std::move(after));
}
