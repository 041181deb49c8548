#pragma once

#include <functional>
#include <string>

#include "engine/Handle.h"
#include "engine/PerRun.h"
#include "engine/Signal.h"

namespace engine {
class Button;
}

// The analytics events of clicks, for whoever counts them.
inline engine::PerRun<engine::Signal<const std::string&>> OnClickEvent;

// Gives a button its action, for as long as the owner lives. A click tells its analytics event, if there is one, plays
// the click sound and runs the action. A missing button is an error line.
//
//   BindClick(btnSpin, this, &UiSpin::ClickFreeSpin, LogEvent::ClickSpin("free"));
//   BindClick(btnTen, this, [this] { Spin(10); });
void BindClick(const engine::Ref<engine::Button>& button, engine::Handled* owner, std::function<void()> action,
               std::string event = {});

template <class Owner, class Base>
void BindClick(const engine::Ref<engine::Button>& button, Owner* owner, void (Base::*action)(),
               std::string event = {}) {
  BindClick(button, owner, [owner, action] { (owner->*action)(); }, std::move(event));
}
