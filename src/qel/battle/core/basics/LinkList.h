#pragma once

#include <cstdint>

#include "qel/battle/core/basics/SmallList.h"

// A list of nodes that live inside their owners, in the order in which they were added. Nodes may be added and removed
// during a `walk`, which visits neither the removed nor the new ones.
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
    const Walk walk(*this);
    const uint32_t end = _order;
    while (Node* node = _next[walk.depth]) {
      if (node->order > end) break;
      _next[walk.depth] = node->next;
      visit(*node->owner);
    }
  }

  Owner* first() const { return _first ? _first->owner : nullptr; }
  // Returns the first node, for loops during which the list doesn't change.
  const Node* firstNode() const { return _first; }
  int size() const { return _size; }
  bool empty() const { return _size == 0; }

 private:
  struct Walk {
    explicit Walk(LinkList& walked) : list(walked), depth(walked._next.size()) { list._next.push_back(list._first); }
    ~Walk() { list._next.pop_back(); }
    LinkList& list;
    int depth;
  };

  void unlink(Node& node) {
    for (Node*& next : _next)
      if (next == &node) next = node.next;
    (node.previous ? node.previous->next : _first) = node.next;
    (node.next ? node.next->previous : _last) = node.previous;
    node.list = nullptr;
    --_size;
  }

  Node* _first = nullptr;
  Node* _last = nullptr;
  uint32_t _order = 0;
  int _size = 0;
  SmallList<Node*, 2> _next;  // the next node of each running walk
};
