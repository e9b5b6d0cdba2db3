#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class CollectionSystem;
class CollectTeam;
class DevelopSystem;
class HeroLookups;
class LuaTableView;

// The album's page with a row for each team: its heroes, the sum of their stars, and the box of rewards that these
// earn.
class CollectTeamsPage : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;
  void refreshView() override;

 protected:
  void userInject() override;

 private:
  void fillRow(Node* row, int index);
  void showHeads(Node* place, const CollectTeam& team);
  void showBox(Node* box, const CollectTeam& team);
  void onClickBox(int index);
  void onRewarded(const Event& event);

  Inject<CollectionSystem> _collectionSystem{this};
  Inject<DevelopSystem> _developSystem{this};
  Inject<HeroLookups> _heroLookups{this};
  LuaTableView* _list = nullptr;
};
