/*
 * Draws the page of the day's guild bosses and starts a fight with the one on view. RefreshUI
 * looks the event up, takes the day's bosses from it and either covers the page or passes the
 * event on to ShowBoss for the boss at curIdx. Turn moves curIdx and goes back through RefreshUI.
 * OnClickPlay doesn't rely on what is drawn: it looks up the event, the attacks and the status
 * again, then changes the scene.
 */
#include "screens/events/UiEventGuildBoss.h"

#include "battle/levels/LevelManager.h"
#include "data/DataManager.h"
#include "data/GameManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "engine/At.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "framework/MGTime.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/Localized.h"
#include "framework/ui/Toast.h"
#include "framework/ui/UIManager.h"
#include "quests/events/EventManager.h"
#include "screens/events/EventWidgets.h"
#include "screens/events/GiftEvent.h"
#include "widgets/ButtonSprite.h"

DESCRIBE(UiEventGuildBoss, UiEventBase, txtLimit, txtNameBoss, txtDay, track, btnNext, btnBack, btnPlay, spBtnPlay,
         objNoti, notEvent)

namespace {

const DB_Event* findEvent() {
  return EventManager::Instance()->GetEventData(EEventName::GuildBoss, EEventPosition::GuildBoss);
}

bool isActive(const DB_Event& event) {
  return event.GetStatus(MGTime::GetUtcTime()) == EEventStatus::Active;
}

// Never negative, even if more attacks are recorded than the limit, so callers may compare the
// result with 0.
int attacksLeft(const DB_Event& event, std::int16_t bossId) {
  const int made = EventManager::Instance()->GetCountAttackBossGuild(event.id, bossId);
  return std::max(0, EventManager::LIMIT_ATTACK_BOSS - made);
}

// A boss that the game doesn't know can't be fought.
bool isKnown(std::int16_t bossId) {
  return !DataManager::Instance()->GetName({RES_type::Char_Boss, bossId}).empty();
}

}

void UiEventGuildBoss::Setup() {
  UiEventBase::Setup();
  BindClick(btnNext, this, &UiEventGuildBoss::OnClickNext);
  BindClick(btnBack, this, &UiEventGuildBoss::OnClickBack);
  BindClick(btnPlay, this, &UiEventGuildBoss::OnClickPlay);
}

// The page starts over at the first boss with the play button armed again. isInitIdBoss isn't
// reset here, so the choice of a first boss in RefreshUI happens once in the page's life.
void UiEventGuildBoss::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  curIdx = 0;
  isPlay = false;
  RefreshUI();
}

void UiEventGuildBoss::RefreshUI() {
  const DB_Event* const event = findEvent();
  dailyBossId = event ? EventManager::GetDailyBosses(*event) : std::vector<std::int16_t>();
  // One unknown boss closes the whole page, as does a missing event or an empty list.
  const bool isOpen = !dailyBossId.empty() && std::ranges::all_of(dailyBossId, isKnown);
  notEvent->setActive(!isOpen);
  txtTime->Follow(isOpen ? event : nullptr);
  if (!isOpen) {
    // The empty list is what makes OnClickPlay and Turn do nothing while the page is covered.
    dailyBossId.clear();
    btnNext->object().hide();
    btnBack->object().hide();
    objNoti->hide();
    return ske_preview->ShowDefault();
  }
  // The flag is set only past the early return, so a look at a closed page doesn't use it up.
  const bool isFirstLook = !std::exchange(isInitIdBoss, true);
  if (isFirstLook && attacksLeft(*event, dailyBossId[0]) == 0 && attacksLeft(*event, dailyBossId[1]) > 0) curIdx = 1;
  txtDay->object().setActive(isActive(*event));
  // The day is counted from zero: day 0 is shown as 1.
  txtDay->setText(Localized("Day_x", EventManager::GetDayOfGuildBoss(*event) + 1));
  track->Init(*event);
  ShowBoss(*event);
}

void UiEventGuildBoss::ShowBoss(const DB_Event& event) {
  const DataTypeResource boss{RES_type::Char_Boss, engine::at(dailyBossId, curIdx)};
  const int left = attacksLeft(event, boss.id);
  btnNext->object().setActive(engine::hasIndex(dailyBossId, curIdx + 1));
  btnBack->object().setActive(curIdx > 0);
  // The second sprite also stands for an event that isn't running, so the first one means just
  // that today's attacks are used up.
  SetButtonSprite(btnPlay, spBtnPlay, left > 0 || !isActive(event));
  objNoti->setActive(left > 0 && isActive(event));
  txtLimit->setText(Localized("limit_daily_x", engine::format("{0}/{1}", left, EventManager::LIMIT_ATTACK_BOSS)));
  txtNameBoss->setText(LocalizedName(DataManager::Instance()->dbCharacter().GetDatabaseCharacter(boss).name));
  ske_preview->Show(boss);
}

void UiEventGuildBoss::Turn(int by) {
  if (engine::hasIndex(dailyBossId, curIdx + by)) curIdx += by;
  // The whole page is drawn again, not just the boss, so the event and its list are fresh after
  // each turn.
  RefreshUI();
}

void UiEventGuildBoss::OnClickPlay() {
  const DB_Event* const event = findEvent();
  if (!event || dailyBossId.empty()) return;
  const std::int16_t boss = engine::at(dailyBossId, curIdx);
  if (attacksLeft(*event, boss) == 0) return ShowToast("run_out_of_turn_day");
  const EEventStatus status = event->GetStatus(MGTime::GetUtcTime());
  if (status == EEventStatus::StartPreview) return ShowToast("event_not_start");
  if (status != EEventStatus::Active) return ShowToast("event_has_end");
  // Set after every refusal above, so a tap that only brought a toast doesn't block the next one.
  // From here further taps are ignored until Show clears the flag.
  if (std::exchange(isPlay, true)) return;
  GameManager::Instance()->gameMode = GameMode::GuildBoss;
  // Boss and level are captured by value, the level worked out now, so the new scene needs neither
  // this page nor the event pointer.
  UIManager::Instance()->ChangeScene([boss, level = EventManager::Instance()->GetLevelOfGuildBoss(*event)] {
    LevelManager::Instance()->StartGuildBossLevel(boss, level, ELevelDiff::Hard);
  });
}
