/*
 * Gathers whatever the game gives away, mostly by going from home through a door with a red dot
 * and pressing what is lit until nothing is left. An errand whose door is dark is passed over, and
 * the next begins at home again, so none has to tidy up its screen. Only the chapter's chest is
 * different: it needs the campaign map to be open already.
 */
#include "driver/evening/FreePlayer.h"

#include "data/DataManager.h"
#include "framework/ui/UIManager.h"

void FreePlayer::takeLoginGifts() {
  // A gift window that is already open is used as it is, because enterIfLit would go home first.
  if (finger_.sees("UiGift7Day") || finger_.enterIfLit("UiMain//SevenDayGift")) finger_.takeAll("UiGift7Day//Claim");
  if (finger_.enterIfLit("UiMain//MonthGift") && finger_.tap("Day/Today")) finger_.takeAll("Offer//Claim");
  if (finger_.enterIfLit("Small/Mail")) {
    finger_.takeAll("UiMail//ClaimAll");
    finger_.takeAll("Content/Mail/Dot");
  }
  if (finger_.enterIfLit("Me/Vip")) {
    while (finger_.tap("Entry/Claim/Dot") || finger_.tap("Window/Back/Dot")) finger_.lookAtRewards();
  }
  if (finger_.enterIfLit("Content/Milestones")) finger_.takeAll("Milestone/Claim");
  if (finger_.enterIfLit("Collect/Passes")) {
    for (const char* const pass : {"Tabs/Chapters/Dot", "Tabs/Days/Dot"}) {
      if (finger_.tap(pass)) finger_.takeAll("Tier//Claim");
    }
  }
}

void FreePlayer::takeQuestRewards() {
  const auto takePage = [this] {
    finger_.takeAll("Task//Claim");
    finger_.takeAll("Track/Chest/Dot");
  };
  if (finger_.enterIfLit("UiMain//Quests")) {
    for (const char* const list : {"Lists/Daily/Dot", "Lists/Weekly/Dot", "Lists/Achievements/Dot"}) {
      if (finger_.tap(list)) takePage();
    }
  }
  if (finger_.enterIfLit("UiMain//BeginnerQuests")) {
    takePage();
    // The page that is open on entry has been taken by now. Seven rounds are the limit, so a dot
    // that stays lit can't hold him here.
    for (int days = 0; days < 7 && finger_.tap("Days/Day/Dot"); ++days) takePage();
  }
}

void FreePlayer::takeEventRewards() {
  if (finger_.enterIfLit("UiMain/EventPass")) finger_.takeAll("UiBattlePass//ClaimAll");
  if (!finger_.enterIfLit("Tabs/Event")) return;
  for (const std::string kind : {"Special", "Daily", "Weekly", "Monthly", "Community"}) {
    if (finger_.tap(kind + "/Event/Dot")) finger_.takeAll("Step//Claim/Dot");
  }
}

// The map opens on the chapter of the newest level, so the chest of a finished one is a page back.
void FreePlayer::takeChapterChest() {
  // While the dot stays lit, each round turns one more page back, three at most. The map is left
  // on that older page.
  for (int pages = 0; finger_.sees("ShowChapters/Dot") && pages < 3; ++pages) {
    finger_.go({"UiSelectLevel/Previous", "Chest/Box"});
    finger_.lookAtRewards();
  }
}

void FreePlayer::visitTheShop() {
  if (!finger_.enterIfLit("Tabs/Shop")) return;
  for (const std::string counter : {"Blue", "Ordinary"}) {
    // A tap fails once its button is gone, and then the next way gets its turn. After each pull
    // backTo clears the screen until the shop can be pressed again.
    for (const char* const way :
         {"/Buttons/Free", "/Buttons/TicketX10", "/Buttons/TicketX1", "/Milestone/Reward/Dot"}) {
      while (finger_.tap(counter + way)) finger_.backTo("Sections/ToMoney");
    }
  }
  finger_.takeAll("Coins//Free");
  finger_.takeAll("Buttons/Open");
}

void FreePlayer::drawForFree() {
  if (!finger_.enterIfLit("UiMain/Gacha")) return;
  for (const char* const tab : {"Tabs/Tanks", "Tabs/Items"}) {
    finger_.go({tab});
    for (const std::string way : {"Buttons/Free", "Buttons/TicketX10", "Buttons/TicketX1", "Week/Reward/Dot"}) {
      while (finger_.tap("UiTabGacha//" + way)) finger_.backTo(tab);
    }
  }
}

void FreePlayer::spinTheWheel() {
  constexpr float ToChangeWheels = 2;  // seconds
  if (!finger_.enterIfLit("Tabs/FreeReward") || !finger_.tap("ToWheel")) return;
  // The pause comes before every look at the screen, since nextTurn chooses by what it sees there
  // and a turn can bring up the other wheel.
  for (driver_.run(ToChangeWheels); const char* const turn = nextTurn(); driver_.run(ToChangeWheels)) {
    finger_.go({turn});
    driver_.runUntil([] { return !UIManager::Instance()->IsAction; }, 20);
    driver_.run(0.5f);
    finger_.lookAtRewards();
    finger_.takeAll("Series/Reward/Dot");
  }
}

// The golden wheel turns only once, so he puts in as many tickets as it takes.
const char* FreePlayer::nextTurn() const {
  const int tickets = hub().GetRes(RES_type::SpinTicket), golden = hub().GetRes(RES_type::SpinTicket, 1);
  // With 12 golden tickets he presses GoldenX10, with 4 GoldenX1, and with none he skips. The skip
  // counts as a turn, as nullptr would end the loop while ordinary tickets may be left.
  if (finger_.sees("Side/Special")) return golden >= 10 ? "GoldenX10" : golden > 0 ? "GoldenX1" : "Special/Skip";
  if (finger_.sees("Ones/Free")) return "Ones/Free";
  return tickets > 0 ? "Ones/TicketX1" : nullptr;
}

void FreePlayer::playTheGamesOfLuck() {
  if (finger_.enterIfLit("UiMain/OpenChest")) finger_.go({"Middle", "UiMinigameOpenChest/Take"});

  // He takes what the first card brings and risks nothing.
  if (finger_.enterIfLit("UiMain/DrawCard")) {
    finger_.go({"Table/Card2"});
    // The test itself does the pressing, so the step between two tries only lets time pass.
    const auto leaves = [this] { return finger_.tap("UiMinigameDrawCard/Leave") || finger_.tap("Window/Quit"); };
    finger_.keepTrying("the end of the card game", 20, leaves, [this] { driver_.run(0.5f); });
  }

  for (const auto [game, turn] : {std::pair{"UiMain/RollDice", "Play/Roll"}, {"UiMain/SlotMachine", "Play/Spin"}}) {
    if (!finger_.enterIfLit(game)) continue;
    finger_.backTo("Ways/Pack");
    finger_.takeAll("Quests//Claim/Dot");
    turnWhileLit(turn);
  }
}

void FreePlayer::turnWhileLit(const std::string& button) {
  // He presses the dot and not the bare button, so he stops when the game no longer marks a turn.
  while (finger_.tap(button + "/Dot")) {
    driver_.runUntil([] { return !UIManager::Instance()->IsAction; }, 20);
    finger_.lookAtRewards();
  }
}
