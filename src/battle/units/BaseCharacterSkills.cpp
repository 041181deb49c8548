// Which skill a unit fires and when, and the animations that its shots come with.
#include "battle/attacks/BaseAttack.h"
#include "battle/attacks/Battlefield.h"
#include "battle/units/BaseCharacter.h"
#include "engine/animation/Skeleton.h"
#include "engine/At.h"
#include "engine/Delay.h"
#include "engine/Random.h"
#include "engine/Text.h"
#include "engine/Time.h"
#include "framework/audio/AudioManager.h"
#include "widgets/tanks/Mood.h"

using engine::Seconds;
using engine::SkeletonEntry;
using engine::Time;

namespace {

float reload(float lastTime, float delay) {
  // A delay of 0 or less counts as ready, which also keeps the division from zero. One second into
  // a delay of 4 gives 0.25.
  return delay > 0 ? engine::clamp01((Time::now() - lastTime) / delay) : 1;
}

bool isSameEvent(const std::string& a, const std::string& b) {
  return engine::lowerCase(a) == engine::lowerCase(b);
}

}

// ---- Firing

void BaseCharacter::Attack(int evolutionLevel) {
  if (IsDeath || battlefield::isOver() || Time::now() - lastTimeAttack < delayAttack || skillCf.empty()) return;
  if (battlefield::isPassed(*this)) return;
  ++currentShoot2Kill;
  currentSkill = engine::at(skillCf, indexAttack);
  BaseAttack& skill = *currentSkill;
  // A time of 0 lets a held skill fire again at the next call once the clock has passed its delay;
  // others wait from now. The delay is taken from the skill just chosen, since indexAttack is
  // about to move on.
  lastTimeAttack = skill.isHoldAttack ? 0 : Time::now();
  delayAttack = skill.delay;
  ++turnAttack;
  if (indexAttack == 0) OnTankShoot();

  TrackEntryRef entry;
  // On false the shot comes later through OnEvent, or not at all; the reload and the turn are
  // spent all the same.
  if (StartAnimation(skill, false, entry)) {
    skill.ChangeLvBullet(evolutionLevel);
    Fire(skill, skill.autoCalculateFireDir, pureDamage, trueStrike);
    GoOn(&skill, entry);
  }
  indexAttack = NextSkill();
}

void BaseCharacter::OnAutoSkill(int index) {
  if (hasAutoSkill()) AutoSkill(index);
}

void BaseCharacter::AutoSkill(int index) {
  BaseAttack& skill = *engine::at(autoSkillCf, index);
  TrackEntryRef entry;
  if (!StartAnimation(skill, skill.isLoop, entry)) return;
  Fire(skill, skill.autoCalculateFireDir, pureDamage, trueStrike);
  GoOn(&skill, entry);
}

// Unlike the other skills, the special one takes no account of pureDamage and trueStrike.
void BaseCharacter::SpecialSkill() {
  if (IsDeath || Time::now() - lastTimeSkill < delaySkill || !hasSpecialSkill() || battlefield::isPassed(*this)) return;
  currentSpecialSkill = specialSkillConfig.front();
  BaseAttack& skill = *currentSpecialSkill;
  lastTimeSkill = Time::now();
  delaySkill = skill.delay;
  TrackEntryRef entry;
  if (!StartAnimation(skill, false, entry)) return;
  Fire(skill, false, false, false);
  GoOn(&skill, entry);
}

void BaseCharacter::OnHoldAttack() {
  if (!isStun) Attack(0);
}

void BaseCharacter::Fire(BaseAttack& skill, bool autoCalculateFireDir, bool pure, bool neverMisses) {
  ProjectileInfor infor = SetProjectileInfo(pure, neverMisses);
  infor.extraReach = skill.explodeRadius - 1;
  skill.OnShoot(autoCalculateFireDir, infor);
}

// Reads the stats at the moment of firing, so a shot that waits for an animation event carries the
// values of that later moment.
ProjectileInfor BaseCharacter::SetProjectileInfo(bool pure, bool neverMisses) {
  return {.damage = stats->damage,
          .amorReduction = stats->amorReduction,
          .critRate = stats->critRate,
          .critDamage = stats->critDamage,
          .accurate = stats->accurate,
          .pureDamage = pure,
          .trueStrike = neverMisses,
          .currentShoot2Crit = currentShoot2Crit,
          .Owner = this,
          .DicHiddenStats = DicHiddenStatsBullet};
}

