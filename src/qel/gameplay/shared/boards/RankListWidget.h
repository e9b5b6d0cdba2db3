#pragma once

#include "qel/assets/rows/Ground.h"
#include "qel/assets/widgets/BaseWidget.h"
#include "qel/gameplay/shared/boards/RankRow.h"

class LuaTableView;

// A leaderboard: where its pages come from, and what its rows show.
struct RankBoard {
  using Deliver = Callback<void(const RankPage&)>;

  // The text on the board's tab, if a popup shows several boards.
  std::string name;
  // The headings above the values of the rows.
  std::vector<std::string> columns;
  // Asks for the rows from place `first` to place `last`, counted from 1, and calls `deliver` with them. If they are
  // fewer, the list is complete. If the request fails, `deliver` isn't called.
  Callback<void(int64_t first, int64_t last, Deliver deliver)> requestPage;
  int64_t pageSize = 20, mostRows = 100;
  // The heading above the names, in place of "Player".
  std::string nameHeading;
  std::string emptyText;
  // The text of a button at the end of each row of the list, such as "Replay". If empty, there is none. The player's
  // own row below the list never has one.
  std::string button;
  Callback<void(const RankRow&)> onButton, onClickRow;
  // Called for each row, so that a mode can add something to the row's node "extra". That is empty then, and stands in
  // the middle of the first column of values.
  Callback<void(Node* cell, const RankRow&)> onFill;
};

// Shows a leaderboard at any size from 480 x 260 points: the headings, the rows, which are requested page by page as
// the player scrolls, and the player's own row below. Tests find a row as "board.list.0".
//
//   bindWidget<RankListWidget>("board")->show({.columns = {Strings::get("Rank_Score")}, .requestPage = ...});
class RankListWidget : public BaseWidget {
 public:
  struct Options {
    Ground ground = Ground::kLight;
  };
  RankListWidget(Node* node, const Options& options);
  ~RankListWidget() override;

  // Shows another board from its first page on. A request for the former board is ignored when its answer comes.
  void show(RankBoard board);
  // Requests all rows again. The rows on show stay in place until their new ones have come.
  void readAnew();
  const std::vector<RankRow>& getRows() const { return _rows; }
  LuaTableView* getTable() const { return _table; }

 protected:
  void userInject() override;

 private:
  class PageRequest;

  void requestNextPage();
  void requestRowsBehind(int64_t held);
  // Puts a page's rows behind the first `held` rows. `asked` is the number of rows that were requested.
  void addPage(const RankPage& page, int64_t held, int64_t asked);
  void onPageFailed();
  void onScrolled();
  void showOwnRow(const RankRow& own);

  float getColumnX(size_t column) const;
  float getColumnWidth() const;
  void showColumns(Node* place, const std::vector<std::string>& texts, std::string_view model);
  void fillRow(Node* cell, const RankRow& row, bool isOwn);
  void showHead(Node* cell, const RankRow& row);

  Ground _ground;
  RankBoard _board;
  std::vector<RankRow> _rows;
  Ref<Node> _parts;
  LuaTableView* _table = nullptr;
  // The request under way. It lives until the last copy of its `deliver` is gone, and then reports a failure if that
  // was never called.
  WeakRef<PageRequest> _request;
  bool _isComplete = false, _hasFailed = false;
};
