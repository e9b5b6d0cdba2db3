#pragma once

#include <string>
#include <vector>

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/assets/widgets/TabController.h"

class Clip;
class ScrollView;
class Text;

enum class TabBtnStyle { kDefault = 1, kShort, kPopup };

struct TabBtnData {
  std::string tabText;
  bool lock = false;
  // Return true if the tab shows its red point, or its "new" mark.
  Callback<bool()> redPointFunc, newPointFunc;
  // The picture that replaces the usual red dot.
  std::string redPointPic;
};

struct TabBarData {
  std::vector<TabBtnData> btnDatas;
  // Called at every touch on a tab, and for each `selectTabByTag`. `onTab(...)` is enough for most screens.
  TabHandler onClickTab;
};

struct TabBarStyle {
  bool hideBg = false;
  // True if the marks are also shown on the selected tab.
  bool ignoreRedSelectState = false, ignoreNewSelectState = false;
  std::string soundId = "Se_Click_Common_Tab";
};

// The column of tabs along the left edge of a screen, with a highlight that moves to the selected one.
//
//   _tabs = bindWidget<TabBtnWidget>("tab_node");
//   _tabs->initTabBtn({.btnDatas = {{.tabText = "Day"}, {.tabText = "Week", .lock = true}},
//                      .onClickTab = onTab([this](int tab) { showPage(tab); })});
//   _tabs->selectTabByTag(1);
class TabBtnWidget : public BaseWidget {
 public:
  struct Options {
    TabBtnStyle tabStyle = TabBtnStyle::kDefault;
  };
  TabBtnWidget(Node* node, const Options& options);
  ~TabBtnWidget() override;
  static Ref<Node> createWidgetNode();

  void initTabBtn(TabBarData data, TabBarStyle style = {});
  // Takes over the locks of `data`, but nothing else, and refreshes all marks.
  void refreshView(const TabBarData& data);
  void selectTabByTag(int tab) { _tabController->selectTabByTag(tab); }
  // Selects the tab without calling `onClickTab`.
  void refreshSelectBtn(int tab);
  int getSelectedTab() const { return _curIndex; }

  void refreshAllRedPoint();
  void refreshAllNewPoint();
  void refreshAllLock();
  // Plays the opening of a tab's lock.
  void runUnLockAnim(int tab);
  // Scrolls the list towards the tab.
  void scrollTabPanel(int tab);

  ScrollView* getScrollView() const { return _scrollView; }
  Node* getMainView() const { return getView(); }
  std::vector<Node*> getTabBtns() const;
  void setTitleBGVisible(bool visible);

 private:
  struct Tab {
    Node* button;
    TabBtnData data;
    Node *dark, *redPoint, *newPoint;
    Clip* lock;
  };
  float chooseStep(float count) const;
  void buildTab(int number);
  void placeTab(int number);
  void bringRailIn();
  void addMarks(Tab& tab);
  TabAnswer onButtonTab(Node* button, TouchEventType type, int number);
  void switchTo(int number);
  void moveHighlight(Tab& tab);
  void showSelected();
  void giveTouchBack();
  Tab& tab(int number) { return _tabs[static_cast<size_t>(number - 1)]; }

  TabBtnStyle _tabStyle;
  ScrollView* _scrollView;
  Node *_tabClone, *_rail;
  Ref<Clip> _tabAnim;
  Text* _animText = nullptr;
  TabBarStyle _style;
  TabHandler _onClickTab;
  std::vector<Tab> _tabs;
  TabController* _tabController = nullptr;
  int _curIndex = 0;
  float _step = 0, _scrollOffSetY = 0;
};

// The column of tabs inside a popup.
class PopTabBtnWidget : public TabBtnWidget {
 public:
  PopTabBtnWidget(Node* node, const Options&) : TabBtnWidget(node, {TabBtnStyle::kPopup}) {}
};
