// The graphics driver leaks a little each time it is loaded, and is unloaded before the leaks are listed.
extern "C" const char* __lsan_default_suppressions() {
  return "leak:<unknown module>\nleak:_dri.so\n";
}
