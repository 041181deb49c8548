#include <sys/wait.h>
#include <unistd.h>

#include <csignal>

#include "data/ConfigStats.h"
#include "data/PlayerTest.h"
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
    if (write(pipe, &round, sizeof round) != sizeof round) _exit(1);
  }
}

// Set to 1000 for the long run.
int rounds() {
  const char* const count = std::getenv("INTERRUPTED_SAVES");
  return count ? std::atoi(count) : 5;
}

class InterruptedSavesTest : public PlayerTest {};

TEST_F(InterruptedSavesTest, AGameThatIsKilledAtAnyMomentLosesNothingSaved) {
  hub().ReceiveRes(ETypeReceiveGiftt::none, "test", {{.type = {RES_type::Item_Tank, 5}, .amount = 1}});
  int saved = 0;
  for (int i = 0; i < rounds(); ++i) {
    int ends[2];
    ASSERT_EQ(pipe(ends), 0);
    engine::Files::flush();  // whose thread doesn't follow into the copy
    const pid_t game = fork();
    if (game == 0) playOn(ends[1]);
    close(ends[1]);
    usleep(static_cast<useconds_t>(engine::Random::shared().whole(0, 200'000)));
    kill(game, SIGKILL);
    waitpid(game, nullptr, 0);
    for (int round; read(ends[0], &round, sizeof round) == sizeof round;) saved = round;
    close(ends[0]);

    restart();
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
