/*
 * Tries out the building blocks that the rest of the game leans on: managers found through
 * Instance(), a factory, red dots, ad callbacks, the choice of quality, and helpers for lists,
 * names and numbers. Small components and structs defined here record what they are told, and the
 * tests read the records back. Red dots are answered by the frame and not by the post, so those
 * tests run frames(1) before they look. Some registries outlive a single statement or object, so
 * what a test adds to them it also takes out again where it would disturb others.
 */
#include <gmock/gmock.h>

#include "data/GameManager.h"
#include "framework/DetectQuality.h"
#include "framework/FactoryBase.h"
#include "framework/MasterExtention.h"
#include "framework/MasterHelper.h"
#include "framework/NotiEventDispatcher.h"
#include "framework/SingletonPersistent.h"
#include "framework/SortCtrl.h"
#include "platform/Device.h"
#include "sdk/ads/IAdsHelper.h"
#include "support/EngineTest.h"
#include "support/WatchLog.h"

namespace {

using engine::Ref;
using engine::World;
using testing::ElementsAre;

using FrameworkTest = engine::EngineTest;

// Three kinds of manager follow. Baker gives null when there is none, Cook does so too but logs an
// error, and Waiter makes itself at the first call of Instance().
class Baker : public Singleton<Baker> {
  DESCRIBED(Baker)
};
DESCRIBE(Baker, engine::Component)
class Cook : public master::Singleton<Cook> {
  DESCRIBED(Cook)
};
DESCRIBE(Cook, engine::Component)
class Waiter : public master::SingletonAutoCreate<Waiter> {
  DESCRIBED(Waiter)
};
DESCRIBE(Waiter, engine::Component)

TEST_F(FrameworkTest, TheManagerCreatedLastCounts) {
  EXPECT_FALSE(Baker::Instance());
  Baker& first = World::create("First").add<Baker>();
  Baker& second = World::create("Second").add<Baker>();
  EXPECT_EQ(Baker::Instance(), &second);
  // Instance() must go back to the manager created before, so the older one cannot simply be
  // forgotten when a newer one appears.
  second.object().destroy();
  EXPECT_EQ(Baker::Instance(), &first);

  expectError("Instance doesn't exist");
  EXPECT_FALSE(Cook::Instance());
  EXPECT_EQ(Waiter::Instance()->object().name, "Waiter");
  EXPECT_EQ(Waiter::Instance(), Waiter::Instance());
}

class Owner : public master::SingletonPersistent<Owner> {
  DESCRIBED(Owner)
};
DESCRIBE(Owner, engine::Component)
class Porter : public master::SingletonPersistentAutoCreate<Porter> {
  DESCRIBED(Porter)
};
DESCRIBE(Porter, engine::Component)

TEST_F(FrameworkTest, OfAPersistentManagerTheFirstCounts) {
  Owner& first = World::create("First").add<Owner>();
  // Held as a Ref, which turns false once its object is destroyed; a plain reference would dangle
  // after the next line.
  const Ref<engine::Object> second = &World::create("Second");
  // A second persistent manager takes its whole object with it, not just the component.
  second->add<Owner>();
  EXPECT_EQ(Owner::Instance(), &first);
  EXPECT_FALSE(second);
  EXPECT_EQ(Porter::Instance()->object().name, "PorterPersistent");
  EXPECT_EQ(Porter::Instance(), Porter::Instance());
}

class ISpice {
 public:
  virtual ~ISpice() = default;
  virtual int Heat() const = 0;
};
struct Pepper : ISpice {
  int Heat() const override { return 3; }
};
struct Chili : ISpice {
  int Heat() const override { return 9; }
};
// Inherits the heat 3 from Pepper, and is left out of the registrations below so that the test can
// add the duplicate key itself.
struct Paprika : Pepper {};
IMPLEMENTS(ISpice, Pepper)
IMPLEMENTS(ISpice, Chili)

TEST_F(FrameworkTest, AFactoryHasOneObjectForEachKey) {
  using Factory = FactoryBase<int, ISpice>;
  // The factory calls Heat on its objects and files them under the result: Pepper under 3 and
  // Chili under 9. A key without an object, such as 4, gives null.
  const Factory factory(&ISpice::Heat);
  EXPECT_TRUE(dynamic_cast<Chili*>(factory.GetObj(9)));
  EXPECT_EQ(factory.GetObj(4), nullptr);

  Implementers<ISpice>::add<Paprika>();
  // Pepper and Paprika both answer 3. By default that throws while the factory is built; with
  // IsIgnored the one registered first keeps the key.
  EXPECT_THROW(Factory{&ISpice::Heat}, std::logic_error);
  EXPECT_FALSE(dynamic_cast<Paprika*>(Factory(&ISpice::Heat, Factory::SecondOfKey::IsIgnored).GetObj(3)));
  // The list of implementers is shared, so Paprika has to leave it again, or a later factory keyed
  // by Heat would throw. It was added last, which is why pop_back hits the right one.
  Implementers<ISpice>::all().pop_back();
}

class Dot : public engine::Component {
  DESCRIBED(Dot)
  std::vector<bool> shown;
  void Show(bool on) { shown.push_back(on); }
};
DESCRIBE(Dot, engine::Component)

TEST_F(FrameworkTest, RedDotsAskOnceAFrame) {
  auto& dots = NotiEventDispatcher::Instance();
  constexpr auto Mine = ENotiEvent::Noti_CraftItem;
  int asked = 0;
  // Answers true and counts how often it was asked. It refers to a local variable, so it must not
  // stay registered after the test.
  dots.RegisterCallback(Mine, [&asked] { return ++asked > 0; });
  Dot& dot = World::create("Dot").add<Dot>();
  dots.RegisterListener(Mine, &dot, &Dot::Show);
  // Three posts before a frame lead to one question and one call of Show.
  for (int i = 0; i < 3; ++i) dots.PostEventNoti(Mine);
  frames(1);
  EXPECT_THAT(dot.shown, ElementsAre(true));
  // The answer from the frame is kept, so GetResult does not ask again and asked stays at 1.
  EXPECT_TRUE(dots.GetResult(Mine));
  EXPECT_EQ(asked, 1);

  dots.RemoveListener(Mine, &dot, &Dot::Show);
  // Without a listener the post asks nothing but makes the kept answer stale, so the GetResult
  // below has to ask and asked becomes 2.
  dots.PostEventNoti(Mine);
  frames(1);
  EXPECT_EQ(asked, 1);  // nobody looks
  EXPECT_TRUE(dots.GetResult(Mine));
  EXPECT_EQ(asked, 2);

  dots.RemoveCallBack(Mine);
  EXPECT_FALSE(dots.GetResult(Mine));
}

TEST_F(FrameworkTest, TheGamesStartAsksForEveryRedDot) {
  GameManager& game = World::create("Game").add<GameManager>();
  Dot& dot = World::create("Dot").add<Dot>();
  NotiEventDispatcher::Instance().RegisterListener(ENotiEvent::Noti_BattlePass2, &dot, &Dot::Show);
  // The listener hears an answer although nobody posted its event.
  GameManager::OnStartGame();
  frames(1);
  EXPECT_THAT(dot.shown, ElementsAre(false));
  EXPECT_FALSE(game.GetManager<IManager>(EManager::IAP));
}

// Keeps the callback it was last given, so that a test can report the states of an ad by hand and
// in the order it likes.
class Ads : public engine::Component, public IAdsHelper {
  DESCRIBED(Ads)
  bool any = true;
  AdCallBack report;

