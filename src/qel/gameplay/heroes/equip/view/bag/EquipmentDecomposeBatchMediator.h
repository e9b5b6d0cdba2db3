#pragma once

#include <set>

#include "qel/base/view/QelPopupViewMediator.h"

class EquipSystem;
class IconGridWidget;

// A popup that decomposes the pieces that the player ticks. It lists all that no hero wears, the least valuable first.
class EquipmentDecomposeBatchMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void listPieces();
  void showTicks();
  void onClickPiece(const std::string& uid);
  // Ticks the pieces of the rarity, except those that only the player may choose (`LeastMissed` tells which). If that
  // adds no tick, takes the ticks of the rarity away.
  void tickAllOf(int rarity);
  void onClickDecompose();

  Inject<EquipSystem> _equipSystem{this};
  IconGridWidget* _grid = nullptr;
  // The listed pieces as icon data, each with its `uid`.
  Value _pieces;
  std::set<std::string> _ticked;
};
