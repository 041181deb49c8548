#include "Drawing.h"

#include <libxml/parser.h>
#include <libxml/tree.h>

#include <cmath>
#include <functional>
#include <future>
#include <nlohmann/json.hpp>
#include <set>
#include <sstream>

#include "Tools.h"

namespace fs = std::filesystem;

namespace {
const xmlChar* text(const char* letters) {
  return reinterpret_cast<const xmlChar*>(letters);
}

bool has(xmlNode* node, const char* attribute) {
  return xmlHasProp(node, text(attribute)) != nullptr;
}

std::string get(xmlNode* node, const char* attribute) {
  xmlChar* value = xmlGetProp(node, text(attribute));
  std::string copy = value ? reinterpret_cast<char*>(value) : "";
  xmlFree(value);
  return copy;
}

void set(xmlNode* node, const char* attribute, const std::string& value) {
  xmlSetProp(node, text(attribute), text(value.c_str()));
}

std::vector<xmlNode*> children(xmlNode* node) {
  std::vector<xmlNode*> found;
  for (xmlNode* child = node->children; child; child = child->next)
    if (child->type == XML_ELEMENT_NODE) found.push_back(child);
  return found;
}

bool is(xmlNode* node, const char* name) {
  return xmlStrEqual(node->name, text(name));
}

void visit(xmlNode* node, const std::function<void(xmlNode*)>& look) {
  look(node);
  for (xmlNode* child : children(node)) visit(child, look);
}

// The id that an attribute such as href="#wheel" or fill="url(#copper)" points to.
std::string target(const std::string& attribute, const std::string& value) {
  if (attribute == "href" && value.starts_with("#")) return value.substr(1);
  if (value.starts_with("url(#")) return value.substr(5, value.find(')') - 5);
  return "";
}
}

Drawing::Drawing(const fs::path& file) : _file(file), _document(read(file)) {
  xmlNode* root = xmlDocGetRootElement(_document.get());
  const auto view = numbers(root, "viewBox", 4);
  _view = {view[0], view[1], view[2], view[3]};
  _scale = has(root, "data-scale") ? numbers(root, "data-scale", 1)[0] : 1;
  _unit = has(root, "data-unit") ? numbers(root, "data-unit", 1)[0] : 100;
  addPalette();
  checkNames();
}

Drawing::Document Drawing::read(const fs::path& file) const {
  xmlParserCtxt* parser = xmlNewParserCtxt();
  Document document(
      xmlCtxtReadFile(parser, file.c_str(), nullptr, XML_PARSE_NOERROR | XML_PARSE_NOWARNING | XML_PARSE_NONET),
      xmlFreeDoc);
  const xmlError* error = xmlCtxtGetLastError(parser);
  const int line = error ? error->line : 1;
  std::string message = error && error->message ? error->message : "no drawing";
  xmlFreeParserCtxt(parser);
  while (message.ends_with('\n')) message.pop_back();
  if (!document) throw Spoiled(file, line, message);
  return document;
}

// The nearest palette.svg above the drawing lends its gradients, shapes and styles.
void Drawing::addPalette() {
  for (fs::path folder = fs::absolute(_file).parent_path(); folder != folder.root_path();
       folder = folder.parent_path()) {
    if (!fs::exists(folder / "palette.svg")) continue;
    const Document palette = read(folder / "palette.svg");
    xmlNode* root = xmlDocGetRootElement(_document.get());
    xmlNode* defs = xmlNewDocNode(_document.get(), root->ns, text("defs"), nullptr);
    for (xmlNode* child : children(xmlDocGetRootElement(palette.get())))
      xmlAddChild(defs, xmlDocCopyNode(child, _document.get(), 1));
    if (root->children) xmlAddPrevSibling(root->children, defs);
    return;
  }
}

// The rasteriser silently leaves out what it can't find, so a misspelt name is caught here.
void Drawing::checkNames() const {
  xmlNode* root = xmlDocGetRootElement(_document.get());
  std::set<std::string> known = {""};
  visit(root, [&](xmlNode* node) {
    if (has(node, "id") && !known.insert(get(node, "id")).second)
      throw Spoiled(_file, xmlGetLineNo(node), "two things here or in the palette are called " + get(node, "id"));
  });
  visit(root, [&](xmlNode* node) {
    for (xmlAttr* attribute = node->properties; attribute; attribute = attribute->next) {
      const std::string kind = reinterpret_cast<const char*>(attribute->name),
                        name = target(kind, get(node, kind.c_str()));
      if (!known.contains(name))
        throw Spoiled(_file, xmlGetLineNo(node), "nothing here or in the palette is called " + name);
    }
  });
}

std::vector<double> Drawing::numbers(xmlNode* node, const char* attribute, std::size_t count) const {
  std::istringstream words(get(node, attribute));
  std::vector<double> found;
  for (double number; words >> number;) found.push_back(number);
  if (!words.eof() || found.size() != count)
    throw Spoiled(_file, xmlGetLineNo(node),
                  std::string(attribute) + " takes numbers with spaces between: " + std::to_string(count));
  return found;
}

std::vector<xmlNode*> Drawing::parts() const {
  std::vector<xmlNode*> found;
  for (xmlNode* child : children(xmlDocGetRootElement(_document.get())))
    if (has(child, "id")) found.push_back(child);
  return found;
}

