#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "platform/Ads.h"
#include "sdk/ads/policy/AdConditions.h"

// The ad policy of one country or campaign: which kinds of ad there are, how often, and which networks are asked in
// which order. It is kept in the preferences, where remote configuration leaves it; the defaults that count are those
// of loadFromStore. Every text that carries a list has a parsed twin.
class ObjectAdsCf {
 public:
  explicit ObjectAdsCf(std::string code = "default", std::string_view media = "default");

  std::string countrycode, mediaCampain;
  int maskAdsStatus = 15;  // a bit for each AdSwitch that is on

  // App-open ads. Times are in seconds.
  int OpenAdShowtype = 4;
  int OpenAdShowat = 0;  // the first session that has them; 0: none
  int OpenAdIsShowFirstOpen = 0, OpenAdDelTimeOpen = 0, OpenAdTimeShowStart = 0, OpenadLvshow = 0;
  int OpenAdTimeWaitShowFirst = 0, typeMyopenAd = 0, OpenAdTimeBg = 0;

  // Banners. Times are in seconds; a timer of 4 or less is off.
  int verShowBanner = 0;
  int timeReloadBanner = 0, timeChangeCl2Banner = 0, timeAutoReloadBanner = 0, timeAutoReloadBannerCl = 0;
  int typeAutoReloadBannerCl = 0;
  int bnSessionShow = 1, bnTimeStartShow = 0;
  std::string stepShowBanner, clIntervalnumover;
  std::vector<int> bnStepShowCircle, bnStepShowRe, nativeStepShow;
  std::vector<IntervalLevelShowfull> clListIntervalShow;

  // Interstitials.
  int fullTotalOfday = 0, fullLevelStart = 0, fullSessionStart = 0;
  int fullTimeStart = 0;                                                // seconds in the game
  int fullDeltatime = 0, fullImgDeltatime = 0, fullDeltaTime4Gift = 0;  // ms
  int fullShowPlaying = 0;
  int fullDefaultNumover = 2;  // every how many requests show one
  int fullDeltaLose = 1;       // and every how many losses
  int fullNtIsIc = 1;          // 1: the native one is the kind with an icon
  int isLoadMaxLow = 0, typeLoadStart = 1;
  static constexpr int SecondAfterFull = 1, SecondAfterGift = 2, Collapsible = 4;
  int fullFlagFor2vscl = SecondAfterFull | SecondAfterGift | Collapsible;
  std::string stepShowFull, fullStepLevel, fullIntervalnumover, excluseFullrunning;
  std::vector<int> fullStepShowCircle, fullStepShowRe, fullExcluseShowRunning;
  std::vector<IntervalLevelShowfull> fullListIntervalShow;
  std::vector<StepLevelShowfull> fullListStepLevelShow;
  std::vector<std::shared_ptr<DayActiveCondition>> fullDayActiveCon;  // shared with the copies of this policy
  int fullDayActiveIdx = -1;                                          // the one that holds today, if any

  // Rewarded formats in the place of an interstitial. A negative type switches them off; times are in seconds.
  std::string cfFullRw = "-1,2,5,90,90,240";
  int fullRwType = 2, fullRwNumSession = 2, fullRwNumTotal = 5;
  int fullRwTimeStart = 90, fullRwTimeSession = 90, fullRwDeltatime = 180;

  // The second ad. It comes with an interstitial (1), a rewarded ad (2) or both (3), or at their close (4, 5, 6).
  int full2TypeShow = 0;
  bool hasSecondAd(int after, bool isAtClose = false) const;  // SecondAfterFull or SecondAfterGift
  int full2LevelStart = 0, full2Numover = 2, full2CountFull = 0, full2Flag4VN = 0;
  int full2Starttime = 0, full2Sessiontime = 0;  // seconds
  int full2Deltatime = 0;                        // ms
  std::string full2StepShow;
  std::vector<int> full2StepShowCircle, full2StepShowRe;

  // Rewarded ads.
  int giftTotalOfday = 0;
  int giftDeltatime = 0;  // ms
  std::string stepShowGift;
  std::vector<int> giftStepShowCircle, giftStepShowRe;

  // Placement strings: "full_default;full_win,0,idA;idB#…" gives names, the last index of high priority, and unit ids.
  std::string adCfPlacementOpen, adCfPlacementBanner, adCfPlacementCollapse, adCfPlacementRect, adCfPlacementBnNt;
  std::string adCfPlacementNattiveCl, adCfPlacementRectNt, adCfPlacementNative, adCfPlacementNtFull;
  std::string adCfPlacementNtIcFull, adCfPlacementFull, adCfPlacementFullRwInter, adCfPlacementFullRwRw;
  std::string adCfPlacementGift;
  const std::string& placementsOf(AdKind kind) const;

  // Unit ids of the networks without placements: "idA;idB".
  std::string mytargetStepFloorECPMBanner, mytargetStepFloorECPMFull, mytargetStepFloorECPMGift;
  std::string yandexStepFloorECPMBanner, yandexStepFloorECPMFull, yandexStepFloorECPMGift;

  int specialType = 0;  // 0: the special conditions count sessions, else play time
  std::string specialData;
  std::vector<SpecialConditionShow> listSpecialShow;

  // The ad manager's statusLogicIron, by which the orders for Russia are rewritten.
  int statusLogicIron = 0;

  void loadFromStore();
  void saveAllConfig();
  void saveBNConfig() const;
  void saveFullConfig() const;
  void savefull2Cf() const;
  void saveGiftConfig() const;
  // All but whose policy it is.
  void coppyFromOther(const ObjectAdsCf* other);
  void copyCfFullFromOther(const ObjectAdsCf* other);
  // Some devices never get a second ad.
  void checkFlagVn();

  // The parsers of texts take anything: what can't be read is skipped.
  void parSerStepBN(std::string_view step);
  void parSerStepFull(std::string_view step);
  void parSerStepFull2(std::string_view step);
  void parSerStepGift(std::string_view step);
  void parSerStepNative(std::string_view step);
  void parSerExcluseFull(std::string_view text);
  void parserIntervalnumoverShow(std::string_view data, bool isFull);
  void parserFullStepLevelShow(std::string_view data);
  void parserFullRw(std::string_view cfdata);
  void parserDayActive(const std::string& text);
  // Those of JSON throw a JsonError at an element of the wrong kind, and keep what they read before it.
  void parserDayActive(const engine::Json& days);
  void parSerSpecial(const engine::Json& special);
  void parSerSpecialStep();  // from specialData

  static std::string listIntervaltoString(const std::vector<IntervalLevelShowfull>& list);
  std::string dayActiveToString() const;

  const StepLevelShowfull* GetStepLevelShowfull(int lv) const;
  const DayActiveCondition* getDayImpact() const;
  void checkDayActive();

 private:
  std::string forCountry(std::string_view step) const;
  DayActiveCondition& addDayActive(DayActiveCondition condition);
  void parseFullTexts();
  void parseOtherTexts();
};
