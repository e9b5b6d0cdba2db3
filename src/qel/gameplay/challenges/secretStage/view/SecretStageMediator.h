#pragma once

#include "qel/base/view/QelAreaViewMediator.h"

class SecretStageSystem;
class ShopSystem;

// A map as a constellation, and the chosen star beside it. {`mapId`, `isBackEntrance`}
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
