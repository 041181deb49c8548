#include <sys/wait.h>
#include <unistd.h>

#include <csignal>

#include "data/ConfigStats.h"
#include "data/PlayerTest.h"
#include "data/Prize.h"
#include "data/Wallet.h"
#include "engine/Files.h"
#include "engine/Random.h"
#include "progression/items/ItemManager.h"

namespace {

const DataTypeResource Kettlebug{RES_type::Char_Player, 0};

// One round of play after the other, each of which changes and saves everything in this order. What a round has saved
// is told through the pipe.
[[noreturn]] void playOn(int pipe) {
  for (;;) {
    DataManager& hub = *DataManager::Instance();
    const int round = hub.GetIntValue(EKeyInt::total_login) + 1;
    hub.AddRes({RES_type::Gold, 0}, 10, "test");
    hub.GetOwned(Kettlebug)->level = round;
    hub.SaveDataTank(hub.GetOwned(Kettlebug));
    hub.NewtDiff(1);
    const auto items = ItemManager::Instance();
    if (items->ListItemOwn.empty()) {
      items->AutoUnequip(Kettlebug);
    } else {
      items->AutoEquipItem(Kettlebug);
    }
    hub.SetLongValue(EKeyLong::last_time_login, round);
    hub.SetIntValue(EKeyInt::total_login, round);
    engine::Engine::save();
    if (write(pipe, &round, sizeof round) != sizeof round) _exit(1);
  }
}

// Set to 1000 for the long run.
int rounds() {
  const char* const count = std::getenv("INTERRUPTED_SAVES");
  return count ? std::atoi(count) : 5;
}

// Buys one level after the other for 10 gold, and wins 3 gems each time that are shown before they are handed over.
[[noreturn]] void tradeOn(int pipe) {
  Prize prize;
  for (int round = 1;; ++round) {
    DataManager& hub = *DataManager::Instance();
    engine::Engine::frame();
    Wallet::Pay(Wallet::Gold(10), "test", [&] {
      hub.UpgradeUnit(Kettlebug);
      hub.SetIntValue(EKeyInt::count_spin, hub.GetIntValue(EKeyInt::count_spin) + 1);
      prize.Win("test", {Wallet::Gems(3)});
    });
    prize.HandOver();
    hub.GetOwned(Kettlebug)->level %= 100;
    engine::Engine::save();
    if (write(pipe, &round, sizeof round) != sizeof round) _exit(1);
  }
}

class InterruptedSavesTest : public PlayerTest {
 protected:
  // Lets a copy of the game play for a random moment, kills it and starts again. The answer is the last round that the
  // copy told of, or else `saved`.
  static int killWhile(void (*play)(int pipe), int saved = 0) {
    int ends[2];
    EXPECT_EQ(pipe(ends), 0);
    engine::Files::close();  // which ends its thread, so that the copy starts one of its own
    const pid_t game = fork();
    if (game == 0) play(ends[1]);
    close(ends[1]);
    EXPECT_GT(read(ends[0], &saved, sizeof saved), 0);  // however slow the machine, it gets through one round
    usleep(static_cast<useconds_t>(luck.whole(0, 200'000)));
    kill(game, SIGKILL);
    waitpid(game, nullptr, 0);
    for (int round; read(ends[0], &round, sizeof round) == sizeof round;) saved = round;
    close(ends[0]);
    restart();
    return saved;
  }

  static inline engine::Random luck;  // the game's own begins anew with each start
};

TEST_F(InterruptedSavesTest, APriceIsNeverTakenWithoutItsGoodsAndAPrizeComesOnce) {
  constexpr int Rich = 1'000'000'000;
  hub().AddRes({RES_type::Gold, 0}, Rich, "test");
  for (int i = 0; i < rounds(); ++i) {
    killWhile(tradeOn);
    Prize::HandOverLeftBehind();
    const int bought = hub().GetIntValue(EKeyInt::count_spin);
    ASSERT_EQ(hub().GetRes(RES_type::Gold), Rich - 10 * bought);
    ASSERT_EQ(hub().GetRes(RES_type::Gem), 3 * bought);
    ASSERT_EQ(hub().GetOwned(Kettlebug)->level % 100, (1 + bought) % 100);
  }
  EXPECT_GT(hub().GetIntValue(EKeyInt::count_spin), 0);
}

TEST_F(InterruptedSavesTest, AGameThatIsKilledAtAnyMomentLosesNothingSaved) {
  hub().ReceiveRes(ETypeReceiveGiftt::none, "test", {{.type = {RES_type::Item_Tank, 5}, .amount = 1}});
  int saved = 0;
  for (int i = 0; i < rounds(); ++i) {
    saved = killWhile(playOn, saved);
    const int logins = hub().GetIntValue(EKeyInt::total_login);
    ASSERT_GE(logins, saved);
    ASSERT_GE(hub().GetRes(RES_type::Gold), 10 * saved);
    ASSERT_GE(hub().GetOwned(Kettlebug)->level, std::max(saved, 1));
    ASSERT_GE(hub().DbCampain->TotalStars, saved);
    ASSERT_GE(hub().GetLongValue(EKeyLong::last_time_login), saved);
    const auto items = ItemManager::Instance();
    ASSERT_EQ(items->ListItemOwn.size() + hub().GetOwned(Kettlebug)->ListItem.size(), 1u);
  }
  EXPECT_GT(saved, 0);
}

}
