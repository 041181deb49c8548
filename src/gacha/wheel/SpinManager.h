#pragma once

#include "framework/Singleton.h"
#include "gacha/wheel/DB_SpinSO.h"
#include "records/saved/DataDraws.h"

struct DataUser;

// Where the wheel stops, and what that gives.
struct WheelTurn {
  int index = 0;
  std::vector<DataResource> rewards;  // none for the special piece
};

// The rules of the spin wheel. The normal wheel deals each of its pieces once a round. One of them is the special
// piece, which puts a special wheel in its place for one spin within half an hour.
class SpinManager : public Singleton<SpinManager> {
  DESCRIBED(SpinManager)
 public:
  static constexpr DataTypeResource typeTicketNormal{RES_type::SpinTicket, 0};
  static constexpr DataTypeResource typeTicketSpecial{RES_type::SpinTicket, 1};
  static constexpr int AdsPerDay = 5;
  static constexpr int SpinsOnBar = 10;
  static constexpr int SeriesForReward = 3;

  std::shared_ptr<DB_SpinSO> _dbNormal, _dbSpecial1, _dbSpecial2;
  std::shared_ptr<DB_SpinPackNormalSO> _dbSpinPack;
  std::shared_ptr<DataSpin> dataSpin;

  void onCreated() override;
  void LoadDataSpin();
  void SaveDataSpin() const;

  const std::vector<WheelPiece>& dataNormal() const { return _dbNormal->data; }
  const std::vector<WheelPiece>& dataSpecial1() const { return _dbSpecial1->data; }
  const std::vector<WheelPiece>& dataSpecial2() const { return _dbSpecial2->data; }
  const std::vector<DataPackNormalSpinTicket>& dataNormalSpinTicket() const { return _dbSpinPack->data; }
  // A free spin or a ticket is there.
  bool HasNoti() const;

  // The day's allowances.
  int CountFreeSpin() const;
  bool IsFreeSpin() const { return CountFreeSpin() < 1; }
  void UseFreeSpin();
  int CountAds() const;  // for spins and for tickets
  void UseAdsSpin();
  // The fifth earns a ticket, and the count begins anew.
  void WatchAdsForTicket();
  // Whoever has had rewarded ads removed earns one ticket a day, or he would have tickets for the pressing.
  bool CanEarnTicket() const;
  int GetCountAdsNormalTicketPack(int idx) const;
  void SetCountAdsNormalTicketPack(int idx, std::uint8_t v, bool isAdd);

  // The wheel in use: 0 is the normal one, 1 and 2 are the special ones.
  int IndexSpin() const;
  const std::vector<WheelPiece>& GetDataWheel() const;

  // The normal wheel. A series is one press of a button, however many turns it has.
  void StartSeries();
  WheelTurn TurnNormalWheel(engine::Random& luck);
  bool IsWon(int index) const;  // in this round
  int CountSpin() const;        // 0 to SpinsOnBar
  static DataResource ProgressReward();
  void ClaimProgressReward();

  // The special period. A spin of so many turns ends it, and stops on the last of its picks.
  WheelTurn SetRandomRewardSpin(engine::Random& luck, int turns);
  std::int64_t SpecialTimeLeft() const;  // milliseconds
  void RefreshIndexSpin();               // ends one that has run out
  void EndSpecialSpin();

  // A pick by weight.
  static int GetRandomPieceIndex(engine::Random& luck, const std::vector<WheelPiece>& pieces);

 private:
  int GetRandomNormalPieceIndex(engine::Random& luck);
  std::optional<int> TakeTutorialPiece();
  void SetLastSpinFree();
  int LastIndexSpecialSpin() const;             // the wheel of the last special period
  std::int64_t LastTimeHasSpecialSpin() const;  // when that began
  void SetIndexSpecialSpin();
  void OnNewDay();
  void OnSynchData(DataUser& newData);
};
