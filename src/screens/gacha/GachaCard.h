#pragma once

#include "engine/Component.h"
#include "records/DataResource.h"

namespace engine {
class ClipPlayer;
class Graphic;
class Image;
class Label;
class Particles;
}
class HoldStarUi;
class ResUi;

// A card of the tank draw screen, which turns over to show the result of a pull.
class IGachaCard : public engine::Component {
  DESCRIBED(IGachaCard)

  engine::Ref<engine::ClipPlayer> animation;
  std::string showAnimation, showAnimationDone;  // clips: the whole reveal, and the short one among all results
  bool isAlone = false;  // it stays when it has been revealed, where one of many turns away for the next

  virtual void RenderResource(const DataResource& resource) = 0;
  virtual void ShowAnimated(std::function<void()> onDone) = 0;
  void ShowOnEnd(std::function<void()> onDone = {});
  // Hides it; nothing that it was going to call comes any more.
  void ClearCard();

  // The reveal's clip calls it before the card turns away.
  void OnRevealed();

 protected:
  void Play(const std::string& clip, float seconds, std::function<void()> onDone);
};

// The card of anything but a tank's cards.
class GachaCard : public IGachaCard {
  DESCRIBED(GachaCard)

  engine::Ref<ResUi> resUi;

  void RenderResource(const DataResource& resource) override;
  void ShowAnimated(std::function<void()> onDone) override;
};

// The four lights of a tank's card, and their colours for one rarity.
struct FXComponent {
  DESCRIBED(FXComponent)
  engine::Ref<engine::Graphic> fx1, fx2, fx3, fx4;
};

struct FXColor {
  DESCRIBED(FXColor)
  engine::Color fx1, fx2, fx3, fx4;
};

// The card of a tank's cards. It shows other tanks while it turns, before it comes to rest on the one that was drawn.
class GachaTankCard : public IGachaCard {
  DESCRIBED(GachaTankCard)

  engine::Ref<engine::Image> imageFrontFrame, imageFrontBackground, imageFrontFaction, imageFrontTankAva;
  engine::Ref<engine::Label> txtName, txtCount;
  engine::Ref<HoldStarUi> stars;
  std::vector<FXColor> fxColors;  // by rarity; the last one serves all above it
  FXComponent fxComponents;

  void RenderResource(const DataResource& resource) override;
  void ShowAnimated(std::function<void()> onDone) override;

  // The reveal's clip calls these.
  void OnChangeCardAnimation();
  void OnFinalChangeCardAnimation();

  void onCreated() override;

 private:
  void RenderTankCard(std::int16_t tankId, int count);
  void SetFxColor(int tankRarity);

  std::vector<std::int16_t> _availableChar;  // the tanks that it may show while it turns
  DataResource _rewardTank;
};

// The small card of the equipment pulls.
class GachaCardShort : public engine::Component {
  DESCRIBED(GachaCardShort)

  engine::Ref<ResUi> resUi;
  engine::Ref<engine::Particles> rareParticleSystem;
  engine::Ref<engine::Object> rareGlow;
  engine::Ref<engine::ClipPlayer> animation;

  void Init(const DataResource& resource);
  void Clear();  // it stays unseen until it is shown
  void Show();
};
