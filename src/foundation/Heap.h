#pragma once

#include <functional>
#include <optional>
#include <utility>
#include <vector>

// A heap. `Order` returns whether its first argument belongs above its second. By default, the smallest element is at
// the top.
template <class T, class Order = std::less<T>>
class Heap {
 public:
  explicit Heap(Order order = {}) : _isAbove(std::move(order)) {}

  size_t size() const { return _elements.size(); }
  bool isEmpty() const { return _elements.empty(); }
  std::optional<T> fetchTop() const { return isEmpty() ? std::nullopt : std::optional<T>(_elements[0]); }

  // Equal elements don't come out in the order in which they were inserted.
  void insert(T element) {
    _elements.push_back(std::move(element));
    for (size_t i = size() - 1; i > 0;) {
      size_t parent = (i - 1) / 2;
      if (_isAbove(_elements[parent], _elements[i])) break;
      std::swap(_elements[parent], _elements[i]);
      i = parent;
    }
  }

  std::optional<T> popTop() {
    if (isEmpty()) return {};
    std::swap(_elements.front(), _elements.back());
    std::optional<T> top = std::move(_elements.back());
    _elements.pop_back();
    for (size_t i = 0, child = 1; child < size(); child = 2 * i + 1) {
      if (child + 1 < size() && _isAbove(_elements[child + 1], _elements[child])) ++child;
      if (_isAbove(_elements[i], _elements[child])) break;
      std::swap(_elements[i], _elements[child]);
      i = child;
    }
    return top;
  }

 private:
  std::vector<T> _elements;
  Order _isAbove;
};
