/*
 * Plays clips, which move fields of objects and components along keys and make calls at set times.
 * choose finds the clip and binds each of its lines to a field as a Move; show then sets those
 * fields for time_. advanceAll moves on the enabled players that are playing, and advance handles
 * the loop or the end, shows the new time and makes the calls passed on the way. clip_, moves_ and
 * length_ belong together and are set by choose, so play, rewind and stopAtEnd go through it
 * before they show anything.
 */
#include "engine/animation/ClipPlayer.h"

#include <nlohmann/json.hpp>

#include "engine/animation/Motion.h"
#include "engine/Guard.h"
#include "engine/Log.h"
#include "engine/PerRun.h"
#include "engine/Time.h"

namespace engine {

DESCRIBE(ClipCalls, void, at, calls)
DESCRIBE(Clip, void, name, moves, calls, length, loop)
DESCRIBE(ClipPlayer, Component, clips, playsWhenEnabled, speed, realTime, play, rewind, stop, stopAtEnd)

class ClipLineValue final : public detail::TypedValue<ClipLine> {
  // Checks the shape and the times alone. The values stay as JSON, because their type is known
  // only once bind has found the field.
  void read(void* value, const Json& json, Reader&) const override {
    if (!json.is_array() || json.empty()) throw JsonError("expected keys as [time, value]");
    float last = 0;
    for (const Json& key : json) {
      const auto at = static_cast<float>(valueAt<double>(key, 0));
      // An optional third entry is the easing. Since `last` starts at 0, times can't be negative;
      // equal times are allowed and make a jump.
      if (key.size() < 2 || key.size() > 3 || at < last) throw JsonError("expected keys as [time, value], in order");
      last = at;
    }
    static_cast<ClipLine*>(value)->keys_ = std::make_shared<const Json>(json);
  }
  void write(const void* value, Json& json) const override {
    const auto& keys = static_cast<const ClipLine*>(value)->keys_;
    json = keys ? *keys : Json();
  }
};

template <>
const ValueType& valueType<ClipLine>() {
  static const ClipLineValue type;
  return type;
}

namespace {
// The enabled players, in the order they were enabled.
PerRun<std::vector<ClipPlayer*>> players;

// Blends two values of a type. Null for types that can't be blended.
using Blend = void (*)(const void* from, const void* to, float share, void* result);
// Whole numbers are blended as floats and rounded: halfway from 1 to 4 gives 3.
template <class T>
void blend(const void* from, const void* to, float share, void* result) {
  if constexpr (std::is_same_v<T, int>) {
    *static_cast<int*>(result) = static_cast<int>(std::lround(between(
        static_cast<float>(*static_cast<const int*>(from)), static_cast<float>(*static_cast<const int*>(to)), share)));
  } else {
    *static_cast<T*>(result) = between(*static_cast<const T*>(from), *static_cast<const T*>(to), share);
  }
}

// Types are told apart by address. For a type without a blend, the value holds until the next key.
Blend blendOf(const ValueType& type) {
  if (&type == &valueType<float>()) return blend<float>;
  if (&type == &valueType<int>()) return blend<int>;
  if (&type == &valueType<Vec2>()) return blend<Vec2>;
  if (&type == &valueType<Color>()) return blend<Color>;
  return nullptr;
}
}

// One field that a clip moves.
struct ClipPlayer::Move {
  struct Key {
    float at;
    std::shared_ptr<void> value;
    Easing easing;
  };

  // A reference, so that a line whose target has gone is passed over.
  Ref<Handled> owner;
  void* place = nullptr;  // of the field, or of the object that has the setter
  const Operation* setter = nullptr;
  const ValueType* type = nullptr;
  Blend blend = nullptr;
  std::vector<Key> keys;
  // Room for the blended value, made once and used again for each show.
  std::shared_ptr<void> now;

