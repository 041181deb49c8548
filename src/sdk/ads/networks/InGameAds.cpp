/*
 * Copies the stored preferences for ads inside the battle into their helpers as each is created. A
 * switch is on only when its stored number is exactly 1, so a missing entry leaves it off.
 */
#include "sdk/ads/networks/InGameAds.h"

#include "engine/Text.h"
#include "sdk/app/PrefsBase.h"

DESCRIBE(GoogleHelper, engine::Component)
DESCRIBE(AdCanvasHelper, engine::Component)
DESCRIBE(AdAudioHelper, engine::Component)

void GoogleHelper::onCreated() {
  Singleton::onCreated();
  initListIds(PrefsBase::getString("mem_list_ids_low", ""));
}

// "idA;idB#idC" becomes two groups, {idA, idB} and {idC}. The old groups are cleared first, so a
// repeated call replaces them.
void GoogleHelper::initListIds(std::string_view text) {
  listIds.clear();
  for (const std::string& group : engine::itemsOf(text, '#')) listIds.push_back(engine::itemsOf(group, ';'));
}

void AdCanvasHelper::onCreated() {
  Singleton::onCreated();
  isEnable = PrefsBase::getInt("cf_adcanvas_enable", 0) == 1;
  isAlwaysShow = PrefsBase::getInt("cf_adcanvas_alshow", 0) == 1;
  isClickable = PrefsBase::getInt("cf_adcanvas_click", 0) == 1;
}

void AdAudioHelper::onCreated() {
  Singleton::onCreated();
  isEnable = PrefsBase::getInt("cf_adaudio_enable", 0) == 1;
  deltaTime = PrefsBase::getInt("cf_adaudio_deltatime", 0);
  countFull = PrefsBase::getInt("cf_adaudio_cofull", 0);
  CfCountShowAudioMob = PrefsBase::getInt("cf_count_show_aodiomob", 0);
}
