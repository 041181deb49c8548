#pragma once

#include <utility>

// The sort for lists that players see. It isn't stable, and the order in which it leaves equal elements is relied on,
// so its steps must not change.
class QuickSort {
 public:
  // `condition(a, b)` says that a comes before b.
  template <class List, class Condition>
  static void Sort(List& list, const Condition& condition) {
    quickSort(list, 0, static_cast<int>(list.size()) - 1, condition);
  }

 private:
  template <class List, class Condition>
  static void quickSort(List& list, int low, int high, const Condition& condition) {
    while (low < high) {
      const int middle = partition(list, low, high, condition);
      quickSort(list, low, middle - 1, condition);
      low = middle + 1;
    }
  }

  template <class List, class Condition>
  static int partition(List& list, int low, int high, const Condition& condition) {
    using std::swap;
    int end = low;
    for (int i = low; i < high; ++i) {
      if (condition(list[i], list[high])) swap(list[end++], list[i]);
    }
    swap(list[end], list[high]);
    return end;
  }
};

// Sorts a list in the way that the caller names.
class SortCtrl {
 public:
  enum class ESortType { QuickSort };

  template <class List, class Condition>
  static void Sort(List& list, const Condition& condition, ESortType typeSort = ESortType::QuickSort) {
    if (typeSort == ESortType::QuickSort) QuickSort::Sort(list, condition);
  }
};
