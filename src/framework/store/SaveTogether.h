#pragma once

// While one of these lives, saves are collected; when the last one ends they reach the disk as one. A game that is
// killed meanwhile has made all of them or none, so a price is never taken without its goods, and a level is never
// passed without its prize. It lives within one call, never across a routine's wait.
//
//   const SaveTogether together;
//   hub->NextLevel();
//   prize.Win(LogServer::WinCampain, reward);
class SaveTogether {
 public:
  SaveTogether();
  ~SaveTogether();
  SaveTogether(const SaveTogether&) = delete;
  SaveTogether& operator=(const SaveTogether&) = delete;
};
