// Pixels in memory: red, green, blue, alpha, one byte each, not multiplied by alpha.
#pragma once
#include <cstdint>
#include <filesystem>
#include <vector>

struct Box {
  int x = 0, y = 0, width = 0, height = 0;
};

class Image {
 public:
  Image() = default;
  Image(int width, int height) : _width(width), _height(height), _pixels(std::size_t(width) * height) {}
  static Image load(const std::filesystem::path& png);
  void save(const std::filesystem::path& png) const;
  // As the game reads it.
  void saveSheet(const std::filesystem::path& file) const;

  int width() const { return _width; }
  int height() const { return _height; }
  std::uint32_t& at(int x, int y) { return _pixels[std::size_t(y) * _width + x]; }
  std::uint32_t at(int x, int y) const { return _pixels[std::size_t(y) * _width + x]; }

  // The smallest box around everything visible, and up to so many clear pixels around that.
  Box ink(int margin) const;
  Image cut(Box box) const;
  // Puts a picture here and repeats its outermost pixels around it.
  void paste(const Image& picture, int x, int y, int padding);
  // Gives clear pixels the colour of their neighbours, so that filtering mixes no black into an edge. That of an
  // outline is as good as theirs where it is nearly the same, and one colour all around a drawing packs best.
  void spreadColours();

 private:
  int _width = 0, _height = 0;
  std::vector<std::uint32_t> _pixels;
};
