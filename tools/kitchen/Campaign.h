// Writes the levels of the campaign that nobody has written by hand, by the rules in DataLevel/Campaign.json. The same
// number always gives the same level.
#pragma once
#include <filesystem>
#include <map>
#include <nlohmann/json.hpp>
#include <string>
#include <vector>

class Campaign {
 public:
  using Json = nlohmann::ordered_json;
  using Path = std::filesystem::path;

  struct Point {
    double x, y;
  };
  // A piece of ground.
  struct Piece {
    int id;                      // its place in Places.json
    std::vector<Point> surface;  // from joint to joint, beginning at (0, 0)
  };

  explicit Campaign(const Path& content);

  // All files that the levels depend on.
  const std::vector<Path>& ingredients() const { return _ingredients; }
  int first() const { return _rules["first"]; }
  int last() const { return _rules["last"]; }
  Json level(int number) const;

  const Piece& piece(const std::string& path) const { return _pieces.at(path); }

 private:
  Json read(const Path& file);
  void readPiece(const std::string& path, const Json& allPaths);

  Path _content;
  std::vector<Path> _ingredients;
  Json _rules;
  std::map<std::string, Piece> _pieces;
};
