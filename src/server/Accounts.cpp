/*
 * Keeps the pushed accounts in accounts.json and answers three routes, two that save and one that
 * hands an account back by social id. Save stores an account under its user id and may tie a
 * social id to it; CheckSync follows that tie back. Find and All give out players without their
 * private fields and add the rivals, which are made on first use and aren't written into the book.
 */
#include "server/Accounts.h"

#include "records/saved/DataMail.h"
#include "records/saved/DataOther.h"
#include "server/Rivals.h"

namespace server {

DESCRIBE(Accounts::Book, void, byUserId, userIdBySocialId)

namespace {

DataUser publicPartOf(DataUser user) {
  user.socialId = user.deviceId = user.otherData = {};
  return user;
}

std::optional<DataUser> accountIn(const Request& request) {
  try {
    DataUser user = FromText<DataUser>(request.body);
    // The account must carry the sender's own id. A rival's id is refused, since Find would answer
    // with the rival and never reach the saved account.
    if (!user.userId.empty() && user.userId == request.UserId() && !IsRival(user.userId)) return user;
  } catch (const std::exception&) {
    // A text that can't be read is no account.
  }
  return {};
}

}

Accounts::Accounts(const std::filesystem::path& folder, Routes& routes) : book(folder / "accounts.json") {
  routes["user-info/save"] = [this](const Request& request) { return Save(request, Binding::OnlyIfFree); };
  routes["user-info/saveNewBySocialId"] = [this](const Request& request) { return Save(request, Binding::Anew); };
  routes["user-info/checkSyncBySocialId"] = std::bind_front(&Accounts::CheckSync, this);
}

// A fresh installation pushes its empty account as soon as its player has signed in. That must not take his social id
// away from the account that he wants to get back, so only his own choice binds it anew.
std::string Accounts::Save(const Request& request, Binding binding) {
  std::optional<DataUser> user = accountIn(request);
  if (!user) return "0";
  user->lastSave = request.now;
  // The account and its binding are written together, so CheckSync finds an account for each bound
  // user id.
  book.Write([&](Book& accounts) {
    accounts.byUserId[user->userId] = *user;
    const bool binds = binding == Binding::Anew || !accounts.userIdBySocialId.contains(user->socialId);
    if (binds && !user->socialId.empty()) accounts.userIdBySocialId[user->socialId] = user->userId;
  });
  return "1";
}

std::string Accounts::CheckSync(const Request& request) {
  const Book& accounts = book.Read();
  const auto bound = accounts.userIdBySocialId.find(request.Text("socialId"));
  if (bound == accounts.userIdBySocialId.end()) return "{}";
  DataUser copy = accounts.byUserId.at(bound->second);
  // A later save may have left the account with another social id or none, so the one asked for is
  // put in.
  copy.socialId = bound->first;
  if (beforeSync) beforeSync(copy);
  return ToText(copy);
}

std::optional<DataUser> Accounts::Find(std::string_view userId) {
  if (IsRival(userId)) {
    // Rivals() fills the member on first use, so it has to run before rivals.end() is taken.
    const auto rival = std::ranges::find(Rivals(), userId, &DataUser::userId);
    return rival == rivals.end() ? std::nullopt : std::optional(*rival);
  }
  const auto& players = book.Read().byUserId;
  return players.contains(userId) ? std::optional(publicPartOf(players.at(userId))) : std::nullopt;
}

std::vector<DataUser> Accounts::All() {
  std::vector<DataUser> all;
  for (const auto& [userId, user] : book.Read().byUserId) all.push_back(publicPartOf(user));
  all.insert(all.end(), Rivals().begin(), Rivals().end());
  return all;
}

bool Accounts::HasRedeemed(std::string_view userId, std::string_view code) {
  const auto& players = book.Read().byUserId;
  if (!players.contains(userId)) return false;
  // InitData is called on a copy, so the stored account stays as it was pushed.
  DataUser user = players.at(userId);
  user.InitData();
  const auto& codes = user.OtherData->giftCode;
  return codes && std::ranges::count(codes->listGiftCodeReceive, code) > 0;
}

const std::vector<DataUser>& Accounts::Rivals() {
  if (rivals.empty()) rivals = MakeRivals();
  return rivals;
}

}
