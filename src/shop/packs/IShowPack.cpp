/*
 * Decides when packs become active and when they are put in line to pop up. Each rule answers the
 * same few moments: login, the end of a level, and a request to open the pack. Most rules activate
 * first and ask IsActive afterwards, since the manager has the last word on whether a pack is on
 * offer. The rules keep no changing state of their own; times, counts and claims are read from the
 * manager or the preferences at each call.
 */
#include "shop/packs/IShowPack.h"

#include "data/packs/PackPopup.h"
#include "framework/MGTime.h"
#include "quests/events/EventManager.h"
#include "sdk/app/PrefsBase.h"

void ShowPackCase::OfferInSection(UIName position) const {
  // Shows are counted per pack, screen and level. With showInSection at 2, counts 0 and 1 let the
  // offer through and 2 stops it. At 0 or below there is no limit, but the shows are still
  // counted.
  const int shown = packs.GetShowAmountPackInSection(config.type, position, level);
  if (config.showInSection > 0 && shown >= config.showInSection) return;
  packs.AddShowAmountPackInSection(config.type, position, level, 1);
  Offer();
}

void IShowPack::ActivePack(const ShowPackCase& pack) const {
  if (pack.level >= pack.config.lvActive) pack.Activate();
}

void IShowPack::ShowPopupPromo(AbsIAPManager& packs, const PackData& promoData, const std::string& where) const {
  packs.ShowPopup(promoData, where);
}

namespace {

// Pops up at the start of the game or after certain levels. When its time is over, the next win starts it anew.
class ShowPackNormal : public IShowPack {
  EShowPack GetTypeControl() const override { return EShowPack::Normal; }

  void ShowPackOnLogin(const ShowPackCase& pack) const override {
    ActivePack(pack);
    // Asked only after the activation above, so a pack activated at this very login can pop up at
    // once.
    if (pack.config.activeOnStart && pack.IsActive()) pack.Offer();
  }

  void ShowPackEndGame(const ShowPackCase& pack, UIName position) const override {
    const DB_PackConfig& config = pack.config;
    if (pack.level < config.lvActive || pack.packs.IsMaxPurchase(config.type)) return;
    // Starting the time ends the call, so the pack doesn't pop up now but at the next end of a
    // level that fits.
    if (!pack.IsActive()) return pack.packs.SetTimeActive(config.type, MGTime::GetUtcTime());
    // A levelLoop of 5 picks levels 5, 10, 15 and so on, and the list lv is then ignored. Without
    // a loop, only the levels in lv count.
    const bool isItsLevel =
        config.levelLoop > 0 ? pack.level % config.levelLoop == 0 : std::ranges::count(config.lv, pack.level) > 0;
    const bool isItsScreen = config.showAnyWhere || std::ranges::count(config.pos, position) > 0;
    if (isItsLevel && isItsScreen) pack.OfferInSection(position);
  }
};

// Pops up after a certain win of the day.
class ShowPackOnPassLevelDaily : public IShowPack {
  EShowPack GetTypeControl() const override { return EShowPack::OnPassLevelDaily; }

  void ShowPackEndGame(const ShowPackCase& pack, UIName) const override {
    ActivePack(pack);
    const int wins = pack.packs.GetNumOfLevelDailyPass(GameMode::Campain);
    // The count must match exactly: with passLevelDailyShow at 3, the third win offers the pack
    // and the fourth doesn't.
    if (pack.IsActive() && wins == pack.config.passLevelDailyShow) pack.Offer();
  }
};

class ShowPackOnLose : public IShowPack {
  EShowPack GetTypeControl() const override { return EShowPack::OnLoseLevel; }

  void ShowPackEndGame(const ShowPackCase& pack, UIName position) const override {
    // The screens are recognised by the name of their enum value, so a new screen for a defeat
    // needs a name that begins with Lose.
    if (!engine::nameOf(position).starts_with("Lose")) return;
    // Activated directly, so after a defeat the pack's lvActive is not asked.
    pack.Activate();
    pack.OfferInSection(position);
  }
};

// Pops up after the levels of its bosses. Each boss pack waits until the one before it has been bought.
class ShowBossPack : public IShowPack {
  EShowPack GetTypeControl() const override { return EShowPack::BossPack; }

  // Null means that it isn't this pack's turn, or that the type is none of the three. BossPack3,
  // for example, gets its bosses only after a purchase of BossPack2. Callers must check the
  // answer.
  static const DB_BossPack* BossesOf(const ShowPackCase& pack) {
    const PackType type = pack.config.type;
    const auto isBought = [&](PackType before) { return pack.packs.GetNumOfPurchase(before) > 0; };
    const bool isItsTurn = type == PackType::BossPack1 ||
                           (type == PackType::BossPack2 && isBought(PackType::BossPack1)) ||
                           (type == PackType::BossPack3 && isBought(PackType::BossPack2));
    return isItsTurn ? pack.packs.GetBossPack(type) : nullptr;
  }

  void ActivePack(const ShowPackCase& pack) const override {
    const DB_BossPack* const bosses = BossesOf(pack);
    // The level of the first row opens the whole pack, and at(0) requires that there is a row.
    if (!bosses || pack.level < bosses->data.at(0).levelRequire) return;
    const auto isTaken = [&](const DB_BossPackGift& boss) {
      return pack.packs.IsClaimPackBoss(pack.config.type, boss.id);
    };
    // Once the gifts of all its bosses are claimed, the pack is no longer activated.
    if (!std::ranges::all_of(bosses->data, isTaken)) pack.Activate();
  }

