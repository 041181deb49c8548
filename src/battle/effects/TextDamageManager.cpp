#include "battle/effects/TextDamageManager.h"

#include "battle/effects/TextDamage.h"
#include "engine/interface/Label.h"
#include "framework/DetectQuality.h"
#include "records/Const.h"

DESCRIBE(TextDamageManager, engine::Component, RootHold, textDamagePref, textCritPref, textRegenPref, textMissPref,
         textEffectPref, textBlockedPref)
DESCRIBE(TextDamage, engine::Component, text, textType, Deactive)

void TextDamage::SetText(const std::string& value, TextType type) {
  constexpr float Seconds = 1.5f;
  text->setText(value);
  textType = type;
  callLater("Deactive", Seconds);
}

void TextDamage::Deactive() {
  TextDamageManager::Instance()->DeactiveText(*this, textType);
}

void TextDamageManager::onCreated() {
  Singleton::onCreated();
  if (const auto device = engine::World::find<DetectQuality>())
    device->OnDetected.add(this, &TextDamageManager::SetQuality);
}

TextDamageManager::Look TextDamageManager::LookOf(TextType type) const {
  switch (type) {
    case TextType::CRIT:
      return {textCritPref, type, Const::SCALE_TXT_CRIT};
    case TextType::MISS:
      return {textMissPref, type, Const::SCALE_TXT_MISS};
    case TextType::REGEN:
      return {textRegenPref, type, Const::SCALE_TXT_HEAL};
    case TextType::EFFECT:
      return {textEffectPref, type, Const::SCALE_TXT_EFFECT};
    case TextType::TRUEDAMAGE:
      return {textEffectPref, TextType::EFFECT, Const::SCALE_TXT_TRUEDAMAGE};
    case TextType::BLOCKED:
      return {textBlockedPref, type, Const::SCALE_TXT_BLOCKED};
    default:
      return {textDamagePref, TextType::DAMAGE, Const::SCALE_TXT_DMG};
  }
}

void TextDamageManager::SpawnText(engine::Vec2 place, const std::string& message, TextType type) {
  const Look look = LookOf(type);
  const auto text = GetText(look);
  if (!text) return;
  text->object().setPosition(place);
  text->object().setLocalScale({look.scale, look.scale});
  text->SetText(message, type);
}

engine::Ref<TextDamage> TextDamageManager::GetText(const Look& look) {
  auto& pool = idle[static_cast<std::size_t>(look.pool)];
  if (!pool.empty()) {
    const auto text = pool.front();
    pool.erase(pool.begin());
    text->object().setParent(&object());
    return text;
  }
  if (look.pool == TextType::DAMAGE) {
    constexpr std::array most{15, 25, 35, 50};  // by quality
    if (currentTextDamage >= most.at(static_cast<std::size_t>(eQuality))) return nullptr;
    ++currentTextDamage;
  }
  return engine::instantiate<TextDamage>(look.original, &object());
}

void TextDamageManager::DeactiveText(TextDamage& text, TextType type) {
  idle[static_cast<std::size_t>(LookOf(type).pool)].push_back(&text);
  text.object().setParent(RootHold.get());
}
