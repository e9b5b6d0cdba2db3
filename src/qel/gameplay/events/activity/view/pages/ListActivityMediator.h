#pragma once

#include <map>

#include "qel/gameplay/events/activity/view/pages/BaseActivityMediator.h"

class LuaTableView;

// Base of the pages that are one list: the event's head, then rows. It follows the event's changes. Tests find the
// first row as "main.page.main.list.table.1".
class ListActivityMediator : public BaseActivityMediator {
 public:
  static constexpr const char* kLayout = "asset/ui/activity/list_page.csb";
  void setupView(const Setup& setup) override;

 protected:
  virtual float getRowHeight() const = 0;
  virtual size_t getRowCount() const = 0;
  // The cell comes from `ActivityCellWidget::createWidgetNode`, and is used again.
  virtual void fillRow(Node* cell, size_t index) = 0;
  // Before each reload.
  virtual void readRows() {}
  virtual float getHeadHeight(float laidOut, float descHeight) const;
  // After a claim the list stays where it is, unless the rows change their order.
  virtual bool keepsOffsetAfterClaim() const { return true; }

  // The widget on a cell, made when the cell is first filled.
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
