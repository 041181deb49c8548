/*
 * Decides which packs are on offer and brings their popups to the screen. ForEachRule pairs each
 * configured pack with its show rule; the start of the game, a new day and the end of a battle ask
 * these rules and then call ShowPromo. Waiting offers stand in one queue, from which a call of
 * ShowPromo takes at most one, in the menu and while no other offer is shown. Whether a pack is
 * active follows from its stored start time and its purchases, except for those in AlwaysActive.
 */
#include "shop/packs/IAPManager.h"

#include "data/DataManager.h"
#include "data/ListenToSync.h"
#include "data/packs/PackPopup.h"
#include "engine/At.h"
#include "engine/Owned.h"
#include "engine/Template.h"
#include "framework/audio/AudioManager.h"
#include "framework/MGTime.h"
#include "framework/ui/UIManager.h"
#include "records/saved/DataOther.h"
#include "sdk/analytics/LogBuyPack.h"
#include "sdk/app/PrefsBase.h"
#include "sdk/store/InappHelper.h"

DESCRIBE(IAPManager, engine::Component, dbPack, holdPopupPack, ShowTimeEvoPack)

namespace {

// These are sold on screens of their own, whenever the player comes there, or have a window for each tank.
constexpr std::array AlwaysActive{PackType::SubPack, PackType::SpinSpecialPack, PackType::Minigame16SlotPack,
                                  PackType::DroneMeteorPack, PackType::EvolutionPack};

std::string timeKey(PackType type) {
  return engine::format("{0}_time", engine::nameOf(type));
}

std::string winsKey(GameMode mode) {
  return engine::format("num_of_level_daily_pass{0}", engine::nameOf(mode));
}

int campaignLevel() {
  return DataManager::Instance()->DbCampain->Level;
}

}

// Records and orders are loaded before any listener is added, so no callback can come before them.
void IAPManager::onCreated() {
  dbPack->SetUp();
  LoadRecords();
  LoadOrders();
  GameManager::OnStartGame->add(this, &IAPManager::OnStartGame);
  GameManager::OnNewDay->add(this, &IAPManager::OnNewDay);
  ListenToSync(this, &IAPManager::OnSynchData, "CheckErr SynchData IAP = {0}");
  InappHelper::SubCallback->add(this, &IAPManager::OnReceiveSub);
  InappHelper::RestoreCallback->add(this, &IAPManager::Deliver);
}

void IAPManager::OnSynchData(DataUser& newData) {
  SynchRecords(newData);
  SynchPurchases(newData.OtherData->package);
}

// ---- The catalogue

const PackData* IAPManager::GetPromoData(PackType type) const {
  return engine::findBy(dbPack->allPackData, type, &PackData::type);
}

const DB_BossPack* IAPManager::GetBossPack(PackType type) const {
  return engine::findBy(dbPack->dbBossPack, type, &DB_BossPack::packType);
}

const DB_OptionalPack* IAPManager::GetDbOptionalPack(PackType type) const {
  return engine::findBy(dbPack->_dbOptionalPack, type, &DB_OptionalPack::packType);
}

bool IAPManager::ComparePriorityPackData(const PackData& d1, const PackData& d2) {
  // Without a time limit on either, true means that d1 has the higher priority number; otherwise,
  // that d1 has the longer showTime. An unlimited pack enters with its 0, so 3600 for d1 against 0
  // for d2 gives true.
  return d1.showTime < 1 && d2.showTime < 1 ? d2.priority < d1.priority : d2.showTime < d1.showTime;
}

// ---- What is on offer

bool IAPManager::IsActive(PackType type) const {
  const PackData* const pack = GetPromoData(type);
  if (!pack) return false;
  // Asked before the purchase limit, so these packs stay active even when they are bought up.
  if (std::ranges::count(AlwaysActive, type) > 0) return true;
  if (IsMaxPurchase(type)) return false;
  const std::int64_t start = GetTimeActive(type), now = MGTime::GetUtcTime();
  // Without a time limit it is enough to have been started. showTime is in seconds and the clock
  // in milliseconds: 3600 lasts 3,600,000 from the start, and at that very moment the offer is
  // over.
  return pack->showTime < 1 ? start > 0 : start <= now && now < start + pack->showTime * 1000;
}

bool IAPManager::IsMaxPurchase(PackType type) const {
  const PackData* const pack = GetPromoData(type);
  // A missing pack counts as bought up, which keeps ActivePack from starting it. So does one
  // without groups, since all_of is true for an empty list.
  if (!pack || std::ranges::all_of(pack->groupData, &GroupPackData::IsHeld)) return true;
  return pack->maxNumOfPurchases > 0 && GetNumOfPurchase(type) >= pack->maxNumOfPurchases;
}

std::int64_t IAPManager::GetTimeActive(PackType type) const {
  return PrefsBase::getTime(timeKey(type));
}

void IAPManager::SetTimeActive(PackType type, std::int64_t time) {
  PrefsBase::setTime(timeKey(type), time);
}

void IAPManager::ActivePack(PackType type) {
  // Only a pack without a start time is started, so repeated calls don't lengthen an offer. One
  // that has run out stays over until its time is set back to 0, as RemovePack does.
  if (GetTimeActive(type) < 1 && !IsMaxPurchase(type)) SetTimeActive(type, MGTime::GetUtcTime());
}

