/*
 * Keeps the mail boxes in one ledger and takes letters from the content table. Listing is also
 * what delivers: the welcome and whatever the other parts have due are posted before the box is
 * read.
 */
#include "server/Mails.h"

#include "engine/At.h"
#include "engine/Content.h"

namespace server {

namespace {

struct Letters {
  DESCRIBED(Letters)
  engine::OrderedMap<std::string, std::vector<DB_Mail>> byLanguage;
};
DESCRIBE(Letters, void, byLanguage)

}

Mails::Mails(const std::filesystem::path& folder, Routes& routes) : byUserId(folder / "mail.json") {
  routes["mail/list"] = std::bind_front(&Mails::List, this);
}

void Mails::Send(const std::string& userId, const DB_Mail& mail) {
  const auto& boxes = byUserId.Read();
  if (boxes.contains(userId) && std::ranges::count(boxes.at(userId), mail.id, &DB_Mail::id) > 0) return;
  byUserId.Write([&](auto& all) { all[userId].push_back(mail); });
}

DB_Mail Mails::Letter(std::string_view name) {
  const auto table = engine::Content::record<Letters>("Server/Mail");
  const auto in = [&](const std::string& language) -> const DB_Mail* {
    if (!table->byLanguage.contains(language)) return nullptr;
    const std::vector<DB_Mail>& letters = table->byLanguage.at(language);
    return engine::findBy(letters, name, &DB_Mail::id);
  };
  const DB_Mail* const original = in("default");
  // The default letter has to exist even if there is a translation, since icon and gifts come from
  // it. A translation can't change what is given.
  if (!original) throw std::out_of_range("there is no letter " + std::string(name));
  const DB_Mail* const translated = in(languageOfGame());
  DB_Mail letter = translated ? *translated : *original;
  letter.idIconLeft = original->idIconLeft;
  letter.gifts = original->gifts;
  return letter;
}

std::string Mails::List(const Request& request) {
  constexpr std::ptrdiff_t Newest = 50;
  Send(request.UserId(), Letter("welcome"));
  for (const auto& post : beforeListing) post(request);
  // The box exists by now, because the welcome was sent at the latest above.
  const std::vector<DB_Mail>& box = byUserId.Read().at(request.UserId());
  // Of 60 mails the last 50 are listed, of 3 all. None is deleted.
  return ToText(std::vector(box.end() - std::min(Newest, std::ssize(box)), box.end()));
}

}
