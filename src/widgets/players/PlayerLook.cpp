/*
 * Puts a player's details on a row or card and skips the optional parts that it lacks. The name
 * and the id pass through Flattened, which cuts and cleans them, and then through OneLine's
 * escaping. ShowName repeats this with ever shorter limits until the name fits.
 */
#include "widgets/players/PlayerLook.h"

#include "data/ranks/MilitaryManager.h"
#include "data/ranks/VipManager.h"
#include "engine/interface/Frame.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "framework/ui/UIExtention.h"
#include "records/saved/DataUser.h"
#include "sdk/countries/FlagManager.h"
#include "widgets/players/AvatarObj.h"

DESCRIBE(PlayerLook, engine::Component, avatar, imgRank, imgCountry, imgVip, txtName, txtId, txtRank, txtPower)

void PlayerLook::Show(const DataUser& player, std::string_view afterName) {
  constexpr std::size_t LongestId = 40;
  const DB_Military& rank = MilitaryManager::Instance()->GetDbMilitary(player.rank);
  avatar->Init(player.avaId, player.frameId);
  UIExtention::SetSprite(imgRank, rank.iconRank);
  // A negative value gets the icon for 0.
  if (imgVip) UIExtention::SetSprite(imgVip, VipManager::Instance()->GetIconVip(std::max(player.vip, 0)));
  if (imgCountry) imgCountry->setPicture(FlagManager::getFlagSprite(player.country, "us"));
  ShowName(*txtName, player.name, afterName);
  if (txtId) txtId->setText("ID: " + OneLine(player.userId, LongestId));
  UIExtention::SetText(txtRank, rank.name);
  if (txtPower) txtPower->setText(std::to_string(player.power));
}

std::string PlayerLook::OneLine(std::string_view written, std::size_t longest) {
  // The cut comes first: escaping can lengthen the text, and a cut after it could split an escape.
  return engine::escapeMarkup(Flattened(written, longest));
}

void PlayerLook::ShowName(engine::Label& label, std::string_view name, std::string_view afterName) {
  const float room = engine::Frame::of(label.object())->rect().size().x;
  std::size_t longest = LongestName;
  // The width is known only once the text is set, so each round sets it and measures. The limit
  // falls from 28 by one a round, and 1 is the last that is tried. `afterName` stays whole and
  // takes up room too.
  do {
    label.setText(OneLine(name, longest).append(afterName));
  } while (label.textRect().size().x > room && --longest > 0);
}

std::string PlayerLook::Flattened(std::string_view written, std::size_t longest) {
  constexpr int MostMarks = 3;  // on one letter; no language needs more
  const std::string_view beginning = engine::beginningOf(written, longest);
  std::u32string line;
  int marks = 0;
  for (const char32_t character : engine::characters(beginning)) {
    if (character >= U'\U0001F3FB' && character <= U'\U0001F3FF')
      continue;  // an emoji's skin, of which the letters have no colour
    // Counts the marks since the last letter: of five accents on one letter three are kept, and
    // the next letter starts from 0 again.
    marks = engine::isMark(character) ? marks + 1 : 0;
    // Line breaks, tabs and other characters below the space become spaces.
    if (marks <= MostMarks) line += std::max(character, U' ');
  }
  return engine::toText(line) + (beginning.size() < written.size() ? "…" : "");
}
