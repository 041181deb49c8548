#pragma once

#include "screens/events/UiEventBase.h"

class DamageTrack;

// The guild's bosses of the day, and the rewards for the damage done to them. It is a tab of the guild's screen.
class UiEventGuildBoss : public UiEventBase {
  DESCRIBED(UiEventGuildBoss)

  engine::Ref<engine::Label> txtLimit, txtNameBoss, txtDay;
  engine::Ref<DamageTrack> track;
  engine::Ref<engine::Button> btnNext, btnBack, btnPlay;
  std::vector<std::string> spBtnPlay;  // no attack left, normal
  engine::Ref<engine::Object> objNoti;
  engine::Ref<engine::Object> notEvent;  // covers the page

  void Setup() override;
  void Show(std::function<void()> onHideDone = {}) override;
  void RefreshUI() override;

 private:
  void ShowBoss(const DB_Event& event);
  void OnClickNext() { Turn(1); }
  void OnClickBack() { Turn(-1); }
  void Turn(int by);
  void OnClickPlay();

  std::vector<std::int16_t> dailyBossId;
  int curIdx = 0;
  bool isInitIdBoss = false;  // the page has once chosen a boss that can still be attacked
  bool isPlay = false;        // the curtain is closing
};
