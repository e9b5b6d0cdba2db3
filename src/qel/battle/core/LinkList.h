#pragma once

#include <cstdint>

// A list of nodes that live inside their owners, in the order in which they were added. Nodes may
// come and go while a walk is on: it skips what was removed, and what was added since it began.
template <class Owner>
class LinkList {
 public:
  struct Node {
    Owner* owner = nullptr;
    LinkList* list = nullptr;
    Node* previous = nullptr;
    Node* next = nullptr;
    uint32_t order = 0;
  };

  void add(Node& node) {
    node.list = this;
    node.order = ++_order;
    node.previous = _last;
    node.next = nullptr;
    (_last ? _last->next : _first) = &node;
    _last = &node;
    ++_size;
  }
  static void remove(Node& node) {
    if (node.list) node.list->unlink(node);
  }

  template <class F>
  void walk(F&& visit) {
    Walk walk(*this);
    const uint32_t end = _order;
    while (walk.next && walk.next->order <= end) {
      Node& node = *walk.next;
      walk.next = node.next;
      visit(*node.owner);
    }
  }

  Owner* first() const { return _first ? _first->owner : nullptr; }
  int size() const { return _size; }
  bool empty() const { return _size == 0; }

 private:
  struct Walk {
    explicit Walk(LinkList& walked) : list(walked), next(walked._first), outer(walked._walk) { list._walk = this; }
    ~Walk() { list._walk = outer; }
    LinkList& list;
    Node* next;
    Walk* outer;
  };

  void unlink(Node& node) {
    for (Walk* walk = _walk; walk; walk = walk->outer)
      if (walk->next == &node) walk->next = node.next;
    (node.previous ? node.previous->next : _first) = node.next;
    (node.next ? node.next->previous : _last) = node.previous;
    node.list = nullptr;
    --_size;
  }

  Node* _first = nullptr;
  Node* _last = nullptr;
  Walk* _walk = nullptr;
  uint32_t _order = 0;
  int _size = 0;
};
