/*
 * Sends icons from the centre of one frame to that of another. Each flight takes an icon from the
 * pool, which makes a copy when it is empty, throws it outwards and then moves it to the target.
 * On landing the icon is hidden and returns to the pool, and the one launched last also runs the
 * caller's callback.
 */
#include "widgets/resources/ResourceCollectVisualizer.h"

#include "engine/animation/Tween.h"
#include "engine/drawing/Display.h"
#include "engine/interface/Frame.h"
#include "engine/Random.h"
#include "widgets/resources/VisualResUI.h"

DESCRIBE(ResourceCollectVisualizer, engine::Component, visualResUIPf, cacheItemCount, flyTime, spawnInterval)

void ResourceCollectVisualizer::onCreated() {
  Singleton::onCreated();
  // Hidden before it is copied, so that the copies start out hidden too.
  visualResUIPf->object().hide();
  for (int i = 0; i < cacheItemCount; ++i) AddToPool();
}

void ResourceCollectVisualizer::AddToPool() {
  _visualResUIPool.push_back(engine::World::copy(visualResUIPf->object(), &object())->get<VisualResUI>());
}

VisualResUI& ResourceCollectVisualizer::GetVisualResUI() {
  if (_visualResUIPool.empty()) AddToPool();
  VisualResUI& free = *_visualResUIPool.back();
  _visualResUIPool.pop_back();
  return free;
}

void ResourceCollectVisualizer::RemoveVisualResUI(VisualResUI& visualResUI) {
  visualResUI.object().hide();
  _visualResUIPool.push_back(&visualResUI);
}

void ResourceCollectVisualizer::VisualizeResourceCollect(const DataTypeResource& resourceToCollect,
                                                         const engine::Frame& spawnRectArea,
                                                         const engine::Frame& toRectArea, int resourceCount,
                                                         const std::function<void()>& OnComplete) {
  using namespace engine;
  const Vec2 from = spawnRectArea.worldRect().center(), to = toRectArea.worldRect().center();
  const float reach = Display::size().y * 0.25f;
  // With a count of 0 nothing flies and the callback doesn't run.
  for (int i = 0; i < resourceCount; ++i) {
    VisualResUI& visual = GetVisualResUI();
    visual.Init(resourceToCollect);
    Object& icon = visual.object();
    icon.show();
    icon.setPosition(from);
    const bool isLast = i == resourceCount - 1;
    // The range grows with each icon: the first leaves at once, and with an interval of 0.0125 the
    // eleventh waits at most 0.125 seconds.
    const float delay = Random::shared().fraction(0, spawnInterval * static_cast<float>(i));
    const Random::Point way = Random::shared().inCircle();
    const Vec2 outside = from + Vec2{way.x, way.y} * reach;
    // The different easings of x and y bend the way outwards. The flight to the target doesn't
    // depend on the delay: with a flyTime of 1 it starts at 0.625 and takes 0.375 seconds, so that
    // the icons land together.
    tween::sequence(icon)
        .insert(delay, tween::moveX(icon, outside.x, flyTime * 0.5f).ease(Easing::OutQuad))
        .insert(delay, tween::moveY(icon, outside.y, flyTime * 0.5f).ease(Easing::OutSine))
        .insert(flyTime * 0.625f, tween::move(icon, to, flyTime * 0.375f).ease(Easing::InSine))
        .realTime()
        .onComplete([this, &visual, isLast, OnComplete] {
          // The icon is free again before the callback runs, which may start another flight.
          RemoveVisualResUI(visual);
          if (isLast && OnComplete) OnComplete();
        });
  }
}
