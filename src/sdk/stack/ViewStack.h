#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/Template.h"

namespace engine {
class Canvas;
}
class ViewStack;

// What popups and screens of the app's own services share: a place in a stack, and a clip for coming and for going. The
// game's own pages are no such views; they are UIBase.
class StackedView : public engine::Component {
  DESCRIBED(StackedView)
 public:
  using Callback = std::function<void()>;

  std::string showAnimationClip, hideAnimationClip;  // of the clip player beside it; either may be left out
  bool isCache = false;                              // it is kept for the next time, not destroyed

  int SortOrder() const;
  void ChangeSortOrder(int newSortOrder);

 protected:
  // Each ends the wait for the one before it, so a view that is shown while it goes stays.
  void AnimateIn(bool isAni);
  void AnimateOut(bool isAni, Callback gone);
  void After(float seconds, Callback step);
  float LengthOf(const std::string& clip) const;
  virtual void OnShowFinish();
  void Trace(std::string_view kind, std::string_view step) const;

  Callback showCompletedCallback, hideCompletedCallback;
  bool isCallOncreate = false;

 private:
  float Play(const std::string& clip);

  int waits = 0;  // numbers them; only the last one counts
};

// What the managers of popups and screens share: the open views with the newest on top, and those kept for reuse.
class ViewStack : public engine::Component {
  DESCRIBED(ViewStack)
 public:
  using Views = std::vector<engine::Ref<StackedView>>;

  engine::Ref<engine::Canvas> canvas;
  engine::Ref<engine::Object> parent;  // of the views
  std::vector<engine::TemplateRef> templates;
  std::string folder;  // of further templates, each named after its class

  // Whether the view on top is of this class.
  bool CheckStack(const engine::TypeInfo& type) const;
  void SetSortingOrder(int order);
  void ResetOrder() { SetSortingOrder(defaultSortingOrder); }

 protected:
  // False for a second manager, which destroys itself.
  bool Establish(bool isFirst);
  engine::Ref<StackedView> Top() const;
  Views Open() const;  // the lowest first
  void MoveElementToTopStack(StackedView& view);
  // Out of the stack, and into the cache or destroyed. `step` names the caller in the log.
  void Retire(StackedView& view, std::string_view step);
  static engine::Ref<StackedView> Find(const Views& views, const engine::TypeInfo& type);
  // Empty when there is no template of that class.
  engine::Ref<StackedView> Make(const engine::TypeInfo& type);

  Views stack, cache;

 private:
  int defaultSortingOrder = 0;
};
