/*
 * Runs the battle logs, the ranking and the weekly tournament on a book that is kept by user id.
 * Each route that the constructor registers first calls Settle, which sends a due rival's attack
 * and pays a finished week, and only then makes its answer; the mails' beforeListing hook settles
 * too. SaveBattle sets the two due times that Settle looks at later, and SendRival and PayWeek
 * clear them. The elo in the book overrides that of the account wherever players are found or
 * ranked.
 */
#include "server/Tournament.h"

#include "engine/Content.h"
#include "engine/Dates.h"
#include "engine/Random.h"
#include "engine/Text.h"
#include "server/Accounts.h"
#include "server/Mails.h"
#include "server/Rivals.h"

using engine::Millis;

namespace server {

DESCRIBE(Tournament::Commander, void, elo, logs, nextAttack, wasAttacked, unpaidWeek, wasPaid)
DESCRIBE(Tournament::Book, void, lastLogId, byUserId)

namespace {

constexpr std::int64_t Week = 7 * Millis::Day;
constexpr int StartElo = 1000;

template <class T>
std::string enveloped(const T& data) {
  return R"({"status":1,"data":)" + ToText(data) + "}";
}

std::shared_ptr<TournamentRewardList> rewardTable() {
  return engine::Content::record<TournamentRewardList>("Server/Tournament");
}

// From Monday to Sunday by UTC. In the last minutes of a week it is the next one's.
CommanderTournamentInfo scheduleAt(std::int64_t now) {
  constexpr std::int64_t FirstMonday = 4 * Millis::Day, Break = 10 * Millis::Minute;
  // The Unix epoch was a Thursday, so the first Monday is day 4. Whole weeks are counted from
  // there, with ten minutes added: on Sunday at 23:49 this is still the old Monday, and at 23:50,
  // which is closeTime, already the next.
  const std::int64_t monday = (now + Break - FirstMonday) / Week * Week + FirstMonday;
  return {.previewTime = monday,
          .startTime = monday + 30 * Millis::Minute,
          .endTime = monday + Week - Millis::Hour,
          .closeTime = monday + Week - Break,
          .rewards = ToText(*rewardTable())};
}

// A player who has fallen to the floor loses nothing more.
int eloChange(int own, int other, bool hasWon) {
  constexpr double K = 40, TenToOne = 400;
  constexpr int Floor = 800;
  const double expected = 1 / (1 + std::pow(10, (static_cast<double>(other) - own) / TenToOne));
  const auto change = static_cast<int>(std::lround(K * ((hasWon ? 1 : 0) - expected)));
  // Equal elos expect 0.5, so a win brings 20 and a loss takes 20. At 810 that loss is cut to 10,
  // and below 800 the inner min gives 0, so a loss takes nothing and the floor lifts nobody.
  return std::max(change, std::min(0, Floor - own));
}

std::optional<DataUser> nearestTo(int elo, const std::vector<DataUser>& players) {
  const auto nearest =
      std::ranges::min_element(players, {}, [elo](const DataUser& player) { return std::abs(player.eloPvP - elo); });
  return nearest == players.end() ? std::nullopt : std::optional(*nearest);
}

void remember(Tournament::Commander& commander, const BattleLog& log) {
  constexpr std::size_t Kept = 30;
  commander.logs.insert(commander.logs.begin(), log);
  if (commander.logs.size() > Kept) commander.logs.pop_back();
}

}

Tournament::Tournament(const std::filesystem::path& folder, Routes& routes, Accounts& accounts, Mails& mails)
    : book(folder / "tournament.json"), accounts(accounts), mails(mails) {
  // The hook and the routes keep `this`, so the tournament must outlive both and stay at its
  // address.
  mails.beforeListing.push_back(std::bind_front(&Tournament::Settle, this));
  const auto serve = [&](const char* path, auto answer) {
    // The comma runs Settle to its end before the answer is made, so the answer already shows what
    // fell due.
    routes[path] = [this, answer](const Request& request) { return Settle(request), answer(request); };
  };
  serve("battle-log/save", std::bind_front(&Tournament::SaveBattle, this));
  serve("battle-log/list", [this](const Request& request) { return enveloped(LogsOf(request.UserId())); });
  serve("battle-log/top-player", [this](const Request&) { return enveloped(Ranking()); });
  serve("pvp/find-player", [this](const Request& request) { return enveloped(Find(request.Text("playerId"))); });
  serve("tournament/get-current-tournament", [](const Request& request) { return enveloped(scheduleAt(request.now)); });
  serve("battle-log/find-player", [this](const Request& request) {
    std::vector<DataUser> others = Ranking();
    std::erase_if(others, [&](const DataUser& player) { return player.userId == request.UserId(); });
    const std::optional<DataUser> asker = Find(request.UserId());
    // An asker without an account is matched by the elo of his last battle, or at 1000 if he has
    // fought none.
    return enveloped(nearestTo(asker ? asker->eloPvP : EloOf(request.UserId(), StartElo), others));
  });
}

// ---- Battles

// Only the attacker's elo moves: the defender's game would never hear of it.
std::string Tournament::SaveBattle(const Request& request) {
  BattleLog log = FromText<BattleLog>(request.body);
  // A battle counts only when the user who sends it is its attacker, and a rival's id is refused
  // as one. Otherwise nothing is written.
  const bool isHis = !log.initiatorId.empty() && log.initiatorId == request.UserId() && !IsRival(log.initiatorId);
  if (!isHis || log.initiatorBaseElo <= 0) return R"({"status":0})";
  // This field holds the change, not the new elo; the sum of both goes into the book below.
  log.initiatorModifiedElo = eloChange(log.initiatorBaseElo, log.defenderBaseElo, log.initiatorWinStatus == 1);
  const bool isAgainstPlayer = !IsRival(log.defenderId) && log.defenderId != log.initiatorId && Find(log.defenderId);
  const CommanderTournamentInfo week = scheduleAt(request.now);

  book.Write([&](Book& all) {
    log.id = ++all.lastLogId;
    if (isAgainstPlayer) remember(all.byUserId[log.defenderId], log);
    Commander& attacker = all.byUserId[log.initiatorId];
    // A rematch names the log it answers, and that one can't be answered again. The new battle is
    // added after the loop, so it keeps its own mark.
    for (BattleLog& earlier : attacker.logs) {
      if (earlier.id == log.battleLogId) earlier.canRematch = 0;
    }
    remember(attacker, log);
    attacker.elo = log.initiatorBaseElo + log.initiatorModifiedElo;
    // The next UTC midnight: a battle on day 5 at 13:00 gives the start of day 6. The route has
    // settled before this, so no attack that was due is overwritten.
    attacker.nextAttack = (request.now / Millis::Day + 1) * Millis::Day;
    if (request.now >= week.startTime && request.now < week.endTime) attacker.unpaidWeek = week.endTime;
  });
  return enveloped(BattleResult{log.initiatorBaseElo, log.initiatorModifiedElo});
}

std::vector<BattleLog> Tournament::LogsOf(const std::string& userId) {
  const auto& commanders = book.Read().byUserId;
  return commanders.contains(userId) ? commanders.at(userId).logs : std::vector<BattleLog>{};
}

// ---- Players

// An account is pushed only now and then, so the elo of its last battle is the newer one.
int Tournament::EloOf(const std::string& userId, int otherwise) {
  const auto& commanders = book.Read().byUserId;
  // An elo of 0 belongs to a player who has been attacked but has saved no battle of his own.
  return commanders.contains(userId) && commanders.at(userId).elo > 0 ? commanders.at(userId).elo : otherwise;
}

std::optional<DataUser> Tournament::Find(const std::string& userId) {
  std::optional<DataUser> player = accounts.Find(userId);
  if (player) player->eloPvP = EloOf(userId, player->eloPvP);
  return player;
}

std::vector<DataUser> Tournament::Ranking() {
  std::vector<DataUser> players = accounts.All();
  for (DataUser& player : players) player.eloPvP = EloOf(player.userId, player.eloPvP);
  std::ranges::stable_sort(players, std::greater{}, &DataUser::eloPvP);
  return players;
}

// ---- What falls due

void Tournament::Settle(const Request& request) {
  if (!book.Read().byUserId.contains(request.UserId())) return;
  // The book is read anew for each question, since SendRival writes it between the two.
  const auto isDue = [&](std::int64_t Commander::* time) {
    const std::int64_t due = book.Read().byUserId.at(request.UserId()).*time;
    return due != 0 && due <= request.now;
  };
  if (isDue(&Commander::nextAttack)) SendRival(request.UserId());
  if (isDue(&Commander::unpaidWeek)) PayWeek(request);
}

// The first rival wins, so that every player gets to know the rematch.
void Tournament::SendRival(const std::string& userId) {
  const DataUser account = accounts.Find(userId).value_or(DataUser{});
  book.Write([&](Book& all) {
    Commander& defender = all.byUserId[userId];
    const DataUser rival = nearestTo(defender.elo, accounts.Rivals()).value();
    // The logs are newest first, so this finds his latest attack, whose formation then defends
    // him. The iterator must be used before remember inserts into the same list, as it is here.
    const auto lastFought = std::ranges::find(defender.logs, userId, &BattleLog::initiatorId);
    // Seeded before the id is raised and nextAttack is cleared, so a repeat from the same book
    // draws the same lot.
    engine::Random lot(static_cast<std::uint64_t>(defender.nextAttack + all.lastLogId));
    const bool isFirst = !std::exchange(defender.wasAttacked, true);
    remember(defender, {.id = ++all.lastLogId,
                        .canRematch = 1,
                        .initiatorId = rival.userId,
                        .initiatorName = rival.name,
                        .initiatorAvaId = rival.avaId,
                        .initiatorFrameId = rival.frameId,
                        .initiatorFormation = rival.formationPvP,
                        .initiatorBaseElo = rival.eloPvP,
                        .initiatorWinStatus = isFirst ? 1 : lot.whole(0, 2),
                        .defenderId = userId,
                        .defenderName = account.name,
                        .defenderAvaId = account.avaId,
                        .defenderFrameId = account.frameId,
                        .defenderFormation =
                            lastFought == defender.logs.end() ? account.formationPvP : lastFought->initiatorFormation,
                        .defenderBaseElo = defender.elo,
                        .creationTime = std::exchange(defender.nextAttack, 0)});
  });
}

// The mail is named after its week, so it is sent only once even when the book can't be written after it.
void Tournament::PayWeek(const Request& request) {
  const Commander commander = book.Read().byUserId.at(request.UserId());
  const auto isAhead = [&](const DataUser& player) { return player.eloPvP > commander.elo; };
  // Only players strictly ahead count, so equals share a place: with 1200, 1100 and 1100, both of
  // the last are second.
  const int place = static_cast<int>(std::ranges::count_if(Ranking(), isAhead)) + 1;
  DB_Mail mail = Mails::Letter(commander.wasPaid ? "tournament" : "first_tournament");
  // unpaidWeek is a Sunday at 23:00, and two such times lie at least a whole week apart, so each
  // week gets a number of its own.
  mail.id = engine::format("tournament_{0}", commander.unpaidWeek / Week);
  mail.des = engine::format(mail.des, place);
  const auto table = rewardTable();
  for (const PVPTopTierReward& band : table->tournamentRewardList) {
    // Both ends of a band belong to it; outside all bands the mail keeps the gifts of its letter.
    if (place >= band.startRank && place <= band.endRank) mail.gifts = band.reward;
  }
  mails.Send(request.UserId(), mail);
  book.Write([&](Book& all) {
    all.byUserId[request.UserId()].unpaidWeek = 0;
    all.byUserId[request.UserId()].wasPaid = true;
  });
}

}
