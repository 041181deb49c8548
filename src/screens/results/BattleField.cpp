#include "screens/results/BattleField.h"

#include "battle/levels/LevelCampain1.h"
#include "data/ConfigStats.h"
#include "data/DataChapterSO.h"
#include "data/DataManager.h"
#include "engine/At.h"
#include "screens/campaign/LandUi.h"
#include "widgets/tanks/FigureUi.h"

DESCRIBE(BattleField, engine::Component, land, tank, foe)

void BattleField::Show(int level) {
  const auto hub = DataManager::Instance();
  const int chapter = (level - 1) / ConfigStats::LEVEL_IN_CHAPTER;
  land->Show(engine::at(hub->dbChapter->chapterDatas, chapter).chapterImage);
  const auto unit = hub->GetCurrentDataUnit();
  tank->ShowTank(unit->type, unit->skin);
  foe->ShowFoe(LevelCampain1::FoesOf(level).back());
}
