#pragma once

#include "framework/ui/UIBase.h"
#include "gacha/pulls/Gacha.h"

class GachaButtons;
class GachaCardShort;
namespace engine {
class ClipPlayer;
}

// The quick draw of equipment, of the ordinary gacha or the blue one: the items are the player's at once, and small
// cards turn over to show them. Then it offers more pulls.
class UiGachaShort : public UIBase {
  DESCRIBED(UiGachaShort)

  engine::Ref<GachaButtons> buttons;
  engine::Ref<engine::Object> btnGroup;
  engine::Ref<GachaCardShort> gachaCardShort;  // the original, hidden
  engine::Ref<engine::Object> gachaCardShortHolder;
  engine::Ref<engine::ClipPlayer> pot;  // throws a single item, and makes room for many

  // Opens it and makes so many pulls, which have been paid for.
  static void Draw(EGacha gacha, int count, std::function<void()> onHideDone = {});

  void Setup() override;
  void Show(std::function<void()> onHideDone = {}) override;
  void RefreshUI() override;
  void Hide(bool hasShowOutAnim = false) override;

  void SetGachaItemBlue(bool isSet);
  void DrawXCard(int count);

 private:
  void ToggleButtonGroup(bool toggle);

  std::vector<engine::Ref<GachaCardShort>> gachaCardShortList;
};