  bool showFull(std::string, int, FullOptions, AdCallBack cb) override {
    report = std::move(cb);
    return any;
  }
  int showGift(std::string, int lv, GiftOptions, AdCallBack cb) override {
    report = std::move(cb);
    // Accepts level 1 alone, so the 0 that the test expects from ShowGift also shows that level 1
    // arrives here.
    return lv == 1 ? 0 : -1;
  }
  void showBanner(std::string, BannerOptions) override {}
  void hideBanner(bool) override {}
};
DESCRIBE(Ads, engine::Component)

TEST_F(FrameworkTest, ARewardedAdAnswersOnceAndAtItsEnd) {
  std::vector<AD_State> heard;
  const auto hear = [&heard](AD_State state) { heard.push_back(state); };
  EXPECT_EQ(GameManager::ShowGift(0, "spin", hear), -2);
  Ads& ads = World::create("Ads").add<Ads>();
  using enum AD_State;
  // A reward is held back until the ad closes. The first row gives one AD_REWARD_OK, and its
  // second AD_CLOSE is ignored; the second row closes without a reward and gives AD_REWARD_FAIL.
  // Six states thus lead to two answers.
  for (const auto& states :
       std::vector<std::vector<AD_State>>{{AD_SHOW, AD_REWARD_OK, AD_CLOSE, AD_CLOSE}, {AD_SHOW, AD_CLOSE}}) {
    EXPECT_EQ(GameManager::ShowGift(0, "spin", hear), 0);
    for (const AD_State state : states) ads.report(state);
  }
  EXPECT_THAT(heard, ElementsAre(AD_REWARD_OK, AD_REWARD_FAIL));

  int goneOn = 0;
  EXPECT_TRUE(GameManager::ShowFull("win", 5, [&goneOn] { ++goneOn; }));
  ads.report(AD_SHOW);
  EXPECT_EQ(goneOn, 0);
  ads.report(AD_CLOSE2);
  EXPECT_EQ(goneOn, 1);
  ads.any = false;
  // With no ad to show the caller must still go on, so the callback runs within the call although
  // the result is false.
  EXPECT_FALSE(GameManager::ShowFull("win", 5, [&goneOn] { ++goneOn; }));
  EXPECT_EQ(goneOn, 2);
}

struct Model : HasQuality {
  std::vector<EQuality> set;
  void SetQuality(EQuality quality) override { set.push_back(quality); }
};

TEST_F(FrameworkTest, MemoryDecidesTheQuality) {
  DetectQuality& detect = World::create("Quality").add<DetectQuality>();
  // The config lists limits in rising order, and a limit itself belongs to the lower level: with
  // 3000 as the first one, a memory of 3000 is VeryLow and 3001 is Low. Above the third limit it
  // is Hight, as 4500 is in the last row, whatever numbers follow.
  const struct {
    const char* config;
    int memory;
    EQuality quality;
  } cases[] = {{"3000,5000,9000,16000", 3000, EQuality::VeryLow},
               {"3000,5000,9000,16000", 3001, EQuality::Low},
               {"3000,5000,9000,16000", 20000, EQuality::Hight},
               {"4000", 3500, EQuality::VeryLow},
               {"4000", 8000, EQuality::Hight},
               {"1000,,9000", 6000, EQuality::Medium},  // as authored
               {"99999", 6000, EQuality::Medium},
               {"1000,2000,3000,4000,5000", 4500, EQuality::Hight}};
  for (const auto& [config, memory, quality] : cases) {
    // Set before GetMemorySize, which compares the device's memory with the limits and stores the
    // outcome in Quality.
    engine::Device::current().facts.memory = memory;
    detect.GetMemorySize(config);
    EXPECT_EQ(detect.Quality, quality) << config << " " << memory;
  }
  Model model;
  for (const RES_type kind : {RES_type::Char_Player, RES_type::Char_Boss, RES_type::Char_Player}) {
    detect.SetQualityUnit(model, kind, 3);
  }
  // One of the three calls does not reach the model; the kinds asked for contain Char_Player
  // twice.
  EXPECT_EQ(model.set.size(), 2u);
}

TEST_F(FrameworkTest, TheSortMixesEqualElementsInItsOwnWay) {
  std::vector<std::string> list{"2a", "1a", "2b", "1b"};
  SortCtrl::Sort(list, [](const std::string& a, const std::string& b) { return a[0] < b[0]; });
  // The two elements with 1 change places while those with 2 keep theirs. Neither std::sort nor
  // std::stable_sort promises this order, so SortCtrl cannot be replaced by them without changing
  // what is seen.
  EXPECT_THAT(list, ElementsAre("1b", "1a", "2a", "2b"));
  // With >= two equal elements each come before the other, which the standard sorts do not allow.
  // SortCtrl has to cope, and the check asks just for a 2 in front.
  SortCtrl::Sort(list, [](const std::string& a, const std::string& b) { return a[0] >= b[0]; });
  EXPECT_EQ(list.front()[0], '2');
}

TEST_F(FrameworkTest, ListsUseTheirWidgetsAgain) {
  const Ref<Dot> original = &World::create("Cell").add<Dot>();
  const Ref<engine::Object> holder = &World::create("Holder");
  std::vector<Ref<Dot>> cells;
  // Fills the list with count cells and tells for each cell that exists, used or not, whether it
  // is active.
  const auto fill = [&](std::size_t count) {
    MasterHelper::InitListObj(count, original, cells, holder, [](Dot& cell, std::size_t) { cell.object().show(); });
    std::vector<bool> shown;
    for (const auto& cell : cells) shown.push_back(cell->object().active());
    return shown;
  };
  EXPECT_THAT(fill(2), ElementsAre(true, true));
  const Ref<Dot> first = cells[0];
  EXPECT_THAT(fill(3), ElementsAre(true, true, true));
  // Going from three to one hides the other two instead of destroying them, so the result still
  // has three entries and the first cell is the same object as before.
  EXPECT_THAT(fill(1), ElementsAre(true, false, false));
  EXPECT_EQ(cells[0], first);
  EXPECT_EQ(first->object().parent(), holder.get());
  EXPECT_FALSE(original->object().active());
}

TEST_F(FrameworkTest, ANumberWithoutANameGivesWayOnlyToTheCallersDefault) {
  EXPECT_EQ(MasterHelper::CovertToEnum<EQuality>("Medium"), EQuality::Medium);
  // Names must match in case. One that does not match, without a default from the caller, becomes
  // VeryLow.
  EXPECT_EQ(MasterHelper::CovertToEnum<EQuality>("medium"), EQuality::VeryLow);
  // A number is converted even if no enumerator has it; when the caller brings a default, as
  // below, that is used instead.
  EXPECT_EQ(MasterHelper::CovertToEnum<EQuality>("99"), static_cast<EQuality>(99));
  EXPECT_EQ(MasterHelper::CovertToEnum("99", EQuality::Low), EQuality::Low);
}

TEST_F(FrameworkTest, NamesAndNumbers) {
  // Letters of different scripts, digits, apostrophe, hyphen, full stop and a space inside pass. A
  // leading space, an underscore, an emoji and an empty name do not.
  const std::pair<const char*, bool> names[] = {{"O'Neil-2.", true}, {"Đặng Văn", true}, {"タンク", true},
                                                {" Bob", false},     {"a_b", false},     {"🚜", false},
                                                {"", false}};
  for (const auto& [name, valid] : names) EXPECT_EQ(MasterHelper::ValidateName(name), valid) << name;
  // Halves go to the even neighbour: 0.125 is 12.5 hundredths and becomes 12, while 3.5 becomes 4.
  EXPECT_FLOAT_EQ(MasterHelper::Round(0.125f, 2), 0.12f);
  EXPECT_FLOAT_EQ(MasterHelper::Round(3.5f), 4);
  EXPECT_FLOAT_EQ(MasterHelper::Floor(1.999f, 1), 1.9f);
  EXPECT_FLOAT_EQ(MasterHelper::Ceil(1.01f, 1), 1.1f);

  std::vector<int> list{0, 1, 2, 3, 4, 5, 6, 7};
  MasterExtention::Shuffle(list, 4, 1);
  // The first four elements keep their places. For the rest just the membership is checked, since
  // their order is left to chance.
  EXPECT_TRUE(std::ranges::equal(std::span(list).first(4), std::array{0, 1, 2, 3}));
  EXPECT_THAT(list, testing::UnorderedElementsAre(0, 1, 2, 3, 4, 5, 6, 7));
}

}
