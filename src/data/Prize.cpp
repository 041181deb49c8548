/*
 * Keeps prizes on disk until they are granted. Win and Exchange save after each change, and both
 * ways of handing over go through grant, which strikes the prize out before its gifts reach
 * DataManager. A Prize holds only a number; the gifts are in the shared ledger.
 */
#include "data/Prize.h"

#include "data/DataManager.h"
#include "engine/PerRun.h"
#include "framework/store/SaveLoadUtil.h"

namespace {

constexpr char FileOfPrizes[] = "prizes.owed";

struct OwedPrize {
  DESCRIBED(OwedPrize)
  int number = 0;
  std::string where;
  std::vector<DataResource> gifts;
};
DESCRIBE(OwedPrize, void, number, where, gifts)

struct Ledger {
  std::vector<OwedPrize> owed =
      SaveLoadUtil::LoadData<std::vector<OwedPrize>>(FileOfPrizes).value_or(std::vector<OwedPrize>{});
  // New prizes are appended with rising numbers, so the last entry has the highest.
  int lastNumber = owed.empty() ? 0 : owed.back().number;

  auto find(int number) { return std::ranges::find(owed, number, &OwedPrize::number); }
  void save() const { SaveLoadUtil::SaveData(owed, FileOfPrizes); }
};
engine::PerRun<Ledger> ledger;

Receipt grant(int number) {
  const auto found = ledger->find(number);
  if (found == ledger->owed.end()) return {};
  // Taken out first, because erasing invalidates the iterator.
  const OwedPrize prize = std::move(*found);
  ledger->owed.erase(found);
  ledger->save();
  return DataManager::Instance()->Grant(prize.where, prize.gifts);
}

}

void Prize::Win(std::string_view where, std::vector<DataResource> gifts) {
  HandOver();
  // Counting up first keeps 0 free to mean that nothing is held.
  number = ++ledger->lastNumber;
  ledger->owed.push_back({number, std::string(where), std::move(gifts)});
  ledger->save();
}

void Prize::Exchange(std::string_view where, std::vector<DataResource> gifts) {
  const auto found = ledger->find(number);
  if (found == ledger->owed.end()) return;
  *found = {number, std::string(where), std::move(gifts)};
  ledger->save();
}

Receipt Prize::HandOver() {
  // The number is cleared at once, so a second call looks for 0 and gets an empty receipt.
  return grant(std::exchange(number, 0));
}

Receipt Prize::HandOverLeftBehind() {
  Receipt all;
  while (!ledger->owed.empty()) all.Add(grant(ledger->owed.front().number));
  return all;
}
