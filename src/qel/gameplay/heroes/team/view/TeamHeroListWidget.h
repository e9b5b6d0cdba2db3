#pragma once

#include <vector>

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/gameplay/heroes/team/view/EmbattleHero.h"

class LuaTableView;

// The heroes that can be fielded, as a strip of heads. Each cell is also found by its hero's id: "list.H001".
class TeamHeroListWidget : public BaseWidget {
 public:
  struct Options {
    HeroFinder findHero;
    Callback<bool(const std::string& heroId)> isFielded;
    Callback<void(const std::string& heroId, Node* sender, TouchEventType type)> onTouch;
    Callback<void()> didScroll;
    float gap = 0;
  };
  TeamHeroListWidget(Node* node, Options options) : BaseWidget(node), _options(std::move(options)) {}

  void updateHeroList(std::vector<std::string> heroIds);
  // The marks of those in sight.
  void updateView();
  // Off: a finger that moves sideways doesn't scroll it.
  void setTableViewEnable(bool isEnabled);
  void setWidth(float width);
  // Otherwise all heads are in sight.
  bool isLongerThanItsPlace() const;
  LuaTableView* getTableView() const;

 protected:
  void userInject() override;

 private:
  class Strip;
  void fillCell(Node* cell, int index);

  Options _options;
  std::vector<std::string> _heroIds;
  Strip* _strip = nullptr;
};
