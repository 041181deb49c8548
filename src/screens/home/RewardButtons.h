#pragma once

#include "screens/home/HomeButton.h"

// The ways to login gifts, mail and events. Those to something that ends are only there while it lasts.

class BtnBeginnerQuest : public HomeButton {
  DESCRIBED(BtnBeginnerQuest)
  void Refresh() override;
};

class BtnGift7Day : public HomeButton {
  DESCRIBED(BtnGift7Day)
  void Refresh() override;
};

// Leads to the month's gifts, which begin with its first refresh after the tutorial.
class GiftMonthBtn : public HomeButton {
  DESCRIBED(GiftMonthBtn)
  void Refresh() override;
};

class MailBtn : public HomeButton {
  DESCRIBED(MailBtn)
  void Refresh() override;
};

// Leads to the events. It may stand on any screen, since it hears of every refresh by itself.
class BtnEvent : public HomeButton {
  DESCRIBED(BtnEvent)
  void Refresh() override;
  void onStarted() override;
};
