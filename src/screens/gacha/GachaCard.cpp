/*
 * Shows what a pull brought, as large cards or as short ones for equipment. A card is first filled
 * with its resource and then animated; the large ones share Play, which starts a clip and calls
 * back after a fixed time, and ClearCard, which makes them ready for reuse. A tank's card keeps
 * the true reward aside while its picture changes to random tanks, and puts it back at the final
 * change. The short card has its own Clear and Show, without a callback.
 */
#include "screens/gacha/GachaCard.h"

#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/At.h"
#include "engine/Delay.h"
#include "engine/drawing/Particles.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "engine/Random.h"
#include "framework/audio/AudioManager.h"
#include "framework/ui/Localized.h"
#include "framework/ui/UIExtention.h"
#include "progression/items/ItemManager.h"
#include "records/Clamped.h"
#include "widgets/resources/ResName.h"
#include "widgets/resources/ResUi.h"
#include "widgets/stats/HoldStarUi.h"

DESCRIBE(IGachaCard, engine::Component, animation, showAnimation, showAnimationDone, OnRevealed)
DESCRIBE(GachaCard, IGachaCard, resUi)
DESCRIBE(FXComponent, void, fx1, fx2, fx3, fx4)
DESCRIBE(FXColor, void, fx1, fx2, fx3, fx4)
DESCRIBE(GachaTankCard, IGachaCard, imageFrontFrame, imageFrontBackground, imageFrontFaction, imageFrontTankAva,
         txtName, txtCount, stars, fxColors, fxComponents, OnChangeCardAnimation, OnFinalChangeCardAnimation)
DESCRIBE(GachaCardShort, engine::Component, resUi, rareParticleSystem, rareGlow, animation)

namespace {

const DataBaseCharacter& tankOf(std::int16_t id) {
  return DataManager::Instance()->dbCharacter().GetDatabaseCharacter({RES_type::Char_Player, id});
}

}

void IGachaCard::ShowOnEnd(std::function<void()> onDone) {
  Play(showAnimationDone, 1, std::move(onDone));
}

// The callback comes after the given seconds, not at the end of the clip, so a clip of another
// length needs its constant changed too. An empty callback schedules nothing.
void IGachaCard::Play(const std::string& clip, float seconds, std::function<void()> onDone) {
  object().show();
  animation->play(clip);
  if (onDone) engine::Delay::call(*this, seconds, std::move(onDone), engine::Clock::Real);
}

void IGachaCard::ClearCard() {
  // Without this a sound or callback still waiting from the last showing would go off on a cleared
  // card.
  engine::Delay::cancelAll(*this);
  object().child(0)->setLocalScale({0, 0});
  object().hide();
}

void IGachaCard::OnRevealed() {
  if (isAlone) animation->stop();
}

// ---- Anything but tanks

void GachaCard::RenderResource(const DataResource& resource) {
  resUi->Init(resource);
  // Comes after Init, so that the description ends up as the resource's name.
  resUi->txtDesc->setText(ResName(resource.type));
}

void GachaCard::ShowAnimated(std::function<void()> onDone) {
  // The sound comes after one second and the callback after two, both on the real clock. The card
  // must have been rendered before, as the sound is chosen by the resource in resUi.
  constexpr float TurnsAt = 1, Seconds = 2;
  const RES_type kind = resUi->data.type.resType;
  const EAudioClip sound = kind == RES_type::Gem    ? EAudioClip::gachaGemCard
                           : kind == RES_type::Gold ? EAudioClip::gachaGoldCard
                                                    : EAudioClip::gachaOtherCard;
  engine::Delay::call(*this, TurnsAt, [sound] { AudioManager::Instance()->PlaySFX(sound); }, engine::Clock::Real);
  Play(showAnimation, Seconds, std::move(onDone));
}

// ---- Tanks

void GachaTankCard::onCreated() {
  for (const DataBaseCharacter& tank : DataManager::Instance()->dbCharacter().dataPlayer) {
    // Only tanks with mix 0 can appear as teasers; the reward itself isn't bound by this.
    if (tank.mix == 0) _availableChar.push_back(tank.resType.id);
  }
}

