/*
 * Makes payments of many kinds and breaks them off, to show that price and goods are saved
 * together or not at all. The first test pays on a disk that remembers its states, restarts the
 * game from each distinct one and compares the account with those before and after the payment.
 * The second buys for money from a store whose book outlives the game, while the disk refuses to
 * write, and follows one purchase until it is saved and consumed. Both rely on swapping the disk
 * at an exact moment, so the order of their steps matters.
 */
#include <nlohmann/json.hpp>
#include <set>

#include "engine/Files.h"
#include "engine/Json.h"
#include "engine/MainThreadQueue.h"
#include "platform/Store.h"
#include "quests/mail/MailManager.h"
#include "quests/RewardsTest.h"
#include "support/BrokenDisk.h"
#include "support/FragileDisk.h"

namespace {

using engine::Files;

struct Payment {
  std::string name;
  std::vector<std::string_view> wayThere;  // from home
  // Kept apart from the way there, because the recording disk is put in just before this press.
  std::string_view pay;
  std::function<void()> prepare = {};
};

// GoogleTest takes the names of the tests from this output as well, so a name must be unique and
// made of letters and digits.
void PrintTo(const Payment& payment, std::ostream* out) {
  *out << payment.name;
}

void writeALetter() {
  MailManager::Instance()->AddMail({{.id = "letter", .gifts = {{{RES_type::Gem, 0}, 7}}}});
}

const Payment payments[] = {
    {"Upgrade", {"UiMain/Upgrade"}, "Grow/Upgrade"},
    {"Skin", {"UiMain/Upgrade", "Tabs/Skin", "Mint"}, "SkinPage/Buy"},
    {"Skill", {"UiMain/Upgrade", "Rooms/SkillTree"}, "Page/Unlock"},
    {"Item", {"UiMain/Upgrade", "Tabs/Weapon", "Content/Item"}, "Actions/Upgrade", [] { shortcuts::collectItems(1); }},
    {"Chest", {"Tabs/Shop", "ToChests"}, "Common//Open"},
    {"Gems", {"Tabs/Shop", "ToMoney", "Jewels//Price"}, "Store/Window/Yes"},
    {"Tank", {"Offers//Starter", "TankPack//Price"}, "Store/Window/Yes"},
    {"Subscription", {"Offers//Subscription", "SubscriptionPack//Price"}, "Store/Window/Yes"},
    {"Ad", {"Tabs/FreeReward"}, "3/3"},
    {"Quest", {"UiMain//Quests"}, "QuestPage//Claim"},
    {"Letter", {"Small/Mail"}, "Letter/Claim", writeALetter},
};

// Pays and takes, while the power fails or the game is killed.
class EveryPaymentTest : public RewardsTest, public testing::WithParamInterface<Payment> {
 protected:
  using Account = std::map<std::string, std::string>;

  // All that the server would be told, part by part, and each resource by itself.
  static Account account() {
    const DataUser user = hub().GetAllDataToPushServer();
    const engine::Json other = engine::parseJson(user.otherData, "account");
    Account parts{{"tanks", user.allUnit}, {"skills", user.skillTree}};
    for (const auto& [name, part] : other.items()) {
      // Entries ending in Value are left out, and the loop below lists the resources one by one,
      // so a failure names the resource that differs.
      if (!name.ends_with("Value")) parts[name] = part.dump();
    }
    for (const RES_type kind : engine::allOf<RES_type>()) {
      // Resources held at 0 get an entry too, which gives two accounts the same keys to compare.
      // Ids from 30 up are not looked at.
      for (std::int16_t id = 0; id < 30; ++id) {
        const DataTypeResource type{kind, id};
        parts[DataManager::GetParseResType(type)] = std::to_string(held(type));
      }
    }
    return parts;
  }

  Account accountAfter(const FragileDisk::Files& left) {
    killAndRestart([&] { Files::setDisk(FragileDisk::with(left)); });
    return account();
  }

  // What a start would read.
  static Account filesAfter(const FragileDisk::Files& left) {
    // Reads the files without starting the game, which is enough to recognize a state already
    // tried. The disk stays in place afterwards, until accountAfter sets its own.
    Files::setDisk(FragileDisk::with(left));
    Account found;
    for (const std::string& name : Files::list(Files::folder())) found[name] = Files::read(name).value_or("");
    return found;
  }

