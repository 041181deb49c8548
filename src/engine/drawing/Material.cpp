/*
 * Multiplies all named colours into one tint, then the named numbers into its opacity.
 */
#include "engine/drawing/Material.h"

namespace engine {

DESCRIBE(Material, void, offset, scale, shines, numbers, colors)

Color Material::tint() const {
  Color tint;
  for (const auto& [name, color] : colors) tint = tint * color;
  for (const auto& [name, number] : numbers) tint.a *= number;
  return tint;
}

}
