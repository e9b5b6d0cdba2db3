#pragma once

#include <vector>

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/gameplay/heroes/team/view/EmbattleHero.h"

class LuaTableView;

// The heroes to choose from, as a strip of heads. Those who can't be fielded are grey. The cells in sight are named by
// their heroes' ids: "list.H001".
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
  // Updates the heads that are in sight.
  void updateView();
  // Sets whether a finger that moves sideways scrolls the list.
  void setTableViewEnable(bool isEnabled);
  void setWidth(float width);
  // False if all heads are in sight at once.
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
