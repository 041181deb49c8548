/*
 * Fills the campaign map with one chapter at a time, from the saved progress. Show picks the
 * chapter of the newest level, and GotoChapter is the one way to another. It runs InitChapter,
 * which sets the names and the places on the map before the levels, the tank and the chest are
 * filled, since levels and tank read those places. Chapters count from 0, but levels count from 1
 * and run on from one chapter to the next. The claim state and the stars decide about chests, and
 * they are read afresh at each filling.
 */
#include "screens/campaign/UiSelectLevel.h"

#include <algorithm>
#include <cmath>

#include "battle/levels/LevelCampain1.h"
#include "data/ConfigStats.h"
#include "data/DataChapterSO.h"
#include "data/DataManager.h"
#include "data/GameManager.h"
#include "data/StarsOfLevel.h"
#include "engine/At.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "engine/Numbers.h"
#include "framework/MasterHelper.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/Localized.h"
#include "framework/ui/ScrollTo.h"
#include "framework/ui/UIExtention.h"
#include "framework/ui/UIManager.h"
#include "progression/TutorialManager.h"
#include "screens/campaign/BossTower.h"
#include "screens/campaign/BtnChapter.h"
#include "screens/campaign/BtnSelectLevel.h"
#include "screens/campaign/MapStrip.h"
#include "screens/campaign/PopupSelectLevel.h"
#include "sdk/analytics/LogEvent.h"
#include "sdk/analytics/LogServer.h"
#include "widgets/resources/ListRewardUi.h"
#include "widgets/shell/UiTutorial.h"
#include "widgets/tanks/FigureUi.h"

DESCRIBE(UiSelectLevel, UIBase, strip, holdAllBtnLevel, btnSelectLvPf, towers, tank, txtChapterName, txtIndexChapter,
         btnNext, btnBack, notiBack, btnPlay, popupSelectLv, btnShowListChapter, holdListChapter, contenChapter,
         btnChapterPf, notiClaimChest, btnChest, animChest, notiChest, txtDesChest, listRewardChest, spStars,
         spBgBtnSelectLvNoBoss, spBgBtnSelectLvHasBoss, spSelectChapter)

namespace {

constexpr int LevelsInChapter = ConfigStats::LEVEL_IN_CHAPTER;
constexpr int KeepEvery = 4;  // levels

DataCampain& campaign() {
  return *DataManager::Instance()->DbCampain;
}
const std::vector<ChapterData>& chapters() {
  return DataManager::Instance()->dbChapter->chapterDatas;
}

// Any state but 0 counts as claimed.
bool isClaimed(int chapter) {
  return campaign().GetStateClaimChapter(static_cast<std::int16_t>(chapter)) != 0;
}
// One star on the chapter's last level is enough. The other levels aren't looked at.
bool canClaim(int chapter) {
  return !isClaimed(chapter) && StarsOfLevel((chapter + 1) * LevelsInChapter) > 0;
}
// The first whose chest can be taken.
std::optional<int> chapterWithChest() {
  // When Level is an exact multiple of a chapter's length, this looks one chapter beyond that
  // level's own.
  for (int chapter = 0; chapter <= campaign().Level / LevelsInChapter; ++chapter) {
    if (canClaim(chapter)) return chapter;
  }
  return std::nullopt;
}

}

void UiSelectLevel::Setup() {
  UIBase::Setup();
  btnShowListChapter->clicked.add(this, &UiSelectLevel::OnClickListChapter);
  BindClick(btnChest, this, &UiSelectLevel::OnClickChest, LogEvent::ClickInSelecLevel("chest"));
  BindClick(btnBack, this, [this] { OnClickBack(); });
  BindClick(btnNext, this, [this] { OnClickNext(); });
  btnPlay->clicked.add(this, [this] {
    Clicked("quick_play");
    OnClickPlay();
  });
}

void UiSelectLevel::Clicked(std::string_view what) {
  GameManager::LogEvent(LogEvent::ClickInSelecLevel(what));
  PlayClickBtnFx();
}

void UiSelectLevel::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  DataManager::Instance()->CheckNextLevel();
  popupSelectLv->Hide();
  holdListChapter->hide();
  // Levels count from 1, so 1 is taken off before the division. If a chapter had 10 levels, level
  // 10 would give 9 / 10 = 0 and level 11 would give 1.
  GotoChapter((campaign().Level - 1) / LevelsInChapter);
  ShowTutorial();
}

// Points at the first level's button, which exists once InitLevels has run, so Show calls this
// after GotoChapter.
void UiSelectLevel::ShowTutorial() {
  constexpr float HandAfter = 0.25f;  // seconds
  if (!TutorialManager::Instance()->IsTut(ETutorialStep::FirstBattle)) return;
  UIManager::Instance()
      ->ShowUI<UiTutorial>(UIName::Tutorial)
      ->SetupTouch(*listBtnSelectLv.front()->object().get<engine::Frame>(), -1, HandAfter);
}

