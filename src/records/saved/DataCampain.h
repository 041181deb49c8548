#pragma once

#include "engine/Describe.h"

struct DataClaimChapter {
  DESCRIBED(DataClaimChapter)
  std::int16_t chapterId = 0;
  std::uint8_t state = 0;  // 1: its chest was taken
};

// How far the player has come in the campaign.
struct DataCampain {
  DESCRIBED(DataCampain)
  std::vector<int> listProgressLevel;  // for each open level, how many of its difficulties are won
  std::vector<DataClaimChapter> chapterClaimed;

  int Level = 0;       // the highest open one
  int TotalStars = 0;  // difficulties won in all

  // Works out Level and TotalStars from the list. An empty list gets its first level.
  void Init();
  // The newest level is won and the next one opens.
  void NextLevel();
  void OpenLevel();  // one more, though nothing was won just now
  void AddStar(int level, int stars);
  void SetClaimChapter(std::int16_t chapter, std::uint8_t state);
  std::uint8_t GetStateClaimChapter(std::int16_t chapter) const;
};
