/*
 * Narrows down which rectangles may touch a given one. `insert` passes a rectangle down to the
 * quarter in which it lies; one across a middle line stays in the parent, so each is held by a
 * single node. `retrieve` follows the query down in the same way, cuts it where it crosses a
 * middle line, and adds what the nodes on its way hold.
 */
#include "qel/gameplay/events/miniGame/model/plane/PlaneQuadtree.h"

#include "qel/gameplay/events/miniGame/model/plane/PlaneMember.h"

void PlaneQuadtree::clear() {
  _objects.clear();
  _nodes.clear();
}

int PlaneQuadtree::getIndex(const Rect& box) const {
  const Vec2 middle = getMiddle();
  const bool isLeft = box.right() <= middle.x, isRight = middle.x <= box.x;
  if (!isLeft && !isRight) return -1;
  if (middle.y <= box.y) return isLeft ? 3 : 4;
  if (box.top() <= middle.y) return isLeft ? 2 : 1;
  return -1;
}

void PlaneQuadtree::split() {
  const Vec2 middle = getMiddle();
  // The order must match the numbers that `getIndex` returns, as these select the child.
  for (const Vec2 corner : {Vec2{middle.x, _bounds.y}, Vec2{_bounds.x, _bounds.y}, Vec2{_bounds.x, middle.y}, middle})
    _nodes.emplace_back(Rect{corner.x, corner.y, _bounds.width / 2, _bounds.height / 2}, _level + 1);
}

void PlaneQuadtree::insert(const QuadtreeBound* bound) {
  const auto passOn = [this](const QuadtreeBound* held) {
    const int index = getIndex(held->getBox());
    if (index != -1) _nodes[static_cast<size_t>(index - 1)].insert(held);
    return index != -1;
  };
  if (!_nodes.empty() && passOn(bound)) return;
  _objects.push_back(bound);
  if (_objects.size() <= MAX_OBJECTS || _level >= MAX_LEVELS) return;
  if (_nodes.empty()) split();
  // `passOn` moves a rectangle down and returns true, so only those across a middle line stay
  // here.
  std::erase_if(_objects, passOn);
}

std::vector<Rect> PlaneQuadtree::carve(const Rect& query) const {
  const auto [x, y] = getMiddle();
  const auto piece = [](float left, float bottom, float right, float top) {
    return Rect{left, bottom, right - left, top - bottom};
  };
  const float left = query.x, bottom = query.y, right = query.right(), top = query.top();
  const bool isLeft = left<x, isRight = right> x, isUp = top > y, isDown = bottom < y;
  // The pieces end on the middle lines, which `getIndex` still counts as part of a quarter: with
  // the middle at 50, a query from 40 to 60 becomes 40 to 50 and 50 to 60.
  if (isLeft && isRight && isUp && isDown)
    return {piece(x, bottom, right, y), piece(left, bottom, x, y), piece(left, y, x, top), piece(x, y, right, top)};
  if (isUp && isDown && (isLeft || isRight)) return {piece(left, bottom, right, y), piece(left, y, right, top)};
  if (isLeft && isRight && isUp) return {piece(left, bottom, x, top), piece(x, bottom, right, top)};
  if (isLeft && isRight && isDown) return {piece(x, bottom, right, top), piece(left, bottom, x, top)};
  return {};
}

PlaneQuadtree::Prospects& PlaneQuadtree::retrieve(Prospects& found, const Rect& query, Filter filter) const {
  const auto askChild = [&](const Rect& piece) {
    const int index = getIndex(piece);
    if (index != -1) _nodes[static_cast<size_t>(index - 1)].retrieve(found, piece, filter);
    return index != -1;
  };
  if (!_nodes.empty() && !askChild(query))
    for (const Rect& piece : carve(query)) askChild(piece);
  // These can reach into several quarters, so they are candidates wherever the query lies.
  for (const QuadtreeBound* bound : _objects)
    if (!filter || filter(*bound)) found.push_back(bound);
  return found;
}
