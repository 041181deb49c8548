/*
 * Answers the gift-code requests by comparing the content table with what the player's account has
 * redeemed; Verify itself marks nothing as used.
 */
#include "server/GiftCodes.h"

#include "engine/Content.h"
#include "records/tables/DB_Mail.h"
#include "server/Accounts.h"

namespace server {

namespace {

struct CodeTable {
  DESCRIBED(CodeTable)
  std::vector<DB_GiftCode> codes;
};
DESCRIBE(CodeTable, void, codes)

std::vector<DB_GiftCode> allCodes() {
  return engine::Content::record<CodeTable>("Server/GiftCodes")->codes;
}

}

GiftCodes::GiftCodes(Routes& routes, Accounts& accounts) : accounts(accounts) {
  routes["gift-code/list"] = [](const Request&) { return ToText(allCodes()); };
  routes["gift-code/verification"] = std::bind_front(&GiftCodes::Verify, this);
}

// A code that isn't in the table and one already redeemed both give "0", so the answer doesn't
// tell which it was.
std::string GiftCodes::Verify(const Request& request) {
  const std::string code = request.Text("code");
  const bool isKnown = std::ranges::count(allCodes(), code, &DB_GiftCode::code) > 0;
  return isKnown && !accounts.HasRedeemed(request.UserId(), code) ? "1" : "0";
}

}
