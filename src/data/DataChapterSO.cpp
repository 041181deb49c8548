/*
 * Builds the campaign's chapters from its number of levels and finds the chapter of a level.
 * GenChapter fills the list that ChapterOf reads, so it has to run first.
 */
#include "data/DataChapterSO.h"

#include "data/ConfigStats.h"
#include "engine/At.h"
#include "records/Clamped.h"
#include "records/Name.h"

DESCRIBE(Daylight, void, sky, sun, hills, ground)
DESCRIBE(DataChapterSO, void, chapter, hours, lights)

void DataChapterSO::GenChapter(int maxLevel) {
  constexpr std::size_t ChaptersOfPlace = 4;
  // Rounds up, so a part-filled chapter counts: at 10 levels each, 41 levels make 5.
  const int count = (maxLevel + ConfigStats::LEVEL_IN_CHAPTER - 1) / ConfigStats::LEVEL_IN_CHAPTER;
  if (count < 1 || std::cmp_equal(count, chapterDatas.size())) return;
  chapterDatas.resize(static_cast<std::size_t>(count));
  for (std::size_t i = 0; i < chapterDatas.size(); ++i) {
    // Four chapters in a row share a place, and the names start over when they run out: index 5 is
    // the second place with number I.
    const std::string_view place = Name::namesChapter[i / ChaptersOfPlace % Name::namesChapter.size()];
    chapterDatas[i].chapterName = std::string(place) + " " + getChapterNumber(static_cast<int>(i % ChaptersOfPlace));
    chapterDatas[i].chapterImage = chapter.empty() ? "" : chapter[i % chapter.size()];
    if (!hours.empty()) chapterDatas[i].light = lights[hours[i % hours.size()]];
  }
}

const ChapterData& DataChapterSO::ChapterOf(int level) const {
  return Clamped(chapterDatas, (level - 1) / ConfigStats::LEVEL_IN_CHAPTER);
}

std::string DataChapterSO::getChapterNumber(int index) {
  static constexpr std::array Numbers{"", "I", "II", "III", "IV", "V", "VI", "VII"};
  return index > 0 && std::cmp_less(index, Numbers.size()) ? engine::at(Numbers, index) : "";
}
