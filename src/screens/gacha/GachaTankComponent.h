#pragma once

#include "data/Prize.h"
#include "engine/Template.h"

namespace engine {
class Button;
class Frame;
class Skeleton;
}
class GachaButtons;
class GachaCard;
class GachaTankCard;

// The show of the tank pulls. It reveals their results one large card at a time, lays them all out and hands them
// over, and then offers more pulls.
class GachaTankComponent : public engine::Component {
  DESCRIBED(GachaTankComponent)

  engine::Ref<GachaButtons> buttons;
  engine::Ref<engine::Frame> buttonGroup;
  engine::Ref<engine::Object> buttonBack;
  engine::Ref<engine::Button> buttonSkip;
  engine::Ref<engine::Skeleton> urn;  // throws the cards

  engine::Ref<GachaCard> gachaCard;  // the two large cards
  engine::Ref<GachaTankCard> gachaTankCard;
  engine::TemplateRef gachaCardPf, gachaTankCardPf;  // of the grid of all results
  engine::Ref<engine::Object> holdCards;
  float gridScale = 1;

  void Show();
  void Hide();  // once its buttons have slid away
  // Makes so many pulls, which have been paid for.
  void InitDrawXCard(int count);

  void onCreated() override;
  // A show that is cut short pays at once, and a rare tank brings an offer.
  void onDisabled() override;

 private:
  void DrawXCard(int count);  // reveals the last so many results
  void DrawCard(const DataResource& resource, std::function<void()> onSummonComplete);
  void SummonCards();
  void HandOver();
  void ClearSummonedCard();
  void ToggleButtonGroup(bool toggle);
  bool HasRareTank() const;
  bool IsAlone() const { return _rewards.size() == 1; }  // a single result, which is shown large

  std::vector<DataResource> _rewards;  // of the last draw
  Prize prize;
};
