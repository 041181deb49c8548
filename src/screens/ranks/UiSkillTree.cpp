/*
 * Shows one node of the skill tree at a time and sells its stages in order. The player's progress
 * is the pair curIdx and curState in the manager's data, and StateOf compares it with the node on
 * screen to tell unlocked, next and locked stages apart. GoToNode changes the node and calls
 * RefreshUI, which redraws the icons and ends in OnClickSkillTree to fill the panel of the chosen
 * stage. Progress moves on only in the callback given to Wallet::Pay, after the checks on rank and
 * state.
 */
#include "screens/ranks/UiSkillTree.h"

#include "data/DataManager.h"
#include "data/GameManager.h"
#include "data/ranks/MilitaryManager.h"
#include "data/ranks/SkillTreeManager.h"
#include "data/Wallet.h"
#include "engine/At.h"
#include "engine/drawing/Particles.h"
#include "engine/interface/Button.h"
#include "engine/interface/Hands.h"
#include "engine/interface/Label.h"
#include "framework/audio/AudioManager.h"
#include "framework/MasterHelper.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/Toast.h"
#include "framework/ui/UIExtention.h"
#include "screens/ranks/SkillTreeObj.h"
#include "sdk/analytics/LogServer.h"
#include "widgets/ButtonSprite.h"
#include "widgets/FillBar.h"
#include "widgets/resources/ShowPrice.h"
#include "widgets/stats/HoldHiddenStats.h"

DESCRIBE(UiSkillTree, UIBase, pos, skillTreePf, holdAllSkill, txtNode, txtRank, imgIconRank, imgFill, btnNext, btnBack,
         imgIconSkillTree, imgPriceUnlock, stats, btnUnlock, spUnlock, txtUnlock, txtPrice, objUnlocked, holdPrice,
         noti, fxUnlock)

namespace {

SkillTreeManager& tree() {
  return *SkillTreeManager::Instance();
}

int lastNode() {
  return engine::countOf(tree()._dbSkillTree) - 1;
}

DataResource priceOf(const DB_SkillTreeStats& stage) {
  return {.type = stage.typePrice, .amount = stage.price};
}

}

void UiSkillTree::Setup() {
  UIBase::Setup();
  BindClick(btnUnlock, this, &UiSkillTree::OnClickUnlock);
  BindClick(btnBack, this, [this] { GoToNode(curIdxSkillTree - 1); });
  BindClick(btnNext, this, [this] { GoToNode(curIdxSkillTree + 1); });
}

void UiSkillTree::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  AudioManager::Instance()->PlaySFX(EAudioClip::skillTreePopup);
  // GoToNode clamps, so a curIdx past the last node opens the last one.
  GoToNode(tree().data->curIdx);
  imgFill->setFill(Share());
}

void UiSkillTree::GoToNode(int node) {
  curIdxSkillTree = std::clamp(node, 0, lastNode());
  RefreshUI();
}

// ---- Where the player stands

const DB_SkillTree& UiSkillTree::Node() const {
  return engine::at(tree()._dbSkillTree, curIdxSkillTree);
}

// Pairs compare by node first and by stage second. With progress at node 2, stage 1, all of node 1
// is Unlocked, (2, 0) is Unlocked, (2, 1) is Next, and (2, 2) and all of node 3 are Locked.
UiSkillTree::State UiSkillTree::StateOf(int stage) const {
  const auto order = std::pair(curIdxSkillTree, stage) <=> std::pair(tree().data->curIdx, tree().data->curState);
  return order < 0 ? State::Unlocked : order == 0 ? State::Next : State::Locked;
}

// Walks down from the last stage and stops at 0 without testing it. Of five stages, a finished
// node gives 4, and one with progress at stage 2 gives 2.
int UiSkillTree::Reached() const {
  int stage = engine::countOf(Node().stats) - 1;
  while (stage > 0 && StateOf(stage) == State::Locked) --stage;
  return stage;
}

// Measured in steps between stages, not in stages: of five, reaching index 2 passes 2 of 4 to
// ShareOf.
float UiSkillTree::Share() const {
  return ShareOf(Reached(), engine::countOf(Node().stats) - 1);
}

// ---- What is seen

