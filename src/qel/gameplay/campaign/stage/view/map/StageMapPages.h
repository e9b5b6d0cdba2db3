#pragma once

#include "host/Device.h"
#include "qel/gameplay/campaign/stage/view/map/StageScreenPart.h"
#include "qel/gameplay/campaign/stage/view/page/StageMapPage.h"

class MapNews;
class PageView;

// A page for each open map of the shown stage, with the title and the arrows. Only the shown page and its neighbours
// are built, so a stage may have any number.
class StageMapPages : public StageScreenPart {
 public:
  using StageScreenPart::StageScreenPart;

  // All anew.
  void setupPageView();
  void removePages();
  // The screen's map has changed: its neighbours, title and arrows follow.
  void showMap();
  void updateShownPage();
  // To a map that has just opened; false when none has.
  bool jumpToNewMap();
  void turnLeft();
  void turnRight();
  // To an open map.
  void turnTo(int mapIndex, bool scrolls);
  // Whether the next map waits to be announced. The first two maps are left by hand.
  bool canGotoNextMap() const;

  PageView* getPageView() const { return _pageView; }
  StageMapPage& getShownPage() { return buildPage(getMapIndex()); }
  // Null while it isn't built.
  StageMapPage* findPage(int mapIndex) const;

  // Main maps sway as the device is tilted.
  void startMoveListening();

 protected:
  void userInject() override;
  void onDispose() override;

 private:
  int getPageCount() const { return static_cast<int>(_pages.size()); }
  void addMissingPages();
  StageMapPage& buildPage(int mapIndex);
  void buildNeighbour();
  void showStarEventPoints();
  void removePage(int mapIndex);
  void refreshTitleText();
  void setArrowVisible();
  bool hasRedPoint(int lastMapIndex, int firstMapIndex) const;
  void setupArrow(Node* arrow, int direction, Callback<bool()> isRed);
  void createMap3GuideEffect();
  void onMotion(float roll);

  Inject<MapNews> _mapNews{this};
  PageView* _pageView = nullptr;
  // By map, empty where the page isn't built.
  std::vector<Ref<StageMapPage>> _pages;
  Motion* _motion = nullptr;
  std::optional<float> _lastRoll;
  float _tilt = 0;
};
