// What everything that a tank can wear, stand for or take along does for each tank:
//
//   tune items                            all tanks, in a quarter of an hour
//   tune items 16 20                      these tanks
//   tune items 16 --effects Speed,Heal    only the effects with one of these in their name
//
// A line tells by how many percent an effect changes the damage to an enemy at 10, 18 and 30 units and to three that
// queue, the damage that the tank bears before it falls, the pace of its shots and of its specials, and its way in six
// seconds; how many percent of the damage to it are thrown back, and how many centimetres further its blasts reach. Of
// a minute's hits that would all hurt and stun it, so many percent do neither; and so many percent of the health that
// it lacks come back meanwhile. Behind them stands what is wrong: the tank is weaker somewhere, or doesn't get what the
// text of the effect says. Both fights of a comparison have the same luck, and what looks wrong all the same is fought
// again with other luck. The last lines compare the tanks, and say which effects are uneven: one tank gains more than
// double what the middle one does.
#include <array>
#include <cstdio>
#include <map>
#include <numeric>

#include "battle/attacks/summons/SummonAttack.h"
#include "battle/units/BaseCharacter.h"
#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/ranks/SkillTreeManager.h"
#include "data/tanks/BoosterManager.h"
#include "data/tanks/CharacterManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "driver/Driver.h"
#include "driver/ProvingGround.h"
#include "engine/Text.h"
#include "framework/ui/Localized.h"
#include "progression/drones/DroneManager.h"
#include "progression/items/ItemManager.h"
#include "tune/Command.h"

namespace {

using Outfit = ProvingGround::Outfit;
using enum EHiddenSkill;

// ---- What there is

struct Effect {
  std::string name;
  std::vector<DataTypeResource> items;
  HiddenStatsRef record;  // nothing for a whole item
};

class Wardrobe {
 public:
  std::vector<Effect> effects;

  Wardrobe() {
    const DataBaseItemSO& items = *ItemManager::Instance()->dbItem;
    for (const DataRarityItem& row : items.rowsOfSets) {
      if (row.star == 0 && row.rarity >= ERarity::Blue) AddItems(row);  // the others have nothing but attributes
    }
    for (const DB_Item& item : items.rowsOfSets.back().data) AddAttribute(item.attributes.front());
    for (const HiddenStatsItem& place : items.hiddenStatsOfSets) {
      for (const GroupHiddenStatsItem& group : place.group) AddAll(group.hiddenStats);
    }
    for (const auto& set : items._dbSetItem) {
      for (const DB_SetItemBuff& buff : set->buffSetStats) Add(*buff.buffSetStats);
    }
    for (const DB_SkillTree& node : SkillTreeManager::Instance()->_dbSkillTree) {
      for (const DB_SkillTreeStats& stage : node.stats) AddAll(stage.stats);
    }
    for (const BoosterData& booster : BoosterManager::Instance()->boosterDatas) AddAll(booster.boostEffects);
    for (const DB_Drone& drone : DroneManager::Instance()->dbDrone->db_Drones) AddAll(drone.hiddenStats);
    for (const auto& faction : CharacterManager::Instance()->_dbFaction) {
      for (const DB_FactionStats& slot : faction->stats) Add(*slot.baseStats);
      for (HiddenStats spell : Copies(faction->skillStats)) {
        spell.durationUse = 0;  // measured as if it lasted
        Add(spell);
      }
    }
  }

