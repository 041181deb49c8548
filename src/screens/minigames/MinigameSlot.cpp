/*
 * Draws the cells of the board and the list of spin prices. A cell is built in layers: the usual
 * look of its prize, the exceptions for some kinds, the background by position, and last the
 * claimed state, which LuckyBoard knows. The price rows are filled once, when their component is
 * created.
 */
#include "screens/minigames/MinigameSlot.h"

#include "data/modes/MinigameConfig.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/At.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "framework/MasterHelper.h"
#include "framework/ui/UIExtention.h"
#include "quests/events/LuckyBoard.h"
#include "widgets/resources/ResUi.h"
#include "widgets/resources/VisualResUI.h"

DESCRIBE(MinigameSlot, engine::Component, bg, spBg, resPf, tick, mask, frame, fx, animation, flickerAnimationName,
         flickerFinalAnimationName, removeBGType, rescaleIconType, replaceIconType, replaceIcon)
DESCRIBE(TicketRequire, engine::Component, roll, require)
DESCRIBE(Minigame16SlotInfo, engine::Component, ticketRequire, holder)

void MinigameSlot::Init(const DataResource& data, int idx) {
  // Cells 0, 4, 8 and so on are corners, while 6 is not, as 6 % 4 is 2. The flag also serves as an
  // index into spBg, which therefore needs two sprites.
  const bool isCorner = idx % 4 == 0;
  resPf->Init(data);
  // Has to follow resPf->Init, whose usual look it changes in places.
  AdaptTo(data);
  UIExtention::SetSprite(bg, spBg.at(isCorner));
  fx->setActive(isCorner);
  for (const auto& mark : {tick, mask, frame}) mark->hide();
  if (LuckyBoard::IsClaimed(idx)) SetupClaimed();
}

void MinigameSlot::AdaptTo(const DataResource& data) {
  const RES_type kind = data.type.resType;
  const VisualResUI& visual = *resPf->visual;
  if (kind == RES_type::Chest && data.amount == 1) resPf->txtValue->setText("");
  if (std::ranges::count(removeBGType, kind) > 0) visual.bg->setAlpha(0);
  if (std::ranges::count(rescaleIconType, kind) > 0) visual.icon->object().setLocalScale({1.6f, 1.6f});
  // Stands after the list of enlarged kinds, so this kind ends at 1.2 even if the list names it.
  if (kind == RES_type::SkinCharPlayer_1) visual.icon->object().setLocalScale({1.2f, 1.2f});
  if (const auto replaced = std::ranges::find(replaceIconType, kind); replaced != replaceIconType.end()) {
    // The two lists run in parallel: a kind found at position 2 of replaceIconType takes the
    // sprite at position 2 of replaceIcon.
    UIExtention::SetSprite(visual.icon, engine::at(replaceIcon, replaced - replaceIconType.begin()));
  }
}

void MinigameSlot::SetupClaimed() {
  // Also puts out the effect that Init lit on a corner, so a won corner looks like any other won
  // cell.
  frame->hide();
  fx->hide();
  tick->show();
  mask->show();
}

void MinigameSlot::Flicker(bool isFinal) {
  animation->play(isFinal ? flickerFinalAnimationName : flickerAnimationName);
}

void Minigame16SlotInfo::onCreated() {
  const std::vector<int>& prices = MinigameConfig::Get().ticketRequiredPerSpin;
  MasterHelper::InitListObj(prices.size(), ticketRequire, listTicketRequire, holder,
                            [&](TicketRequire& row, std::size_t i) {
                              row.object().show();
                              // Spins are counted from 1: a first price of 5 gives the row "1" and
                              // "x5".
                              row.roll->setText(std::to_string(i + 1));
                              row.require->setText(engine::format("x{0}", prices[i]));
                            });
}
