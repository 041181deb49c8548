/*
 * Plays the show of a finished craft. Init fills one moving cell per used item, prepares the panel
 * of the new item and hides it. Show then starts ActionCraft, which takes the active cells as its
 * cast, so Init must come before each Show. At the end the cells are hidden and the panel appears.
 */
#include "screens/items/UiCraftItemAction.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "framework/ui/UIExtention.h"
#include "progression/items/ItemManager.h"
#include "screens/items/HoldCraftStats.h"
#include "widgets/items/ItemUi.h"

DESCRIBE(MovingItemCraft, void, rectMove, item, animVibrate, sPos1, ePos1)
DESCRIBE(UiCraftItemAction, UIBase, itemCraft, pop2, animCurve_MoveUp, animCurve_MoveTarget, objItemUpInfor, itemUp,
         imgPos, txtItemName, holdStats)

void UiCraftItemAction::Init(const std::vector<DataItemRef>& dItemCraft, const DataItem& dItemUp) {
  for (std::size_t i = 0; i < itemCraft.size(); ++i) {
    // Cells beyond the used items are switched off, which also leaves them out of the animation.
    itemCraft[i].rectMove->object().setActive(i < dItemCraft.size());
    if (i < dItemCraft.size()) itemCraft[i].item->InitItem(*dItemCraft[i]);
  }
  const EItemPosition slot = ItemManager::Instance()->GetPos(dItemUp.type);
  objItemUpInfor->hide();
  itemUp->InitItem(dItemUp);
  UIExtention::SetText(txtItemName, DataBaseItemSO::GetPositionItemKey(slot));
  UIExtention::SetSprite(imgPos, ItemManager::Instance()->GetIconPostion(slot));
  holdStats->initStats(*dItemCraft.at(0), dItemUp);
}

void UiCraftItemAction::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  ActionCraft();
}

void UiCraftItemAction::ActionCraft() {
  constexpr float Move = 0.3f, Tremble = 0.6f, TremblePerItem = 0.2f;  // seconds
  const auto isUsed = [](const MovingItemCraft& group) { return group.rectMove->object().active(); };
  // When the items set off for pop2: two items give 0.6 + 2 * 0.2 = 1.0 seconds, three give 1.2.
  const float meeting = Tremble + TremblePerItem * static_cast<float>(std::ranges::count_if(itemCraft, isUsed));

  // An earlier run would go on moving and hiding the same cells.
  sequence.stop();
  auto show = engine::tween::sequence(*this);
  for (const MovingItemCraft& group : itemCraft) {
    if (!isUsed(group)) continue;
    group.rectMove->setPosition(group.sPos1);
    // With three items: rising until 0.3, trembling until 1.2, meeting at 1.5. The callbacks hold
    // group by reference, so itemCraft must not be resized while this plays.
    show.insert(0, engine::tween::move(*group.rectMove, group.ePos1, Move).ease(animCurve_MoveUp))
        .callAt(Move, [&group] { group.animVibrate->play(); })
        .callAt(meeting, [&group] { group.animVibrate->stopAtEnd(); })
        .insert(meeting, engine::tween::move(*group.rectMove, pop2, Move).ease(animCurve_MoveTarget))
        .callAt(meeting + Move, [&group] { group.rectMove->object().hide(); });
  }
  sequence = show.callAt(meeting + Move, [this] { objItemUpInfor->show(); });
}