// In turn, or drawn: the same one may come twice in a row, but hardly ever three times.
int BaseCharacter::NextSkill() {
  const int count = engine::countOf(skillCf);
  if (!isRandom) return (indexAttack + 1) % count;

  constexpr int Redraws = 10;
  engine::Random& random = engine::Random::shared();
  int next = random.whole(0, count);
  if (count > 1 && next == indexAttack) {
    // The first repeat passes, the second is drawn again up to ten times. With two equally likely
    // skills those redraws all fail once in 1024 times; the count then stays up, so a further
    // repeat is redrawn too.
    if (++countRandomDuplicate < 2) return next;
    for (int i = 0; i < Redraws && next == indexAttack; ++i) next = random.whole(0, count);
    if (next == indexAttack) return next;
  }
  countRandomDuplicate = 0;
  return next;
}

bool BaseCharacter::IsGunReady() const {
  if (skillCf.empty() || Time::now() - lastTimeAttack < delayAttack) return false;
  const BaseAttack& gun = *engine::at(skillCf, indexAttack);
  // PlayAnimation refuses to restart a one-shot animation that is still running at the same speed,
  // so the gun is not ready until its last recoil on that track is over, even with the reload
  // done.
  const TrackEntryRef playing = skeletonAnimation ? skeletonAnimation->playing(gun.trackIndex) : nullptr;
  return !playing || playing->name() != gun.animationName || playing->completed();
}
bool BaseCharacter::SpecialSkillReady() const {
  return Time::now() - lastTimeSkill > delaySkill && hasSpecialSkill();
}
float BaseCharacter::BulletReloadRate() const {
  return reload(lastTimeAttack, delayAttack);
}
float BaseCharacter::SpecialSKillReloadRate() const {
  return reload(lastTimeSkill, delaySkill);
}

// ---- Animation

void BaseCharacter::AttackInitialized() {
  indexAttack = 0;
  turnAttack = 0;
  skeletonAnimation->reset();
  skeletonAnimation->onEvent.add(this, &BaseCharacter::OnEvent);
}

// Null means that nothing was started: no skeleton, an empty name, which clears the track instead,
// or an animation that is already playing or queued. StartAnimation relies on this to hold back
// the shot.
TrackEntryRef BaseCharacter::PlayAnimation(const std::string& animation, bool loop, float timeScale, int track,
                                           bool playAfter) {
  if (!skeletonAnimation) return nullptr;
  engine::Skeleton& skeleton = *skeletonAnimation;
  if (animation.empty()) {
    skeleton.clear(track);
    return nullptr;
  }

  const TrackEntryRef playing = skeleton.playing(track);
  if (playAfter && playing && playing->next() && playing->next()->name() == animation) return nullptr;
  const bool isPlaying = playing && playing->name() == animation && playing->speed == timeScale;
  // A loop goes on undisturbed, while a one-shot may start again once it has completed. Another
  // speed counts as another animation and starts afresh.
  if (!playAfter && isPlaying && (loop || !playing->completed())) return nullptr;

  const TrackEntryRef entry =
      playAfter ? skeleton.queue(track, animation, loop) : skeleton.play(track, animation, loop);
  if (entry) entry->speed = timeScale;
  return entry;
}

// A gun that reloads sooner is done with its recoil sooner, or that would swallow every second shot.
float BaseCharacter::AnimationSpeed(const BaseAttack& skill) const {
  constexpr float Spare = 1.1f;
  const bool isWaitedFor = skill.isHoldAttack || skill.delay <= 0 || !skeletonAnimation;
  // An animation of 1 second with a delay of 0.5 runs at 2.2 and lasts about 0.45 seconds; with a
  // delay of 2 the formula gives 0.55, and a timeScale of 1 wins. Held skills and delays of 0 keep
  // their timeScale, which also avoids dividing by zero.
  return isWaitedFor ? skill.timeScale
                     : std::max(skill.timeScale, Spare * skeletonAnimation->length(skill.animationName) / skill.delay);
}

// The first animation of a skill, if it has one. False when the shot comes with an event of it, or can't come at all.
bool BaseCharacter::StartAnimation(const BaseAttack& skill, bool loop, TrackEntryRef& entry) {
  if (skill.animationName.empty()) return true;
  entry = PlayAnimation(skill.animationName, loop, AnimationSpeed(skill), skill.trackIndex);
  if (!entry) return false;
  entry->mix = skill.mixDuration;
  // An animation on a track of its own gives the bones back when it ends.
  if (skill.trackIndex != 0 && skill.require == RequireAttack::NONE) start(ClearTrackIfEnd(entry));
  return !skill.isAttackByEvent;
}

// What follows the animation of a skill that has fired.
void BaseCharacter::GoOn(const engine::Ref<BaseAttack>& skill, const TrackEntryRef& entry) {
  if (!entry) return;
  cancelLater("OnIdle");
  if (skill->require == RequireAttack::SEQUEN) {
    start(OnMidAnimation(skill, entry));
  } else if (skill->trackIndex == 0) {
    IdleLater(*entry);
  }
}

