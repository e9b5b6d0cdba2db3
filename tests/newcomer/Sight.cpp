#include "tests/newcomer/Sight.h"

#include <algorithm>

namespace {

bool isNamed(const Node& node, std::string_view name) {
  if (!name.ends_with('*')) return node.getName() == name;
  return !node.getName().empty() && node.getName().starts_with(name.substr(0, name.size() - 1));
}

void collectFitting(Node& parent, std::string_view pattern, std::vector<Node*>& found) {
  const size_t dot = pattern.find('.');
  const std::string_view name = pattern.substr(0, dot);
  for (const Ref<Node>& child : parent.getChildren()) {
    if (!child->isVisible()) continue;
    const bool fits = isNamed(*child, name);
    if (fits && dot == pattern.npos)
      found.push_back(child.get());
    else
      collectFitting(*child, fits ? pattern.substr(dot + 1) : pattern, found);
  }
}

}  // namespace

namespace Sight {

std::vector<Node*> findAll(Node& root, std::string_view pattern) {
  std::vector<Node*> found;
  collectFitting(root, pattern, found);
  return found;
}

Node* find(Node& root, std::string_view pattern) {
  const std::vector<Node*> found = findAll(root, pattern);
  return found.empty() ? nullptr : found.front();
}

bool isInviting(const Node& node) {
  const auto isDullButton = [](const Ref<Node>& child) { return child->getName() == "button" && !isInviting(*child); };
  return node.isEnabled() && !node.isGray() && std::ranges::none_of(node.getChildren(), isDullButton);
}

bool isMarked(Node& node) {
  const auto shows = [](const Node* point) {
    return point->getChildren().empty() || std::ranges::any_of(point->getChildren(), &Node::isVisible);
  };
  return std::ranges::any_of(findAll(node, "red*"), shows) || find(node, "dot");
}

Vec2 middleOf(const Node& node) { return node.getWorldBox().middle(); }

std::string listControls(const Node& root) {
  std::string all;
  for (const Ref<Node>& child : root.getChildren()) {
    if (!child->isVisible()) continue;
    const std::string below = listControls(*child), name = child->getName() + (isInviting(*child) ? "" : "~");
    if (below.empty() && (!child->isTouchEnabled() || name.empty())) continue;
    all += (all.empty() ? "" : " ") + (name.empty() || below.empty() ? name + below : name + "(" + below + ")");
  }
  return all;
}

}  // namespace Sight
