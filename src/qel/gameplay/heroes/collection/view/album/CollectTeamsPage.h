#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class CollectionSystem;
class CollectTeam;
class DevelopSystem;
class HeroLookups;
class LuaTableView;

// A row for each team: its heroes, their stars, and the box that these earn.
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