// ---- A chapter

void UiSelectLevel::GotoChapter(int chapter) {
  const int last = engine::countOf(chapters()) - 1;
  // OnClickNext and OnClickBack ask for a neighbour without checking that there is one. The clamp
  // keeps them within the list.
  curChapterId = std::clamp(chapter, 0, last);
  btnBack->object().setActive(curChapterId > 0);
  btnNext->object().setActive(curChapterId < last);
  InitChapter();
  // An open list marks the chapter that is shown, so it has to be filled again when that changes.
  if (holdListChapter->active()) InitListChapter();
}

void UiSelectLevel::InitChapter() {
  const ChapterData& chapter = engine::at(chapters(), curChapterId);
  strip->Show(curChapterId);
  // Just the words before the last space are translated: of "Green Valley 3", "Green Valley" is
  // looked up and " 3" is added as it stands. The name must hold a space, because substr throws
  // when it starts at npos.
  const std::size_t number = chapter.chapterName.rfind(' ');  // the place comes before it
  txtChapterName->setText(LocalizedName(chapter.chapterName.substr(0, number)) + chapter.chapterName.substr(number));
  txtIndexChapter->setText(engine::format("{0}/{1}", curChapterId + 1, chapters().size()));
  places = PlacesOn(chapter.chapterImage);
  InitLevels();
  InitTank();
  InitChestCampaign();
}

void UiSelectLevel::InitLevels() {
  MasterHelper::InitListObj(
      LevelsInChapter, btnSelectLvPf, listBtnSelectLv, holdAllBtnLevel, [&](BtnSelectLevel& button, std::size_t i) {
        // If a chapter had 10 levels, the first button of chapter 2 would be level 2 * 10 + 0 + 1
        // = 21.
        const int level = curChapterId * LevelsInChapter + static_cast<int>(i) + 1;
        const bool hasBoss = level % KeepEvery == 0 || LevelCampain1::HasBoss(level);
        button.Init(spStars, hasBoss ? spBgBtnSelectLvHasBoss : spBgBtnSelectLvNoBoss, StarsOfLevel(level), level,
                    level <= campaign().Level, level == campaign().Level);
        button.object().show();
        button.object().get<engine::Frame>()->setPosition(places["signs"].at(i));
        // Buttons are filled again for each chapter, but the click is bound once, or one press
        // would act several times. The callback holds the button and not the level, so it opens
        // the level that the button has at that time.
        if (std::exchange(button.IsSetup, true)) return;
        BindClick(
            button.btn, this, [this, &button] { OnClickLevel(button); }, LogEvent::ClickInSelecLevel("level_play"));
      });
  // Tower 0 stands for the chapter's 4th level, tower 1 for its 8th and so on. A star on that
  // level is what tells the tower that it has been won.
  for (std::size_t i = 0; i < towers.size(); ++i) {
    const int level = curChapterId * LevelsInChapter + static_cast<int>(i + 1) * KeepEvery;
    towers[i]->Place(places["keeps"].at(i), places["bosses"].at(i));
    towers[i]->Show(level, StarsOfLevel(level) > 0);
  }
}

// After a win it drives on from the level where it was seen last.
void UiSelectLevel::InitTank() {
  constexpr float DriveTime = 1.2f;  // seconds
  const int newest = campaign().Level;
  const bool isHere = (newest - 1) / LevelsInChapter == curChapterId;
  // A drive that is still running would go on moving the tank along its old way.
  engine::tween::stop(tank->object());
  tank->object().setActive(isHere);
  // Leaves tankLevel as it was, so a drive that is due waits until its chapter is shown.
  if (!isHere) return;
  const auto unit = DataManager::Instance()->GetCurrentDataUnit();
  tank->ShowTank(unit->type, unit->skin);
  // Storing the newest level at once makes the drive play a single time. The next filling finds
  // before equal to newest and just places the tank.
  const int before = std::exchange(tankLevel, newest);
  // It drives for a step of exactly one level within this chapter. At the first showing before is
  // 0, and from the last level of a chapter to the next there is no common road, so the tank
  // simply stands at its place.
  const bool drives = before > 0 && before == newest - 1 && (before - 1) / LevelsInChapter == curChapterId;
  const std::vector<engine::Vec2> way = WayOfTank(drives ? before : newest, newest);
  // The way is copied into the callback, which is still called after InitTank has returned. The
  // whole part of step picks a piece of the way and the rest is the share of it: 2.25 is a quarter
  // of the way from point 2 to point 3. At the last point there is no next one, hence back().
  const auto standAt = [this, way](float step) {
    const auto i = static_cast<std::size_t>(step);
    const engine::Vec2 place =
        i + 1 < way.size() ? engine::lerp(way[i], way[i + 1], step - std::floor(step)) : way.back();
    tank->object().get<engine::Frame>()->setPosition(place);
    strip->TankIsAt(place);
  };
  standAt(0);
  if (!drives) return;
  // Step runs over the points and not over the distance, so long and short pieces of road count
  // the same.
  engine::tween::value(tank->object(), 0, static_cast<float>(way.size() - 1), DriveTime, standAt)
      .ease(engine::Easing::InOutQuad);
}

