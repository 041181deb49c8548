#pragma once

#include <string>
#include <vector>

#include "engine/Component.h"
#include "engine/interface/Touches.h"

namespace engine {

// A part of the interface that answers to fingers. It gets those that touch its frame and what stands in it, unless
// something nearer takes them. Where a graphic of its own object is `touchable`, that one says what belongs to it.
class Control : public Component {
  DESCRIBED(Control)

  // Names of keys that press and release it, as a finger in its middle would.
  std::vector<std::string> keys;

  virtual void onPress(const Touch&) {}
  virtual void onDrag(const Touch&) {}
  // `inside`: the finger is still on it, and nobody has taken it away.
  virtual void onRelease(const Touch&, bool /*inside*/) {}
  // Whether it made use of it. Otherwise whoever stands above is asked.
  virtual bool onWheel(float /*notches*/) { return false; }
  virtual void onKey(const std::string& /*name*/) {}
  virtual void onText(const std::string& /*typed*/) {}
  virtual void onDraft(const std::string& /*composed*/) {}
  // Whether it wants a finger that pressed something inside it and has now moved so far.
  virtual bool takesOver(Vec2 /*way*/) const { return false; }
  // Multiplies the colour of all that stands in it.
  virtual Color tint() const { return {}; }

  bool held() const { return fingers_ > 0; }

  // Typed text goes to one control at a time.
  void takeKeyboard();
  void leaveKeyboard();
  bool hasKeyboard() const;
  static Ref<Control> withKeyboard();

  // An override calls it too.
  void onDisabled() override;

  // Counts the fingers on it. Hands calls this when one comes or leaves.
  void hold(int fingers) { fingers_ = std::max(0, fingers_ + fingers); }

 private:
  int fingers_ = 0;
};

}
