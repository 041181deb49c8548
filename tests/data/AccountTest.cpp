#include <nlohmann/json.hpp>

#include "data/PlayerTest.h"
#include "engine/Files.h"
#include "records/saved/DataUser.h"

namespace {

using AccountTest = PlayerTest;

// Which part of the account carries a saved file to the player's next device.
struct Carrier {
  std::string_view file;  // or its beginning
  std::string_view part;  // none: it concerns this device alone, or travels beside the parts
};
constexpr Carrier Carriers[] = {
    {"data_campain.", "campain"},
    {"data_dungeon.", "dungeon"},
    {"data_secret_treasure.", "secretTreasure"},
    {"data_tower_of_trials.", "towerOfTrials"},
    {"hdxfsrc.fyc", "shop"},
    {"datasdfvip.vae", "vip"},
    {"daetaevsfentuasaer_", "eventUser"},
    {"d6823gc36234.gc", "giftCode"},
    {"data_current_tank.", "curUnit"},
    {"xluvzg_ldgazno.umqlp", "spin"},
    {"item_own_", "items"},
    {"data_mail.", "mails"},
    {"deleasdf_mail.", "mailsDelete"},
    {"file_data_quest_", "quests"},
    {"dladradstr_taimse_aaa.", "intValue"},
    {"dlaadst_taime_aaa.", "longValue"},
    {"res.ldr", "resValue"},
    {"data_minigame.", "minigame"},
    {"data_gacha.", "gacha"},
    {"data_battlepass_", "packBattlePasses"},
    {"data_drone", "dataDrone"},
    {"data_faction.", "faction"},
    {"data_tank_", ""},
    {"orinfo.eredd", ""},
    {"atcpriceunit.rba", ""},
    {"sdfa_skil_rett.cicv", ""},
    {"data_commander.", ""},
    {"data_guild.", ""},
    {"dadastuasaer.vade", ""},
    {"events_away.vade", ""},
    {"cahcfwset.asdf", ""},
    {"gc324236234.kl", ""},
    {"device-id", ""},
    {"preferences", ""},
    {"events.log", ""},
};

// A new owner of saved data gets its file, its part of the account and its row here in one step.
TEST_F(AccountTest, WhateverIsSavedTravelsWithTheAccount) {
  GameManager::OnNewWeek();
  GameManager::OnNewDay();
  hub().NextLevel();
  hub().ReceiveRes(ETypeReceiveGiftt::none, "test",
                   {{.type = {RES_type::Gold, 0}, .amount = 5}, {.type = {RES_type::Item_Heal, 5}, .amount = 1}});
  const engine::Json account = engine::parseJson(hub().GetAllDataToPushServer().otherData, "account");

  engine::Files::close();
  int carried = 0;
  for (const std::string& file : engine::Files::list(engine::Files::folder())) {
    const auto row = std::find_if(std::begin(Carriers), std::end(Carriers),
                                  [&](const Carrier& carrier) { return file.starts_with(carrier.file); });
    ASSERT_NE(row, std::end(Carriers)) << "no part of the account is named for " << file;
    if (row->part.empty()) continue;
    const engine::Json& part = engine::at(account, row->part);
    EXPECT_FALSE(part.is_null() || part.empty()) << file << " is saved, but " << row->part << " is left empty";
    ++carried;
  }
  EXPECT_GE(carried, 10);
}

}