 private:
  static std::vector<HiddenStats> Copies(const HiddenStatsList& records) {
    std::vector<HiddenStats> copies;
    for (const HiddenStatsRef& record : records) copies.push_back(*record);
    return copies;
  }
  void AddItems(const DataRarityItem& row) {
    for (const DB_Item& item : row.data) {
      const auto type = ItemManager::Instance()->GetTypeItem(RES_type::Item_Tank, row.rarity, item.position, row.star);
      effects.push_back(
          {engine::format("{0} {1}", engine::nameOf(row.rarity), engine::nameOf(item.position)), {type}, {}});
    }
  }
  void AddAttribute(const DataItemAttributes& attribute) {
    static const std::map<EItemAttributes, EHiddenSkill> kinds{{EItemAttributes::HP, HP},
                                                               {EItemAttributes::ATK, Dame},
                                                               {EItemAttributes::Defense, Armor},
                                                               {EItemAttributes::AttackSpeed, AttackSpeed},
                                                               {EItemAttributes::ArmorReduction, ArmorReduction},
                                                               {EItemAttributes::CritRate, CritRate}};
    Add({.hiddenType = kinds.at(attribute.type), .amount = attribute.value, .isPercent = attribute.isPercent});
  }
  void AddAll(const HiddenStatsList& records) {
    for (const HiddenStatsRef& record : records) Add(*record);
  }
  // The same effect comes from many places. The strongest shows best what it does.
  void Add(const HiddenStats& record) {
    const auto same = std::ranges::find_if(effects, [&](const Effect& known) {
      return known.record && known.record->hiddenType == record.hiddenType &&
             known.record->isPercent == record.isPercent && known.record->isInGame == record.isInGame;
    });
    if (same != effects.end() && std::abs(same->record->amount) >= std::abs(record.amount)) return;
    std::string name = engine::format(record.isPercent ? "{0} {1:0.#}%" : "{0} {1:0.#}",
                                      engine::nameOf(record.hiddenType), record.amount * (record.isPercent ? 100 : 1));
    if (record.isInGame) name += " in battle";
    Effect effect{name, {}, std::make_shared<const HiddenStats>(record)};
    same == effects.end() ? effects.push_back(std::move(effect)) : void(*same = std::move(effect));
  }
};

// ---- What it says

enum Figure { At10, At18, At30, InQueue, Damage, Borne, Shots, Specials, Way, Back, Blasts, Spared, Steady, Healed };
constexpr std::array Heads{"10",      "18",  "30",   "queue",  "damage", "bears",  "shots",
                           "special", "way", "back", "blasts", "spared", "steady", "heals"};
constexpr std::size_t Figures = Heads.size();
constexpr int Places = InQueue + 1;

// So much more damage of some weapons, or of a figure. Firing faster may show in either.
struct Promise {
  double gain = 0;
  int weapons = 0;
  std::optional<Figure> figure = {};
  double most = 0;  // of a gain that isn't the same for every gun
};

bool isCritical(const HiddenStats& effect) {
  return effect.hiddenType == CritRate || effect.hiddenType == CritDame;
}

// What critical hits add to all of the damage. The chance rises with every shot until one lands, but not for bullets
// that leap from one enemy to the next.
double criticalShare(double chance, double damage, bool leaps) {
  double shots = 0, none = 1;
  for (int shot = 1; none > 1e-6; none *= std::pow(1 - chance, leaps ? 1 : shot++)) shots += none;
  return chance * damage / 100 / shots;
}

// Critical hits add `part` to what the tank does without the effect. Some of its hits are never critical.
double criticalGain(const HiddenStats& effect, const Stats& tank, double part, bool leaps) {
  double chance = tank.critRate, damage = tank.critDamage;
  const auto raise = [&](double& number) { number += effect.amount * (effect.isPercent ? number : 1); };
  if (effect.hiddenType == CritDame) {
    raise(damage);
  } else if (effect.isInGame) {
    raise(chance);
  } else {
    chance = 1 - (1 - chance) * (1 - effect.amount);
  }
  const double growth = criticalShare(chance, damage, leaps) / criticalShare(tank.critRate, tank.critDamage, leaps) - 1;
  return growth * part / (1 + part);
}

// How many times its damage a tank has halfway through its own growth. What an effect adds isn't multiplied by it.
double ownGrowth(const Stats& tank) {
  double growth = 1;
  if (const HiddenStatsList* const own = ConfigStats::GetHiddenStats(tank.DicHiddenStats, DamageByTime)) {
    for (const HiddenStatsRef& effect : *own) growth += effect->maxAmount / 2;
  }
  return growth;
}

Promise promiseOf(const HiddenStats& effect, const Stats& tank, double criticalPart, int weaponsThatGrow) {
  using enum ProvingGround::Weapon;
  constexpr float EnemyArmor = 40;
  const double amount = effect.amount;
  const auto shareOf = [&](int number) { return effect.isPercent ? amount : amount / number; };
  // Of a minute's hits, when the effect spares one or goes on for a second.
  constexpr double Hit = 1.0 / ProvingGround::Hits, Second = 1 / 60.0;
  switch (effect.hiddenType) {
    case Dame:
      return {shareOf(tank.damage), All};
    case DameOnKillEnemy:
      return {10 * amount / ownGrowth(tank), All};
    case DamageByTime:
      return {ProvingGround::meanOf([&effect](double seconds) {
                return std::min<double>(effect.maxAmount, effect.amount * (1 + std::floor(seconds / effect.coolDown)));
              }) / ownGrowth(tank),
              weaponsThatGrow};
    case TrueDame_ToTalDame:
      return {amount, All};
    case MainWeaponDame:
      return {amount, Gun};
    case IncreaseMainBullet:
      return {effect.maxAmount, Gun, {}, 0.08};  // the last is for thirteen eggs that become fourteen
    case SubWeaponDame:
      return {amount, Automatic};
    case IncreaseSubBullet:
      return {effect.maxAmount, Automatic};
    case SpecialSkillDame:
      return {amount, Special};
    case AttackSpeed:
      return {1 / (1 - amount) - 1, Gun, Shots};
    case ArmorReduction:
      return {amount / (100 + EnemyArmor - amount), Gun};  // which hits directly, unless its text says otherwise
    case CritRate:
    case CritDame:
      return {criticalGain(effect, tank, criticalPart, false), All, {}, criticalGain(effect, tank, criticalPart, true)};
    case SpecialSkillCooldown:
      return {1 / (1 - amount) - 1, 0, Specials};
    case HP:
      return {shareOf(tank.health), 0, Borne};
    case Armor:
    case ReduceCritDame:
      return {amount / (100 + static_cast<double>(tank.armor)), 0, Borne};
    case DmgReduce:
      return {1 / (1 + amount) - 1, 0, Borne};
    case ReflectTrueDame:
      return {amount, 0, Back};
    case Speed:
      return {amount, 0, Way};
    case SpreadDameRange:
      return {amount, 0, Blasts};
    case ShieldBlock:
    case ImmuneToDame:
      return {amount * Hit / (Second * effect.coolDown), 0, Spared};
    case Shield:
      return {effect.durationUse / (effect.durationUse + effect.coolDown), 0, Spared};
    case Immortal:
      return {effect.durationUse * Second, 0, Spared};
    case Cleanse:
      return {effect.durationUse / effect.coolDown, 0, Steady};
    case HealOneTimes:
      return {amount, 0, Healed};
    case Heal:
    case HealLostHp:
      return {amount / Second, 0, Healed};
    default:
      throw std::invalid_argument(engine::format("What does {0} promise?", engine::nameOf(effect.hiddenType)));
  }
}

// ---- What it does

using Measured = std::array<double, Figures>;

// What came out of several fights.
class Mean {
 public:
  Mean() = default;
  explicit Mean(double only) : values{only} {}
  void add(double value) { values.push_back(value); }
  double value() const { return std::accumulate(values.begin(), values.end(), 0.0) / count(); }
  // By how much luck may have moved it, in all but one of twenty cases. Nothing is known of a single fight.
  double doubt() const {
    if (values.size() < 2) return 0;
    double squares = 0;
    for (const double each : values) squares += (each - value()) * (each - value());
    return 2 * std::sqrt(squares / (count() - 1) / count());
  }

