/*
 * Lets the player choose the tanks of his formation by moving cards between two sets of slots.
 * Setup makes the slots and cards once, and each Show deals the same cards out again from the
 * saved formation. A tap moves a card to the other set and saves the formation if it has enough
 * tanks. Each slot knows its card and each card the index of its slot, and SetSlot keeps the two
 * in step. That index alone doesn't tell which set is meant: isChooseTank does.
 */
#include "screens/commander/UIChooseTank.h"

#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/modes/CommanderDataManager.h"
#include "data/tanks/CharacterManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "engine/At.h"
#include "engine/drawing/Graphic.h"
#include "engine/interface/Button.h"
#include "engine/interface/Frame.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/Localized.h"
#include "framework/ui/Toast.h"
#include "framework/ui/UIManager.h"
#include "widgets/tanks/TankCardUI.h"

DESCRIBE(UIChooseTank, UIBase, tankCardPb, slotPf, holdChooseTankCard, holdNotChooseTankCard, imgStar, startY, endY,
         recPopup, backToMain)

using engine::countOf;
using engine::Ref;

namespace tween = engine::tween;

namespace {

// The originals are hidden before they are copied, so each copy has to be shown.
template <class T>
Ref<T> shownCopy(const T& original, engine::Object& parent) {
  const auto copy = engine::World::copy(original.object(), &parent);
  copy->show();
  return copy->template get<T>();
}

}

void UIChooseTank::Setup() {
  UIBase::Setup();
  tankCardPb->object().hide();
  slotPf->object().hide();
  MakeSlotsAndCards();
}

// Merged tanks don't fight in the lane.
void UIChooseTank::MakeSlotsAndCards() {
  while (slotChooses.size() < ConfigStats::cfMaxChooseCardTank)
    slotChooses.push_back(shownCopy(*slotPf, *holdChooseTankCard));
  for (const DataBaseCharacter& tank : DataManager::Instance()->dbCharacter().dataPlayer) {
    if (tank.mix != 0) continue;
    // There is a slot here for each card, so all of them fit even when no tank is chosen.
    engine::Object& slot = slotNotChooses.emplace_back(shownCopy(*slotPf, *holdNotChooseTankCard))->object();
    slot.children().front()->hide();
    const Ref<TankCardUI> card = listCardTank.emplace_back(shownCopy(*tankCardPb, slot));
    card->data.type = tank.resType;
    card->object().name = tank.name;
    BindClick(card->object().get<engine::Button>(), this, [this, card] { onClickCardTank(*card); });
  }
}

void UIChooseTank::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  SlideIn();
  Init();
  backToMain->hide();
}

void UIChooseTank::SlideIn() {
  constexpr float Seconds = 0.5f;
  engine::Group& panel = *recPopup->object().get<engine::Group>();
  // A slide that is still running would move the panel against the new one.
  tw_movePopup.stop();
  recPopup->setY(startY);
  panel.setAlpha(0);
  tw_movePopup = tween::sequence(*this)
                     .append(tween::moveY(*recPopup, endY, Seconds).ease(engine::Easing::InOutExpo))
                     .join(tween::fade(panel, 1, Seconds));
}

void UIChooseTank::Init() {
  // A card still in flight is brought to its end before the cards are dealt out anew.
  tw_curMove.complete();
  listCurrentTank.clear();
  // Choose looks for an empty slot, so the slots must be cleared before the first card is chosen.
  for (const auto& slot : slotChooses) slot->curCard = nullptr;

  std::vector<Ref<TankCardUI>> others;
  for (const auto& card : listCardTank) {
    const DataTypeResource type = card->data.type;
    card->Init(*CharacterManager::GetOwnedOrNew(type), DataManager::Instance()->IsOwned(type), imgStar);
    const bool isInFormation = std::ranges::count(CommanderDataManager::Data().formation, type.id) > 0;
    // Choose needs a free slot. A tank of the formation that finds none goes to the others.
    const bool hasRoom = listCurrentTank.size() < slotChooses.size();
    if (card->isUnlock && isInFormation && hasRoom) {
      Choose(*card, false);
    } else {
      others.push_back(card);
    }
  }
  // Unlocked tanks come first, and within both groups the order stays. Locked A, unlocked B,
  // locked C, unlocked D become B, D, A, C.
  std::ranges::stable_partition(others, &TankCardUI::isUnlock);
  LayOut(others);
}