// ---- The moments at which the show rules are asked

// Nothing is activated or offered during the tutorial.
void IAPManager::ForEachRule(const std::function<void(const IShowPack&, const ShowPackCase&)>& step, int level) {
  if (!DataManager::Instance()->IsEndTut()) return;
  for (const DB_PackConfig& config : dbPack->dataConfig) {
    // A config without a rule or without a pack is skipped.
    const IShowPack* const rule = fac_ShowPack.GetObj(config.typeShow);
    if (rule && GetPromoData(config.type)) step(*rule, {*this, config, level});
  }
}

void IAPManager::ActivePack() {
  ForEachRule(&IShowPack::ActivePack, campaignLevel());
}

void IAPManager::OnStartGame() {
  InappHelper::Instance()->RestorePurchases();
  ForEachRule(&IShowPack::ShowPackOnLogin, campaignLevel());
  ShowPromo(LogBuyPack::OnStartGame);
}

void IAPManager::OnNewDay() {
  // The day's counts are cleared before the rules are asked, so that these judge by the new day.
  PrefsBase::setInt(winsKey(GameMode::Campain), 0);
  ResetDailyPurchases();
  const auto activateAndOffer = [](const IShowPack& rule, const ShowPackCase& pack) {
    rule.ActivePack(pack);
    if (pack.config.activeNewDay && pack.IsActive()) pack.Offer();
  };
  ForEachRule(activateAndOffer, campaignLevel());
  ShowPromo(LogBuyPack::OnNewDay);
}

void IAPManager::ShowPack(int level, ELevelDiff, const std::string& where, UIName position) {
  if (!DataManager::Instance()->IsEndTut()) return;
  if (position == UIName::WinCampain) {
    // Counted before the rules run, so this win is already in the number that they can ask for.
    PrefsBase::setInt(winsKey(GameMode::Campain), GetNumOfLevelDailyPass(GameMode::Campain) + 1);
  }
  ForEachRule([position](const IShowPack& rule, const ShowPackCase& pack) { rule.ShowPackEndGame(pack, position); },
              level);
  ShowPromo(where);
}

int IAPManager::GetNumOfLevelDailyPass(GameMode mode) const {
  return PrefsBase::getInt(winsKey(mode), 0);
}

int IAPManager::GetShowAmountPackInSection(PackType pack, UIName pos, int level) const {
  const auto count = countShowPack.find({pack, pos, level});
  return count == countShowPack.end() ? 0 : count->second;
}

void IAPManager::AddShowAmountPackInSection(PackType pack, UIName pos, int level, int value) {
  countShowPack[{pack, pos, level}] += value;
}

// ---- Popups

void IAPManager::AddPromoWait(PackType type) {
  if (std::ranges::count(listPromoWaitShow, type) == 0) listPromoWaitShow.push_back(type);
}

bool IAPManager::IsPromoShown() const {
  return _curPromoShow && _curPromoShow->object().active();
}

void IAPManager::ShowPromo(const std::string& where) {
  // The conditions are tested when this runs, which may be after ShowPromo has returned; `where`
  // is copied because the caller's string may be gone by then.
  const auto showNext = [this, where] {
    if (listPromoWaitShow.empty() || IsPromoShown() || GameManager::Instance()->gameState != GameState::MENU) return;
    const PackType next = listPromoWaitShow.front();
    // Taken off before it is shown, so the same entry isn't offered twice. The others wait for
    // another call.
    listPromoWaitShow.pop_front();
    ShowPopupPromo(next, where, false);
  };
  UIManager::Instance()->ShowAbove(engine::owned(this, showNext));
}

void IAPManager::ShowPopupPromo(PackType type, const std::string& where, bool isWait) {
  const PackData* const pack = GetPromoData(type);
  if (!pack) return;
  if (isWait) return AddPromoWait(type);
  const DB_PackConfig* const config = engine::findBy(dbPack->dataConfig, type, &DB_PackConfig::type);
  // A pack without a config or a rule gets the plain popup.
  if (const IShowPack* const rule = config ? fac_ShowPack.GetObj(config->typeShow) : nullptr) {
    rule->ShowPopupPromo(*this, *pack, where);
  } else {
    ShowPopup(*pack, where);
  }
}

// The popup is the current one before it is filled: if it closes itself then, the next offer takes its place.
engine::Ref<PackPopup> IAPManager::ShowPopup(const PackData& pack, const std::string& where) {
  const auto popup = engine::instantiate<PackPopup>(engine::Template::load(pack.templateDir), holdPopupPack.get());
  _curPromoShow = popup;
  popup->Show();
  popup->Initialized(pack.type, where);
  // Initialized may have closed the popup, which leaves the reference empty; there is no sound
  // then, and the caller gets the empty reference.
  if (popup) AudioManager::Instance()->PlayPackageOfferFx();
  return popup;
}

void IAPManager::ShowPackEvolution(const DataTypeResource& typeEvo, const std::string& where) {
  const PackData* const pack = GetPromoData(PackType::EvolutionPack);
  if (!pack || !HasStarAhead(typeEvo)) return;
  if (const auto popup = ShowPopup(*pack, where).as<IEvolutionPopup>()) popup->Init(typeEvo);
}
