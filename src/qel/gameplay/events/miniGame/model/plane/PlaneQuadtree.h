#pragma once

#include <vector>

#include "engine/Geometry.h"
#include "foundation/Split.h"

class PlaneMember;

// A node is split when it holds more than `MAX_OBJECTS` rectangles, unless it is `MAX_LEVELS` deep.
inline constexpr size_t MAX_OBJECTS = 5;
inline constexpr int MAX_LEVELS = 3;

// A rectangle in the window, and the plane, bullet or other thing that fills it.
class QuadtreeBound {
 public:
  explicit QuadtreeBound(const Rect& box = {}, PlaneMember* owner = nullptr) : _box(box), _owner(owner) {}

  void refreshBounds(const Rect& box) { _box = box; }
  const Rect& getBox() const { return _box; }
  PlaneMember* getOwner() const { return _owner; }

 private:
  Rect _box;
  PlaneMember* _owner;
};

// Sorts rectangles by quarters of the window, so that only those near each other need the exact test.
class PlaneQuadtree {
 public:
  using Prospects = std::vector<const QuadtreeBound*>;
  using Filter = bool (*)(const QuadtreeBound&);

  explicit PlaneQuadtree(const Rect& bounds = {}, int level = 0) : _bounds(bounds), _level(level) {}

  void clear();
  // The rectangle must live until the tree is cleared.
  void insert(const QuadtreeBound* bound);
  // Adds the rectangles that may touch `query`. Those of the deepest nodes come first.
  Prospects& retrieve(Prospects& found, const Rect& query, Filter filter = nullptr) const;

  // Returns the quarter in which the box lies: 1 lower right, 2 lower left, 3 upper left, 4 upper right; -1 if it lies
  // across a middle line.
  int getIndex(const Rect& box) const;

 private:
  void split();
  // Cuts the rectangle along the middle lines, and returns its pieces.
  std::vector<Rect> carve(const Rect& query) const;
  Vec2 getMiddle() const { return _bounds.middle(); }

  Rect _bounds;
  int _level;
  Prospects _objects;
  std::vector<PlaneQuadtree> _nodes;
};
