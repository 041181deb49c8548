#pragma once

#include "engine/Describe.h"

struct ChapterData {
  std::string chapterName;
  std::string chapterImage;
};

// The chapters of the campaign: as many as its levels need, with names and pictures in turn.
struct DataChapterSO {
  DESCRIBED(DataChapterSO)
  std::vector<std::string> chapter;  // pictures
  std::vector<ChapterData> chapterDatas;

  void GenChapter(int maxLevel);
  static std::string getChapterNumber(int index);  // "I" to "VII"
};
