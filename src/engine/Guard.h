#pragma once

#include <string_view>
#include <utility>

#include "engine/Handle.h"

namespace engine {

// Called inside a catch: one line that says which object and which step the error belongs to.
void reportError(const Handled* owner, std::string_view step);

// Runs a piece of the game so that an error in it ends only that piece.
template <class Piece>
void guarded(const Handled* owner, std::string_view step, Piece&& piece) {
  try {
    std::forward<Piece>(piece)();
  } catch (...) {
    reportError(owner, step);
  }
}

}
