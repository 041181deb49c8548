/*
 * Turns one SVG drawing into trimmed pictures and the places where they belong. The constructor
 * parses the file, merges the palettes, checks the names and draws the roads out, so the other
 * methods work on a finished tree. From there parts() chooses what becomes a picture, inMood()
 * makes a copy for one mood, rasterise() has rsvg-convert draw that copy, and finish() trims the
 * result. pictures() runs this path and notes each pivot in _places, which rig() reads, so rig()
 * gives an empty result until pictures() has run.
 */
#include "Drawing.h"

#include <libxml/parser.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <iterator>
#include <map>
#include <nlohmann/json.hpp>
#include <ranges>
#include <set>
#include <sstream>

#include "Road.h"
#include "Tools.h"
#include "Xml.h"

namespace fs = std::filesystem;

using namespace xml;

namespace {
const std::string Plain = "plain";
// These are the words that data-mood is compared with, and they also end the names of the extra
// faces, as in face-glad.
constexpr std::array Moods{"glad", "sad", "hopeful", "beaten", "hurt"};

// Shows this frame of a drawing in so many pixels.
std::pair<int, int> place(xmlNode* svg, const auto& frame, double scale) {
  std::ostringstream view;
  view << frame.x << ' ' << frame.y << ' ' << frame.width << ' ' << frame.height;
  // Pixels are whole, so a frame 10.3 wide at scale 2 becomes 21 pixels and not 20.6. With
  // preserveAspectRatio at none the frame is stretched over that size instead of leaving a thin
  // clear strip.
  const int width = std::lround(frame.width * scale), height = std::lround(frame.height * scale);
  set(svg, "viewBox", view.str());
  set(svg, "width", std::to_string(width));
  set(svg, "height", std::to_string(height));
  set(svg, "preserveAspectRatio", "none");
  return {width, height};
}

// The id that an attribute such as href="#wheel" or fill="url(#copper)" points to.
std::string target(const std::string& attribute, const std::string& value) {
  // Whatever points to no id gives an empty name, which checkNames() accepts.
  if (attribute == "href" && value.starts_with("#")) return value.substr(1);
  // In url(#copper) the bracket is at 11, and 11 - 5 leaves the six letters of copper.
  if (value.starts_with("url(#")) return value.substr(5, value.find(')') - 5);
  return "";
}
}

Drawing::Drawing(const fs::path& file) : _file(file), _document(read(file)) {
  xmlNode* root = xmlDocGetRootElement(_document.get());
  const auto view = numbers(root, "viewBox", 4);
  _view = {view[0], view[1], view[2], view[3]};
  // Pixels for one length of the drawing. Together with _unit, the drawing's lengths in one unit
  // of the rig, it gives a picture's pixelsPerUnit.
  _scale = has(root, "data-scale") ? numbers(root, "data-scale", 1)[0] : 1;
  _unit = has(root, "data-unit") ? numbers(root, "data-unit", 1)[0] : 100;
  // The order matters. Names can point into a palette, so palettes come before the check. Roads
  // come after it, because they copy their patterns with any ids inside, and the check would take
  // those for duplicates.
  addPalettes();
  checkNames();
  layRoads();
}

Drawing::Document Drawing::read(const fs::path& file) const {
  xmlParserCtxt* parser = xmlNewParserCtxt();
  Document document(
      xmlCtxtReadFile(parser, file.c_str(), nullptr, XML_PARSE_NOERROR | XML_PARSE_NOWARNING | XML_PARSE_NONET),
      xmlFreeDoc);
  // The error belongs to the parser, so its line and message are copied before the parser is
  // freed.
  const xmlError* error = xmlCtxtGetLastError(parser);
  const int line = error ? error->line : 1;
  std::string message = error && error->message ? error->message : "no drawing";
  xmlFreeParserCtxt(parser);
  while (message.ends_with('\n')) message.pop_back();
  // Only a missing document counts as a failure. A mere warning about a drawing that could be read
  // is dropped.
  if (!document) throw Spoiled(file, line, message);
  return document;
}

