#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/Calls.h"
#include "engine/Component.h"

namespace engine {

// The keys of one field: [time, value] or [time, value, easing].
class ClipLine {
 private:
  friend class ClipLineValue;
  friend class ClipPlayer;
  std::shared_ptr<const Json> keys_;  // read when the field and so its type are known
};

template <>
const ValueType& valueType<ClipLine>();

struct ClipCalls {
  DESCRIBED(ClipCalls)
  float at = 0;
  Calls calls;
};

struct Clip {
  DESCRIBED(Clip)
  std::string name;
  OrderedMap<std::string, ClipLine> moves;
  std::vector<ClipCalls> calls;
  float length = 0;  // in seconds; left out, up to the last key or call
  bool loop = false;
};

// Moves fields of its object and of what stands below, and calls operations at their times.
//
//   "ClipPlayer": { "clips": [
//     { "name": "Spawn",
//       "moves": { ".scale": [[0, [0, 0]], [0.3, [1, 1], "OutBack"]],
//                  "Glow:Image.color": [[0.2, "#ffffff00"], [0.5, "#ffffff"]],
//                  "Card/Title.active": [[0, false], [0.3, true]] },
//       "calls": [{ "at": 0.3, "calls": [{ "of": "Card", "call": "showPrice" }] }] } ] }
//
// A name says which object below, which of its components if any, and the field, which is set through its setter if it
// has one. Numbers, vectors and colours change on the way, InOutSine if no easing is named; all else changes at its
// key.
class ClipPlayer final : public Component {
  DESCRIBED(ClipPlayer)

  std::vector<Clip> clips;
  bool playsWhenEnabled = false;  // the first clip, from its start
  float speed = 1;
  bool realTime = false;

  // From its start. Without a name it is the first clip.
  void play(std::string clip = {});
  void rewind();             // shows how the clip begins; one that plays goes on from there
  void skip(float seconds);  // leaves out so much of what plays, calls as well
  void stop();               // where it is
  void stopAtEnd();
  bool playing() const { return playing_; }

  bool has(std::string_view clip) const { return find(clip).has_value(); }
  float length(std::string_view clip = {}) const;  // 0 when there is none

  void onEnabled() override;
  void onDisabled() override;

 private:
  friend class Engine;
  struct Move;

  static void advanceAll();
  void advance(float seconds);
  std::optional<std::size_t> find(std::string_view clip) const;
  void choose(std::string_view clip);
  void bind(std::string_view name, const ClipLine& line);
  void show();
  void callBetween(float from, float to, bool withStart);

  std::optional<std::size_t> clip_;           // the chosen one
  std::vector<std::shared_ptr<Move>> moves_;  // of the chosen clip
  float length_ = 0;                          // of the chosen clip
  float time_ = 0;
  bool playing_ = false;
  bool begun_ = false;
};

}