 private:
  double count() const { return static_cast<double>(values.size()); }
  std::vector<double> values;
};

// One tank, as it is and with each effect.
class Trial {
 public:
  struct Result {
    Measured changes{};  // 0.08 is 8 % more
    // Of what the effect promises, or of what an item changes most. Nothing when the effect is for other tanks.
    std::optional<double> gain;
    std::string faults;
  };

  Trial(Driver& driver, const DataBaseCharacter& row) : driver(driver), id(row.resType.id) {
    const std::string gun = engine::lowerCase(Localized(row.skillInfor.front().description));
    hitsDirectly = !engine::contains(gun, "ignores armour") && !engine::contains(gun, "is a direct hit");
    const ProvingGround& ground = ProvingGround::open(driver, {.tank = id, .hitsCritically = true});
    tank = ConfigStats::GetPlayerStats(*DataManager::Instance()->GetCurrentDataUnit(), true);
    tank.DicHiddenStats = ground.player->stats->DicHiddenStats;  // with those of its skills
    if (ground.player->hasSpecialSkill() && ground.player->specialSkillConfig.front().as<SummonAttack>())
      weaponsThatGrow = ProvingGround::Gun | ProvingGround::Automatic;
  }

  Result With(const Effect& effect) {
    constexpr int SeveralLucks = 6;
    // One critical hit of a special can outweigh all others of a fight.
    const bool isLuck = effect.record && isCritical(*effect.record);
    const Result result = With(effect, isLuck ? SeveralLucks : 1);
    return isLuck || result.faults.empty() ? result : With(effect, SeveralLucks);
  }

