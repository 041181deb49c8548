// The policy's texts: read into lists, written back, and asked for the entry that holds now.
#include <nlohmann/json.hpp>

#include "engine/At.h"
#include "engine/Numbers.h"
#include "engine/Text.h"
#include "sdk/ads/AdLog.h"
#include "sdk/ads/policy/AdTexts.h"
#include "sdk/ads/policy/ObjectAdsCf.h"
#include "sdk/app/SDKManager.h"

using engine::Json;

namespace {

// Serves two texts: a day condition shorter than this is skipped, and "[{}]", the shortest list
// with a special condition in it, is just long enough.
constexpr std::size_t ShortestEntry = 4;

void readOrder(std::string_view parser, std::string_view step, std::vector<int>& ring, std::vector<int>& tail) {
  // Leaves both lists as they were, so an empty setting doesn't wipe out an order.
  if (step.empty()) return;
  adSetUpLog("{0}={1}", parser, step);
  adtext::readOrder(step, ring, tail);
}

// Without an SDK manager there is no current day, and no condition holds.
bool holdsToday(const DayActiveCondition& condition) {
  const auto sdk = SDKManager::Instance();
  return sdk && condition.holdsOn(sdk->activeDay);
}

template <class List, class Write>
std::string joined(const List& list, std::string_view separator, Write write) {
  std::string text;
  // The first entry is known by its address, so the loop has to go by reference; a copy would get
  // a separator in front of it too.
  for (const auto& entry : list) text += std::string(&entry == &list.front() ? "" : separator) + write(entry);
  return text;
}

}

// In Russia, under the IronSource logic, myTarget (8) gives the head of the ring to IronSource (3).
std::string ObjectAdsCf::forCountry(std::string_view step) const {
  // All three must hold, or the order stays as it is. "cir:8,0#re:10" becomes "cir:3,0#re:10", and
  // as no 8 is left in it, "cir:3,0#re:10,8": myTarget moves to the end of the tail, or of the
  // ring if there is no tail.
  if (statusLogicIron != 1 || countrycode != "ru" || !step.starts_with("cir:8")) return std::string(step);
  const std::string order = engine::replaced(std::string(step), "cir:8", "cir:3");
  return engine::contains(order, "8") ? order : order + ",8";
}

void ObjectAdsCf::parSerStepBN(std::string_view step) {
  readOrder("parSerStepBN", forCountry(step), bnStepShowCircle, bnStepShowRe);
}

void ObjectAdsCf::parSerStepFull(std::string_view step) {
  readOrder("parSerStepFull", forCountry(step), fullStepShowCircle, fullStepShowRe);
}

void ObjectAdsCf::parSerStepFull2(std::string_view step) {
  readOrder("parSerStepFull2", step, full2StepShowCircle, full2StepShowRe);
}

void ObjectAdsCf::parSerStepGift(std::string_view step) {
  readOrder("parSerStepGift", forCountry(step), giftStepShowCircle, giftStepShowRe);
}

void ObjectAdsCf::parSerStepNative(std::string_view step) {
  // A plain list without ring and tail. An empty text keeps the earlier one.
  if (!step.empty()) nativeStepShow = adtext::ids(step);
}

void ObjectAdsCf::parSerExcluseFull(std::string_view text) {
  if (text.empty()) return;
  adSetUpLog("parSerExcluseFull={0}", text);
  fullExcluseShowRunning = adtext::ids(text);
}

void ObjectAdsCf::parserIntervalnumoverShow(std::string_view data, bool isFull) {
  auto& list = isFull ? fullListIntervalShow : clListIntervalShow;
  // Cleared first, so here an empty text does empty the list, unlike with the orders.
  list.clear();
  for (const std::string& entry : engine::itemsOf(data, ';')) list.emplace_back(entry);
  // The entries are built in place and report a bad text only by their -1, so they are sorted out
  // afterwards. An interval of 0 stays.
  std::erase_if(list, [](const auto& interval) { return interval.deltal4Show < 0; });
}

std::string ObjectAdsCf::listIntervaltoString(const std::vector<IntervalLevelShowfull>& list) {
  return joined(list, ";", [](const IntervalLevelShowfull& interval) {
    return engine::format("{0},{1},{2}", interval.startlevel, interval.endLevel, interval.deltal4Show);
  });
}

void ObjectAdsCf::parserFullStepLevelShow(std::string_view data) {
  fullListStepLevelShow.clear();
  // The entries are parted by "&" because ";", "#" and "," already have a meaning inside them:
  // "1;5;cir:3#re:0&6;9;re:10".
  for (const std::string& entry : engine::itemsOf(data, '&')) fullListStepLevelShow.emplace_back(entry);
  // An order without networks would otherwise be found for its levels and leave nothing to ask.
  std::erase_if(fullListStepLevelShow,
                [](const auto& order) { return order.fullStepShowCircle.empty() && order.fullStepShowRe.empty(); });
}

// Where ranges overlap, the first one in the text decides. The pointer leads into the list and is
// good only until the list is parsed again; null means that no range holds the level.
const StepLevelShowfull* ObjectAdsCf::GetStepLevelShowfull(int lv) const {
  for (const StepLevelShowfull& order : fullListStepLevelShow) {
    if (order.startlevel <= lv && lv <= order.endLevel) return &order;
  }
  return nullptr;
}

