#pragma once

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/gameplay/events/activity/play/ranks/RankActivity.h"

class BaseRankRecord;
class LuaTableView;
class RankList;
class RankSystem;

// Shows a `RankActivity` on "asset/ui/play/rank_page": its description, how the player stands, and its rows. Tests find
// the first row as "main.page.main.list.table.0".
class RankActivityWidget : public BaseWidget {
 public:
  struct Options {
    Ref<RankActivity> activity;
  };
  RankActivityWidget(Node* node, Options options) : BaseWidget(node), _activity(std::move(options.activity)) {}
  void refreshView() override;

 protected:
  void userInject() override;

 private:
  void showDescription();
  void showRulePanel();
  void showOwnStanding();
  void showValueIcon(Node* icon) const;
  void createTable();
  void fillRankRow(Node* cell, int index);
  void showPlayer(Node* cell, const BaseRankRecord* player);
  void fillCollectRow(Node* cell, int index);
  void claim(int64_t score);
  RankList& getRankList() const;

  Inject<RankSystem> _rankSystem{this};
  Ref<RankActivity> _activity;
  std::vector<RankActivity::Row> _rows;
  LuaTableView* _table = nullptr;
};
