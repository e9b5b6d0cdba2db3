#pragma once

#include <algorithm>
#include <deque>
#include <functional>
#include <optional>

// First in, first out.
template <class T>
class Queue {
 public:
  size_t size() const { return _elements.size(); }
  void pushBack(T element) { _elements.push_back(std::move(element)); }
  std::optional<T> front() const { return _elements.empty() ? std::nullopt : std::optional<T>(_elements.front()); }
  std::optional<T> popFront() { return take(_elements.begin()); }

  // Takes out the first element that equals the given one. Returns std::nullopt if there is none.
  template <class U, class Equal = std::equal_to<>>
  std::optional<T> remove(const U& element, Equal isEqual = {}) {
    return take(std::find_if(_elements.begin(), _elements.end(), [&](const T& e) { return isEqual(e, element); }));
  }

 private:
  std::optional<T> take(typename std::deque<T>::iterator place) {
    if (place == _elements.end()) return {};
    std::optional<T> element = std::move(*place);
    _elements.erase(place);
    return element;
  }

  std::deque<T> _elements;
};