void BaseCharacter::IdleLater(const SkeletonEntry& entry) {
  // A stunned unit gets no return to Idle, which would take the place of its Stun animation.
  if (!isStun) callLater("OnIdle", entry.remaining());
}

void BaseCharacter::OnEvent(SkeletonEntry& entry, const std::string& event) {
  // Serves both skills, each with its own trigger. currentSkill is the one that Attack last chose,
  // because indexAttack already points to the next. The reference may still be empty, as before
  // the first shot.
  const auto fire = [&](const engine::Ref<BaseAttack>& skill, const std::string& trigger) {
    if (!isSameEvent(event, trigger) || !skill || !skill->isAttackByEvent) return;
    Fire(*skill, skill->autoCalculateFireDir, pureDamage, trueStrike);
    cancelLater("OnIdle");
    if (skill->require != RequireAttack::SEQUEN || !skill->isLoop) IdleLater(entry);
  };
  fire(currentSkill, eventAtatck);
  fire(currentSpecialSkill, eventSkill);
}

void BaseCharacter::OnIdle() {
  PlayAnimation("Idle", true, 1, 0);
}

// Both arguments are taken by value, so the coroutine holds them across its waits; references
// could be gone by then. The opening animation runs out, the middle one loops for midAnimDuration,
// and OnEndAnimation closes.
engine::Routine BaseCharacter::OnMidAnimation(engine::Ref<BaseAttack> skill, TrackEntryRef entry) {
  co_await Seconds(entry->remaining());
  PlayNext(*skill, skill->animationNameMid);
  co_await Seconds(skill->midAnimDuration);
  start(OnEndAnimation(skill));
}

engine::Routine BaseCharacter::OnEndAnimation(engine::Ref<BaseAttack> skill) {
  const TrackEntryRef entry = PlayNext(*skill, skill->animationNameEnd);
  if (entry) {
    start(ClearTrackIfEnd(entry));
    co_await Seconds(entry->remaining());
  }
  if (!isStun) OnIdle();
}

// Starts the animation from its beginning, also when the same one is playing.
TrackEntryRef BaseCharacter::PlayNext(const BaseAttack& skill, const std::string& animation) {
  // PlayAnimation would turn down a loop that is already playing, so the track is emptied first.
  skeletonAnimation->playNothing(skill.trackIndex, 0);
  return PlayAnimation(animation, true, skill.timeScale, skill.trackIndex);
}

engine::Routine BaseCharacter::ClearTrackIfEnd(TrackEntryRef entry) {
  constexpr float Mix = 0.25f;
  co_await Seconds(entry->remaining() / entry->speed);
  // A later shot may have taken the track during the wait, and its animation must not be wiped.
  // The same check follows the fade, for one that started within that quarter second.
  if (skeletonAnimation->playing(entry->track()) != entry) co_return;
  const TrackEntryRef nothing = skeletonAnimation->playNothing(entry->track(), Mix);
  co_await Seconds(Mix);
  if (skeletonAnimation->playing(entry->track()) == nothing) skeletonAnimation->clear(entry->track());
}

void BaseCharacter::Roar() {
  // Without a voice of its own the unit borrows the shot sound of its special skill. An empty
  // skill list counts as having a voice, so that [0] is not read from it.
  const bool hasVoice = !roarSound.empty() || specialSkillConfig.empty();
  AudioManager::Instance()->PlayMoment(hasVoice ? roarSound : specialSkillConfig[0]->shotSound);
  const auto entry = CheckAnimAvailable("Special") ? PlayAnimation("Special", false, 1, 0) : nullptr;
  if (!entry) return;
  IdleLater(*entry);
  ShowMood(*skeletonAnimation, Mood::Roar);
  const auto alarm = object().child("Alarm");
  if (!alarm) return;
  alarm->hide();  // nobody is in danger yet
  engine::Delay::call(*this, entry->remaining(), [alarm] { alarm->show(); });
}

void BaseCharacter::OnAnimStun() {
  if (!CheckAnimAvailable("Stun")) return;
  // Idle is called off and the tracks are emptied first, or a pending OnIdle would replace Stun
  // and gun animations on other tracks would play on over it. A unit without the animation has
  // already left and keeps what it is doing.
  cancelLater("OnIdle");
  for (int track = 0; track < skeletonAnimation->tracks(); ++track) skeletonAnimation->playNothing(track, 0);
  PlayAnimation("Stun", true, 1, 0);
}

bool BaseCharacter::CheckAnimAvailable(const std::string& name) const {
  return skeletonAnimation && skeletonAnimation->has(name);
}
bool BaseCharacter::CheckSkinAvailable(const std::string& name) const {
  return skeletonAnimation && skeletonAnimation->hasSkin(name);
}
