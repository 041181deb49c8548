/*
 * Goes through the bullet and skill templates in the content folder and checks that they load, fit
 * together and stay distinct. templatesIn turns files into template paths, and each test walks
 * such a list. For distinctness, each path claims its bullet, look or sound in an Owners map,
 * which reports a second path that claims the same mark.
 */
#include <sstream>

#include "engine/Content.h"
#include "engine/drawing/Particles.h"
#include "engine/drawing/Sprite.h"
#include "engine/sound/Sound.h"
#include "framework/audio/AudioPaths.h"
#include "ShootingRange.h"

namespace {

class SkillTemplatesTest : public ShootingRange {};

std::vector<std::string> templatesIn(const char* folder) {
  const std::filesystem::path content = engine::Content::folder();
  std::vector<std::string> paths;
  for (const auto& file : std::filesystem::recursive_directory_iterator(content / folder)) {
    // The path becomes relative to the content folder and loses its extension, which is the form
    // Template::load is given elsewhere, such as Bullets/Cinderstove/Embers. The order of the
    // files is not fixed.
    if (file.is_regular_file()) paths.push_back(file.path().lexically_relative(content).replace_extension().string());
  }
  return paths;
}

// A wrong field, name or path would be an error line.
TEST_F(SkillTemplatesTest, EveryBulletCanBeFiredAndEverySkillHasItsBullet) {
  for (const std::string& path : templatesIn("Bullets")) {
    const engine::TemplateRef bullet = engine::Template::load(path);
    ASSERT_TRUE(bullet) << path;
    // Parts have to load, but they are not fired as projectiles.
    if (path.starts_with("Bullets/Parts/")) continue;
    const auto copy = engine::instantiate<Projectile>(bullet);
    ASSERT_TRUE(copy) << path;
    copy->Init({1, 0}, 10, {}, {}, nullptr);
    EXPECT_TRUE(copy->FXExplosion) << path;
  }
  // The fired bullets live through a few steps, so that faults which show up while they run are
  // met too.
  frames(3);
  int skills = 0;
  for (const std::string& path : templatesIn("Skills")) {
    const engine::TemplateRef skill = engine::Template::load(path);
    ASSERT_TRUE(skill) << path;
    const auto attack = skill->get<BaseAttack>();
    // A fire point needs a middle point beside it. Templates without an attack, or attacks without
    // a fire point, pass.
    EXPECT_TRUE(!attack || !attack->FirePoint || attack->MidlePoint) << path;
    ++skills;
  }
  // Guards against an almost empty list, with which the loop above would pass without checking
  // much.
  EXPECT_GT(skills, 20);
}

// Says who else has had this already.
template <class Mark>
struct Owners {
  // emplace leaves an existing entry alone and returns it, so first is the path that came
  // earliest. The same path may claim a mark twice, as a skill with two equal guns does; a
  // different path fails.
  void claim(const Mark& mark, const std::string& path) {
    const std::string& first = owners.emplace(mark, path).first->second;
    EXPECT_EQ(first, path) << "share " << what;
  }

  // Stands first so that a test can initialise the struct with this text alone.
  const char* what;
  std::map<Mark, std::string> owners = {};
};

using Heard = std::shared_ptr<engine::Sound>;

// Shared pointers are compared by the object they point to, so two paths clash when load returns
// the same sound for both.
Heard heard(std::string_view path) {
  return engine::Sound::load("Audio/" + std::string(path));
}

// Pictures enter the text as addresses, which is enough within one run. The alpha of the colour is
// left out.
std::string looks(const std::vector<std::shared_ptr<engine::Picture>>& pictures, engine::Color color) {
  std::ostringstream text;
  for (const auto& picture : pictures) text << picture << ' ';
  text << color.r << ' ' << color.g << ' ' << color.b << ' ';
  return text.str();
}

// Joins the looks of the effect and its parts, hidden ones too. Two effects are alike when their
// parts match in the same order.
std::string looks(const engine::Particles& effect) {
  std::string text;
  for (const engine::Particles* const part : effect.object().allBelow<engine::Particles>(engine::Inactive::Include))
    text += looks(part->pictures, part->color());
  return text;
}

TEST_F(SkillTemplatesTest, NoTwoSkillsShareABulletAMuzzleOrASound) {
  Owners<engine::TemplateRef> bullets{"a bullet"};
  Owners<std::string> muzzles{"a muzzle"};
  Owners<Heard> sounds{"a sound"};
  for (const std::string& path : templatesIn("Skills")) {
    // Skills/A/B has two slashes and is checked; Skills/A has one and is skipped.
    if (std::ranges::count(path, '/') < 2) continue;  // a part that skills are made of
    bool fires = false, namesASound = false;
    const engine::TemplateRef skill = engine::Template::load(path);
    for (const BaseAttack* const attack : skill->root().allBelow<BaseAttack>(engine::Inactive::Include)) {
      fires |= attack->FirePoint || attack->bullet;
      if (attack->bullet) bullets.claim(attack->bullet, path);
      if (attack->bullet && attack->subFX) muzzles.claim(looks(*attack->subFX), path);
      // An attack without a sound name and with index 0 has chosen nothing. It is passed over
      // here, and the skill is judged as a whole after the loop.
      if (attack->shotSound.empty() && attack->shootFx == 0) continue;
      namesASound = true;
      const std::string_view listed = AudioPaths::pathTankShoot.at(static_cast<std::size_t>(attack->shootFx));
      sounds.claim(heard(attack->shotSound.empty() ? listed : attack->shotSound), path);
    }
    // A skill that fires but names no sound claims the first of the list, once, however many guns
    // it has.
    if (fires && !namesASound) sounds.claim(heard(AudioPaths::pathTankShoot.front()), path);
  }
}

TEST_F(SkillTemplatesTest, NoTwoBulletsLookOrHitAlike) {
  Owners<std::string> pictures{"a picture"}, hits{"a hit"};
  Owners<Heard> sounds{"a sound"};
  for (const std::string& path : templatesIn("Bullets")) {
    if (path.starts_with("Bullets/Parts/")) continue;
    const engine::TemplateRef original = engine::Template::load(path);
    const Projectile& bullet = *original->get<Projectile>();
    if (bullet.sprBullet && bullet.sprBullet->picture)
      pictures.claim(looks({bullet.sprBullet->picture}, bullet.sprBullet->color()), path);
    hits.claim(looks(*bullet.FXExplosion), path);
    if (!bullet.playSound) continue;  // it hits nobody
    // An empty list counts as entry 0. The entry is used unless the bullet is rapidFire, which
    // takes the first rifle sound, and a hitSound of its own goes before both.
    const auto listed = static_cast<std::size_t>(bullet.ListImpact.empty() ? 0 : bullet.ListImpact.front());
    const std::string_view usual =
        bullet.rapidFire ? AudioPaths::pathImpactRifleMetal[0] : AudioPaths::pathImpactOther.at(listed);
    sounds.claim(heard(bullet.hitSound.empty() ? usual : bullet.hitSound), path);
  }
}

}
