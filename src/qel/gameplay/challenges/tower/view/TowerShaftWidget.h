#pragma once

#include "qel/gameplay/challenges/tower/view/TowerFloorCellWidget.h"

class Image;
class ScrollView;

// The ten floors around the player, one above the other, before a wall and two layers of pipes that move more slowly
// than they. Tests find a floor as "main.floors.floor14".
class TowerShaftWidget : public BaseWidget {
 public:
  struct Options {
    Node* backdrop = nullptr;
    Callback<void()> onTapFloor, onTapOwnFigure;
  };
  TowerShaftWidget(Node* node, Options options) : BaseWidget(node), _options(std::move(options)) {}

  // To its node, which has taken another shape.
  void fit();
  // Anew, at the floor on which he stands.
  void createFloorView();
  // He has just gone up by one.
  void refreshFloorView();
  void updateCurrentFloor(Callback<void()> onEnd);
  // Null when it isn't among the ten.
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
  // Taps wait while he is on his way.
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
