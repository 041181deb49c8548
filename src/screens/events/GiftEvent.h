#pragma once

#include "records/tables/DB_Event.h"
#include "screens/quests/ClaimRow.h"

namespace engine {
class Image;
class Label;
}

// The row of one step of an event. Its kinds differ in how they say what the step asks for.
class GiftEvent : public ClaimRow {
  DESCRIBED(GiftEvent)

  engine::Ref<engine::Label> txtRequire;

  void Init(const DB_Event& event, const DB_EventGift& gift);

 protected:
  virtual void ShowTerms(const DB_Event& event) = 0;
  virtual void OnClaimed() const {}

  DB_EventGift data;

 private:
  void OnClickClaim() override;
};

// So many items collected.
class GiftEventFill : public GiftEvent {
  DESCRIBED(GiftEventFill)
  engine::Ref<engine::Image> imgCollection;

 protected:
  void ShowTerms(const DB_Event& event) override;
};

// So many items paid, a limited number of times.
class GiftEventExchange : public GiftEventFill {
  DESCRIBED(GiftEventExchange)
  engine::Ref<engine::Label> txtLimit;

 protected:
  void ShowTerms(const DB_Event& event) override;
};

// So much damage done.
class GiftEventGuildBoss : public GiftEvent {
  DESCRIBED(GiftEventGuildBoss)
  engine::Ref<engine::Label> txtState;  // the step's number

 protected:
  void ShowTerms(const DB_Event& event) override;
};

class GiftEventUIHalloween : public GiftEventGuildBoss {
  DESCRIBED(GiftEventUIHalloween)

 protected:
  void OnClaimed() const override;
};

// The rows of an event's steps.
class GiftEventList : public engine::Component {
  DESCRIBED(GiftEventList)

  engine::Ref<GiftEvent> holdGiftPf;
  engine::Ref<engine::Object> holdAllGift;

  void Init(const DB_Event& event, const std::vector<DB_EventGift>& steps);
  void ScrollPastClaimed();

 private:
  std::vector<engine::Ref<GiftEvent>> listGift;
};

// The damage done to an event's bosses: the bar to the next step, and all steps.
class DamageTrack : public engine::Component {
  DESCRIBED(DamageTrack)

  engine::Ref<engine::Image> imgFill;
  engine::Ref<engine::Label> txtProgress, txtState;
  engine::Ref<GiftEventList> steps;

  void Init(const DB_Event& event);
  void onDisabled() override { isScrolled = false; }

 private:
  bool isScrolled = false;  // since it was shown
};
