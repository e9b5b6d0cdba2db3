#pragma once

#include <map>
#include <optional>

#include "qel/base/view/QelAreaViewMediator.h"

class BaseRankRecord;
class DevelopSystem;
class LuaTableView;
class NewBaseRankCell;
class PlayerInfoSystem;
class RankList;
class RankSystem;
struct RankConfig;

// Base of the leaderboard screen and the school ranking, on "asset/ui/rank/page": the player's own row over a list that
// loads further pages when it is pulled, and the first player on a podium. It shows the lists that `RankSystem` holds.
class RankScreenMediator : public QelAreaViewMediator {
 public:
  RankScreenMediator();
  ~RankScreenMediator() override;

 protected:
  void setUpList();
  void showBoard(int rankType);
  // Fetches the leaderboard's first page, and shows the leaderboard once the page has come.
  void changeBoard(int rankType, Callback<void()> onFailure);
  void openInfo(const BaseRankRecord* record);

  int getRankType() const { return _rankType; }
  RankList& getList() const;
  const RankConfig& getConfig() const;

  virtual int getMostRows() const;
  virtual void showHeader() = 0;
  // Places the columns of a row, and adds what only this screen shows.
  virtual void decorateRow(Node* row) = 0;
  // Called after the first player, or the empty podium, was shown.
  virtual void onFirstShown() = 0;
  // Moves the node sideways from its place in the layout, by points.
  static void shiftColumn(Node* node, float distance);

  Inject<DevelopSystem> _developSystem{this};
  Inject<RankSystem> _rankSystem{this};

 private:
  struct Cell {
    int rankType;
    Ref<NewBaseRankCell> object;
  };

  NewBaseRankCell& getCell(Node* row);
  void fillRow(Node* row, int index);
  void onTouchRow(Node* row, TouchEventType type, int place);
  void showOwnRow();
  void showFirst();
  void reloadTable();
  void onPulled();

  Inject<PlayerInfoSystem> _playerInfoSystem{this};
  int _rankType = 0;
  LuaTableView* _table = nullptr;
  std::map<Node*, Cell> _cells;
  bool _isPaging = false;
  // How many rows were loaded when a further page was asked for; `std::nullopt` if none was.
  std::optional<int> _heldCount;
  float _touchedAtOffset = 0;
};
