#pragma once

#include <array>
#include <span>
#include <string>
#include <vector>

#include "engine/Template.h"
#include "framework/Singleton.h"
#include "records/enums/Battle.h"

class TextDamage;

// The texts that jump out of units: damage, misses, healing. They are made when they are needed and used again. The
// plain numbers of what either side loses are by far the most, so a weak device has only so many of them.
class TextDamageManager : public Singleton<TextDamageManager> {
  DESCRIBED(TextDamageManager)

  engine::Ref<engine::Object> RootHold;  // inactive parent of the pooled texts
  engine::TemplateRef textDamagePref;
  engine::TemplateRef textCritPref;
  engine::TemplateRef textRegenPref;
  engine::TemplateRef textMissPref;
  engine::TemplateRef textEffectPref;  // true damage too
  engine::TemplateRef textBlockedPref;
  engine::TemplateRef textLossPref;
  EQuality eQuality = EQuality::Hight;

  static constexpr float Foot = 3.5f;  // from a text's place up to its letters
  // How much larger than elsewhere words must be, as the tournament is seen from farther away.
  static float Magnification();

  void onCreated() override;
  engine::Ref<TextDamage> SpawnText(engine::Vec2 place, const std::string& message, TextType type);
  // The losses of the player's own side fall beside the unit, so that they can't be taken for what he deals.
  void SpawnLoss(engine::Object& unit, engine::Vec2 place, const std::string& message, float scale);
  void DeactiveText(TextDamage& text, TextType type);
  void SetQuality(EQuality quality) { eQuality = quality; }

 private:
  struct Pool {
    bool isLimited = false;
    std::vector<engine::Ref<TextDamage>> idle;  // that wait to be used again
    int made = 0;
  };
  struct Look {
    const engine::TemplateRef& original;
    Pool& pool;
    float scale;
    float magnification = 1;
  };
  Look LookOf(TextType type);
  engine::Ref<TextDamage> Show(const Look& look, engine::Vec2 place, const std::string& message, TextType type);
  engine::Ref<TextDamage> GetText(const Look& look);
  static void KeepWhole(TextDamage& text);
  void MakeRoomForNewest();

  struct Shown {
    engine::Ref<TextDamage> text;
    float end;          // the height beyond which it vanishes
    engine::Rect area;  // as of the last time that room was made
  };
  static engine::Rect ClearOf(std::span<const Shown> newer, engine::Rect area, bool rises);
  std::vector<Shown> shown;  // the newest first
  Pool ListTextDamage{.isLimited = true}, ListLoss{.isLimited = true};
  Pool ListCritDamage, ListRegen, ListMiss, ListEffect, ListBlocked;
};
