#pragma once

#include <string>
#include <vector>

#include "qel/assets/widgets/BaseWidget.h"

class HeroLookups;
class HeroRedPoints;
class LuaTableView;
class StrengthenOrder;

// The column of all heroes' heads in strengthen order, with their dots; those that the player lacks are dim and show
// their fragments. A cell in sight is also found by its hero's id.
class StrengthenHeroList : public BaseWidget {
 public:
  struct Options {
    Callback<void(const std::string& heroId)> onSelect;
  };
  StrengthenHeroList(Node* node, Options options) : BaseWidget(node), _options(std::move(options)) {}

  // Makes the order anew.
  void reorder();
  const std::vector<std::string>& getHeroIds() const { return _heroIds; }
  void select(const std::string& heroId);
  void refreshView() override;
  // Null while it is out of sight.
  Node* getCell(std::string_view heroId) const;
  void bringIntoSight(std::string_view heroId);

 protected:
  void userInject() override;

 private:
  void fillCell(Node* cell, int index);
  int findIndex(std::string_view heroId) const;

  Inject<HeroRedPoints> _redPoints{this};
  Inject<HeroLookups> _heroLookups{this};
  Inject<StrengthenOrder> _order{this};
  Options _options;
  std::vector<std::string> _heroIds;
  std::string _selectedId;
  LuaTableView* _table = nullptr;
};
