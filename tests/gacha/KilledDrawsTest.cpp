// A kill at any frame of a game of luck leaves what is on disk in that frame. So each show is played once, every state
// of the disk that it passes through is kept, and the game is started from each of them.
#include <deque>

#include "data/ConfigStats.h"
#include "data/Prize.h"
#include "engine/Files.h"
#include "framework/MGTime.h"
#include "gacha/DrawsTest.h"
#include "gacha/pulls/Gacha.h"
#include "gacha/wheel/SpinManager.h"

namespace {

namespace fs = std::filesystem;

struct PaidShow {
  const char* name;
  std::vector<const char*> wayThere;  // from home
  const char* pay;
  const char* takeAfterwards = nullptr;  // where the player must press once more for his prize
  // Goes into cfTypeGacha. TankCards and TankMachine share their way and their button and differ
  // only in this, 0 against 1.
  int typeGacha = 0;
  std::optional<std::pair<EEventName, EEventPosition>> event;
};

const PaidShow paidShows[]{
    {"TankCards", {"UiMain/Gacha"}, "TankTab/Terms/Buttons/TicketX1"},
    {"ItemCards", {"UiMain/Gacha", "Tabs/Items"}, "ItemTab/Terms/Buttons/TicketX1"},
    {.name = "TankMachine", .wayThere = {"UiMain/Gacha"}, .pay = "TankTab/Terms/Buttons/TicketX1", .typeGacha = 1},
    {"Wheel", {"Tabs/FreeReward", "ToWheel"}, "Ones/TicketX1"},
    {"BlueCards", {"Tabs/Shop"}, "Blue//TicketX1"},
    {.name = "ItemMachine",
     .wayThere = {"UiMain/Gacha", "Tabs/Items"},
     .pay = "ItemTab/Terms/Buttons/TicketX1",
     .typeGacha = 1},
    {.name = "Board",
     .wayThere = {"UiMain/Halloween", "Tabs/Spin"},
     .pay = "Ring/Spin",
     .event = {{EEventName::Halloween, EEventPosition::Halloween}}},
    {"ThreeChests", {"UiMain/OpenChest"}, "Middle", "Take"},
    {.name = "Dice",
     .wayThere = {"UiMain/RollDice", "PackPopups//Close"},
     .pay = "Play/Roll",
     .event = {{EEventName::RollDice, EEventPosition::SecondWeekly}}},
    {.name = "SlotMachine",
     .wayThere = {"UiMain/SlotMachine", "PackPopups//Close"},
     .pay = "Play/Spin",
     .event = {{EEventName::SlotMachine, EEventPosition::ForthWeekly}}},
};

// WithParamInterface rather than TestWithParam, because DrawsTest already brings testing::Test
// along.
class KilledDrawsTest : public DrawsTest, public testing::WithParamInterface<PaidShow> {
 protected:
  // Uses up all free draws, so that every game must be paid with a ticket.
  static void useUpWhatIsFree() {
    for (const EGacha kind : engine::allOf<EGacha>()) Gacha(kind).Pay(EPayment::Free, 1, [] {});
    SpinManager::Instance()->UseFreeSpin();
  }

  // What the player has, by kind: which item or card a random gift becomes is decided when it is handed over.
  static std::map<std::string, int> holdings() {
    // Adds up ids 0 to 29 of a kind: 2 of ticket 4 and 2 of ticket 5 make 4 under TicketPlayMode.
    // A kind he has none of gets no entry.
    std::map<std::string, int> all{{"items", items()}};
    for (const RES_type kind : engine::allOf<RES_type>()) {
      for (std::int16_t id = 0; id < 30; ++id) {
        if (const int amount = held({kind, id})) all[std::string(engine::nameOf(kind))] += amount;
      }
    }
    return all;
  }

  // The free draws are used up before a test takes its first holdings, so what they change is not
  // mistaken for the prize. Two tickets of each sort leave one over, which a second press could
  // take.
  void goThere() {
    const PaidShow& show = GetParam();
    ConfigStats::cfTypeGacha = show.typeGacha;
    if (show.event) startEvent(show.event->first, show.event->second);
    useUpWhatIsFree();
    for (const std::int16_t id : {4, 5, 6, 7, 9, 10}) give(ticket(id), 2);
    give(SpinManager::typeTicketNormal, 2);
    for (const char* control : show.wayThere) go({control});
    run(2);
  }

