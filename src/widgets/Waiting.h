#pragma once

#include <cstdint>

#include "framework/ui/Toast.h"

// What a player sees when the server makes him wait.
namespace Waiting {

// The loading screen, from a request to its answer.
void Begin();
void End();
// Says how long it is until he may ask again: until a time in Unix milliseconds, or for so many milliseconds.
void ToastUntil(std::int64_t time);
void ToastFor(std::int64_t milliseconds);

}
