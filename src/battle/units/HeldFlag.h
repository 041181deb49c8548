#pragma once

// A state of a unit that several effects can give at the same time. It lasts until the last of them lets go.
class HeldFlag {
 public:
  void Hold(bool begins) { holders += begins ? 1 : -1; }
  HeldFlag& operator=(bool value) {
    isSet = value;
    return *this;
  }
  operator bool() const { return isSet || holders > 0; }

 private:
  bool isSet = false;  // by hand, whatever the effects say
  int holders = 0;
};
