#pragma once

#include <vector>

#include "framework/ui/UIBase.h"

namespace engine {
class Frame;
class Image;
class Label;
class Particles;
}
class HoldHiddenStats;
class SkillTreeObj;
struct DB_SkillTree;

// The skill tree, one node at a time: its stages on the tree, and the chosen one with its price beside it.
class UiSkillTree : public UIBase {
  DESCRIBED(UiSkillTree)

  std::vector<engine::Ref<engine::Frame>> pos;  // of each stage
  engine::Ref<SkillTreeObj> skillTreePf;        // the original, hidden
  engine::Ref<engine::Object> holdAllSkill;
  engine::Ref<engine::Label> txtNode, txtRank;
  engine::Ref<engine::Image> imgIconRank, imgFill;
  engine::Ref<engine::Button> btnNext, btnBack;

  engine::Ref<engine::Image> imgIconSkillTree, imgPriceUnlock;
  engine::Ref<HoldHiddenStats> stats;
  engine::Ref<engine::Button> btnUnlock;
  std::vector<std::string> spUnlock;  // by State
  engine::Ref<engine::Label> txtUnlock, txtPrice;
  engine::Ref<engine::Object> objUnlocked, holdPrice, noti;
  engine::Ref<engine::Particles> fxUnlock;

  void Setup() override;
  void Show(std::function<void()> onHideDone = {}) override;
  void RefreshUI() override;

 private:
  enum class State { Locked, Next, Unlocked };
  State StateOf(int stage) const;  // of the node on screen
  const DB_SkillTree& Node() const;
  int Reached() const;  // the highest stage of it that isn't locked; 0 when all are
  float Share() const;

  void GoToNode(int node);
  void OnClickSkillTree(int stage);
  void OnClickUnlock();

  int curIdxSkillTree = 0;  // the node on screen
  int curIdxState = 0;      // its chosen stage
  std::vector<engine::Ref<SkillTreeObj>> listSkillTree;
};
