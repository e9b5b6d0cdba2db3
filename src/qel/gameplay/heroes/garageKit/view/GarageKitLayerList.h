#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class GarageKitHero;
class GarageKitLayer;
class GarageKitLayerAttrShowTipWidget;
class GarageKitSystem;

// A school's layers, shown as lit shelves: the figures, what the layer gives, and a button that tells of the next step
// while it is held.
class GarageKitLayerList : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;
  // Builds all layers anew. The list stays where the player has scrolled it.
  void refresh(const std::string& schoolId);

 private:
  void showLayer(Node* cell, const GarageKitLayer& layer);
  void addFigure(Node* row, const GarageKitLayer& layer, const GarageKitHero& figure);
  void showAttributes(Node* place, const GarageKitLayer& layer);
  void onTouchInfo(Node* button, TouchEventType type, const GarageKitLayer& layer);

  Inject<GarageKitSystem> _garageKitSystem{this};
  std::string _schoolId;
  // The tip for all layers; null until the player first presses a button. It doesn't lie in the list, which would cut
  // it off.
  GarageKitLayerAttrShowTipWidget* _tip = nullptr;
};
