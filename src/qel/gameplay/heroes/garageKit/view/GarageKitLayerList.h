#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class GarageKitHero;
class GarageKitLayer;
class GarageKitLayerAttrShowTipWidget;
class GarageKitSystem;

// A school's layers as lit shelves: the figures, what the layer gives, and a button that is held for the next step.
class GarageKitLayerList : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;
  // All anew; it stays scrolled where it is.
  void refresh(const std::string& schoolId);

 private:
  void showLayer(Node* cell, const GarageKitLayer& layer);
  void addFigure(Node* row, const GarageKitLayer& layer, const GarageKitHero& figure);
  void showAttributes(Node* place, const GarageKitLayer& layer);
  void onTouchInfo(Node* button, TouchEventType type, const GarageKitLayer& layer);

  Inject<GarageKitSystem> _garageKitSystem{this};
  std::string _schoolId;
  // One for all layers, made at the first press. It lies over the list, which would cut it off.
  GarageKitLayerAttrShowTipWidget* _tip = nullptr;
};
