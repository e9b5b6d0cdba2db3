#pragma once

#include <map>

#include "engine/nodes/Node.h"
#include "qel/gameplay/contests/wof/view/map/WOFMapContext.h"
#include "qel/rules/wof/WOFCell.h"

// A layer as large as the map, with a view for each of some cells or tasks.
template <class Key, class View>
class WOFLayerBase : public Node {
 public:
  explicit WOFLayerBase(const WOFMapContext& context) : _context(context) {}

  const std::map<Key, Ref<View>>& getViews() const { return _views; }
  // Returns null if there is no such view.
  View* getView(const Key& key) const { return _views.contains(key) ? _views.at(key).get() : nullptr; }

  View* addView(const Key& key, const Ref<View>& view, int zOrder = 0) {
    removeView(key);
    addChild(view, zOrder);
    return (_views[key] = view).get();
  }
  void removeView(const Key& key) {
    if (View* view = getView(key)) view->removeFromParent();
    _views.erase(key);
  }
  template <class Condition>
  void removeViewsIf(Condition isGone) {
    std::erase_if(_views, [&](const auto& entry) {
      if (!isGone(entry.first, *entry.second)) return false;
      entry.second->removeFromParent();
      return true;
    });
  }

 protected:
  // Puts the view on its cell. What is lower on the screen stands in front.
  View* addViewAt(WOFCell cell, const Ref<View>& view) {
    view->setPosition(_context.getPixelByLogic(cell));
    view->setName(std::to_string(cell.x) + '_' + std::to_string(cell.y));
    return addView(cell, view, cell.x - cell.y);
  }

  const WOFMapContext& _context;

 private:
  std::map<Key, Ref<View>> _views;
};
