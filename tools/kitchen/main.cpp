// The kitchen cooks content/, which people write, into what the game reads at start-up:
//
//   kitchen content build/content        cooks whatever changed since the last time
//   kitchen drawing.svg picture.png      shows one drawing as a whole, to look at while drawing; "glad" shows that mood
//
// PICTURES  content/pictures/**/*.svg  ->  sheets/*.sheet, pictures.json, pictures/**/rig.json
//
// A drawing is one picture, named after its file. Or it holds several: then every top-level element with an id is a
// picture of its own, named after the id, and the top-level elements without an id are only there to look at.
// The pictures of a folder share sheets. A palette.svg lends its gradients, shapes and styles to every drawing in its
// folder and below. Settings are attributes, in the units of the drawing:
//
//   on the <svg>     data-scale="3"          pixels for each unit of the drawing (1)
//                    data-unit="25"          units of the drawing that make one world unit (100)
//   on a picture     data-pivot="40 96"      the point that is put in place and turned about (the centre)
//                    data-frame="0 0 64 64"  x, y, width, height (the viewBox for a whole drawing, else what is inked)
//                    data-border="9 9 9 9"   left, bottom, right, top of a 9-slice
//                    data-repeat=""          tiles side by side: keeps its frame and a texture to itself
//
// pictures.json is the index of all pictures:
//
//   {"sheets": ["tanks-kettlebug.sheet", "ui.sheet"],
//    "pictures": {"tanks/kettlebug/body": [0, 2, 2, 420, 300, 420, 300, 0, 0, 0.5, 0.5, 75],
//                 "ui/panel": [1, 2, 2, 96, 96, 96, 96, 0, 0, 0.5, 0.5, 100, 30, 34, 30, 30]}}
//
//   sheet; x, y, width, height in the sheet; width and height before trimming; what was trimmed on the left and at the
//   top; pivot x, y as shares of the untrimmed size from the lower left; pixels per world unit; and for a 9-slice its
//   border left, bottom, right, top. Lengths are pixels of the sheet, whose y runs downward.
//
// A drawing with a picture called "body" is a rig. It gives one more picture, "portrait", with all of it. Its rig.json
// says where the pivot of each part sits, in world units from the pivot of the body, y upward, in drawing order:
// {"wheel": [[-3.1, -1.2], [-1.9, -1.2]], "muzzle": [[4, 2]]}. <use href="#wheel" x="30"/> at the top level is one more
// place of the same part; a part without ink is only a place.
//
// A polyline in the <defs> says where things are: waterloo-2.json, beside the pictures, holds the points of each such
// line in waterloo-2.svg, from the middle of the drawing and y upward. A road is a line with a data-horizon, the height
// at which things would be too small to see. It runs smoothly, and a palette can pave it:
//
//   <g data-along="road" data-step="14">    draws its children in turn, one every 14 units
//   data-upright=""                         keeps them from turning with the road
//
// The "face" of a rig is cooked in each mood: face, face-glad, face-sad, face-hopeful, face-beaten and face-hurt. What
// has data-mood="glad sad" is only there in these; "plain" is the face itself, "other" means all but that. The
// palette's #eyes and #mouth have them all.
//
// SOUNDS    **/*.sox  ->  one .ogg for each sound, beside the list
//
// Each line is a name and what sox shall synthesise; an indented line is another layer of the sound above it. "decay"
// lets a layer die away as struck things do. Gains only balance the layers: all sounds come out equally loud, and those
// below a line "level -18" at that many LUFS. One that a phone would swallow is refused.
//
// MUSIC     **/*.abc  ->  .ogg. What lies in music/ loops without a seam; anything else plays once and fades out. All
//           are equally loud.
// LEVELS    DataLevel/Campaign.json holds the rules by which those levels of the campaign are made that nobody has
//           written by hand. Made here, they cost no start-up time and can be opened and compared like the others.
// TEXT      **/*.json may hold comments; they arrive compact and without them.
//           The files of a folder NAME.parts are joined into NAME.json, so that each feature has its own piece of a
//           table.
// THE REST  is copied, and the fonts come from the system into fonts/.
#include <libxml/parser.h>

#include <cstdio>
#include <exception>
#include <filesystem>

#include "Drawing.h"
#include "Kitchen.h"

// SDL guards its shared pixel formats with a spin lock that the thread sanitizer can't see.
extern "C" const char* __tsan_default_suppressions() {
  return "race:libSDL2";
}

int main(int count, char** arguments) try {
  xmlInitParser();  // before several threads read drawings at once
  if (count != 3 && count != 4) {
    std::fprintf(stderr, "usage: kitchen SOURCE_DIR TARGET_DIR\n       kitchen DRAWING.svg PICTURE.png [MOOD]\n");
    return 2;
  }
  const std::filesystem::path source = arguments[1], target = arguments[2];
  if (source.extension() == ".svg") {
    Drawing(source).show(target, count == 4 ? arguments[3] : "");
    return 0;
  }
  return Kitchen(source, target).cook() ? 0 : 1;
} catch (const std::exception& error) {
  std::fprintf(stderr, "%s\n", error.what());
  return 1;
}