  // Prefers a setter with one parameter, so that the owner learns of the change: "color" tries
  // setColor, then setLocalColor. Without one, the field is written directly.
  void find(Handled& target, const TypeInfo& info, const std::string& field) {
    owner = &target;
    char* const start = static_cast<char*>(dynamic_cast<void*>(&target));
    std::string setterName = field;
    setterName[0] = static_cast<char>(std::toupper(static_cast<unsigned char>(setterName[0])));
    for (const char* prefix : {"set", "setLocal"}) {
      const Operation* operation = info.operation(prefix + setterName);
      if (!operation || operation->parameters.size() != 1) continue;
      setter = operation;
      place = start + operation->offset;
      type = operation->parameters[0];
      return;
    }
    const Field* found = info.field(field);
    if (!found || !found->type) throw JsonError("there is no field \"" + field + "\"");
    place = start + found->offset;
    type = found->type;
  }

  void show(float at) {
    if (!owner) return;
    // The first key later than `at`; the one before it is where the blend starts.
    const auto after = std::upper_bound(keys.begin(), keys.end(), at, [](float t, const Key& k) { return t < k.at; });
    const Key& from = after == keys.begin() ? keys.front() : after[-1];
    // Before the first key its value holds, and after the last key that one's.
    if (!blend || after == keys.end() || after == keys.begin()) return set(from.value.get());
    // The later key's easing shapes the way to it: between keys at 0 and 2, a time of 0.5 eases a
    // share of 0.25. The divisor can't be 0, since the later key lies after `at` and the earlier
    // one doesn't.
    blend(from.value.get(), after->value.get(), after->easing((at - from.at) / (after->at - from.at)), now.get());
    set(now.get());
  }

