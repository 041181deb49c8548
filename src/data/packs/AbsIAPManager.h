#pragma once

#include "data/GameManager.h"
#include "data/packs/Db_PackDataSO.h"
#include "data/packs/PackOrder.h"
#include "records/saved/DataPacks.h"

class PackPopup;
struct DB_Event;

// The packs, as the rest of the game sees them. A pack is active, that is on offer, from its activation for its show
// time or until it is bought out. Offering it means opening its popup; `where` tells the logs who did.
//
//   AbsIAPManager::Find()->ShowPopupPromo(PackType::SupperSale2, LogBuyPack::CraftItemDone, false);
class AbsIAPManager : public engine::Component, public IManager {
 public:
  // Empty in a scene in which nothing is sold.
  static engine::Ref<AbsIAPManager> Find();

  // An order has been paid out, whether its popup is still open or not.
  static GameManager::Event<const PackOrder&> OnBuyPack;

  EManager GetManagerType() const override { return EManager::IAP; }

  // ---- The catalogue. Whoever asks for a pack that isn't in it gets null.
  virtual const std::vector<PackData>& GetAllPackData() const = 0;
  virtual const PackData* GetPromoData(PackType type) const = 0;
  virtual const std::vector<DB_PackChapter>& GetDBPackChapter() const = 0;
  virtual const DB_BossPack* GetBossPack(PackType type) const = 0;
  virtual const DB_OptionalPack* GetDbOptionalPack(PackType type) const = 0;

  // ---- What is on offer. Times are Unix milliseconds; 0 is never.
  virtual bool IsActive(PackType type) const = 0;
  // Bought as often as it may be, or everything in it that is worth the money is held already.
  virtual bool IsMaxPurchase(PackType type) const = 0;
  virtual std::int64_t GetTimeActive(PackType type) const = 0;
  virtual void SetTimeActive(PackType type, std::int64_t time) = 0;
  // On offer from the start of an event for the pack's show time, but no longer than the event.
  void OfferDuring(PackType type, const DB_Event& event);
  // Activates a pack that has no activation time and isn't bought out. One whose time is over stays as it is.
  virtual void ActivePack(PackType type) = 0;
  virtual void RemovePack(PackType type) = 0;
  // Lets every show rule activate its packs.
  virtual void ActivePack() = 0;

  // ---- Buying. The callback runs after the gifts have been granted, and not at all without a purchase.
  virtual void Buy(PackOrder order, const std::string& where, std::function<void()> onGranted) = 0;
  virtual void AddPurchase(PackType type, int id, const std::string& sku) = 0;
  virtual int GetNumOfPurchase(PackType type) const = 0;
  virtual int GetNumOfPurchase(const std::string& sku) const = 0;
  virtual int GetNumOfDailyPurchase(PackType type, int id) const = 0;

  // ---- Offers. They wait in a queue and open one at a time, and only in the menus.
  virtual void ShowPopupPromo(PackType type, const std::string& where, bool isWait) = 0;
  // Empty when the popup has closed itself at once.
  virtual engine::Ref<PackPopup> ShowPopup(const PackData& pack, const std::string& where) = 0;
  virtual void AddPromoWait(PackType type) = 0;
  virtual void ShowPromo(const std::string& where) = 0;
  virtual void RemovePromoShow() = 0;
  virtual bool IsPromoShown() const = 0;
  // A campaign level has ended on this screen.
  virtual void ShowPack(int level, ELevelDiff levelDiff, const std::string& where, UIName position) = 0;
  virtual int GetNumOfLevelDailyPass(GameMode mode) const = 0;
  // How often a pack was offered in this run after one level.
  virtual int GetShowAmountPackInSection(PackType pack, UIName pos, int level) const = 0;
  virtual void AddShowAmountPackInSection(PackType pack, UIName pos, int level, int value) = 0;

  // ---- The gifts that were taken from the chapter pack and the boss packs.
  virtual const std::shared_ptr<DataPackChapter>& GetDataPackChapter() const = 0;
  virtual bool IsClaimPackChapter(int idx) const = 0;
  virtual void SetClaimPackChapter(int idx, bool isClaim) = 0;
  virtual const std::vector<std::shared_ptr<DataBossPack>>& GetDataBossPack() const = 0;
  virtual bool IsClaimPackBoss(PackType type, int idx) const = 0;
  virtual void SetClaimPackBoss(PackType type, int idx, bool isClaim) = 0;
  bool CanClaimPackChapter(const DB_PackChapter& row) const;
  bool CanClaimPackBoss(PackType type, const DB_BossPackGift& boss) const;

  // ---- The evolution pack has a window for each evolved tank. `typeEvo` names the tank's cards.
  virtual void ShowPackEvolution(const DataTypeResource& typeEvo, const std::string& where) = 0;
  virtual const std::shared_ptr<DataEvolutionPack>& GetDataEvolutionPack() const = 0;
  virtual int GetShowTimeEvoPack() const = 0;  // seconds
  virtual bool CheckActivePackEvo(const DataEvoPackActive& data) const = 0;
  // Opens a new window unless one is running.
  virtual std::shared_ptr<DataEvoPackActive> GetDataEvoPackActive(const DataTypeResource& typeEvo) = 0;
  virtual void SetDataPackEvoActive(const DataTypeResource& typeEvo, std::uint8_t v, std::int64_t lastTimeActive) = 0;
  // The gifts of an option, with this tank's cards in the place of any others.
  static std::vector<DataResource> GetRewardPackEvolution(const PackData& data, int idx,
                                                          const DataTypeResource& typeEvo);
};
