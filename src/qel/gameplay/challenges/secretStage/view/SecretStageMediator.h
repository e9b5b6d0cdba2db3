#pragma once

#include "qel/base/view/QelAreaViewMediator.h"

class SecretStageSystem;
class ShopSystem;

// The screen of the secret stages: a map as a constellation, with the chosen point beside it. Its data is {`mapId`,
// `isBackEntrance`: true after a battle}.
class SecretStageMediator : public QelAreaViewMediator {
 public:
  void setupUIViewHierarchy(const Value& data) override;

 private:
  void bindButtons();
  void showMap(const Value& map);
  void showMapButtons();
  void showSky();
  void addLine(Vec2 from, Vec2 to, bool isLit);
  void showPoint();
  void showEnemies();
  void onClickMap(const Value& map);
  void onClickFight();
  void onClickTeam();

  Inject<SecretStageSystem> _secretStageSystem{this};
  Inject<ShopSystem> _shopSystem{this};
  Value _map;
  std::string _pointId;
};