// Each palette.svg above the drawing lends its gradients, shapes and styles.
void Drawing::addPalettes() {
  // The path is made absolute so that the climb goes beyond the folder the program was started in.
  for (const fs::path& file : palettesOf(fs::absolute(_file).parent_path())) {
    const Document palette = read(file);
    xmlNode* root = xmlDocGetRootElement(_document.get());
    xmlNode* defs = xmlNewDocNode(_document.get(), root->ns, text("defs"), nullptr);
    // The palette's document is freed at the end of this round, so the drawing gets deep copies
    // that belong to its own document.
    for (xmlNode* child : children(xmlDocGetRootElement(palette.get())))
      xmlAddChild(defs, xmlDocCopyNode(child, _document.get(), 1));
    // The nearest palette comes first and each further one is put before it. Styles of a nearer
    // palette therefore stand later and win over equal ones from further up.
    if (root->children) xmlAddPrevSibling(root->children, defs);
  }
}

std::vector<fs::path> Drawing::palettesOf(fs::path folder) {
  std::vector<fs::path> found;
  // The climb ends where a folder is its own parent, so the root itself isn't searched.
  for (; folder != folder.parent_path(); folder = folder.parent_path())
    if (fs::exists(folder / "palette.svg")) found.push_back(folder / "palette.svg");
  return found;
}

// The rasteriser silently leaves out what it can't find, so a misspelt name is caught here.
void Drawing::checkNames() const {
  xmlNode* root = xmlDocGetRootElement(_document.get());
  // The empty name stands for attributes that point to nothing, such as a plain colour.
  std::set<std::string> known = {""};
  visit(root, [&](xmlNode* node) {
    if (has(node, "id") && !known.insert(get(node, "id")).second)
      throw Spoiled(_file, xmlGetLineNo(node), "two things here or in the palette are called " + get(node, "id"));
  });
  // This takes a second pass because a name may be used before the thing it belongs to.
  visit(root, [&](xmlNode* node) {
    for (xmlAttr* attribute = node->properties; attribute; attribute = attribute->next) {
      const std::string kind = reinterpret_cast<const char*>(attribute->name),
                        name = target(kind, get(node, kind.c_str()));
      if (!known.contains(name))
        throw Spoiled(_file, xmlGetLineNo(node), "nothing here or in the palette is called " + name);
    }
  });
}

// A group that is data-along a polyline is drawn at every step of it.
void Drawing::layRoads() {
  std::vector<xmlNode*> along;
  std::map<std::string, xmlNode*> lines;
  // Nodes are only gathered here and changed afterwards, so the tree stays still during the visit.
  // It also lets a group stand before its line.
  visit(xmlDocGetRootElement(_document.get()), [&](xmlNode* node) {
    if (has(node, "data-along")) along.push_back(node);
    if (is(node, "polyline") && has(node, "id")) lines[get(node, "id")] = node;
  });
  for (xmlNode* original : along) {
    const auto line = lines.find(get(original, "data-along"));
    if (line == lines.end()) continue;  // a palette's road that this drawing doesn't use
    // Taken before any copy is added, since the copies go into the same group as the patterns.
    const std::vector<xmlNode*> turns = children(original);
    const bool isUpright = has(original, "data-upright");
    std::size_t turn = 0;
    for (const Road::Step& step : road(line->second).steps(numbers(original, "data-step", 1)[0])) {
      // SVG applies the last of these first: a pattern is scaled and turned around (0, 0) and only
      // then moved to its step. It should therefore be drawn around that point.
      std::ostringstream transform;
      transform << "translate(" << step.x << ' ' << step.y << ") rotate(" << (isUpright ? 0 : step.degrees)
                << ") scale(" << step.size << ')';
      xmlNode* copy = xmlNewChild(original, original->ns, text("g"), nullptr);
      set(copy, "transform", transform.str());
      // The patterns take turns: with two of them, five steps show the first, second, first,
      // second and first.
      xmlAddChild(copy, xmlDocCopyNode(turns[turn++ % turns.size()], _document.get(), 1));
    }
    // The patterns have served as moulds, and left in place they would be drawn once more at their
    // own spot.
    for (xmlNode* pattern : turns) {
      xmlUnlinkNode(pattern);
      xmlFreeNode(pattern);
    }
  }
}

