#pragma once

#include "host/Device.h"
#include "qel/gameplay/campaign/stage/view/map/StageScreenPart.h"
#include "qel/gameplay/campaign/stage/view/page/StageMapPage.h"

class MapNews;
class PageView;
class StageBoxes;

// A page for each open map of the shown stage, with the title and the arrows. Only pages near the shown one are built,
// so a stage may have any number of maps.
class StageMapPages : public StageScreenPart {
 public:
  using StageScreenPart::StageScreenPart;

  // Makes the pages of the shown stage, in place of all others.
  void setupPageView();
  void removePages();
  // Called when the screen shows another map: builds its neighbours, and updates the title and the arrows.
  void showMap();
  void updateShownPage();
  // Turns to a map that has just opened. Returns false if there is none.
  bool jumpToNewMap();
  void turnLeft();
  void turnRight();
  // Turns to an open map, at once or by scrolling.
  void turnTo(int mapIndex, bool scrolls);
  // True if the next map has opened and wasn't celebrated yet. Always false on the first two main maps, which the
  // player has to leave by hand.
  bool canGotoNextMap() const;

  PageView* getPageView() const { return _pageView; }
  StageMapPage& getShownPage() { return buildPage(getMapIndex()); }
  // Returns null if the page isn't built.
  StageMapPage* findPage(int mapIndex) const;

  // Lets main maps sway when the device is tilted.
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
  void pointAtNeededBox();
  void onMotion(float roll);

  Inject<MapNews> _mapNews{this};
  Inject<StageBoxes> _boxes{this};
  PageView* _pageView = nullptr;
  // The pages by map, null where a page isn't built.
  std::vector<Ref<StageMapPage>> _pages;
  Motion* _motion = nullptr;
  std::optional<float> _lastRoll;
  float _tilt = 0;
};
