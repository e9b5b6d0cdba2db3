#pragma once

#include <deque>
#include <vector>

#include "engine/widgets/ScrollViews.h"

// How cells enter: from below or from the right by their own size, with a rebound from the side, by
// fading in, or not at all.
enum class TableViewShowStyle { kNormal, kFadeIn, kOffHeightCell, kOffWidthCell, kReboundXCell };
// Which cell enters first.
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
  // A used cell still shows what it showed last.
  Callback<void(Node* cell, int index)> fillCell;
  // For cells of different heights (widths in a horizontal table); without it the template's size counts.
  Callback<Size(int index)> cellSizeFunc;
  // For cells of different kinds, in place of template and `fillCell`: fills the cell that comes back into
  // use, or gives another one. Nothing comes in when none is free.
  Callback<Ref<Node>(const Ref<Node>& used, int index)> cellAtIndexFunc;
  // After every move.
  Callback<void()> didScroll;
  // The player pulls the list 35 points past its end: the next page is wanted. Once a pull.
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
  // On a node of the layout, as large as it.
  static LuaTableView* placeOn(Node* place, TableSource source);

  // Makes the cells anew, from the beginning of the list or from where it stands.
  void reloadData(bool keepsOffset = false);
  // The same with the entrance.
  void reloadDataWithAnim();
  // The next `reloadData` brings the entrance too.
  void setIsFirstEnter(bool isFirstEnter) { _isFirstEnter = isFirstEnter; }
  void runShowAction(TableViewShowStyle style);

  // The cell on show, or nothing.
  Node* cellAtIndex(int index) const;
  // The first cell on show; -1 when there is none.
  int getFirstIndex() const { return _shown.empty() ? -1 : _first; }
  size_t getCellCount() const { return _count; }
  void scrollToCell(int index, float seconds = 0);

  Node* getContainer() const { return getInnerContainer(); }
  Size getViewSize() const { return getContentSize(); }
  // Vertical: 0 at the end of the list, view height less content height at its beginning. Horizontal: 0 at
  // the beginning.
  Vec2 getContentOffset() const { return getInnerContainerPosition(); }
  void setContentOffset(Vec2 offset, float seconds = 0) { scrollToPosition(offset, seconds); }
  // Cells on show are also found by their number: `child("list.0.btn_claim")`.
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
