#pragma once

#include <functional>
#include <optional>

#include "records/DataResource.h"
#include "records/StoreKeys.h"

struct DataGacha;
struct GachaConfig;

ENUM(EGacha, Tank, Item, ItemBlue)
ENUM(EPayment, Free, Ticket, Ad, Gems)

// Which ways of paying for one pull a place shows.
//   Tab          one at a time: free, else a ticket, else gems; an ad only for a player who is short of gems
//   WithoutGems  one at a time: free, else a ticket, else an ad
//   DrawScreen   the ad, beside a ticket, else gems
//   Shop         the ad, beside the free pull and gems, else a ticket, else gems
ENUM(EPullLayout, Tab, WithoutGems, DrawScreen, Shop)

// The buttons that are shown.
struct PullOffer {
  bool free = false, ad = false, ticket = false, gems = false;
  bool ticketX10 = false, gemsX10 = false;
};

// The next reward for pulling often within a week.
struct PullMilestone {
  int pulls = 0;
  int require = 0;
  DataResource reward;

  bool IsReached() const { return pulls >= require; }
};

// One of the three gachas: its terms from the GachaConfig together with the player's counters from the DataGacha. It
// holds nothing itself, so it is made where it is needed: Gacha(EGacha::Tank).FreeLeft().
class Gacha {
 public:
  explicit Gacha(EGacha kind);

  static const GachaConfig& Config();
  static DataGacha& Record();
  static void Save();

  std::string_view Tag() const;  // the reason under which it is paid and granted
  std::string AdsPlacement() const;
  bool IsLocked() const;
  bool IsLockedInShop() const;
  int LevelToPass() const;             // the campaign level whose win unlocks it
  int LevelToPassInShop() const;       // the same for the shop's own block, which may open later
  ETutorialStep TutorialStep() const;  // the one that asks for a pull of it

  // Paying. A count is 1 or 10.
  int FreePerDay() const;
  int FreeLeft() const;
  int AdsPerDay() const;
  int AdsLeft() const;
  DataTypeResource Ticket() const;
  int Tickets() const;
  int Price(int count) const;  // in gems
  PullOffer Offer(EPullLayout layout) const;
  bool CanPay(EPayment payment, int count) const;
  bool CanPull(EPullLayout layout) const;  // without an ad
  // Takes the payment and runs `pull`; both are saved together. An ad has been watched by then.
  void Pay(EPayment payment, int count, const std::function<void()>& pull) const;
  bool HasNoti() const;  // something can be pulled without an ad, or a milestone claimed

  // Counting. A hit is a tank in the tank gacha, and the guaranteed rarity in the other two.
  int TotalCount() const;
  void AddCount(int count) const;
  float Chance() const;  // of a hit
  void AddRate() const;
  void ResetRate() const;
  int PullsToGuarantee() const;  // of purple; in the blue gacha, of blue
  void ResetGuarantee() const;
  int PullsToLegend() const;  // the tank gacha's second guarantee
  void ResetLegend() const;

  // Nothing once all of the week are claimed.
  std::optional<PullMilestone> NextMilestone() const;
  bool CanClaimMilestone() const;  // until the week ends
  // Grants the next one, if it is reached.
  void ClaimMilestone(std::string_view where) const;

 private:
  struct Terms;
  DataResource Cost(EPayment payment, int count) const;

  EGacha kind;
  const Terms& terms;
  const GachaConfig& config = Config();
  DataGacha& counters = Record();
};
