#pragma once

#include "engine/Describe.h"
#include "engine/OrderedMap.h"

// The light of an hour. What it leaves out is that of the land.
struct Daylight {
  DESCRIBED(Daylight)
  std::string sky;  // a picture, as is the sun or the moon
  std::string sun;
  engine::Color hills;
  engine::Color ground;
};

struct ChapterData {
  std::string chapterName;
  std::string chapterImage;
  Daylight light;  // on its map and in its battles
};

// The chapters of the campaign: as many as its levels need, with names and pictures in turn.
struct DataChapterSO {
  DESCRIBED(DataChapterSO)
  std::vector<std::string> chapter;  // pictures
  std::vector<std::string> hours;    // at which they are seen
  engine::OrderedMap<std::string, Daylight> lights;
  std::vector<ChapterData> chapterDatas;

  void GenChapter(int maxLevel);
  const ChapterData& ChapterOf(int level) const;
  static std::string getChapterNumber(int index);  // "I" to "VII"
};
