#pragma once

#include "qel/base/view/QelAreaViewMediator.h"

class BagSystem;
class LuaTableView;

// The collection room: shelves with every item of a page, the missing ones as shadows. {`tabType`: an
// `ExhibitionTabType`, `itemId`: one that is scrolled to and shines}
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
