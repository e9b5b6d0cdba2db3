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

// What the leaderboard screen and the school ranking share, on "asset/ui/rank/page": the own row over a list that is
// paged by pulling, and the first player on his podium. It shows what `RankSystem` holds.
class RankScreenMediator : public QelAreaViewMediator {
 public:
  RankScreenMediator();
  ~RankScreenMediator() override;

 protected:
  void setUpList();
  void showBoard(int rankType);
  // Asks for its first page, and shows it when that has come.
  void changeBoard(int rankType, Callback<void()> onFailure);
  void openInfo(const BaseRankRecord* record);

  int getRankType() const { return _rankType; }
  RankList& getList() const;
  const RankConfig& getConfig() const;

  virtual int getMostRows() const;
  virtual void showHeader() = 0;
  // Places the columns of a row, and adds what only this screen shows.
  virtual void decorateRow(Node* row) = 0;
  // After the first player, or his empty podium, has been shown.
  virtual void onFirstShown() = 0;
  // From where the layout has it.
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
  void showFirst();
  void reloadTable();
  void onPulled();

  Inject<PlayerInfoSystem> _playerInfoSystem{this};
  int _rankType = 0;
  LuaTableView* _table = nullptr;
  std::map<Node*, Cell> _cells;
  bool _isPaging = false;
  // When a further page was asked for.
  std::optional<int> _heldCount;
  float _touchedAtOffset = 0;
};
