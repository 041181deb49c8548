#pragma once

#include "data/packs/AbsIAPManager.h"
#include "framework/FactoryBase.h"

// A pack about which a show rule is asked.
struct ShowPackCase {
  AbsIAPManager& packs;
  const DB_PackConfig& config;
  int level;  // of the campaign: the one that has just ended, or else the newest

  bool IsActive() const { return packs.IsActive(config.type); }
  void Activate() const { packs.ActivePack(config.type); }
  void Offer() const { packs.AddPromoWait(config.type); }
  // The same, unless it was offered after this level as often as one run allows.
  void OfferInSection(UIName position) const;
};

// A show rule: it decides when its packs are activated and when they are offered. Unless it says otherwise, a pack is
// activated from its level on, never pops up by itself, and opens when somebody asks for it. Activation times stay on
// the device, so every start activates anew what a restored account has bought or may buy.
class IShowPack {
 public:
  virtual ~IShowPack() = default;
  virtual EShowPack GetTypeControl() const = 0;

  virtual void ActivePack(const ShowPackCase& pack) const;
  virtual void ShowPackOnLogin(const ShowPackCase& pack) const { ActivePack(pack); }
  virtual void ShowPackEndGame(const ShowPackCase&, UIName /*position*/) const {}
  virtual void ShowPopupPromo(AbsIAPManager& packs, const PackData& promoData, const std::string& where) const;
};

using FactoryShowPack = FactoryBase<EShowPack, IShowPack>;
