#pragma once

#include <algorithm>
#include <deque>
#include <optional>

// A queue that gives the element with the lowest priority number first. Elements with equal numbers keep the order in
// which they were inserted.
template <class T>
class PriorityQueue {
 public:
  size_t size() const { return _sorted.size(); }

  void insert(T value, double priority) {
    auto place = std::upper_bound(_sorted.begin(), _sorted.end(), priority,
                                  [](double p, const Entry& entry) { return p < entry.priority; });
    _sorted.insert(place, {std::move(value), priority});
  }

  std::optional<T> front() const { return _sorted.empty() ? std::nullopt : std::optional<T>(_sorted.front().value); }
  std::optional<T> popFront() {
    if (_sorted.empty()) return {};
    std::optional<T> value = std::move(_sorted.front().value);
    _sorted.pop_front();
    return value;
  }

 private:
  struct Entry {
    T value;
    double priority;
  };
  std::deque<Entry> _sorted;
};
