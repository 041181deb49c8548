/*
 * Shows one campaign level with its foes, difficulties, rewards and boosters, and starts the
 * battle. Show fills everything in and ends by choosing a difficulty through OnClickDiff, the same
 * path that a press takes, so rewards, hint and Play button are set in one place. Won, IsOpen and
 * IsPlayable read the campaign's progress afresh at each call. OnClickPlay checks IsPlayable once
 * more before it spends boosters and changes the scene.
 */
#include "screens/campaign/PopupSelectLevel.h"

#include "battle/levels/LevelCampain1.h"
#include "battle/levels/LevelManager.h"
#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/GameManager.h"
#include "data/StarsOfLevel.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "engine/At.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "engine/interface/Layout.h"
#include "framework/MasterHelper.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/UIExtention.h"
#include "framework/ui/UIManager.h"
#include "progression/TutorialManager.h"
#include "screens/boosters/BtnSelectBooster.h"
#include "screens/campaign/BtnSelectLevelDiff.h"
#include "screens/campaign/LandUi.h"
#include "widgets/ButtonSprite.h"
#include "widgets/resources/ListRewardUi.h"
#include "widgets/shell/UiTutorial.h"
#include "widgets/tanks/FigureUi.h"

DESCRIBE(PopupSelectLevel, UIBase, txtLevel, btnSelectDiff, btnBooster, boosterDes, listReward, btnPlayGame, txtHint,
         land, holdFoes, holdFoesBehind, foePf, boss, spBgDeactive, spBgActive, spIconDeactive, spIconActive, spStar,
         spBtnPlay)

void PopupSelectLevel::Setup() {
  UIBase::Setup();
  btnPlayGame->clicked.add(this, &PopupSelectLevel::OnClickPlay);
  // The lid lies over the picture.
  txtLevel->object().moveToEnd();
  closeBtn->object().moveToEnd();
}

// The popup isn't in UIManager's list of open screens, so it only hides its object.
void PopupSelectLevel::Hide(bool) {
  object().hide();
}

int PopupSelectLevel::Won() const {
  const DataCampain& campaign = *DataManager::Instance()->DbCampain;
  // A locked level is clamped to the newest open one to keep the index in range: level 12 with 9
  // open reads index 8. The result then belongs to another level, so callers check IsOpen first.
  // Levels count from 1.
  return engine::at(campaign.listProgressLevel, std::min(level, campaign.Level) - 1);
}
bool PopupSelectLevel::IsOpen() const {
  return level <= DataManager::Instance()->DbCampain->Level;
}
bool PopupSelectLevel::IsPlayable() const {
  // With one difficulty won, 0 can be played again and 1 is open, but 2 isn't.
  return IsOpen() && Won() >= static_cast<int>(levelDiff);
}

void PopupSelectLevel::Show(int levelSelect) {
  Show();
  // Armed again for each Show, as OnClickPlay leaves it set.
  isPlay = false;
  level = levelSelect;
  ShowFoes();
  boosterDes->setText({});
  for (const auto& booster : btnBooster) booster->Refresh();
  UIExtention::SetText(txtLevel, "level_x", StateCapText::AllCap, FormatText::F_Int, level);
  for (std::size_t d = 0; d < btnSelectDiff.size(); ++d) {
    BtnSelectLevelDiff& button = *btnSelectDiff[d];
    // With Won() at 1, button 0 is won, button 1 is open and button 2 is locked. A locked level
    // has all of them locked.
    const bool isWon = IsOpen() && std::cmp_less(d, Won());
    const bool isLocked = !IsOpen() || std::cmp_greater(d, Won());
    button.Init((isWon ? spBgDeactive : spBgActive).at(d), (isWon ? spIconDeactive : spIconActive).at(d),
                spStar.at(isWon ? 1 : 0), isLocked);
    // The flag stays on the button, so later Shows refresh its looks without binding the click
    // again.
    if (std::exchange(button.IsSetup, true)) continue;
    BindClick(button.btn, this, [this, d] { OnClickDiff(static_cast<ELevelDiff>(d)); });
  }
  const int hardest = engine::countOf(btnSelectDiff) - 1;
  // Chooses the easiest difficulty not yet won, or the hardest when all are won: of three, min(3,
  // 2) is 2. It comes after the loop because Init clears every mark.
  OnClickDiff(IsOpen() ? static_cast<ELevelDiff>(std::min(Won(), hardest)) : ELevelDiff::Easy);

  const auto manager = UIManager::Instance();
  manager->HideUiActive(UIName::Tutorial);
  if (TutorialManager::Instance()->IsTut(ETutorialStep::FirstBattle)) {
    constexpr float HandAfter = 0.5f;  // seconds
    manager->ShowUI<UiTutorial>(UIName::Tutorial)
        ->SetupTouch(*btnPlayGame->object().get<engine::Frame>(), -1, HandAfter);
  }
}