// From its place at one level to that at another, along the road.
std::vector<engine::Vec2> UiSelectLevel::WayOfTank(int fromLevel, int toLevel) {
  const auto& road = places["road"];
  const auto placeAt = [&](int level) {
    return places["tank"].at(static_cast<std::size_t>((level - 1) % LevelsInChapter));
  };
  const auto nearest = [&](engine::Vec2 place) {
    return std::ranges::min_element(road, {}, [&](engine::Vec2 point) { return point.distance(place); });
  };
  const engine::Vec2 from = placeAt(fromLevel), to = placeAt(toLevel);
  std::vector<engine::Vec2> way{from};
  // The nearest points themselves are left out, as they may lie behind the tank or beyond its
  // goal. With nearest points 5 and 9 it drives over 6, 7 and 8. If the goal isn't further along
  // the road, or the road is empty, it goes straight there.
  if (nearest(from) < nearest(to)) way.insert(way.end(), nearest(from) + 1, nearest(to));
  way.push_back(to);
  return way;
}

void UiSelectLevel::OnClickLevel(const BtnSelectLevel& button) {
  popupSelectLv->Show(button.Level);
}

void UiSelectLevel::SelectLevel(int level) {
  // A level that isn't open yet becomes the newest one.
  popupSelectLv->Show(std::clamp(level, 1, campaign().Level));
}

void UiSelectLevel::OnClickPlay() {
  popupSelectLv->Show(campaign().Level);
}

// ---- Its chest

void UiSelectLevel::InitChestCampaign() {
  for (const auto& mark : {animChest, notiChest}) mark->setActive(canClaim(curChapterId));
  const auto waiting = chapterWithChest();
  notiClaimChest->setActive(waiting.has_value());
  // Without a waiting chest this compares the chapter with itself, which hides the dot. The chest
  // found is the earliest, so the dot shows exactly when one waits further back.
  notiBack->setActive(waiting.value_or(curChapterId) < curChapterId);
  listRewardChest->Init(ConfigStats::GetRewardChestCampaign(curChapterId, 0), isClaimed(curChapterId));
  UIExtention::SetText(txtDesChest, "complete_chapter_x", curChapterId + 1);
}

void UiSelectLevel::OnClickChest() {
  // The click is bound whatever the chest's state, so this check is what keeps it from being taken
  // early or twice.
  if (!canClaim(curChapterId)) return;
  GameManager::LogEvent(LogEvent::ClickInSelecLevel("chest_claim"));
  const auto hub = DataManager::Instance();
  hub->ReceiveRes(ETypeReceiveGiftt::popup, LogServer::ChestCampaign,
                  ConfigStats::GetRewardChestCampaign(curChapterId, 0));
  // Has to come before the refreshing below, which asks canClaim again.
  hub->SetClaimChapter(static_cast<std::int16_t>(curChapterId), 1);
  UIManager::Instance()->RefreshUI();
  InitChestCampaign();
  if (holdListChapter->active()) InitListChapter();
}

// ---- All chapters

void UiSelectLevel::OnClickListChapter() {
  Clicked("list_chapter");
  holdListChapter->setActive(!holdListChapter->active());
  if (!holdListChapter->active()) return;
  InitListChapter();
  const int wanted = chapterWithChest().value_or(curChapterId);  // the dot on the way here is for a chest
  // Chapters before the wanted one count as done.
  ScrollPastDone(listBtnChapter, [wanted](std::size_t i) { return std::cmp_less(i, wanted); });
}

void UiSelectLevel::InitListChapter() {
  MasterHelper::InitListObj(
      chapters().size(), btnChapterPf, listBtnChapter, contenChapter, [this](BtnChapter& button, std::size_t i) {
        const int chapter = static_cast<int>(i);
        int stars = 0;
        for (int level = 1; level <= LevelsInChapter; ++level) stars += StarsOfLevel(chapter * LevelsInChapter + level);
        button.Init(spSelectChapter.at(chapter == curChapterId ? 1 : 0), chapter, stars, canClaim(chapter));
        button.object().show();
        // As with the levels, the click is bound once and reads the chapter from the button.
        if (std::exchange(button.IsSetup, true)) return;
        BindClick(button.btn, this, [this, &button] { OnClickChapter(button); });
      });
}

// The list stays open.
void UiSelectLevel::OnClickChapter(const BtnChapter& button) {
  GotoChapter(button.ChapterId);
}
