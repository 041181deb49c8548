#include "engine/drawing/GroundProfile.h"

namespace engine {

DESCRIBE(GroundProfile, void, fill, topColor, deepColor, fade, edge, edgeScale, thickness, buried)

}