// The drawing with nothing but this part to be seen. The others stay at hand for whoever uses them.
Drawing::Document Drawing::only(xmlNode* part) const {
  const std::string id = get(part, "id");
  Document copy(xmlCopyDoc(_document.get(), 1), xmlFreeDoc);
  xmlNode* root = xmlDocGetRootElement(copy.get());
  xmlNode* defs = xmlNewChild(root, root->ns, text("defs"), nullptr);
  for (xmlNode* child : children(root)) {
    if (child == defs || get(child, "id") == id) continue;
    xmlUnlinkNode(child);
    xmlAddChild(defs, child);
  }
  return copy;
}

Image Drawing::rasterise(xmlDoc* document, const Frame& frame) const {
  std::ostringstream view;
  view << frame.x << ' ' << frame.y << ' ' << frame.width << ' ' << frame.height;
  xmlNode* root = xmlDocGetRootElement(document);
  set(root, "viewBox", view.str());
  set(root, "width", std::to_string(std::lround(frame.width * _scale)));
  set(root, "height", std::to_string(std::lround(frame.height * _scale)));

  const WorkFolder work;
  xmlSaveFile((work / "drawing.svg").c_str(), document);
  run("rsvg-convert -o " + quoted(work / "picture.png") + " " + quoted(work / "drawing.svg"));
  return Image::load(work / "picture.png");
}

std::pair<Picture, Drawing::Point> Drawing::picture(xmlNode* node) const {
  const bool whole = node == xmlDocGetRootElement(_document.get());
  Frame frame = _view;
  const bool framed = has(node, "data-frame");
  if (framed) {
    const auto box = numbers(node, "data-frame", 4);
    frame = {box[0], box[1], box[2], box[3]};
  }
  Picture picture;
  picture.name = whole ? _file.stem().string() : get(node, "id");
  picture.source = _file.string() + ":" + std::to_string(xmlGetLineNo(node));
  picture.pixelsPerUnit = _scale * _unit;
  picture.repeats = has(node, "data-repeat");
  if (has(node, "data-border"))
    for (double side : numbers(node, "data-border", 4)) picture.border.push_back(std::lround(side * _scale));

  const Document document = whole ? Document(xmlCopyDoc(_document.get(), 1), xmlFreeDoc) : only(node);
  const Image image = rasterise(document.get(), frame);
  // A clear pixel around it keeps the edges of a turned picture smooth; a 9-slice is never turned.
  Box ink = image.ink(picture.border.empty() ? 1 : 0);
  if (ink.width == 0 && !has(node, "data-pivot"))
    throw Spoiled(_file, xmlGetLineNo(node), picture.name + " shows nothing");
  if (picture.repeats || (!picture.border.empty() && (whole || framed))) ink = {0, 0, image.width(), image.height()};
  picture.image = image.cut(ink);

  if (!whole && !framed) {
    frame = {frame.x + ink.x / _scale, frame.y + ink.y / _scale, ink.width / _scale, ink.height / _scale};
    ink.x = ink.y = 0;
  }
  picture.width = std::lround(frame.width * _scale), picture.height = std::lround(frame.height * _scale);
  picture.left = ink.x, picture.top = ink.y;

  Point pivot = {frame.x + frame.width / 2, frame.y + frame.height / 2};
  if (has(node, "data-pivot")) {
    const auto point = numbers(node, "data-pivot", 2);
    pivot = {point[0], point[1]};
    if (ink.width > 0) {
      picture.pivotX = (pivot.x - frame.x) / frame.width;
      picture.pivotY = 1 - (pivot.y - frame.y) / frame.height;
    }
  }
  return {std::move(picture), pivot};
}

std::vector<Picture> Drawing::pictures() {
  std::vector<xmlNode*> nodes = parts();
  if (nodes.empty()) nodes.push_back(xmlDocGetRootElement(_document.get()));
  std::vector<std::future<std::pair<Picture, Point>>> cooking;
  for (xmlNode* node : nodes) cooking.push_back(std::async(std::launch::async, [=, this] { return picture(node); }));

  std::vector<Picture> done;
  _places.clear();
  for (auto& future : cooking) {
    auto [picture, pivot] = future.get();
    _places.push_back({picture.name, pivot});
    if (picture.image.width() > 0) done.push_back(std::move(picture));
  }
  return done;
}

nlohmann::ordered_json Drawing::rig() const {
  const auto body =
      std::find_if(_places.begin(), _places.end(), [](const Place& place) { return place.part == "body"; });
  nlohmann::ordered_json rig;
  if (body == _places.end()) return rig;
  const auto add = [&](const Place& place, double x, double y) {
    const auto units = [&](double length) { return std::round(length / _unit * 1000) / 1000; };
    rig[place.part].push_back({units(place.point.x + x - body->point.x), units(body->point.y - place.point.y - y)});
  };
  for (const Place& place : _places) add(place, 0, 0);
  for (xmlNode* node : children(xmlDocGetRootElement(_document.get()))) {
    if (!is(node, "use") || has(node, "id")) continue;
    for (const Place& place : _places)
      if (target("href", get(node, "href")) == place.part)
        add(place, std::atof(get(node, "x").c_str()), std::atof(get(node, "y").c_str()));
  }
  return rig;
}

void Drawing::show(const fs::path& png) const {
  rasterise(Document(xmlCopyDoc(_document.get(), 1), xmlFreeDoc).get(), _view).save(png);
}
