/*
 * Tracks campaign levels and chapter claims. Only the two lists are described; Level and
 * TotalStars are derived from them, so Init has to run after loading and before levels are opened
 * or stars added.
 */
#include "records/saved/DataCampain.h"

#include <numeric>

#include "engine/At.h"

DESCRIBE(DataClaimChapter, void, chapterId, state)
DESCRIBE(DataCampain, void, listProgressLevel, chapterClaimed)

void DataCampain::Init() {
  // A list of {3, 1, 0} gives Level 3 and 4 stars.
  if (listProgressLevel.empty()) listProgressLevel = {0};
  Level = engine::countOf(listProgressLevel);
  TotalStars = std::accumulate(listProgressLevel.begin(), listProgressLevel.end(), 0);
}

void DataCampain::NextLevel() {
  // Must come before OpenLevel, which moves Level on: the star belongs to the level just won.
  AddStar(Level, 1);
  OpenLevel();
}

void DataCampain::OpenLevel() {
  ++Level;
  listProgressLevel.push_back(0);
}

void DataCampain::AddStar(int level, int stars) {
  // Levels count from 1, entries from 0.
  ++engine::at(listProgressLevel, level - 1);
  TotalStars += stars;
}

void DataCampain::SetClaimChapter(std::int16_t chapter, std::uint8_t state) {
  const auto claim = std::ranges::find(chapterClaimed, chapter, &DataClaimChapter::chapterId);
  if (claim == chapterClaimed.end()) {
    chapterClaimed.push_back({chapter, state});
  } else {
    claim->state = state;
  }
}

std::uint8_t DataCampain::GetStateClaimChapter(std::int16_t chapter) const {
  const auto claim = std::ranges::find(chapterClaimed, chapter, &DataClaimChapter::chapterId);
  return claim == chapterClaimed.end() ? 0 : claim->state;
}
