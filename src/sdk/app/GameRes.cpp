#include "sdk/app/GameRes.h"

#include "engine/Numbers.h"
#include "engine/Text.h"
#include "framework/requests/LogEventApi.h"
#include "sdk/app/PrefsBase.h"

engine::PerRun<GameRes::Player> GameRes::player;

namespace {

std::string keyOf(Level_type type) {
  return type == Level_type::Common ? "game_res_lv_cm" : "game_res_lv_" + engine::lowerCase(engine::nameOf(type));
}

}

int GameRes::GetLevel(Level_type type) {
  return PrefsBase::getInt(keyOf(type), 1);
}
void GameRes::SetLevel(Level_type type, int level) {
  PrefsBase::setInt(keyOf(type), level);
}

void GameRes::IncreaseLevel(Level_type type) {
  SetLevel(Level_type::Common, LevelCommon() + 1);
  if (type != Level_type::Common) SetLevel(type, GetLevel(type) + 1);
}

void GameRes::transLevelOld2New() {
  const int old = PrefsBase::getInt("game_res_level", 1);
  if (old > GetLevel(Level_type::Normal)) SetLevel(Level_type::Normal, old);
}

void GameRes::LogAddRes(const DataTypeResource& type, int curValue, int value, std::string_view desUpdate) {
  const std::string name = player->nameOf ? player->nameOf(type) : "";
  const int level = player->campaignLevel ? player->campaignLevel() : 1;
  LogEventApi::Instance().logResource(level, value >= 1 ? "source" : "sink", name, 1, name, value, curValue,
                                      engine::addSaturated(curValue, value), desUpdate);
}
