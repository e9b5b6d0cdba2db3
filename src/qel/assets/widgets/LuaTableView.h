#pragma once

#include <deque>
#include <vector>

#include "engine/widgets/ScrollViews.h"

// How cells enter: not at all, by fading in, from below, from the right, or from the right with a rebound.
enum class TableViewShowStyle { kNormal, kFadeIn, kOffHeightCell, kOffWidthCell, kReboundXCell };
// The order in which the cells in sight enter: from the first one, or from the last one.
enum class TableViewSeqStyle { kNormal, kDownUp };

// What a table shows. As a rule every cell is a copy of one template:
//
//   LuaTableView::placeOn(child("main.list"), {
//       .cellNumFunc = [this] { return _mails.size(); },
//       .cellTemplate = child("clone_row"),
//       .fillCell = [this](Node* row, int index) { fillRow(row, *_mails[index]); },
//   });
struct TableSource {
  Callback<size_t()> cellNumFunc;
  Ref<Node> cellTemplate;
  // Fills a cell. One that is used again still shows what it showed last.
  Callback<void(Node* cell, int index)> fillCell;
  // Returns a cell's size, for cells of different heights (widths in a horizontal table). Without it the template's
  // size counts.
  Callback<Size(int index)> cellSizeFunc;
  // For cells of different kinds, in place of `cellTemplate` and `fillCell`: fills and returns the cell that comes back
  // into use, or returns another one. `used` is null if no cell is free.
  Callback<Ref<Node>(const Ref<Node>& used, int index)> cellAtIndexFunc;
  // Called after every move of the list.
  Callback<void()> didScroll;
  // Called when the next page is wanted: once in each pull that takes the list 35 points past its end, or when the
  // mouse wheel reaches the end.
  Callback<void()> nextPageFunc;

  ScrollDirection direction = ScrollDirection::kVertical;
  float gap = 0;
  TableViewShowStyle viewStyle = TableViewShowStyle::kNormal;
  TableViewSeqStyle seqStyle = TableViewSeqStyle::kNormal;
};

// A list of any length of which only the cells in sight exist. Cells count from 0, which is at the top or
// at the left.
class LuaTableView : public ScrollView {
 public:
  LuaTableView(Size size, TableSource source);
  // Adds a table to a node of the layout, as large as the node, and fills it.
  static LuaTableView* placeOn(Node* place, TableSource source);

  // Fills the cells anew, from the beginning of the list or from where it stands.
  void reloadData(bool keepsOffset = false);
  // Fills the cells anew, from the beginning of the list, and lets them enter.
  void reloadDataWithAnim();
  // Lets the cells enter at the next `reloadData`.
  void setIsFirstEnter(bool isFirstEnter) { _isFirstEnter = isFirstEnter; }
  void runShowAction(TableViewShowStyle style);

  // Returns the cell, or null if it isn't in sight.
  Node* cellAtIndex(int index) const;
  // Returns the index of the first cell in sight, or -1 if there is none.
  int getFirstIndex() const { return _shown.empty() ? -1 : _first; }
  size_t getCellCount() const { return _count; }
  void scrollToCell(int index, float seconds = 0);

  Node* getContainer() const { return getInnerContainer(); }
  Size getViewSize() const { return getContentSize(); }
  // Returns where the list stands. In a vertical table, y is 0 at the end of the list, and the view's height minus the
  // content's at the beginning. In a horizontal table, x is 0 at the beginning.
  Vec2 getContentOffset() const { return getInnerContainerPosition(); }
  void setContentOffset(Vec2 offset, float seconds = 0) { scrollToPosition(offset, seconds); }
  // Also finds the cells in sight by their index: `child("list.0.btn_claim")`.
  Node* getChildByName(std::string_view name) const override;

  bool turnWheel(Vec2 notches) override;

 protected:
  void onResized() override;
  bool followTouch(TouchEventType type, Vec2 worldPoint) override;

 private:
  bool isVertical() const { return _source.direction == ScrollDirection::kVertical; }
  float along(Size size) const { return isVertical() ? size.height : size.width; }
  float startOf(size_t index) const;
  float endOf(size_t index) const { return startOf(index + 1) - _source.gap; }
  void measure();
  void showCellsInSight();
  void showCell(int index, bool isAtFront);
  void hideCell(const Ref<Node>& cell);
  Ref<Node> createCell(const Ref<Node>& used, int index);
  void placeCell(Node& cell, int index) const;
  void endEntrance();
  void watchPull();

  TableSource _source;
  size_t _count = 0;
  // Where each cell begins, from the list's beginning; empty when all have one size.
  std::vector<float> _starts;
  float _cellLength = 0, _contentLength = 0;
  int _first = 0;
  std::deque<Ref<Node>> _shown;
  std::vector<Ref<Node>> _free;
  bool _isFirstEnter = false, _isEntering = false, _isLoading = false, _isPulled = false;
};
