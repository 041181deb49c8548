#include "battle/effects/TextDamageManager.h"

#include "battle/attacks/Battlefield.h"
#include "battle/effects/TextDamage.h"
#include "engine/interface/Label.h"
#include "engine/Time.h"
#include "framework/DetectQuality.h"
#include "records/Const.h"

DESCRIBE(TextDamageManager, engine::Component, RootHold, textDamagePref, textCritPref, textRegenPref, textMissPref,
         textEffectPref, textBlockedPref, textLossPref)
DESCRIBE(TextDamage, engine::Component, text, textType, rise, Deactive)

void TextDamage::SetText(const std::string& value, TextType type) {
  constexpr float Seconds = 1.5f;
  text->setText(value);
  textType = type;
  beside = nullptr;  // as it may have been used before
  callLater("Deactive", Seconds);
}

void TextDamage::Deactive() {
  TextDamageManager::Instance()->DeactiveText(*this, textType);
}

engine::Rect TextDamage::Area() const {
  return text->object().matrix().around(text->textRect());
}

void TextDamage::Accompany(engine::Object& unit) {
  beside = &unit;
  lastX = unit.position().x;
}

void TextDamage::onFrame() {
  const float x = beside ? beside->position().x : lastX;
  object().setPosition(object().position() + engine::Vec2{x - std::exchange(lastX, x), rise * engine::Time::frame()});
}

void TextDamageManager::onCreated() {
  Singleton::onCreated();
  if (const auto device = engine::World::find<DetectQuality>())
    device->OnDetected.add(this, &TextDamageManager::SetQuality);
}

float TextDamageManager::Magnification() {
  constexpr float Legible = 39;  // units of height; in a higher view some words are under 2 mm high on a long phone
  return battlefield::isTournament() ? std::clamp(battlefield::view().size().y / Legible, 1.f, 2.f) : 1;
}

TextDamageManager::Look TextDamageManager::LookOf(TextType type) {
  switch (type) {
    case TextType::CRIT:
      return {textCritPref, ListCritDamage, Const::SCALE_TXT_CRIT};
    case TextType::MISS:
      return {textMissPref, ListMiss, Const::SCALE_TXT_MISS};
    case TextType::REGEN:
      return {textRegenPref, ListRegen, Const::SCALE_TXT_HEAL};
    case TextType::EFFECT:
      return {textEffectPref, ListEffect, Const::SCALE_TXT_EFFECT};
    case TextType::TRUEDAMAGE:
      return {textEffectPref, ListEffect, Const::SCALE_TXT_TRUEDAMAGE};
    case TextType::BLOCKED:
      return {textBlockedPref, ListBlocked, Const::SCALE_TXT_BLOCKED};
    default:
      return {textDamagePref, ListTextDamage, Const::SCALE_TXT_DMG};
  }
}

engine::Ref<TextDamage> TextDamageManager::SpawnText(engine::Vec2 place, const std::string& message, TextType type) {
  Look look = LookOf(type);
  look.magnification = Magnification();
  return Show(look, place, message, type);
}

void TextDamageManager::SpawnLoss(engine::Object& unit, engine::Vec2 place, const std::string& message, float scale) {
  if (const auto text = Show({textLossPref, ListLoss, scale}, place, message, TextType::DAMAGE)) text->Accompany(unit);
}

engine::Ref<TextDamage> TextDamageManager::Show(const Look& look, engine::Vec2 place, const std::string& message,
                                                TextType type) {
  constexpr float Headroom = 4;  // world units; a text that is left alone has faded before it has gone so far
  const auto text = GetText(look);
  if (!text) return nullptr;
  const float scale = look.scale * look.magnification;
  place.y -= Foot * (look.magnification - 1);  // so that large letters begin no higher
  text->object().setPosition(place);
  text->object().setLocalScale({scale, scale});
  text->SetText(message, type);
  KeepWhole(*text);
  shown.insert(shown.begin(), {text, place.y + std::copysign(Headroom * look.magnification, text->rise), {}});
  MakeRoomForNewest();
  return text;
}

// The picture's rim doesn't cut a text that begins in the picture, however long its word is in the player's language.
void TextDamageManager::KeepWhole(TextDamage& text) {
  const engine::Rect view = battlefield::view(), area = text.Area();
  const engine::Vec2 place = text.object().position();
  if (place.x < view.min.x || place.x > view.max.x) return;
  const float aside = std::max(view.min.x - area.min.x, 0.f) + std::min(view.max.x - area.max.x, 0.f);
  text.object().setPosition(place + engine::Vec2{aside, 0});
}

// Older texts are pushed on, as in a log, so that two numbers never read as one. The log has only a few lines: under
// rapid fire the oldest vanish before their time.
void TextDamageManager::MakeRoomForNewest() {
  constexpr engine::Vec2 Gap{0.6f, 0};
  for (auto one = shown.begin(); one != shown.end();) {
    const engine::Rect before = one->text->Area();
    const bool rises = one->text->rise >= 0;
    one->area = ClearOf({shown.begin(), one}, {before.min - Gap, before.max + Gap}, rises);
    engine::Object& text = one->text->object();
    text.setPosition(text.position() + engine::Vec2{0, one->area.min.y - before.min.y});
    const bool fits = rises ? text.position().y <= one->end : text.position().y >= one->end;
    one->text->text->switchOn(fits);
    one = fits ? one + 1 : shown.erase(one);
  }
}

// Moves an area up or down until it touches none of those texts. Beyond one it may meet another that it was clear of
// before.
engine::Rect TextDamageManager::ClearOf(std::span<const Shown> newer, engine::Rect area, bool rises) {
  constexpr float Hair = 0.01f;
  const auto inTheWay = std::ranges::find_if(newer, [&](const Shown& text) { return text.area.touches(area); });
  if (inTheWay == newer.end()) return area;
  const engine::Vec2 aside{0,
                           rises ? inTheWay->area.max.y - area.min.y + Hair : inTheWay->area.min.y - area.max.y - Hair};
  return ClearOf(newer, {area.min + aside, area.max + aside}, rises);
}

engine::Ref<TextDamage> TextDamageManager::GetText(const Look& look) {
  Pool& pool = look.pool;
  if (!pool.idle.empty()) {
    const auto text = pool.idle.front();
    pool.idle.erase(pool.idle.begin());
    text->object().setParent(&object());
    return text;
  }
  constexpr std::array maxTextDamage{15, 25, 35, 50};  // by quality
  if (pool.isLimited && pool.made >= maxTextDamage.at(static_cast<std::size_t>(eQuality))) return nullptr;
  ++pool.made;
  return engine::instantiate<TextDamage>(look.original, &object());
}

void TextDamageManager::DeactiveText(TextDamage& text, TextType type) {
  std::erase_if(shown, [&text](const Shown& one) { return one.text == &text; });
  (text.rise < 0 ? ListLoss : LookOf(type).pool).idle.push_back(&text);
  text.object().setParent(RootHold.get());
}
