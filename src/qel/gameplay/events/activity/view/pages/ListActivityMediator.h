#pragma once

#include <map>

#include "qel/gameplay/events/activity/view/pages/BaseActivityMediator.h"

class LuaTableView;

// Base of the pages that consist of one list: the event's head, then rows. The list is updated when the event changes.
// Tests find the first row as "main.page.main.list.table.1".
class ListActivityMediator : public BaseActivityMediator {
 public:
  static constexpr const char* kLayout = "asset/ui/activity/list_page.csb";
  void setupView(const Setup& setup) override;

 protected:
  virtual float getRowHeight() const = 0;
  virtual size_t getRowCount() const = 0;
  // Fills a row. The cell was made by `ActivityCellWidget::createWidgetNode`, and may have held another row before.
  virtual void fillRow(Node* cell, size_t index) = 0;
  // Called before the list is filled or updated.
  virtual void readRows() {}
  virtual float getHeadHeight(float laidOut, float descHeight) const;
  // True if the list stays where it is after a claim. Lists whose rows change their order return false.
  virtual bool keepsOffsetAfterClaim() const { return true; }

  // Returns the widget on that cell, and makes it when the cell is first filled.
  template <class Widget>
  Widget* widgetOf(Node* cell) {
    Injectable*& widget = _cellWidgets[cell];
    if (!widget) widget = bindWidget<Widget>(cell, {_activity});
    return static_cast<Widget*>(widget);
  }
  Node* getHead() const { return _head.get(); }
  void reload();

 private:
  Ref<Node> provideCell(const Ref<Node>& used, int index);
  void onActionDone(const Event& event);

  LuaTableView* _table = nullptr;
  Ref<Node> _head;
  std::map<Node*, Injectable*> _cellWidgets;
};