 private:
  Result With(const Effect& effect, int lucks) {
    Outfit outfit{.tank = id, .items = effect.items};
    Promise promise;
    double promiseDoubt = 0;
    if (effect.record) {
      outfit.effects = {effect.record};
      outfit.hitsCritically = isCritical(*effect.record);
      const Mean part = outfit.hitsCritically ? CriticalPart(lucks) : Mean(0);
      if (hitsDirectly || effect.record->hiddenType != ArmorReduction)
        promise = promiseOf(*effect.record, tank, part.value(), weaponsThatGrow);
      if (part.value() > 0) promiseDoubt = promise.gain * part.doubt() / part.value();
    }
    std::array<Mean, Figures> changes;
    Mean ofWeapons;
    for (outfit.luck = 1; outfit.luck <= lucks; ++outfit.luck) {
      const Measured measured = Compare(outfit, ProvingGround::All);
      for (std::size_t i = 0; i < Figures; ++i) changes[i].add(measured[i]);
      if (promise.weapons) ofWeapons.add(Compare(outfit, promise.weapons)[Damage]);
    }
    if (!Concerns(promise, outfit.hitsCritically)) promise = {};
    Result result;
    for (std::size_t i = 0; i < Figures; ++i) result.changes[i] = changes[i].value();
    for (const Figure figure : {Damage, Borne, Way}) {
      const Mean& change = changes[figure];
      if (change.value() < -0.02 - change.doubt()) result.faults = "  weaker";
      if (!effect.record) result.gain = std::max(result.gain.value_or(0), change.value());
    }
    if (promise.gain == 0) return result;

    const auto isKept = [&](const Mean& gain) {
      const double nearest = std::clamp(gain.value(), promise.gain, std::max(promise.gain, promise.most));
      return std::abs(gain.value() - nearest) <= ProvingGround::slackOf(promise.gain) + gain.doubt() + promiseDoubt;
    };
    const bool isOfWeapons = promise.weapons && (!promise.figure || !isKept(changes[*promise.figure]));
    const Mean& gain = isOfWeapons ? ofWeapons : changes[*promise.figure];
    result.gain = gain.value();
    if (!isKept(gain))
      result.faults += engine::format("  says {0:0.0}, gives {1:0.0}, give or take {2:0.0}", 100 * promise.gain,
                                      100 * gain.value(), 100 * gain.doubt());
    return result;
  }

  // Some automatic skills hurt nobody but those who are bumped into, and some tanks have no bullets that burst.
  bool Concerns(const Promise& promise, bool critically) const {
    const Measured& usual = plain.at({promise.weapons ? promise.weapons : ProvingGround::All, critically, 1});
    if (promise.figure == Blasts) return usual[Blasts] > 0;
    return !promise.weapons || std::ranges::any_of(std::span(usual).first(Places), [](double d) { return d > 1; });
  }

  const Measured& Plain(int weapons, bool critically, int luck) {
    const auto [known, isNew] = plain.try_emplace({weapons, critically, luck});
    if (isNew) known->second = Measure({.tank = id, .hitsCritically = critically, .luck = luck}, weapons);
    return known->second;
  }

  Mean CriticalPart(int lucks) {
    Mean part;
    for (int luck = 1; luck <= lucks; ++luck) {
      const Measured &with = Plain(ProvingGround::All, true, luck), &without = Plain(ProvingGround::All, false, luck);
      for (std::size_t i = 0; i < Places; ++i) part.add(with[i] / without[i] - 1);
    }
    return part;
  }

