#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class RoleFigure;
class TowerFloor;
class TowerStage;
class TowerSystem;

// A floor of the tower: a ledge with its stairs, at the left for odd floors and at the right for even ones. An enemy,
// an orb or a chest waits on it, and the player's figure stands there while the floor is the current one.
class TowerFloorCellWidget : public BaseWidget {
 public:
  struct Options {
    // The floor's number in the current phase, from 1.
    int index = 1;
    Callback<void()> onTapFloor, onTapOwnFigure;
  };
  TowerFloorCellWidget(Node* node, Options options) : BaseWidget(node), _options(std::move(options)) {}

  // Shows everything as it is now, without motion.
  void setupView();
  // Shows in motion what has changed: the player's figure leaves the floor, arrives on it, or cheers on the top.
  void updateView(Callback<void()> onEnd);
  void updateMyRole();
  void refreshBoxStatus();

 protected:
  void userInject() override;

 private:
  enum class State { kAhead, kCurrent, kPassed };
  State getState() const;
  const TowerFloor& getFloor() const;
  bool isLeft() const { return _options.index % 2 == 1; }
  // Turns a place on a left ledge into the same place on this ledge.
  Vec2 onOwnSide(Vec2 point) const;

  void showThing();
  void showStars();
  void showHint();
  void talk();
  void walk(std::vector<Vec2> way, Callback<void()> onEnd);
  void leave(Callback<void()> onEnd);
  void arrive(Callback<void()> onEnd);

  Inject<TowerSystem> _towerSystem{this};
  Options _options;
  TowerStage* _stage = nullptr;
  RoleFigure* _ownFigure = nullptr;
};