void GachaTankCard::RenderResource(const DataResource& resource) {
  // Kept for OnFinalChangeCardAnimation, since the teasers draw over the card.
  _rewardTank = resource;
  RenderTankCard(resource.type.id, resource.amount);
  SetFxColor(static_cast<int>(tankOf(resource.type.id).rarity));
}

void GachaTankCard::ShowAnimated(std::function<void()> onDone) {
  constexpr float Seconds = 7.5f;
  Play(showAnimation, Seconds, std::move(onDone));
}

// Draws a random tank with a made-up count, for show only. It goes through RenderTankCard and not
// RenderResource, so _rewardTank and the colours of the effects stay those of the reward.
void GachaTankCard::OnChangeCardAnimation() {
  constexpr int FewestCards = 2, MostCards = 10;
  const std::int16_t teaser = engine::Random::shared().oneOf(_availableChar);
  RenderTankCard(teaser, engine::Random::shared().within(FewestCards, MostCards));
  AudioManager::Instance()->PlaySFX(EAudioClip::drawCardMiniGame);
}

void GachaTankCard::OnFinalChangeCardAnimation() {
  RenderResource(_rewardTank);
  AudioManager::Instance()->PlaySFX(EAudioClip::gachaTankCard);
  // The second sound is added to the first for every rarity but Common.
  const bool isRare = tankOf(_rewardTank.type.id).rarity != ERarityUnit::Common;
  if (isRare) AudioManager::Instance()->PlaySFX(EAudioClip::slotMachineWin);
}

void GachaTankCard::RenderTankCard(std::int16_t tankId, int count) {
  const auto hub = DataManager::Instance();
  const DataBaseCharacter& tank = tankOf(tankId);
  const TankCardSpriteForRarity& look = hub->dbCharacter().GetTankCardSpriteForRarity(tank.rarity);
  UIExtention::SetSprite(imageFrontFrame, look.frame);
  UIExtention::SetSprite(imageFrontBackground, look.background);
  UIExtention::SetSprite(imageFrontFaction, hub->dbCharacter().GetDbFaction(tank.faction).icon);
  UIExtention::SetSprite(imageFrontTankAva, hub->GetSprite(tank.resType));
  txtName->setText(LocalizedName(tank.name));
  txtCount->setText(engine::format("x{0}", count));
  // The stars are those of the tank's base level, not of a unit that the player may own.
  stars->InitStar(ConfigStats::ConvertLvToEvolution(tank.baseLevel), true, tank.mix);
}

void GachaTankCard::SetFxColor(int tankRarity) {
  // The rarity's number picks the set, so fxColors has to follow the order of the rarities.
  const FXColor& colors = Clamped(fxColors, tankRarity);
  fxComponents.fx1->setColor(colors.fx1);
  fxComponents.fx2->setColor(colors.fx2);
  fxComponents.fx3->setColor(colors.fx3);
  fxComponents.fx4->setColor(colors.fx4);
}

// ---- Equipment

void GachaCardShort::Init(const DataResource& resource) {
  resUi->Init(resource);
  resUi->txtDesc->setText(ResName(resource.type));
}

// Show only ever turns the glow on, so a card that is used again has to be cleared first, or it
// keeps the glow of the last item.
void GachaCardShort::Clear() {
  animation->stop();
  resUi->object().setLocalScale({0, 0});
  rareGlow->hide();
}

void GachaCardShort::Show() {
  animation->play();
  AudioManager::Instance()->PlaySFX(EAudioClip::gachaItemCard);
  rareParticleSystem->restart();
  // Below Purple the card is done here. Purple and everything above it add the glow and a second
  // sound. The resource has to be an item, since its rarity is looked up in ItemManager.
  if (ItemManager::Instance()->GetDbItem(resUi->data.type).rarity < ERarity::Purple) return;
  rareGlow->show();
  AudioManager::Instance()->PlaySFX(EAudioClip::slotMachineWin);
}
