#include "sdk/stack/ViewStack.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/Delay.h"
#include "engine/interface/Canvas.h"
#include "engine/Text.h"
#include "engine/Time.h"
#include "sdk/app/SdkUtil.h"

DESCRIBE(StackedView, engine::Component, showAnimationClip, hideAnimationClip, isCache)
DESCRIBE(ViewStack, engine::Component, canvas, parent, templates, folder)

using engine::Ref;

int StackedView::SortOrder() const {
  return static_cast<int>(object().siblingIndex());
}

void StackedView::ChangeSortOrder(int newSortOrder) {
  object().setSiblingIndex(static_cast<std::size_t>(std::max(newSortOrder, 0)));
}

void StackedView::AnimateIn(bool isAni) {
  constexpr float Settle = 0.1f;  // seconds
  const float length = isAni ? Play(showAnimationClip) : 0;
  After(length > 0 ? length + Settle : 0, [this] { OnShowFinish(); });
}

// The clip would stand still with the game, so a view that goes during a pause goes without it.
void StackedView::AnimateOut(bool isAni, Callback gone) {
  After(isAni && engine::Time::scale() > 0 ? Play(hideAnimationClip) : 0, std::move(gone));
}

void StackedView::After(float seconds, Callback step) {
  const int wait = ++waits;
  if (seconds <= 0) return step();
  const auto unlessOvertaken = [this, wait, step = std::move(step)] {
    if (wait == waits) step();
  };
  engine::Delay::call(*this, seconds, unlessOvertaken, engine::Clock::Real);
}

float StackedView::LengthOf(const std::string& clip) const {
  const auto player = object().get<engine::ClipPlayer>();
  return player && !clip.empty() ? player->length(clip) : 0;
}

float StackedView::Play(const std::string& clip) {
  const float length = LengthOf(clip);
  if (length > 0) object().get<engine::ClipPlayer>()->play(clip);
  return length;
}

void StackedView::OnShowFinish() {
  if (const Callback shown = showCompletedCallback) shown();
}

void StackedView::Trace(std::string_view kind, std::string_view step) const {
  SdkUtil::logd(engine::format("{0} base {1} of {2}", kind, step, object().name));
}

bool ViewStack::Establish(bool isFirst) {
  if (!isFirst) {
    object().destroy();
    return false;
  }
  defaultSortingOrder = canvas->order;
  if (!object().parent()) object().outliveScene();
  return true;
}

bool ViewStack::CheckStack(const engine::TypeInfo& type) const {
  return Top() && &Top()->type() == &type;
}

void ViewStack::SetSortingOrder(int order) {
  canvas->order = order;
}

ViewStack::Views ViewStack::Open() const {
  Views open = stack;
  std::erase(open, nullptr);  // destroyed from outside
  return open;
}

Ref<StackedView> ViewStack::Top() const {
  const Views open = Open();
  return open.empty() ? nullptr : open.back();
}

void ViewStack::MoveElementToTopStack(StackedView& view) {
  const Ref<StackedView> raised = &view;
  std::erase(cache, raised);
  std::erase(stack, raised);
  stack.push_back(raised);
  view.object().moveToEnd();
  view.object().show();
}

void ViewStack::Retire(StackedView& view, std::string_view step) {
  const Ref<StackedView> retired = &view;
  std::erase(stack, retired);
  if (!view.isCache) return view.object().destroy();
  view.object().hide();
  if (std::erase(cache, retired) > 0)
    SdkUtil::logd(engine::format("{0} {1}, cache follow err", step, view.object().name));
  cache.push_back(retired);
}

Ref<StackedView> ViewStack::Find(const Views& views, const engine::TypeInfo& type) {
  const auto found = std::ranges::find_if(views, [&type](const auto& view) { return view && &view->type() == &type; });
  return found == views.end() ? nullptr : *found;
}

Ref<StackedView> ViewStack::Make(const engine::TypeInfo& type) {
  for (const engine::TemplateRef& listed : templates) {
    if (Find({listed->get<StackedView>()}, type)) return engine::instantiate<StackedView>(listed, parent.get());
  }
  if (folder.size() < 2) return nullptr;
  const std::string path = folder + "/" + std::string(type.name);
  SdkUtil::logd("Popupmanager CheckInstancePopupPrebab pathre=" + path);
  const auto named = engine::Template::load(path, engine::Missing::IsFine);
  if (!named) return nullptr;
  const auto view = engine::instantiate<StackedView>(named, parent.get());
  if (const auto frame = view->object().get<engine::Frame>()) {
    frame->setAnchor(engine::Anchor::fill());
    frame->setMargin({});
  }
  return view;
}
