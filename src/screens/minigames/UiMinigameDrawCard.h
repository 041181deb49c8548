#pragma once

#include "data/Prize.h"
#include "engine/Signal.h"
#include "framework/ui/UIBase.h"
#include "gacha/minigames/CardLadder.h"

namespace engine {
class ClipPlayer;
class Frame;
class Image;
class Label;
}
class ListResUi;
class ResUi;

// A card of the ladder. It can be picked from the end of its deal until a card is turned.
class MinigameCardBehavior : public engine::Component {
  DESCRIBED(MinigameCardBehavior)

  engine::Ref<ResUi> resUi;
  engine::Ref<engine::Object> voidImage;  // the face of an empty card
  engine::Ref<engine::Button> btnOpen;
  engine::Ref<engine::ClipPlayer> animation;
  std::vector<std::string> animationName;  // clips: deal, collect, turn over

  void Init(const CardLadder::Card& card);
  void ShowCard();
  void CleanUpCard();
  void OpenCard();
  void OnAnimationShowDone();  // the deal's clip calls it
};

// The ladder of cards: the player picks one card after the other, and leaves with his winnings before an empty card
// sends them down the plughole. What a card does is on disk before it is turned over.
class UiMinigameDrawCard : public UIBase {
  DESCRIBED(UiMinigameDrawCard)

  std::vector<engine::Ref<MinigameCardBehavior>> cards;
  engine::Ref<ListResUi> listResUi;  // the winnings
  engine::Ref<engine::Button> btnLeave;
  engine::Ref<engine::Object> advice;  // to a player who has nothing to lose yet
  engine::Ref<engine::Object> voidFx, popupRetrieve;
  engine::Ref<ListResUi> popupRetrieveListRes;
  engine::Ref<engine::Button> btnRetrieve, btnQuit;
  engine::Ref<engine::Image> rewardVisual;  // the original of the flying icons, hidden
  engine::Ref<engine::Object> rewardVisualHolder;
  std::vector<engine::Ref<engine::Image>> mileStoneRectArea;  // a marker for each step
  engine::Ref<engine::Frame> mileStoneIndicatorTransform;
  std::vector<std::string> mileStoneSprite;  // a marker before and after it is reached

  void Setup() override;
  void Show(std::function<void()> onHideDone = {}) override;
  // However it hides, the player gets the winnings that he has left.
  void Hide(bool hasShowOutAnim = false) override;

 private:
  engine::Routine FirstDeal();
  void InitNewCardDraw(int ignoreCard);
  void ShowMarker(int step, bool isReached);
  void OnOpenCard(int idx);
  engine::Routine ProceedCardReward(int idx, CardLadder::Card picked);
  engine::Routine Collect(int idx, DataResource won);
  engine::Routine Swallow(int idx);
  void RetrieveReward();

  void KeepWinnings(const std::vector<DataResource>& winnings);
  void ShowWinnings();
  std::vector<DataResource> Won() const;
  ResUi& CellOf(const DataTypeResource& type) const;
  void FlyIcons(const DataResource& what, const engine::Object& from, const engine::Object& to, float apart);
  engine::Ref<engine::Image> TakeIcon();

  std::optional<CardLadder> ladder;
  Prize prize;                                                   // the winnings, if he left now
  int _ignoredCard = -1;                                         // the empty card that was picked
  std::vector<engine::Ref<engine::Image>> _cachedRewardVisuals;  // icons that have landed, and wait to fly again
};
