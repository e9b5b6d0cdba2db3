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
  // Ticks all pieces of the rarity that may be chosen for the player (`LeastMissed`). If they have their ticks already,
  // takes the ticks of that rarity away.
  void tickAllOf(int rarity);
  void onClickDecompose();

  Inject<EquipSystem> _equipSystem{this};
  IconGridWidget* _grid = nullptr;
  // The listed pieces as icon data, each with its `uid`.
  Value _pieces;
  std::set<std::string> _ticked;
};