void UIChooseTank::Hide(bool hasShowOutAnim) {
  // A player with no unlocked tank can't reach the minimum, so he may leave without it.
  const bool hasChoice = std::ranges::any_of(listCardTank, &TankCardUI::isUnlock);
  if (enabled() && hasChoice && countOf(listCurrentTank) < ConfigStats::cfMinChooseCardTank)
    return ShowToast("not_enough_tank", ConfigStats::cfMinChooseCardTank);
  UIBase::Hide(hasShowOutAnim);
  UIManager::Instance()->RefreshUI();
  backToMain->show();
}

// ---- Moving cards

// An empty formation is never saved: the last one that had a tank stays.
void UIChooseTank::onClickCardTank(TankCardUI& tank) {
  if (!tank.isUnlock)
    return ShowToast("need_unlock_x_first", LocalizedName(DataManager::Instance()->GetName(tank.data.type)));
  if (!tank.isChooseTank && listCurrentTank.size() == slotChooses.size()) return ShowToast("pvp_formation_full");
  // tw_curMove holds one flight only, so the last one is ended before another card moves.
  tw_curMove.complete();
  if (tank.isChooseTank) {
    PutBack(tank);
  } else {
    // PopSlot must come before Choose, which overwrites idxCard with the index in the formation.
    PopSlot(tank.idxCard);
    Choose(tank, true);
  }
  // A smaller formation is seen on the panel but not saved, and Hide keeps the panel open until
  // there are enough tanks again.
  if (countOf(listCurrentTank) >= ConfigStats::cfMinChooseCardTank)
    CommanderDataManager::Current().UpdateFormation(listCurrentTank);
}

void UIChooseTank::Choose(TankCardUI& card, bool isAnimated) {
  // The first gap is filled: with slots 0 and 2 taken, the card goes to slot 1. Both callers make
  // sure that a slot is free.
  const auto empty = std::ranges::find_if(slotChooses, &SlotCardUI::isEmpty);
  SetSlot(card, slotChooses, static_cast<int>(empty - slotChooses.begin()), isAnimated);
  card.SetChooseTank(true);
  listCurrentTank.push_back(card.data.type.id);
}

// The tank leaves a gap in the formation, and becomes the first of the others.
void UIChooseTank::PutBack(TankCardUI& card) {
  engine::at(slotChooses, card.idxCard)->curCard = nullptr;
  card.SetChooseTank(false);
  std::erase(listCurrentTank, card.data.type.id);
  PushSlot(card);
}

void UIChooseTank::PushSlot(TankCardUI& card) {
  // Others returns a list of its own, so the shift can overwrite the slots while it runs. The
  // cards at 0 and 1 go to 1 and 2, which frees slot 0 for this one. There is room, as the card
  // that comes back had no slot here.
  for (int index = 1; const auto& other : Others()) SetSlot(*other, slotNotChooses, index++, false);
  SetSlot(card, slotNotChooses, 0, true);
}

// Takes a card out and closes the gap: without the card at 2, those at 3 and 4 move to 2 and 3.
void UIChooseTank::PopSlot(int index) {
  engine::at(slotNotChooses, index)->curCard = nullptr;
  LayOut(Others());
}

std::vector<Ref<TankCardUI>> UIChooseTank::Others() const {
  std::vector<Ref<TankCardUI>> cards;
  for (const auto& slot : slotNotChooses) {
    if (!slot->isEmpty()) cards.push_back(slot->curCard);
  }
  return cards;
}

void UIChooseTank::LayOut(const std::vector<Ref<TankCardUI>>& others) {
  // Without this the last slot would still name a card that has moved up, and Others would return
  // it twice.
  for (const auto& slot : slotNotChooses) slot->curCard = nullptr;
  for (int index = 0; const auto& card : others) SetSlot(*card, slotNotChooses, index++, false);
}

// A card flies under the panel itself, where no list clips it.
void UIChooseTank::SetSlot(TankCardUI& card, const Slots& slots, int index, bool isAnimated) {
  SlotCardUI& slot = *engine::at(slots, index);
  // Slot and card are linked at once, before the flight ends, so the next tap already finds the
  // new order.
  slot.curCard = &card;
  card.idxCard = index;
  // This may run after SetSlot has returned. It therefore refers to the two objects themselves and
  // to none of the local names.
  const auto land = [&flyer = card.object(), &place = slot.object()] {
    flyer.setParent(&place, engine::Place::KeepLocal);
    flyer.get<engine::Frame>()->setPosition({});
  };
  if (!isAnimated) return land();
  card.object().setParent(&recPopup->object());
  tw_curMove = tween::move(card.object(), slot.object().position(), 0.3f).ease(engine::Easing::OutCirc).onEnd(land);
}
