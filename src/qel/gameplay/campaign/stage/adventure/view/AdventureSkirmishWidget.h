#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class AdventureStage;
class AdventureSystem;
class RoleFigure;

// The hero who beats enemy after enemy on the adventure's road, while each tap adds a blow. It is all for show.
class AdventureSkirmishWidget : public BaseWidget {
 public:
  struct Options {
    // The node to which the coins of a beaten enemy fly.
    Node* box = nullptr;
  };
  AdventureSkirmishWidget(Node* node, const Options& options) : BaseWidget(node), _box(options.box) {}

  void restart();
  void pause();

 protected:
  void userInject() override;

 private:
  AdventureStage& getAdventure() const;
  RoleFigure* placeFigure(std::string_view path, const std::string& modelId);
  void bringEnemy();
  void strike(bool isAuto);
  void landBlow(bool isAuto);
  void dropCoins();

  Inject<AdventureSystem> _adventureSystem{this};
  Node* _box;
  RoleFigure* _hero = nullptr;
  RoleFigure* _enemy = nullptr;
  bool _isEnemyInReach = false;
};