  Measured Compare(const Outfit& outfit, int weapons) {
    const Measured& without = Plain(weapons, outfit.hitsCritically, outfit.luck);
    Measured changes = Measure(outfit, weapons);
    for (std::size_t i = 0; i < Figures; ++i) {
      const double usual = without[i];
      changes[i] = i >= Back ? changes[i] - usual : usual > 0 ? changes[i] / usual - 1 : 0;
    }
    // The middle of the places where these weapons reach anybody.
    const auto places = std::span(without).first(Places);
    changes[Damage] = std::accumulate(changes.begin(), changes.begin() + Places, 0.0) /
                      std::max<double>(1, Places - std::ranges::count(places, 0));
    return changes;
  }

  // In a new game, whose clock stands as it stood for the others: a shot that comes a frame later hits something else.
  Measured Measure(const Outfit& outfit, int weapons) {
    constexpr float DriveTime = 6;  // seconds
    driver.restart();
    Measured measured{};
    for (std::size_t i = 0; i < Places; ++i) {
      const ProvingGround::Fire fire =
          ProvingGround::open(driver, outfit).shoot(ProvingGround::Distances.at(i), weapons);
      measured[i] = fire.damage;
      measured[Shots] = fire.shots;
      measured[Specials] = fire.specials;
      measured[Blasts] = fire.blasts;
    }
    if (weapons != ProvingGround::All) return measured;
    const ProvingGround::Defence defence = ProvingGround::open(driver, outfit).endure();
    measured[Borne] = defence.borne;
    measured[Back] = defence.thrownBack / defence.lost;
    const ProvingGround::Siege siege = ProvingGround::open(driver, outfit).withstand();
    measured[Spared] = siege.spared;
    measured[Steady] = siege.steady;
    measured[Healed] = siege.healed;
    measured[Way] = ProvingGround::open(driver, outfit).drive(DriveTime);
    return measured;
  }

  Driver& driver;
  std::int16_t id;
  bool hitsDirectly = true;                  // its gun, unless its text names an exception
  int weaponsThatGrow = ProvingGround::All;  // in battle; who has been summoned stays as strong as he set out
  Stats tank;
  std::map<std::tuple<int, bool, int>, Measured> plain;
};

// ---- What is told

void tell(const std::string& tank, const Effect& effect, const Trial::Result& result) {
  std::printf("%-14s %-34s", tank.c_str(), effect.name.c_str());
  for (std::size_t i = 0; i < Figures; ++i) std::printf(" %s %+5.1f", Heads[i], 100 * result.changes[i]);
  std::printf("%s\n", result.faults.c_str());
  std::fflush(stdout);
}

void compare(const std::string& effect, std::vector<std::pair<double, std::string>> gains) {
  std::ranges::sort(gains);
  const auto& [least, loser] = gains.front();
  const auto& [most, winner] = gains.back();
  const double middle = gains[gains.size() / 2].first;
  std::printf("%-34s middle %+6.1f  least %+6.1f %-14s most %+6.1f %-14s%s\n", effect.c_str(), 100 * middle,
              100 * least, loser.c_str(), 100 * most, winner.c_str(), most > 2 * middle ? "  uneven" : "");
}

bool IsAskedFor(const Effect& effect, const std::string& names) {
  return names.empty() || std::ranges::any_of(engine::itemsOf(names, ','), [&](const std::string& name) {
           return engine::contains(effect.name, name);
         });
}

void run(const Arguments& given) {
  Driver driver({.scene = 1, .preferences = {{"cf_tutorial", 0}}});
  const Wardrobe wardrobe;
  std::map<std::string, std::vector<std::pair<double, std::string>>> gains;
  const std::vector<DataBaseCharacter> rows = DataManager::Instance()->dbCharacter().dataPlayer;
  for (const DataBaseCharacter& row : rows) {
    if (!given.numbers.empty() && !std::ranges::count(given.numbers, row.resType.id)) continue;
    Trial trial(driver, row);
    for (const Effect& effect : wardrobe.effects) {
      if (!IsAskedFor(effect, given.text("effects"))) continue;
      const Trial::Result result = trial.With(effect);
      tell(row.name, effect, result);
      if (result.gain) gains[effect.name].emplace_back(*result.gain, row.name);
    }
  }
  for (const Effect& effect : wardrobe.effects) {
    if (gains.contains(effect.name)) compare(effect.name, gains.at(effect.name));
  }
}

const Command items("items", "[TANK...] [--effects NAME]", run);

}
