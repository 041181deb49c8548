/*
 * Lets the player switch a booster on before a battle and spends it when the battle begins. The
 * number held is read from DataManager at each call, but the label changes only in Refresh, which
 * is therefore also handed to the buying popup as its callback. ApplyBooster is the step that
 * takes the booster from the stock.
 */
#include "screens/boosters/BtnSelectBooster.h"

#include "data/DataManager.h"
#include "data/tanks/BoosterManager.h"
#include "engine/At.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "engine/Owned.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/UIExtention.h"
#include "framework/ui/UIManager.h"
#include "screens/boosters/UiBuyBooster.h"
#include "sdk/analytics/LogServer.h"

DESCRIBE(BtnSelectBooster, engine::Component, boostType, button, addMoreButton, txtCount, bg, bgSprite, objTick,
         txtBoosterDes)

void BtnSelectBooster::onCreated() {
  BindClick(button, this, &BtnSelectBooster::OnClickButton);
  BindClick(addMoreButton, this, &BtnSelectBooster::AddMoreButton);
}

int BtnSelectBooster::Held() const {
  return DataManager::Instance()->GetRes(BoosterManagerExtension::DataTypeResourceFromBoostType(boostType));
}

void BtnSelectBooster::Refresh() {
  txtCount->setText(std::to_string(Held()));
}

void BtnSelectBooster::SetSelected(bool isOn) {
  isSelected = isOn;
  UIExtention::SetSprite(bg, bgSprite.at(isOn ? 1 : 0));
  objTick->setActive(isOn);
}

void BtnSelectBooster::OnClickButton() {
  // With none in stock the press opens the shop instead, and the selection stays as it was.
  if (Held() < 1) return AddMoreButton();
  SetSelected(!isSelected);
  // Switching off leaves the shared description as it is.
  if (!isSelected || !txtBoosterDes) return;
  const auto [key, value] = BoosterManager::Instance()->GetBoosterDescription(boostType).at(0);
  UIExtention::SetText(txtBoosterDes, key, value);
}

void BtnSelectBooster::AddMoreButton() {
  UIManager::Instance()
      ->ShowUI<UiBuyBooster>(UIName::BuyBooster, engine::owned(this, &BtnSelectBooster::Refresh))
      ->Init(boostType);
}

void BtnSelectBooster::ApplyBooster() {
  if (!isSelected) return;
  // Switched off before spending, so a second call returns at the check above and takes nothing
  // more.
  SetSelected(false);
  BoosterManager::Instance()->AddBoostOneTime({boostType});
  DataManager::Instance()->AddRes(BoosterManagerExtension::DataTypeResourceFromBoostType(boostType), -1,
                                  LogServer::PlayCampain);
}

std::string BtnSelectBooster::BoosterDes(EBoostType type) {
  constexpr std::array Keys{"boost_atk_des", "boost_hp_des", "boost_atkspd_des", "boost_cd_des"};
  const int index = static_cast<int>(type);
  // Index 2 gives "boost_atkspd_des"; an index outside the four keys gives an empty string.
  return engine::hasIndex(Keys, index) ? engine::at(Keys, index) : "";
}
