#pragma once

#include <string>
#include <vector>

#include "qel/assets/widgets/BaseWidget.h"

class HeroLookups;
class HeroRedPoints;
class LuaTableView;
class StrengthenOrder;

// The column of all heroes' heads on the hero screen, with their red points. Heroes that the player doesn't own are dim
// and show their fragments. Each visible cell has its hero's id as name.
class StrengthenHeroList : public BaseWidget {
 public:
  struct Options {
    Callback<void(const std::string& heroId)> onSelect;
  };
  StrengthenHeroList(Node* node, Options options) : BaseWidget(node), _options(std::move(options)) {}

  // Sorts the heroes anew.
  void reorder();
  const std::vector<std::string>& getHeroIds() const { return _heroIds; }
  void select(const std::string& heroId);
  void refreshView() override;
  // Returns null while the hero's cell is out of sight.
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