std::vector<Road::Place> Drawing::points(xmlNode* polyline) const {
  std::string all = get(polyline, "points");
  // Both "10,20 30,40" and "10 20 30 40" are accepted.
  std::ranges::replace(all, ',', ' ');
  std::istringstream words(all);
  std::vector<Road::Place> found;
  for (Road::Place point; words >> point.x >> point.y;) found.push_back(point);
  if (!words.eof() || found.empty()) throw Spoiled(_file, xmlGetLineNo(polyline), "points are pairs of numbers");
  return found;
}

Road Drawing::road(xmlNode* polyline) const {
  return Road(points(polyline), numbers(polyline, "data-horizon", 1)[0]);
}

nlohmann::ordered_json Drawing::lines() const {
  constexpr double RoadStep = 30;
  nlohmann::ordered_json lines;
  visit(xmlDocGetRootElement(_document.get()), [&](xmlNode* node) {
    if (!is(node, "polyline") || !has(node, "id")) return;
    const auto add = [&](double x, double y) {
      // Lengths stay those of the drawing, but are measured from the middle of the view with y
      // upwards. In a view of 0 0 200 100 the point (150, 20) becomes (50, 30).
      const auto round = [](double length) { return std::round(length * 10) / 10; };
      lines[get(node, "id")].push_back({round(x - _view.x - _view.width / 2), round(_view.y + _view.height / 2 - y)});
    };
    if (has(node, "data-horizon")) {
      for (const Road::Step& step : road(node).steps(RoadStep)) add(step.x, step.y);
    } else {
      for (const Road::Place& point : points(node)) add(point.x, point.y);
    }
  });
  return lines;
}

std::vector<double> Drawing::numbers(xmlNode* node, const char* attribute, std::size_t count) const {
  std::istringstream words(get(node, attribute));
  std::vector<double> found;
  for (double number; words >> number;) found.push_back(number);
  // Reading also stops at a word that is no number, and then the end of the text hasn't been
  // reached.
  if (!words.eof() || found.size() != count)
    throw Spoiled(_file, xmlGetLineNo(node),
                  std::string(attribute) + " takes numbers with spaces between: " + std::to_string(count));
  return found;
}

std::vector<Drawing::Part> Drawing::parts() const {
  std::vector<Part> found;
  const auto add = [&](xmlNode* node, bool isWhole) {
    // Without a frame of its own a part is drawn in the whole view, and finish() later shrinks its
    // frame to what is visible.
    if (!has(node, "data-frame")) return found.push_back({node, _view, isWhole});
    const auto box = numbers(node, "data-frame", 4);
    found.push_back({node, {box[0], box[1], box[2], box[3]}, true});
  };
  xmlNode* root = xmlDocGetRootElement(_document.get());
  // Only direct children of the root count. The palettes' shapes lie inside defs without an id, so
  // they don't become parts.
  for (xmlNode* child : children(root))
    if (has(child, "id")) add(child, false);
  if (found.empty()) add(root, true);
  return found;
}

// The drawing without what belongs to other moods.
Drawing::Document Drawing::inMood(const std::string& mood) const {
  Document document(xmlCopyDoc(_document.get(), 1), xmlFreeDoc);
  std::vector<xmlNode*> others;
  visit(xmlDocGetRootElement(document.get()), [&](xmlNode* node) {
    std::istringstream words(get(node, "data-mood"));
    const std::vector<std::string> moods{std::istream_iterator<std::string>(words), {}};
    const auto names = [&](const std::string& name) { return std::ranges::find(moods, name) != moods.end(); };
    // A node without moods stays in all of them. "other" covers every mood except the plain one,
    // so a node marked "sad other" also shows when glad, but not when plain.
    if (!moods.empty() && !names(mood) && (mood == Plain || !names("other"))) others.push_back(node);
  });
  // Freeing a node frees what is inside it, so going from the outside in would leave pointers to
  // freed nodes in the list.
  for (xmlNode* node : others | std::views::reverse) {  // inner ones first
    xmlUnlinkNode(node);
    xmlFreeNode(node);
  }
  return document;
}

Image Drawing::rasterise(xmlDoc* document, const Frame& frame, double scale) const {
  // This changes the root of the document it is given, so callers pass a copy from inMood() and
  // not the drawing itself.
  place(xmlDocGetRootElement(document), frame, scale);
  const WorkFolder work;
  xmlSaveFile((work / "drawing.svg").c_str(), document);
  run("rsvg-convert -o " + quoted(work / "picture.png") + " " + quoted(work / "drawing.svg"));
  return Image::load(work / "picture.png");
}

