#pragma once

#include <map>

#include "qel/base/view/QelPopupViewMediator.h"

class FriendModel;
class FriendSystem;
class LuaTableView;
class TabController;

// The friends' popup: one of five tab views, with the list of friends at its left, which the tab "recent" replaces by
// its own list. Takes {`tabType`, `selectFriendIndex`, `placeholderText`}.
class FriendMainMediator : public QelPopupViewMediator {
 public:
  void onRegister() override;
  void enterWithData(const Value& data) override;
  void onRemove() override;

  // The tab views call most of the following methods. An `index` is a place in the tab's loaded list, counting from 1.
  void setFriendListVisible(bool isVisible);
  // Shows the number of friends or, without `showsCount`, the text with that key.
  void changeTitleName(std::string_view titleKey, bool showsCount);
  void changeNilTextVisible(bool isVisible);
  void changeTabView(int tab);
  void setSelectFriendIndex(int tab, int index);
  // Highlights the row of that friend only; with an empty rid, none.
  void markFriend(const std::string& rid);

 private:
  void buildTabs();
  void onTab(int tab);
  void showTab();
  void onApplyRefresh();
  void showFriendCount();
  void fillFriend(Node* row, int index);
  void onTouchFriend(const std::string& rid);
  void refresh();
  void requestNextPage();

  Inject<FriendSystem> _friendSystem{this};
  FriendModel* _model = nullptr;
  TabController* _tabs = nullptr;
  LuaTableView* _table = nullptr;
  int _tab = 0, _selectedIndex = -1;
  std::map<int, int> _remembered;
  std::map<int, std::string> _chosenRids;
  std::string _placeholderText, _markedRid;
  bool _hasJumped = false, _isFirstPage = true;
};
