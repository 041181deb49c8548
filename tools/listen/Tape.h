#pragma once

#include <string>
#include <vector>

// What was heard. Of each, left and right in turn.
struct Tape {
  struct Start {
    double seconds;
    std::string sound;
    float volume;
  };

  std::vector<float> heard;  // as the device gets it
  std::vector<float> music, effects;
  std::vector<Start> starts;
  int mostVoices = 0;

  double seconds() const;
  // Sounds that come later are listed, but not measured.
  void endMeasure() { measured = heard.size(); }
  std::size_t measured = 0;  // 0: all

  // Takes the place of the sound device: from now on each frame adds what the mixer would send there. One tape runs at
  // a time, and lasts longer than the game.
  void record();
};
