#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class RoleFigure;
class TowerFloor;
class TowerStage;
class TowerSystem;

// A ledge with its stairs, at the left for odd floors and at the right for even ones. On it wait an enemy, an orb or a
// chest, and the player's figure while he stands there.
class TowerFloorCellWidget : public BaseWidget {
 public:
  struct Options {
    // In the current phase, from 1.
    int index = 1;
    Callback<void()> onTapFloor, onTapOwnFigure;
  };
  TowerFloorCellWidget(Node* node, Options options) : BaseWidget(node), _options(std::move(options)) {}

  // As things stand, at once.
  void setupView();
  // What has changed, in motion: he leaves it, he arrives, or he cheers on the top.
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
  // A place of the left ledge, on this one.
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
