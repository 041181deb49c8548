#pragma once

#include "engine/Component.h"
#include "gacha/pulls/Gacha.h"

namespace engine {
class Button;
}
class GachaButtons;
class GachaMilestone;

// A tab of the gacha screen. Its buttons say which gacha it is and take the payment; the kinds of tabs differ in how
// the pull is made and shown.
class TabGachaBase : public engine::Component {
  DESCRIBED(TabGachaBase)

  engine::Ref<GachaButtons> buttons;
  engine::Ref<GachaMilestone> milestone;
  engine::Ref<engine::Button> lockGacha;  // covers the tab
  engine::Ref<engine::Button> gachaRate;

  virtual void Show();
  void RefreshUI();
  void Hide();
  // The tutorial asks for a pull of this gacha, and the player can pay it.
  bool IsTutorialDue() const;

  void onCreated() override;

 protected:
  EGacha Kind() const;
  virtual void Pull(EPayment payment, int count) = 0;

 private:
  void CheckTut();
  void OnClickGachaRate();
};

// A tab whose pulls are shown as cards, on the draw screen of tanks.
class TabGachaTank : public TabGachaBase {
  DESCRIBED(TabGachaTank)
 protected:
  void Pull(EPayment payment, int count) override;
};

class TabGachaItem : public TabGachaBase {
  DESCRIBED(TabGachaItem)
 protected:
  void Pull(EPayment payment, int count) override;
};

// An equipment tab that takes no gems.
class TabItemEpics : public TabGachaItem {
  DESCRIBED(TabItemEpics)
  void onCreated() override;
};
