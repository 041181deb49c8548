#pragma once

#include <any>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "records/enums/Ads.h"

// One ad unit id.
struct AdECPMItem {
  std::string adsId;
  std::string adnetname;  // who filled it
  bool isLoading = false, isLoaded = false;
  std::int64_t timeShow = 0, time4Count = 0, countTimeShow = 0;  // of banners, in Unix seconds
  double revenue = 0;
  std::any adObject;

  void coppyFrom(const AdECPMItem& other);
};

// The waterfall of a placement: its ad unit ids, the best paying first. A load tries one after the other.
struct AdECPMs {
  int idxHighPriority = -1;  // the last id of high priority
  int idxCurrEcpm = 0;       // the one that is being tried
  std::vector<AdECPMItem> list;

  void listFromDstring(std::string_view secmps);  // adds the new ones of "idA;idB"
  bool isContain(std::string_view src) const;
  void coppyIdSFrom(const AdECPMs& other);
  // After the list was made anew: the former ids that are still in it get their state back, the others go to its end.
  void keep(const std::vector<AdECPMItem>& former);
  AdECPMItem* current();
};

// A place in the game where an ad may appear, as one network sees it.
struct AdPlacementBase {
  AdPlacementBase();
  virtual ~AdPlacementBase() = default;

  std::int64_t idPl;
  std::string placement;
  std::string loadPl, showPl;  // as the callers named it, who may have been given a default placement
  std::string askedId;         // of the last try, which new ids may have moved in the waterfall since
  bool isLoading = false, isloaded = false;
  int countLoad = 0;           // passes over the waterfall
  int attempt = 0;             // rises with every try and show, so that what was planned for an earlier one can tell
  bool isAdHigh = false;       // the id is one of high priority
  bool isCheckNewIds = false;  // a banner has been marked for a reload with the renewed ids
  AdECPMs adECPM;
  AdCallBack cbLoad;

  void setSetPlacementLoad(std::string_view pl) { loadPl = pl; }
  void setSetPlacementShow(std::string_view pl) { showPl = pl; }
  void setStateAd4Id(std::string_view idAd, bool isloading, bool isloaded, std::string_view nameNet,
                     std::optional<double> revenue = {});
  void setObjectAd4Id(std::string_view idloaded, const std::any& adOb);
  // Takes the name and the ids.
  virtual void coppyFrom(const AdPlacementBase& other);
  // Tells whoever asked for the load how it ended, and forgets him: he hears only once.
  void answerLoad(AD_State state);
};

struct AdPlacementBanner : AdPlacementBase {
  bool isShow = false;      // it is wanted on the screen
  bool isRealShow = false;  // and is there
  int posBanner = 0;
};

struct AdPlacementNative : AdPlacementBanner {
  bool hasLoaded = false;     // ever
  bool flagCountShow = true;  // its next appearance is still to be counted

  void coppyFrom(const AdPlacementBase& other) override;
};

struct AdPlacementFull : AdPlacementBase {
  AdCallBack cbShow;
  bool awaitsEnd = false;    // a show was asked for and hasn't ended; reports at any other time mean nothing
  bool isShow2 = false;      // it is the second ad of a request
  bool isRewardCom = false;  // the reward of this show is earned

  // The mark lapses after 11 seconds, so that a show without an end blocks nothing for good.
  void setShowing(bool isShow);
  bool getShowing();

 private:
  bool isShowing = false;
  std::int64_t tShow = 0;  // Unix ms
};

// The rule of one placement: whether, from which level and how often it shows.
struct AdCfPlacement {
  int flagShow = 2;  // below 1: never. Of an interstitial, 1 is the policy's order and more picks a fixed list
  int lvStart = -1;
  int maxShow = 100;  // collapsible banners a level
  int delTime = 5;    // seconds between two of them
  int numOver = 1;
  int apply_interval = 0;  // 1: they also follow the policy's intervals
  std::int64_t timeShow = 0;
  int lv4countShow = -1, countshow = 0;
  int typeAd = 0;
};
