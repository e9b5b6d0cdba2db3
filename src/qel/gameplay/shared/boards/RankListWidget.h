#pragma once

#include "qel/assets/rows/Ground.h"
#include "qel/assets/widgets/BaseWidget.h"
#include "qel/gameplay/shared/boards/RankRow.h"

class LuaTableView;

// One leaderboard: where its pages come from, and what its rows show.
struct RankBoard {
  using Deliver = Callback<void(const RankPage&)>;

  // Its tab, where there are several.
  std::string name;
  // The headings of the rows' values.
  std::vector<std::string> columns;
  // The places `first` to `last`, counted from 1; fewer end the list. A request that fails just doesn't deliver.
  Callback<void(int64_t first, int64_t last, Deliver deliver)> requestPage;
  int64_t pageSize = 20, mostRows = 100;
  // In place of "Player".
  std::string nameHeading;
  std::string emptyText;
  // A button at the end of each row but the own one: "Replay".
  std::string button;
  Callback<void(const RankRow&)> onButton, onClickRow;
  // For what a mode adds: the row's "extra" is empty, and lies in the middle of its first column.
  Callback<void(Node* cell, const RankRow&)> onFill;
};

// A leaderboard in any size from 480 x 260: headings, the rows, which come page by page as the player scrolls, and his
// own row below. Tests find a row as "board.list.0".
//
//   bindWidget<RankListWidget>("board")->show({.columns = {Strings::get("Rank_Score")}, .requestPage = ...});
class RankListWidget : public BaseWidget {
 public:
  struct Options {
    Ground ground = Ground::kLight;
  };
  RankListWidget(Node* node, const Options& options);
  ~RankListWidget() override;

  // From its first page; what is under way for another board is dropped.
  void show(RankBoard board);
  // The rows on show stay until the new ones are there, and nothing jumps.
  void readAnew();
  const std::vector<RankRow>& getRows() const { return _rows; }
  LuaTableView* getTable() const { return _table; }

 protected:
  void userInject() override;

 private:
  class PageRequest;

  void requestNextPage();
  void requestRowsBehind(int64_t held);
  // Behind the first `held` rows.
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
  // Lives for as long as somebody may still deliver.
  WeakRef<PageRequest> _request;
  bool _isComplete = false, _hasFailed = false;
};
