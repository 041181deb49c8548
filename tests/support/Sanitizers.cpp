// The graphics driver leaks a little each time it is loaded, and is unloaded before the leaks are listed.
extern "C" const char* __lsan_default_suppressions() {
  return "leak:<unknown module>\nleak:_dri.so\n";
}

// Its threads wait for each other in ways that the thread sanitizer doesn't see.
extern "C" const char* __tsan_default_suppressions() {
  return "race:_dri.so\n";
}