  static std::set<std::string> differences(const Account& one, const Account& other) {
    std::set<std::string> names;
    for (const auto& [name, part] : one) {
      // Throws if the other account lacks a part, so both must come from the same kind of
      // snapshot.
      if (other.at(name) != part) names.insert(name);
    }
    return names;
  }
};

INSTANTIATE_TEST_SUITE_P(, EveryPaymentTest, testing::ValuesIn(payments), testing::PrintToStringParamName());

TEST_P(EveryPaymentTest, LeavesTheAccountAsBeforeOrAsAfterWheneverThePowerFails) {
  shortcuts::makeRich();
  wakeUp();
  if (GetParam().prepare) GetParam().prepare();
  for (const std::string_view control : GetParam().wayThere) go({control});
  run(1);
  // Closing finishes the writes of the preparation on the old disk. The copy taken next is then
  // complete, and what the new disk records belongs to the payment.
  Files::close();
  const auto disk = std::make_shared<FragileDisk>(FragileDisk::filesIn(Files::folder()));
  Files::setDisk(disk);
  press(GetParam().pay);
  run(2);
  Files::close();

  const std::vector<FragileDisk::Files> left = disk->leftBehind();
  // The first state is the disk before the payment wrote anything, the last one the disk after all
  // its writes.
  const Account before = accountAfter(left.front()), after = accountAfter(left.back());
  const std::set<std::string> paid = differences(before, after);
  EXPECT_GE(paid.size(), 2u);  // a price and its goods, or a gift and the mark that it was taken
  std::set<Account> seen;
  for (const FragileDisk::Files& files : left) {
    // States with equal files would start the same game, so a restart is spent on the first of
    // them only.
    if (!seen.insert(filesAfter(files)).second) continue;
    const Account now = accountAfter(files);
    // Looks just at the parts that the payment changed. If the price were gone and the goods not
    // there, the price would differ from before and the goods from after, so the state would be
    // like neither.
    const auto isLike = [&](const Account& other) {
      return std::ranges::none_of(paid, [&](const std::string& part) { return now.at(part) != other.at(part); });
    };
    EXPECT_TRUE(isLike(before) || isLike(after)) << testing::PrintToString(differences(before, now));
  }
  // Makes sure that the payment reached the disk at all; with a single state the loop would prove
  // nothing.
  EXPECT_GE(seen.size(), 2u);
}

// Sells for money, and keeps its book far away from this device.
struct FarStore : engine::Store {
  // Lives outside the store, since a restart replaces the store but must not lose what was bought.
  struct Book {
    std::vector<Purchase> owned;
    // Empty until something is ordered; calling it is the buyer's consent.
    std::function<void()> agree;
  };
  explicit FarStore(Book& book) : book(book) {}

  void buy(const Product& product, std::function<void(std::optional<Purchase>)> answer) override {
    // Nothing is sold yet: the test decides when to agree, and can break the disk in between. The
    // function reaches the book through this store, so it must be called before the store is
    // replaced.
    book.agree = [this, answer, purchase = Purchase{.sku = product.sku, .transactionId = "1", .isTest = true}] {
      // Entered before the answer is given, so that a consume made during the answer finds the
      // purchase.
      book.owned.push_back(purchase);
      answer(purchase);
    };
  }
  void listOwned(const std::vector<Product>&, std::function<void(std::vector<Purchase>)> answer) override {
    // The list is copied now but delivered later through the queue, never within the call itself.
    engine::MainThreadQueue::shared().post([answer, owned = book.owned] { answer(owned); });
  }
  void consume(const std::string& sku) override {
    std::erase_if(book.owned, [&](const Purchase& purchase) { return purchase.sku == sku; });
  }

  Book& book;
};

class MoneyTest : public RewardsTest {
 protected:
  MoneyTest() { engine::Store::use(std::make_unique<FarStore>(book)); }

  void comeBack() {
    Driver::killAndRestart();
    // The new store gets the same book, so the restarted game finds the purchases that were not
    // consumed.
    engine::Store::use(std::make_unique<FarStore>(book));
    shortcuts::waitForHome(*this);
    run(1);
  }

  FarStore::Book book;
};

TEST_F(MoneyTest, NothingIsSoldThatCannotBeSavedAndWhatIsPaidForComesOnce) {
  const auto disk = std::make_shared<BrokenDisk>();
  Files::setDisk(disk);
  expectError("Can't write");
  disk->refusal = engine::FileError::Reason::Full;
  go({"Tabs/Shop", "ToMoney", "Jewels//Price"});
  EXPECT_TRUE(shows("Can't buy while saving fails."));
  // The order never reached the store, so nobody could have been charged.
  EXPECT_FALSE(book.agree);

  disk->refusal = std::nullopt;
  run(6);
  go({"Jewels//Price"});
  // The disk fails between the order and the consent, when the purchase can no longer be refused.
  disk->refusal = engine::FileError::Reason::Full;
  book.agree();
  run(6);
  const int gems = held(Gems);
  EXPECT_GT(gems, 0);
  // Still in the book: a purchase must not be consumed before its gems are saved, or a kill would
  // lose them.
  EXPECT_EQ(book.owned.size(), 1u);

  comeBack();  // nothing of it was saved, so it is granted again
  EXPECT_EQ(held(Gems), gems);
  EXPECT_EQ(book.owned.size(), 1u);

  // The disk takes real time, and the game runs faster.
  const auto isConsumed = [&] { return Files::flush() && book.owned.empty(); };
  const auto asReported = book.owned;
  disk->refusal = std::nullopt;
  EXPECT_TRUE(runUntil(isConsumed, 60));
  book.owned = asReported;  // the store hasn't heard that it was consumed
  comeBack();
  EXPECT_TRUE(runUntil(isConsumed, 60));
  // The same purchase was reported again after its gems had been saved, so it is consumed a second
  // time without adding any.
  EXPECT_EQ(held(Gems), gems);
}

}