void ObjectAdsCf::parserFullRw(std::string_view cfdata) {
  // In the order of the fields: "-1,2,5,90,90,240" gives the type -1 and the interval 240.
  const std::array targets{&fullRwType,      &fullRwNumSession,  &fullRwNumTotal,
                           &fullRwTimeStart, &fullRwTimeSession, &fullRwDeltatime};
  const auto fields = engine::fieldsOf(cfdata, ',');
  // Too few fields change nothing, and those after the sixth are ignored.
  if (fields.size() < targets.size()) return;
  for (std::size_t i = 0; i < targets.size(); ++i) {
    const auto value = engine::readWhole(fields[i]);
    // The numbers before the unreadable one have already been taken over and stay.
    if (!value) return adSetUpLog("parserFullRw ex=no number in {0}", cfdata);
    *targets[i] = *value;
  }
}

// ---- Days

DayActiveCondition& ObjectAdsCf::addDayActive(DayActiveCondition condition) {
  // Asked before the entry is added, when the count is still the index that it will get.
  if (holdsToday(condition)) fullDayActiveIdx = engine::countOf(fullDayActiveCon);
  // The reference stays good while the list grows, since the list holds pointers and the condition
  // itself doesn't move.
  return *fullDayActiveCon.emplace_back(std::make_shared<DayActiveCondition>(condition));
}

void ObjectAdsCf::parserDayActive(const std::string& text) {
  fullDayActiveCon.clear();
  // The old index belonged to the old list. Policies that share the old conditions keep them.
  fullDayActiveIdx = -1;
  for (const std::string& item : engine::itemsOf(text, ';')) {
    if (item.size() < ShortestEntry) continue;
    DayActiveCondition condition;
    condition.fromStringData(item);
    addDayActive(condition);
  }
}

// { "1,3;5,9": { "dtShow": 40, "dCall": 2 } }
void ObjectAdsCf::parserDayActive(const Json& days) {
  if (!days.is_object() || days.empty()) return;
  // Parsing an empty text is the way to clear list and index together.
  parserDayActive(std::string());
  for (const auto& [ranges, rule] : days.items()) {
    for (const std::string& range : engine::itemsOf(ranges, ';')) {
      const std::vector<int> ends = adtext::ids(range);
      // Both counts are needed: "1,x,3" has two numbers but three items, and is skipped. So are a
      // range that runs backwards and one that ends before day 1.
      if (ends.size() != 2 || engine::itemsOf(range, ',').size() != 2 || ends[1] < ends[0] || ends[1] <= 0) continue;
      if (!rule.is_object()) throw engine::JsonError("the rule for the days " + range + " must be an object");
      // One condition for each range, so "1,3;5,9" makes two with the same rule.
      DayActiveCondition& condition = addDayActive({.dayStart = ends[0], .dayEnd = ends[1]});
      if (rule.contains("dtShow")) condition.setDeltaTime(engine::wholeOf(rule["dtShow"]));
      if (rule.contains("dCall")) condition.deltaCall = engine::wholeOf(rule["dCall"]);
    }
  }
}

std::string ObjectAdsCf::dayActiveToString() const {
  return joined(fullDayActiveCon, ";", [](const auto& condition) { return condition->toString(); });
}

const DayActiveCondition* ObjectAdsCf::getDayImpact() const {
  // Covers the -1 that stands for no condition as well as an empty list.
  if (!engine::hasIndex(fullDayActiveCon, fullDayActiveIdx)) return nullptr;
  return engine::at(fullDayActiveCon, fullDayActiveIdx).get();
}

void ObjectAdsCf::checkDayActive() {
  // Chooses anew by the active day, since the parsers chose by the day on which they ran.
  const auto first = std::ranges::find_if(fullDayActiveCon, [](const auto& days) { return holdsToday(*days); });
  if (first != fullDayActiveCon.end()) fullDayActiveIdx = static_cast<int>(first - fullDayActiveCon.begin());
}

// ---- Special conditions

// { "type": 0, "data": [{ "start": 0, "end": 5, "delta": 60000, "full": "cir:0", "gift": "cir:0" }] }
void ObjectAdsCf::parSerSpecial(const Json& special) {
  listSpecialShow.clear();
  if (!special.is_object() || special.empty()) return;
  specialType = special.contains("type") ? engine::wholeOf(special["type"]) : 0;
  if (!special.contains("data") || !special["data"].is_array() || special["data"].empty()) return;
  // A condition of the wrong kind throws here, and specialData then keeps its earlier text.
  for (const Json& condition : special["data"]) listSpecialShow.emplace_back(condition);
  // Rebuilt as the bare array that parSerSpecialStep reads back. The type isn't in it, because it
  // is stored under its own key.
  specialData = "[" + joined(listSpecialShow, ",", std::mem_fn(&SpecialConditionShow::toJsonOb)) + "]";
}

void ObjectAdsCf::parSerSpecialStep() {
  if (specialData.size() < ShortestEntry) return;
  listSpecialShow.clear();
  const Json conditions = engine::jsonOrNull(specialData);
  if (!conditions.is_array()) return;
  for (const Json& condition : conditions) listSpecialShow.emplace_back(condition);
}