  void ShowPackEndGame(const ShowPackCase& pack, UIName position) const override {
    ActivePack(pack);
    const DB_BossPack* const bosses = BossesOf(pack);
    // The level must equal that of a boss. Being past it is enough to activate the pack, but not
    // to make it pop up.
    const bool isBossLevel = bosses && std::ranges::count(bosses->data, pack.level, &DB_BossPackGift::levelRequire) > 0;
    if (isBossLevel && pack.IsActive()) pack.OfferInSection(position);
  }
};

// Pops up after the levels of its rows, as long as one of their free gifts is left.
class ShowChapterPack : public IShowPack {
  EShowPack GetTypeControl() const override { return EShowPack::ChapterPack; }

  void ActivePack(const ShowPackCase& pack) const override {
    // The first row stands for the whole pack here, and the table must not be empty.
    if (pack.level >= pack.packs.GetDBPackChapter().at(0).levelRequire) pack.Activate();
  }

  void ShowPackEndGame(const ShowPackCase& pack, UIName) const override {
    ActivePack(pack);
    const auto& rows = pack.packs.GetDBPackChapter();
    const bool isAtRow = std::ranges::count(rows, pack.level, &DB_PackChapter::levelRequire) > 0;
    const auto isLeft = [&](const DB_PackChapter& row) { return !pack.packs.IsClaimPackChapter(row.idx); };
    // The gift left may belong to another row: with rows at levels 5 and 10, the end of level 10
    // offers the pack even if only the gift of level 5 is unclaimed.
    if (isAtRow && pack.IsActive() && std::ranges::any_of(rows, isLeft)) pack.Offer();
  }
};

// Opens at the first of every three attempts.
class ShowPackOnCraftItemDone : public IShowPack {
  EShowPack GetTypeControl() const override { return EShowPack::CraftItemDone; }

  // Active from the first level on, because lvActive is not asked.
  void ActivePack(const ShowPackCase& pack) const override { pack.Activate(); }

  void ShowPopupPromo(AbsIAPManager& packs, const PackData& promoData, const std::string& where) const override {
    constexpr int countShow = 3;
    const std::string key = engine::format("count_show_pack_craft_item{0}", engine::nameOf(promoData.type));
    const int attempts = PrefsBase::getInt(key, 0);
    // Counted before the test, so attempts that open nothing count too. The stored values 0, 3 and
    // 6 open the pack; 1, 2, 4 and 5 don't.
    PrefsBase::setInt(key, attempts + 1);
    if (attempts % countShow != 0) return;
    packs.ActivePack(promoData.type);
    packs.ShowPopup(promoData, where);
  }
};

// Sells the tank that a running event shows, once in that event and counted from its start.
class ShowPackOfEvent : public IShowPack {
 protected:
  // A derived rule supplies only the event, its position, the id of the tank and the pack type;
  // the behaviour is shared.
  ShowPackOfEvent(EEventName name, EEventPosition position, std::int16_t tank, PackType type)
      : name(name), position(position), tank{RES_type::Char_Player, tank}, type(type) {}

 private:
  // Answers the event when its pack is on offer.
  const DB_Event* FollowEvent(AbsIAPManager& packs) const {
    const auto events = EventManager::Instance();
    const DB_Event* const event = events->GetEventData(name, position);
    // The event has to run, show exactly this tank, and not have sold this pack yet. The purchase
    // is recorded by event id, so the next event with another id can sell the pack again.
    if (!event || event->preview != tank || events->HasBuyEventPack(event->id, type)) return nullptr;
    packs.OfferDuring(type, *event);
    // OfferDuring alone doesn't settle it: the pack may still be inactive, and then the event
    // isn't answered.
    return packs.IsActive(type) ? event : nullptr;
  }

  void ActivePack(const ShowPackCase& pack) const override { FollowEvent(pack.packs); }

  void ShowPackOnLogin(const ShowPackCase& pack) const override {
    if (FollowEvent(pack.packs)) pack.packs.AddPromoWait(type);
  }

  void ShowPopupPromo(AbsIAPManager& packs, const PackData&, const std::string& where) const override {
    // Checked again on opening, since the event may have ended or the pack may have been bought
    // after it was put in line.
    const DB_Event* const event = FollowEvent(packs);
    if (!event) return;
    // The popup is opened in either case; only one that implements IEventPopup is told about its
    // event.
    if (const auto popup = packs.ShowPopup(*packs.GetPromoData(type), where).as<IEventPopup>())
      popup->InitDbEvent(event);
  }

  EEventName name;
  EEventPosition position;
  DataTypeResource tank;
  PackType type;
};

struct ShowPackOnBattlePassHasUnit : ShowPackOfEvent {
  ShowPackOnBattlePassHasUnit()
      : ShowPackOfEvent(EEventName::BattlePass, EEventPosition::BattlePassInMain, 25, PackType::EventBullPack) {}
  EShowPack GetTypeControl() const override { return EShowPack::OnBattlePassHasUnit; }
};

struct ShowPackEventHalloween : ShowPackOfEvent {
  ShowPackEventHalloween()
      : ShowPackOfEvent(EEventName::Halloween, EEventPosition::Halloween, 28, PackType::HalloweenPack) {}
  EShowPack GetTypeControl() const override { return EShowPack::Halloween; }
};

}

// The rules sit in an unnamed namespace, so other files can't name them and reach them only
// through IShowPack. A new rule needs its line here.
IMPLEMENTS(IShowPack, ShowPackNormal)
IMPLEMENTS(IShowPack, ShowPackOnPassLevelDaily)
IMPLEMENTS(IShowPack, ShowPackOnLose)
IMPLEMENTS(IShowPack, ShowBossPack)
IMPLEMENTS(IShowPack, ShowChapterPack)
IMPLEMENTS(IShowPack, ShowPackOnCraftItemDone)
IMPLEMENTS(IShowPack, ShowPackOnBattlePassHasUnit)
IMPLEMENTS(IShowPack, ShowPackEventHalloween)