  void runAndKeepEachDisk(float seconds) {
    // The condition is false every time, so the run lasts its full length and the disk is looked
    // at on each check.
    runUntil([this] { return keepDiskIfChanged(), false; }, seconds);
  }

  void startFrom(const TemporaryFolder& disk) {
    killAndRestart([&disk] {
      // Emptied first, or files of a later state would stay beside those of this one.
      fs::remove_all(engine::Files::folder());
      fs::copy(disk.path(), engine::Files::folder(), fs::copy_options::recursive);
    });
  }

  // A deque builds each folder in place and does not move it when it grows.
  std::deque<TemporaryFolder> disks;

 private:
  void keepDiskIfChanged() {
    engine::Files::close();
    std::map<fs::path, fs::file_time_type> now;
    for (const auto& file : fs::directory_iterator(engine::Files::folder())) now[file] = file.last_write_time();
    // lastSeen starts empty, so the first look is kept as well. After that a state is kept when a
    // file has come, gone or been written.
    if (std::exchange(lastSeen, now) == now) return;
    fs::copy(engine::Files::folder(), disks.emplace_back().path(), fs::copy_options::recursive);
  }

  std::map<fs::path, fs::file_time_type> lastSeen;
};

TEST_P(KilledDrawsTest, ThePlayerHasPaidAndGotHisPrizeOnce) {
  const PaidShow& show = GetParam();
  goThere();
  const auto before = holdings();

  press(show.pay);
  runAndKeepEachDisk(12);
  if (show.takeAfterwards) press(show.takeAfterwards);
  runAndKeepEachDisk(1);
  const auto after = holdings();
  // Without this, a press that did nothing would pass.
  ASSERT_NE(after, before);

  for (const TemporaryFolder& disk : disks) {
    startFrom(disk);
    // Less than after means a lost prize, more a prize given twice or not paid for. So even the
    // first disk kept after the press must hold the payment and whatever the next start needs to
    // hand over the same prize.
    EXPECT_EQ(holdings(), after);
  }
}

TEST_P(KilledDrawsTest, ASecondPressPaysNothingAndNeitherLeavingNorTheEventsEndLocksAnything) {
  goThere();
  const int tickets = holdings()["TicketPlayMode"] + held(SpinManager::typeTicketNormal);
  press(GetParam().pay);
  tryPress(GetParam().pay, 0);
  pressKey("Return");
  // A second payment would leave tickets - 2. The prize may itself bring tickets, hence no exact
  // match.
  EXPECT_GE(holdings()["TicketPlayMode"] + held(SpinManager::typeTicketNormal), tickets - 1);

  // A day longer than the week for which startEvent lets an event run.
  sleep(8 * MGTime::Day);
  EventManager::Instance()->GetEventData(EEventName::Halloween, EEventPosition::Halloween);  // closes what has ended
  UIManager::Instance()->RefreshUI();

  const auto isHome = [] { return UIManager::Instance()->GetLastUiActive()->uiName == UIName::Main; };
  // Each round tries several ways out, as the game may be in its show, at its prize or on another
  // tab. After 40 rounds of half a second it counts as locked.
  for (int tries = 0; tries < 40 && !isHome(); ++tries) {
    pressKey("Escape");
    for (const char* control : {"UiGacha/Skip", "Take", "CONTINUE", "Tabs/Home"}) tryPress(control, 0);
    run(0.5f);
  }
  EXPECT_TRUE(isHome());
  run(10);
  EXPECT_FALSE(UIManager::Instance()->IsAction);
  // Anything handed over only now would be a prize that the session had left lying.
  EXPECT_THAT(Prize::HandOverLeftBehind().gifts, testing::IsEmpty());
}

// The name becomes part of the test's name, so it must be unique and made of letters, digits and
// underscores.
INSTANTIATE_TEST_SUITE_P(, KilledDrawsTest, testing::ValuesIn(paidShows),
                         [](const auto& show) { return show.param.name; });

}
