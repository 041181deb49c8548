// One SVG file and the pictures in it.
#pragma once
#include <array>
#include <filesystem>
#include <memory>
#include <nlohmann/json_fwd.hpp>
#include <string>
#include <vector>

#include "Image.h"
#include "Road.h"

struct _xmlDoc;
struct _xmlNode;

struct Picture {
  std::string name, source;           // source: "file:line" of the drawing, for complaints
  Image image;                        // trimmed; empty when the part is only a place
  int width = 0, height = 0;          // before trimming
  int left = 0, top = 0;              // what was trimmed
  double pivotX = 0.5, pivotY = 0.5;  // shares of the untrimmed size, from the lower left
  double pixelsPerUnit = 100;
  std::vector<int> border;
  bool repeats = false;
};

class Drawing {
 public:
  explicit Drawing(const std::filesystem::path& file);

  // Those that lend something to the drawings of a folder, the nearest first.
  static std::vector<std::filesystem::path> palettesOf(std::filesystem::path folder);

  std::vector<Picture> pictures();
  // Where each part sits; nothing unless one of the pictures is a body. Asked after the pictures.
  nlohmann::ordered_json rig() const;
  // The places on each polyline with an id, from the middle of the drawing and y upward.
  nlohmann::ordered_json lines() const;
  void show(const std::filesystem::path& png, const std::string& mood) const;

 private:
  using Document = std::shared_ptr<_xmlDoc>;
  struct Point {
    double x, y;
  };
  struct Frame {
    double x, y, width, height;
  };
  struct Part {
    _xmlNode* node;
    Frame frame;
    bool isFramed;  // by hand; otherwise the ink is the frame
  };
  struct Place {
    std::string part;
    Point point;
  };

  Document read(const std::filesystem::path& file) const;
  void addPalettes();
  void checkNames() const;
  void layRoads();
  std::vector<Road::Place> points(_xmlNode* polyline) const;
  Road road(_xmlNode* polyline) const;
  std::vector<double> numbers(_xmlNode* node, const char* attribute, std::size_t count) const;
  std::vector<Part> parts() const;
  Document inMood(const std::string& mood) const;
  Image rasterise(_xmlDoc* document, const Frame& frame, double scale) const;
  std::vector<Image> rasterise(const std::vector<Part>& parts, const std::string& mood) const;
  Picture portrait() const;
  std::vector<Picture> faces(const std::vector<Part>& parts) const;
  std::pair<Picture, Point> finish(const Part& part, const Image& image) const;

  std::filesystem::path _file;
  Document _document;
  Frame _view;
  double _scale, _unit;
  std::vector<Place> _places;
};