// Lays the parts below each other and draws them in one go, since starting the rasteriser takes longer than its work.
std::vector<Image> Drawing::rasterise(const std::vector<Part>& parts, const std::string& mood) const {
  const Document document = inMood(mood);
  xmlNode* root = xmlDocGetRootElement(document.get());
  // Without an id the part is the root itself, which parts() returns alone, so no sheet is needed.
  if (!has(parts[0].node, "id")) return {rasterise(document.get(), parts[0].frame, _scale)};

  // Inside defs nothing is drawn by itself, yet ids, gradients and styles still work. What shows
  // is only what the cells below fetch with use.
  xmlNode* defs = xmlNewDocNode(document.get(), root->ns, text("defs"), nullptr);
  for (xmlNode* child : children(root)) {
    xmlUnlinkNode(child);
    xmlAddChild(defs, child);
  }
  xmlAddChild(root, defs);
  std::vector<Box> cells;
  Frame all{0, 0, 0, 0};
  for (const Part& part : parts) {
    xmlNode* cell = xmlNewChild(root, root->ns, text("svg"), nullptr);
    const auto [width, height] = place(cell, part.frame, _scale);
    // Cells are stacked in whole pixels and converted back to the drawing's lengths below. At
    // scale 2 a height of 10.2 gives 20 pixels and so a cell 10 high, and the next one begins
    // exactly on a pixel, where cut() can part them.
    cells.push_back({0, int(all.height), width, height});
    set(cell, "y", std::to_string(cells.back().y / _scale));
    set(cell, "width", std::to_string(width / _scale));
    set(cell, "height", std::to_string(height / _scale));
    set(xmlNewChild(cell, root->ns, text("use"), nullptr), "href", "#" + get(part.node, "id"));
    all = {0, 0, std::max<double>(all.width, width), all.height + height};
  }
  const Image image = rasterise(document.get(), {0, 0, all.width / _scale, all.height / _scale}, _scale);
  std::vector<Image> images;
  for (const Box& cell : cells) images.push_back(image.cut(cell));
  return images;
}

// Trims a part and works out where it belongs.
std::pair<Picture, Drawing::Point> Drawing::finish(const Part& part, const Image& image) const {
  const auto& [node, frameBefore, isFramed] = part;
  Picture picture;
  picture.name = has(node, "id") ? get(node, "id") : _file.stem().string();
  picture.source = _file.string() + ":" + std::to_string(xmlGetLineNo(node));
  picture.pixelsPerUnit = _scale * _unit;
  picture.repeats = has(node, "data-repeat");
  if (has(node, "data-border"))
    for (double side : numbers(node, "data-border", 4)) picture.border.push_back(std::lround(side * _scale));

  // A clear pixel around it keeps the edges of a turned picture smooth; a 9-slice is never turned.
  Box ink = image.ink(picture.border.empty() ? 1 : 0);
  // A part that shows nothing is allowed if it has a pivot: it then only marks a place for the
  // rig.
  if (ink.width == 0 && !has(node, "data-pivot"))
    throw Spoiled(_file, xmlGetLineNo(node), picture.name + " shows nothing");
  // These keep their clear edges, since trimming a repeated picture would change the distance
  // between its repeats.
  if (picture.repeats || (!picture.border.empty() && isFramed)) ink = {0, 0, image.width(), image.height()};
  picture.image = image.cut(ink);

  Frame frame = frameBefore;
  // An unframed part takes its visible box as frame: at scale 2, with the view at x = 10, ink from
  // pixel 6 and 20 wide gives x = 13 and width 10. A framed one keeps its frame, and left and top
  // tell where the trimmed image lies in it.
  if (!isFramed) {
    frame = {frame.x + ink.x / _scale, frame.y + ink.y / _scale, ink.width / _scale, ink.height / _scale};
    ink.x = ink.y = 0;
  }
  picture.width = std::lround(frame.width * _scale), picture.height = std::lround(frame.height * _scale);
  picture.left = ink.x, picture.top = ink.y;

  if (!has(node, "data-pivot")) return {std::move(picture), {frame.x + frame.width / 2, frame.y + frame.height / 2}};
  const auto pivot = numbers(node, "data-pivot", 2);
  // The pivot is a share of the frame, counted from the left and from the bottom: 10 below the top
  // of a frame 40 high gives 0.75. With nothing visible an unframed part has no width to divide
  // by.
  if (ink.width > 0) {
    picture.pivotX = (pivot[0] - frame.x) / frame.width;
    picture.pivotY = 1 - (pivot[1] - frame.y) / frame.height;
  }
  return {std::move(picture), {pivot[0], pivot[1]}};
}