// Each kind once. A crowd stands in two ranks.
void PopupSelectLevel::ShowFoes() {
  constexpr std::size_t MostInARank = 7;
  land->ShowLevel(level);

  std::vector<DataTypeResource> kinds = LevelCampain1::FoesOf(level);
  // The last foe is a boss if his type isn't TankEnemy. He has a figure of his own, so he is taken
  // off the list before the ranks are formed.
  const bool hasBoss =
      !kinds.empty() && DataManager::Instance()->dbCharacter().GetEnemyType(kinds.back()) != EEnemyType::TankEnemy;
  boss->object().setActive(hasBoss);
  if (hasBoss) {
    boss->ShowFoe(kinds.back());
    kinds.pop_back();
  }
  // Nine kinds make 4 behind and 5 in front; seven all stand in front.
  const std::size_t behind = kinds.size() > MostInARank ? kinds.size() / 2 : 0;
  LineUp(std::span(kinds).first(behind), foesBehind, holdFoesBehind);
  LineUp(std::span(kinds).subspan(behind), foes, holdFoes);
}

// The more they are, the closer they stand.
void PopupSelectLevel::LineUp(std::span<const DataTypeResource> kinds, std::vector<engine::Ref<FigureUi>>& figures,
                              const engine::Ref<engine::Object>& rank) {
  constexpr float Apart = 14, Margin = 20;
  MasterHelper::InitListObj(kinds.size(), foePf, figures, rank, [&](FigureUi& foe, std::size_t i) {
    foe.object().show();
    foe.ShowFoe(kinds[i]);
  });
  // New figures may have joined the rank, so the boss is put last again.
  boss->object().moveToEnd();
  // Starting at -1 makes n figures count n - 1 gaps. Active children are measured instead of
  // `kinds`, so whatever else stands in the rank takes its room too.
  float room = engine::Frame::of(*rank)->size().x - 2 * Margin, gaps = -1;
  for (const engine::Object* const foe : rank->children()) {
    if (!foe->active()) continue;
    room -= engine::Frame::of(*foe)->size().x;
    ++gaps;
  }
  const auto row = rank->get<engine::Row>();
  // Five figures of 120 in a room of 560 leave -40, so a spacing of -10, and they overlap. With
  // one figure or none there is no gap to divide by.
  row->spacing = gaps > 0 ? std::min(Apart, room / gaps) : Apart;
  row->layOut();
}

void PopupSelectLevel::OnClickDiff(ELevelDiff d) {
  const auto hub = DataManager::Instance();
  // Clears the mark of the old choice while levelDiff still holds it.
  btnSelectDiff.at(static_cast<std::size_t>(levelDiff))->Select(false);
  levelDiff = d;
  btnSelectDiff.at(static_cast<std::size_t>(levelDiff))->Select(true);

  std::vector<DataResource> rewards = ConfigStats::GetRewardWinCampain(level, d, true);
  const auto book = std::ranges::find(rewards, RES_type::BookUpgradeItem, [](const auto& r) { return r.type.resType; });
  // Only the first book gets this icon, and a list without one stays as it is.
  if (book != rewards.end()) book->_icon = hub->GetSprite(DataTypeResource{RES_type::BookUpgradeItem, -1});
  // The second argument tells the list whether this difficulty has been won already.
  listReward->Init(rewards, IsOpen() && static_cast<int>(d) < Won());
  SetButtonSprite(btnPlayGame, spBtnPlay, IsPlayable());

  txtHint->object().setActive(!IsPlayable());
  if (IsPlayable()) return;
  // The level is open, so what is missing is a win on an easier difficulty.
  if (IsOpen()) {
    UIExtention::SetText(txtHint, "win_easier_first");
  } else {
    // Both hints name the level before: for a locked level 12 they speak of 11, and its stars
    // decide which text is used.
    const bool wasLast = StarsOfLevel(level - 1) > 0;  // before the campaign grew
    UIExtention::SetText(txtHint, wasLast ? "win_star_x" : "pass_level_x", level - 1);
  }
}

void PopupSelectLevel::OnClickPlay() {
  // A second press while the scene changes is ignored, and a locked difficulty costs no boosters.
  if (isPlay || !IsPlayable()) return;
  isPlay = true;
  PlayClickBtnFx();
  for (const auto& booster : btnBooster) booster->ApplyBooster();
  GameManager::Instance()->gameMode = GameMode::Campain;
  UIManager::Instance()->HideUiActive(UIName::Tutorial);  // its hand would be seen above the curtain
  // Level and difficulty are captured by value, so the callback doesn't need the popup to be alive
  // when it runs.
  UIManager::Instance()->ChangeScene(
      [level = level, levelDiff = levelDiff] { LevelManager::Instance()->StartLevel(level, levelDiff); });
}
