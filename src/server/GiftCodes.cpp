#include "server/GiftCodes.h"

#include "engine/Content.h"
#include "records/tables/DB_Mail.h"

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

GiftCodes::GiftCodes(const std::filesystem::path& folder, Routes& routes)
    : redeemedByUserId(folder / "gift-codes.json") {
  routes["gift-code/list"] = [](const Request&) { return ToText(allCodes()); };
  routes["gift-code/verification"] = std::bind_front(&GiftCodes::Verify, this);
}

std::string GiftCodes::Verify(const Request& request) {
  const std::string code = request.Text("code"), userId = request.UserId();
  const auto& redeemed = redeemedByUserId.Read();
  if (std::ranges::count(allCodes(), code, &DB_GiftCode::code) == 0) return "0";
  if (redeemed.contains(userId) && std::ranges::count(redeemed.at(userId), code) > 0) return "0";
  redeemedByUserId.Write([&](auto& all) { all[userId].push_back(code); });
  return "1";
}

}
