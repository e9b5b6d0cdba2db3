#pragma once

#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/heroes/garageKit/controller/GarageKitSystem.h"

class ButtonWidget;
class DevelopSystem;

// A popup that activates a figure or gives it stars. Opened with {`schoolId`, `layerId`, `garageKitId`}. It stays open
// for the next star.
class GarageKitFigureMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void refresh();
  void onClickRaise();
  void onRisen();

  Inject<BagSystem> _bagSystem{this};
  Inject<DevelopSystem> _developSystem{this};
  Inject<GarageKitSystem> _garageKitSystem{this};
  GarageKitSystem::Place _place;
  const GarageKitHero* _figure = nullptr;
  ButtonWidget* _button = nullptr;
};
