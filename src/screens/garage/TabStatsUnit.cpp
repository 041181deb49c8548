/*
 * Writes out all values of a tank with what the next level adds, then its item sets, the skill
 * tree bonuses and the VIP bonuses. The value rows come from one table, where each entry says how
 * to read a number from Stats and how to write it. Open reads every entry twice, from the current
 * and from the next stats, and the difference becomes the gain. Sections with nothing to show are
 * hidden.
 */
#include "screens/garage/TabStatsUnit.h"

#include "data/ranks/SkillTreeManager.h"
#include "data/ranks/VipManager.h"
#include "engine/interface/Label.h"
#include "engine/Text.h"
#include "framework/MasterHelper.h"
#include "framework/ui/NumberText.h"
#include "framework/ui/UIExtention.h"
#include "progression/items/ItemManager.h"
#include "widgets/items/SetItemUi.h"
#include "widgets/stats/HoldHiddenStats.h"
#include "widgets/stats/RowStatsUi.h"

DESCRIBE(TabStatsUnit, TabUnit, rowStatsPf, holdStats, setItemPf, holdSets, statsSkillTree, objVip, txtVip, txtVipDame,
         txtVipHp)

namespace {

// One line of the value list. The lambdas in the table capture nothing, which lets them turn into
// these plain function pointers.
struct Row {
  const char* title;  // text key
  float (*value)(const Stats&);
  std::string (*write)(float value);
  const char* unit;  // after the value
  // Pattern for the gain. It brings its own percent sign, because a gain takes the place of the
  // unit.
  const char* gain;
};

std::string whole(float value) {
  // Rounds to the nearest whole number, halves away from zero: 2.5 gives 3, where a cast would
  // give 2.
  return std::to_string(std::lround(value));
}
std::string toATenth(float value) {
  return WithDecimals(engine::format("{0:0.#}", value));
}
std::string toAHundredth(float value) {
  return WithDecimals(engine::format("{0:0.##}", value));
}

constexpr char Points[] = "+{0}", Fine[] = "+{0:0.##}", Percent[] = "+{0:0.##}%";

// The order here is the order on the page. The crit rate is kept as a share, so 0.05 is multiplied
// to 5 for the percent sign; the other percent values are taken as they are.
const std::array rows{
    Row{"hp", [](const Stats& s) { return static_cast<float>(s.health); }, whole, "", Points},
    Row{"atk", [](const Stats& s) { return static_cast<float>(s.damage); }, whole, "", Points},
    Row{"defense", [](const Stats& s) { return static_cast<float>(s.armor); }, whole, "", Points},
    Row{"attack_speed", [](const Stats& s) { return s.attackSpeed; }, toAHundredth, "", Fine},
    Row{"armor_reduction", [](const Stats& s) { return static_cast<float>(s.amorReduction); }, whole, "", Points},
    Row{"accuracy", [](const Stats& s) { return s.accurate; }, toATenth, "%", Percent},
    Row{"dodge", [](const Stats& s) { return s.dodge; }, toATenth, "%", Percent},
    Row{"crit_rate", [](const Stats& s) { return s.critRate * 100; }, toATenth, "%", Percent},
    Row{"crit_dame", [](const Stats& s) { return s.critDamage; }, toATenth, "%", Percent},
};

}

void TabStatsUnit::Open(const ShownUnit& shown) {
  MasterHelper::InitListObj(rows.size(), rowStatsPf, listStats, holdStats, [&](RowStatsUi& ui, std::size_t i) {
    const Row& row = rows[i];
    const float value = row.value(shown.currentStats), gain = row.value(shown.nextStats) - value;
    ui.object().show();
    UIExtention::SetText(ui.txtTitle, row.title);
    // Either the gain or the unit follows the value, not both. Accuracy 12.5 with 13 ahead gets a
    // green \"+0.5%\" behind it; with no gain it reads 12.5 and a plain percent sign.
    const std::string after = gain > 0 ? Gain(gain, row.gain) : row.unit;
    ui.txtValue->setText(row.write(value) + WithDecimals(after));
  });
  ShowSets(*shown.unit);
  const HiddenStatsList skillTree = SkillTreeManager::Instance()->GetHiddenStats();
  statsSkillTree->object().setActive(!skillTree.empty());
  statsSkillTree->Init(skillTree);
  ShowVip();
}

// Only those sets of which the tank wears enough for their first bonus.
void TabStatsUnit::ShowSets(const DataUnit& unit) {
  ItemManager::ItemsBySet sets = ItemManager::GroupBySet(unit.ListItem);
  // A set whose first bonus requires 2 pieces is dropped while the tank wears 1. Each set needs at
  // least one bonus entry, as at(0) throws on an empty list. cmp_less compares the unsigned size
  // with the requirement without a sign mix-up.
  std::erase_if(sets, [](const auto& set) {
    return std::cmp_less(set.second.size(),
                         ItemManager::Instance()->GetDbSetItem(set.first).buffSetStats.at(0).require);
  });
  holdSets->setActive(!sets.empty());
  // The iterator moves along with the cells, one step per call, so the sets must not change while
  // the list is filled.
  auto set = sets.begin();
  MasterHelper::InitListObj(sets.size(), setItemPf, listSet, holdSets, [&](SetItemUi& panel, std::size_t) {
    panel.object().show();
    panel.InitSameSet(set->first, set->second);
    ++set;
  });
}

void TabStatsUnit::ShowVip() {
  const auto manager = VipManager::Instance();
  const DB_Vip* const vip = manager->GetDbVip(-1);
  // Fills one bonus line, or hides it when there is no VIP entry or the entry lacks that kind of
  // bonus. The result tells whether the line is shown.
  const auto show = [&](const engine::Ref<engine::Label>& label, EVipBonus type, std::string_view key) {
    const DB_VipBonus* bonus = nullptr;
    if (vip) {
      const auto found = std::ranges::find(vip->value, type, &DB_VipBonus::type);
      if (found != vip->value.end()) bonus = &*found;
    }
    label->object().setActive(bonus);
    if (!bonus) return false;
    const std::string gain = WithDecimals(Gain(bonus->value, bonus->isPercent ? "+{0}%" : "+{0}"));
    UIExtention::SetText(label, key, gain);
    return true;
  };
  // Both calls are made before the results are joined. Written straight into the || below, the
  // second would be skipped whenever the first is true, and the HP line would keep its old state.
  const bool hasDame = show(txtVipDame, EVipBonus::Dame, "increase_dame_x");
  const bool hasHp = show(txtVipHp, EVipBonus::HP, "increase_hp_x");
  objVip->setActive(hasDame || hasHp);
  txtVip->setText(engine::format("VIP {0}", manager->dataVip->vip));
}