void UiSkillTree::RefreshUI() {
  const DB_Military& rank = MilitaryManager::Instance()->GetDbMilitary(Node().require);
  UIExtention::SetText(txtRank, rank.name);
  UIExtention::SetSprite(imgIconRank, rank.iconRank);
  txtNode->setText(engine::format("{0}/{1}", curIdxSkillTree + 1, lastNode() + 1));
  MoveBar(*imgFill, Share());
  btnNext->object().setActive(curIdxSkillTree < lastNode());
  btnBack->object().setActive(curIdxSkillTree > 0);

  const std::vector<DB_SkillTreeStats>& stages = Node().stats;
  MasterHelper::InitListObj(stages.size(), skillTreePf, listSkillTree, holdAllSkill,
                            [&](SkillTreeObj& icon, std::size_t i) {
                              icon.object().show();
                              // The id doubles as the index: StateOf takes it here, and
                              // OnClickSkillTree looks up stats with it. So the ids in a node must
                              // run 0, 1, 2 in the order of the list.
                              icon.Init(stages[i], StateOf(stages[i].id) != State::Locked);
                              icon.objDone->setActive(StateOf(stages[i].id) == State::Unlocked);
                              // Needs a place for each stage, since at() throws when a node has
                              // more stages than pos has frames.
                              icon.rect->setPosition(pos.at(i)->position());
                              // Icons are used again on later refreshes, so the click is bound
                              // once. The handler reads icon.data when tapped and so follows
                              // whatever stage the icon shows by then.
                              if (!std::exchange(icon.IsSetup, true))
                                BindClick(icon.btn, this, [this, &icon] { OnClickSkillTree(icon.data->id); });
                            });
  // A refresh drops the stage picked by hand and chooses the furthest one reached.
  OnClickSkillTree(Reached());
}

void UiSkillTree::OnClickSkillTree(int stage) {
  const DB_SkillTreeStats& chosen = engine::at(Node().stats, stage);
  const State state = StateOf(stage);
  const bool canUnlock = state == State::Next && tree().HasNotiSkillTree();
  curIdxState = stage;
  // Compares addresses, which works because the icons were initialised from the elements of this
  // same vector. A copy of the stage would match none of them.
  for (const auto& icon : listSkillTree) icon->objSelect->setActive(icon->data == &chosen);
  stats->Init(chosen.stats);
  UIExtention::SetSprite(imgIconSkillTree, chosen.iconActive);
  UIExtention::SetSprite(imgPriceUnlock, DataManager::Instance()->GetSprite(chosen.typePrice));
  ShowPrice(txtPrice, priceOf(chosen));
  // The state is the index of the picture: Locked 0, Next 1, Unlocked 2. Reordering the enum means
  // reordering spUnlock.
  SetButtonSprite(btnUnlock, spUnlock, static_cast<int>(state));
  UIExtention::SetText(txtUnlock, state == State::Locked ? "locked" : "unlock", StateCapText::AllCap);
  txtUnlock->switchOn(state != State::Unlocked);
  holdPrice->setActive(state != State::Unlocked);
  objUnlocked->setActive(state == State::Unlocked);
  noti->setActive(canUnlock);
}

// ---- Unlocking

void UiSkillTree::OnClickUnlock() {
  if (MilitaryManager::Instance()->GetCurRank() < Node().require) return ShowToast("not_enough_military_rank");
  // UnlockSkillTree takes no stage and moves the player's own progress on, so this check is what
  // ties the purchase to the stage on screen.
  if (StateOf(curIdxState) != State::Next) return;
  const DB_SkillTreeStats& stage = engine::at(Node().stats, curIdxState);
  Wallet::Pay(priceOf(stage), LogServer::UnlockSkillTree, [this] {
    tree().UnlockSkillTree();
    GameManager::OnAddProgressTask(ETaskName::UpgradeSkillTree, 1, true);
    AudioManager::Instance()->PlaySFX(EAudioClip::upgradeSkillTree);
    fxUnlock->object().setPosition(engine::at(pos, curIdxState)->object().position());
    fxUnlock->restart();
    // Follows the progress, which may have moved to another node; the minimum keeps the index
    // valid once the last node is done.
    curIdxSkillTree = std::min(tree().data->curIdx, lastNode());
    engine::Hands::tappedButtonChanges();
  });
}
