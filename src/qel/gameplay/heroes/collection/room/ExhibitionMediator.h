#pragma once

#include "qel/base/view/QelAreaViewMediator.h"

class BagSystem;
class LuaTableView;

// The collection room: shelves with all items of a page, where those that the player lacks are shadows. Opened with
// {`tabType`: an `ExhibitionTabType`, `itemId`: an item to scroll to, which shines}, each optional.
class ExhibitionMediator : public QelAreaViewMediator {
 public:
  void setupUIViewHierarchy(const Value& data) override;

 private:
  void showTab(int tab);
  void refresh();
  void fillShelf(Node* shelf, int index);
  void showThing(Node* thing, const Value& item);
  void showGains();

  Inject<BagSystem> _bagSystem{this};
  LuaTableView* _shelves = nullptr;
  std::vector<Value> _items;
  std::string _shiningId;
};
