#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class LuaTableView;
class NewsSystem;

// The popup of the news: the titles at the left, the chosen text at the right.
class NewsMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void refresh();
  void fillTitle(Node* row, int index);
  void showPage(int index);

  Inject<NewsSystem> _newsSystem{this};
  LuaTableView* _titles = nullptr;
  int _page = 0;
};