  void set(void* value) {
    if (setter) {
      // A setter takes a list of pointers to its arguments; this is a list of one.
      setter->call(place, &value);
    } else {
      type->assign(place, value);
    }
  }
};

// "hand:Sprite.color" means the field color of the component Sprite on the object "hand" below.
// Without a colon the field is the object's own, and with nothing before the colon the target is
// the player's object.
void ClipPlayer::bind(std::string_view name, const ClipLine& line) {
  const std::size_t dot = name.rfind('.');
  if (dot == name.npos) throw JsonError("expected \"object:Component.field\"");
  const std::string field(name.substr(dot + 1));
  const std::string_view target = name.substr(0, dot);
  const std::size_t colon = target.find(':');
  const std::string_view way = target.substr(0, colon);
  const Ref<Object> owner = way.empty() ? Ref<Object>(&object()) : object().child(way);
  if (!owner) throw JsonError("there is no object \"" + std::string(way) + "\" below");

  const auto move = std::make_shared<Move>();
  if (colon == target.npos) {
    move->find(*owner, Object::typeInfo(), field);
  } else {
    const std::string_view type = target.substr(colon + 1);
    const auto& parts = owner->components();
    const auto part = std::find_if(parts.begin(), parts.end(), [type](Component* c) { return c->type().name == type; });
    if (part == parts.end()) throw JsonError("there is no component \"" + std::string(type) + "\"");
    move->find(**part, (*part)->type(), field);
  }
  move->blend = blendOf(*move->type);
  move->now = move->type->make();
  Reader reader;
  for (const Json& key : *line.keys_) {
    Move::Key read{static_cast<float>(valueAt<double>(key, 0)), move->type->make(), Easing::InOutSine};
    move->type->read(read.value.get(), key[1], reader);
    if (key.size() > 2) valueType<Easing>().read(&read.easing, key[2], reader);
    move->keys.push_back(std::move(read));
  }
  // Comes last, so a line with a bad key throws before it is added and no half-read line is
  // played.
  moves_.push_back(move);
}

std::optional<std::size_t> ClipPlayer::find(std::string_view clip) const {
  for (std::size_t i = 0; i < clips.size(); ++i) {
    // An empty name stands for the first clip.
    if (clip.empty() || clips[i].name == clip) return i;
  }
  return std::nullopt;
}

float ClipPlayer::length(std::string_view name) const {
  const auto found = find(name);
  if (!found) return 0;
  const Clip& clip = clips[*found];
  // A length given in the clip wins. Otherwise the last key or call decides: keys up to 1.5 and a
  // call at 2 make 2.
  if (clip.length > 0) return clip.length;
  float length = 0;
  for (const auto& [field, line] : clip.moves) {
    length = std::max(length, static_cast<float>(valueAt<double>(*line.keys_, line.keys_->size() - 1, 0)));
  }
  for (const ClipCalls& calls : clip.calls) length = std::max(length, calls.at);
  return length;
}

void ClipPlayer::choose(std::string_view name) {
  const auto found = find(name);
  // The same clip keeps its bound fields, so playing it again doesn't read the keys anew.
  if (found && found == clip_) return;
  clip_ = found;
  moves_.clear();
  length_ = length(name);
  if (!found) {
    Log::warning(path() + " has no clip \"" + std::string(name) + "\"");
    return;
  }
  const Clip& clip = clips[*found];
  for (const auto& [field, line] : clip.moves) {
    // Each line is guarded by itself; one that can't be bound doesn't keep the others from
    // playing.
    guarded(this, "the clip " + clip.name + ", " + field, [&, &f = field, &l = line] { bind(f, l); });
  }
}

void ClipPlayer::play(std::string clip) {
  choose(clip);
  time_ = 0;
  // Lets the first advance make the calls that lie exactly at the start.
  begun_ = false;
  playing_ = clip_.has_value();
  show();
}

void ClipPlayer::rewind() {
  if (!clip_) choose({});
  time_ = 0;
  begun_ = false;
  show();
}

// Makes none of the calls it passes over. A length above 0 also means that a clip is chosen.
void ClipPlayer::skip(float seconds) {
  if (length_ <= 0) return;
  const float end = time_ + seconds;
  time_ = clips.at(*clip_).loop ? std::fmod(end, length_) : std::min(end, length_);
  show();
}

void ClipPlayer::stop() {
  playing_ = false;
}

void ClipPlayer::stopAtEnd() {
  if (!clip_) choose({});
  playing_ = false;
  time_ = length_;
  show();
}

void ClipPlayer::show() {
  for (const auto& move : moves_) move->show(time_);
}

void ClipPlayer::onEnabled() {
  players->push_back(this);
  if (playsWhenEnabled) play();
}

void ClipPlayer::onDisabled() {
  std::erase(*players, this);
}

void ClipPlayer::advanceAll() {
  // By index, because a call may enable another player and the list may then move.
  for (std::size_t i = 0; i < players->size(); ++i) {
    ClipPlayer* const player = (*players)[i];
    if (!player->playing_ || !player->alive()) continue;
    const float passed = player->realTime ? Time::realFrame() : Time::frame();
    guarded(player, "a clip", [player, passed] { player->advance(passed * player->speed); });
  }
}

void ClipPlayer::advance(float seconds) {
  if (seconds <= 0) return;
  constexpr float Tolerance = 1e-4f;
  const auto clip = clip_;
  float from = time_;
  // Calls at `from` itself belong to the previous advance, except on the first one, which has none
  // before it.
  bool withStart = !std::exchange(begun_, true);
  time_ += seconds;
  // Sums of frame times may land just short of the end.
  const bool over = time_ >= length_ - Tolerance;
  if (over && clips.at(*clip).loop && length_ > 0) {
    // With length 2, going from 1.9 by 0.3 first makes the calls up to 2, then goes on at 0.2 with
    // those from 0 to 0.2.
    callBetween(from, length_, withStart);
    // A call has started another clip or stopped this one, so time_ is no longer ours to change.
    if (clip_ != clip || !playing_) return;
    from = 0;
    withStart = true;
    time_ = std::max(0.f, std::fmod(time_, length_));
  } else if (over) {
    time_ = length_;
    playing_ = false;
  }
  // Shown before the calls, so that they find the fields as they are at the new time.
  show();
  callBetween(from, time_, withStart);
}

// A call may start another clip, or end this one.
void ClipPlayer::callBetween(float from, float to, bool withStart) {
  const auto clip = clip_;
  for (std::size_t i = 0; clip_ == clip && i < clips.at(*clip).calls.size(); ++i) {
    const ClipCalls& calls = clips[*clip].calls[i];
    // A call at 1 is made on the way from 0.9 to 1 and not again from 1 to 1.1.
    if (calls.at <= to && (calls.at > from || (withStart && calls.at == from))) calls.calls();
  }
}

}