std::vector<Picture> Drawing::pictures() {
  const std::vector<Part> parts = this->parts();
  const std::vector<Image> images = rasterise(parts, Plain);
  std::vector<Picture> done;
  // Starting afresh keeps a second call from listing each place twice.
  _places.clear();
  for (std::size_t i = 0; i < parts.size(); ++i) {
    auto [picture, pivot] = finish(parts[i], images[i]);
    _places.push_back({picture.name, pivot});
    // An empty part has left its place for the rig but yields no picture.
    if (picture.image.width() > 0) done.push_back(std::move(picture));
  }
  // A visible part called body is what makes the drawing a figure.
  if (std::ranges::find(done, "body", &Picture::name) == done.end()) return done;
  done.push_back(portrait());
  std::ranges::move(faces(parts), std::back_inserter(done));
  return done;
}

// The face of a figure in all its moods but the plain one.
std::vector<Picture> Drawing::faces(const std::vector<Part>& parts) const {
  std::vector<Picture> done;
  for (const Part& part : parts) {
    if (get(part.node, "id") != "face") continue;
    for (const std::string mood : Moods) {
      // Each mood needs its own run, as a sheet shows just one. Only the picture is kept, so these
      // faces add no places to the rig.
      done.push_back(finish(part, rasterise({part}, mood).front()).first);
      done.back().name += "-" + mood;
    }
  }
  return done;
}

// All of a figure in one picture, for lists and panels.
Picture Drawing::portrait() const {
  constexpr double Width = 550, Height = 385;  // no screen shows a larger one
  const auto document = inMood(Plain);
  Image image = rasterise(document.get(), _view, _scale);
  const Box whole = image.ink(1);
  // The scale is only ever reduced: a figure of 1100 by 385 pixels gets half of it. It is then
  // drawn anew rather than shrunk, and its visible box is measured again.
  const double scale = _scale * std::min({1.0, Width / whole.width, Height / whole.height});
  if (scale < _scale) image = rasterise(document.get(), _view, scale);
  Picture picture;
  picture.name = "portrait";
  picture.source = _file.string();
  picture.image = image.cut(image.ink(1));
  picture.width = picture.image.width(), picture.height = picture.image.height();
  // This follows the reduced scale, so the portrait keeps the figure's size in units.
  picture.pixelsPerUnit = scale * _unit;
  return picture;
}

nlohmann::ordered_json Drawing::rig() const {
  const auto body =
      std::find_if(_places.begin(), _places.end(), [](const Place& place) { return place.part == "body"; });
  nlohmann::ordered_json rig;
  if (body == _places.end()) return rig;
  const auto add = [&](const Place& place, double x, double y) {
    // Places are relative to the pivot of the body, with y upwards. With 100 to a unit, a wheel at
    // (30, 80) and a body at (50, 50) give (-0.2, -0.3).
    const auto units = [&](double length) { return std::round(length / _unit * 1000) / 1000; };
    rig[place.part].push_back({units(place.point.x + x - body->point.x), units(body->point.y - place.point.y - y)});
  };
  for (const Place& place : _places) add(place, 0, 0);
  for (xmlNode* node : children(xmlDocGetRootElement(_document.get()))) {
    // A use without an id repeats a part elsewhere. With x = 40 that wheel gets a second place at
    // (0.2, -0.3) in the same list, after its own.
    if (!is(node, "use") || has(node, "id")) continue;
    for (const Place& place : _places)
      if (target("href", get(node, "href")) == place.part)
        add(place, std::atof(get(node, "x").c_str()), std::atof(get(node, "y").c_str()));
  }
  return rig;
}

void Drawing::show(const fs::path& png, const std::string& mood) const {
  // The view is saved whole and untrimmed.
  rasterise(inMood(mood.empty() ? Plain : mood).get(), _view, _scale).save(png);
}
