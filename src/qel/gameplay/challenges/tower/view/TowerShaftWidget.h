#pragma once

#include "qel/gameplay/challenges/tower/view/TowerFloorCellWidget.h"

class Image;
class ScrollView;

// The ten floors among which the player is (1 to 10, 11 to 20 and so on), one above the other. Behind them a wall and
// two layers of pipes move more slowly than the floors. Tests find a floor as "main.floors.floor14".
class TowerShaftWidget : public BaseWidget {
 public:
  struct Options {
    Node* backdrop = nullptr;
    Callback<void()> onTapFloor, onTapOwnFigure;
  };
  TowerShaftWidget(Node* node, Options options) : BaseWidget(node), _options(std::move(options)) {}

  // Called when the node has changed its size.
  void fit();
  // Builds the floors anew, and shows the player's current one.
  void createFloorView();
  // Shows how the player's figure goes up by one floor.
  void refreshFloorView();
  void updateCurrentFloor(Callback<void()> onEnd);
  // Returns null if the current floor isn't among the ten.
  TowerFloorCellWidget* getCurrentFloor() const { return findFloor(getCurFloorIndex()); }

 protected:
  void userInject() override;

 private:
  struct BackLayer {
    Node* node;
    float startY, height;
  };
  void createBgAnim();
  void moveBgAnim();
  void showFloorsInSight();
  void moveScrollView(float seconds);
  int getCurFloorIndex() const;
  void placeFloor(Node* floor) const;
  TowerFloorCellWidget* findFloor(int index) const;
  // Returns an action for taps, which does nothing while the player's figure is on its way.
  Callback<void()> whenAtRest(Callback<void()> action);

  Inject<TowerSystem> _towerSystem{this};
  Options _options;
  ScrollView* _tableView = nullptr;
  Image* _wall = nullptr;
  std::vector<BackLayer> _layers;
  std::vector<TowerFloorCellWidget*> _floors;
  int _batchIndex = 0;
  bool _isMoving = false;
};
