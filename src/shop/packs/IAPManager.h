/*
 * Joins the pack tables, the stored state of the packs and the queue of offers in one manager.
 * onCreated has to run first, as it sets up dbPack, loads records and orders and adds the
 * listeners. From then on a pack is started by ActivePack, judged by IsActive and ended by
 * RemovePack or by its time, while AddPromoWait and ShowPromo bring offers to the screen. The show
 * rules are handed the manager itself, so they can call the same methods.
 */
#pragma once

#include <deque>
#include <map>

#include "data/packs/AbsIAPManager.h"
#include "shop/packs/IShowPack.h"

// Keeps the packs: which are on offer, which were bought, and which offers wait. Times and counters stand in the
// preferences; claims, evolution windows and open orders have files of their own.
class IAPManager : public AbsIAPManager {
  DESCRIBED(IAPManager)

  std::shared_ptr<Db_PackDataSO> dbPack;
  engine::Ref<engine::Object> holdPopupPack;
  // Three days, as 3 * 86,400.
  int ShowTimeEvoPack = 259'200;  // seconds

  // Whether d2 ranks before d1 where there is room for only some packs.
  static bool ComparePriorityPackData(const PackData& d1, const PackData& d2);

  void onCreated() override;

  const std::vector<PackData>& GetAllPackData() const override { return dbPack->allPackData; }
  // Null when the table has no such pack, so the result has to be tested.
  const PackData* GetPromoData(PackType type) const override;
  const std::vector<DB_PackChapter>& GetDBPackChapter() const override { return dbPack->dbPackChapter; }
  const DB_BossPack* GetBossPack(PackType type) const override;
  const DB_OptionalPack* GetDbOptionalPack(PackType type) const override;

  bool IsActive(PackType type) const override;
  bool IsMaxPurchase(PackType type) const override;
  std::int64_t GetTimeActive(PackType type) const override;
  // The time is in UTC milliseconds, and 0 means not started. It replaces whatever is there,
  // unlike ActivePack, which leaves a running or expired start alone.
  void SetTimeActive(PackType type, std::int64_t time) override;
  void ActivePack(PackType type) override;
  // The packs in AlwaysActive stay active in spite of this; another one can be started anew by
  // ActivePack afterwards.
  void RemovePack(PackType type) override { SetTimeActive(type, 0); }
  void ActivePack() override;

  void Buy(PackOrder order, const std::string& where, std::function<void()> onGranted) override;
  void AddPurchase(PackType type, int id, const std::string& sku) override;
  int GetNumOfPurchase(PackType type) const override;
  int GetNumOfPurchase(const std::string& sku) const override;
  int GetNumOfDailyPurchase(PackType type, int id) const override;

  void ShowPopupPromo(PackType type, const std::string& where, bool isWait) override;
  // Shows the popup at once, past the queue and the rules. The result is empty if the popup closed
  // itself while it was filled.
  engine::Ref<PackPopup> ShowPopup(const PackData& pack, const std::string& where) override;
  void AddPromoWait(PackType type) override;
  void ShowPromo(const std::string& where) override;
  // Only forgets the popup and doesn't close it; IsPromoShown is false from then on, so the next
  // offer can come.
  void RemovePromoShow() override { _curPromoShow = nullptr; }
  bool IsPromoShown() const override;
  void ShowPack(int level, ELevelDiff levelDiff, const std::string& where, UIName position) override;
  int GetNumOfLevelDailyPass(GameMode mode) const override;
  int GetShowAmountPackInSection(PackType pack, UIName pos, int level) const override;
  void AddShowAmountPackInSection(PackType pack, UIName pos, int level, int value) override;

  const std::shared_ptr<DataPackChapter>& GetDataPackChapter() const override { return dataPackChapter; }
  bool IsClaimPackChapter(int idx) const override;
  void SetClaimPackChapter(int idx, bool isClaim) override;
  const std::vector<std::shared_ptr<DataBossPack>>& GetDataBossPack() const override { return dataBossPack; }
  bool IsClaimPackBoss(PackType type, int idx) const override;
  void SetClaimPackBoss(PackType type, int idx, bool isClaim) override;

  void ShowPackEvolution(const DataTypeResource& typeEvo, const std::string& where) override;
  const std::shared_ptr<DataEvolutionPack>& GetDataEvolutionPack() const override { return dataEvolutionPack; }
  int GetShowTimeEvoPack() const override { return ShowTimeEvoPack; }
  bool CheckActivePackEvo(const DataEvoPackActive& data) const override;
  std::shared_ptr<DataEvoPackActive> GetDataEvoPackActive(const DataTypeResource& typeEvo) override;
  void SetDataPackEvoActive(const DataTypeResource& typeEvo, std::uint8_t v, std::int64_t lastTimeActive) override;

 private:
  void OnStartGame();
  void OnNewDay();
  void OnSynchData(DataUser& newData);
  // The level is the campaign's, except at the end of a battle, when ShowPack passes on the one it
  // was given.
  void ForEachRule(const std::function<void(const IShowPack&, const ShowPackCase&)>& step, int level);

  void LoadOrders();
  std::optional<PackOrder> TakeOrder(const std::string& sku);
  void Deliver(const std::string& sku);
  void OnReceiveSub(const std::string& skuId, int daily);
  void ResetDailyPurchases();
  void SynchPurchases(const std::vector<DataPackage>& package);

  void LoadRecords();
  static bool HasStarAhead(const DataTypeResource& cards);
  void SynchRecords(const DataUser& newData);

  // Rules are looked up by the typeShow of a pack's config, which has to match what GetTypeControl
  // returns for the rule.
  const FactoryShowPack fac_ShowPack{&IShowPack::GetTypeControl};
  engine::Ref<PackPopup> _curPromoShow;
  // First in, first out; AddPromoWait keeps a type from standing here twice.
  std::deque<PackType> listPromoWaitShow;
  // Counts by pack, screen and level; a missing key reads as 0.
  std::map<std::tuple<PackType, UIName, int>, int> countShowPack;

  std::vector<PackOrder> listOrder;  // that the store has not answered; at most one for each product
  std::shared_ptr<DataPackChapter> dataPackChapter;
  std::vector<std::shared_ptr<DataBossPack>> dataBossPack;
  std::shared_ptr<DataEvolutionPack> dataEvolutionPack;
};
