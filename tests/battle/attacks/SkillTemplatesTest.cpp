#include "engine/Content.h"
#include "ShootingRange.h"

namespace {

class SkillTemplatesTest : public ShootingRange {};

std::vector<std::string> templatesIn(const char* folder) {
  const std::filesystem::path content = engine::Content::folder();
  std::vector<std::string> paths;
  for (const auto& file : std::filesystem::recursive_directory_iterator(content / folder)) {
    if (file.is_regular_file()) paths.push_back(file.path().lexically_relative(content).replace_extension().string());
  }
  return paths;
}

// A wrong field, name or path would be an error line.
TEST_F(SkillTemplatesTest, EveryBulletCanBeFiredAndEverySkillHasItsBullet) {
  for (const std::string& path : templatesIn("Bullets")) {
    const engine::TemplateRef bullet = engine::Template::load(path);
    ASSERT_TRUE(bullet) << path;
    if (path.starts_with("Bullets/Parts/")) continue;
    const auto copy = engine::instantiate<Projectile>(bullet);
    ASSERT_TRUE(copy) << path;
    copy->Init({1, 0}, 10, {}, {}, nullptr);
    EXPECT_TRUE(copy->FXExplosion) << path;
  }
  frames(3);
  int skills = 0;
  for (const std::string& path : templatesIn("Skills")) {
    const engine::TemplateRef skill = engine::Template::load(path);
    ASSERT_TRUE(skill) << path;
    const auto attack = skill->get<BaseAttack>();
    EXPECT_TRUE(!attack || !attack->FirePoint || attack->MidlePoint) << path;
    ++skills;
  }
  EXPECT_GT(skills, 20);
}

}
