#pragma once

#include "engine/Geometry.h"
#include "engine/nodes/Node.h"
#include "engine/widgets/ScrollViews.h"
#include "foundation/DisposableObject.h"
#include "qel/gameplay/contests/wof/model/map/WOFMap.h"
#include "qel/gameplay/contests/wof/model/map/WOFMapInf.h"
#include "qel/gameplay/contests/wof/view/map/WOFCamera.h"
#include "qel/gameplay/contests/wof/view/map/WOFLayerManager.h"
#include "qel/gameplay/contests/wof/view/map/WOFMapContext.h"
#include "qel/rules/wof/WOFCell.h"

// The map that the player drags. Cells and what stands on them have a view only near the screen, but the player's own
// land always has one.
class WOFMapWidget : public DisposableObject {
 public:
  WOFMapWidget(WOFMap& model, Size window);

  Node* getView() const { return _view.get(); }
  ScrollView* getScrollView() const { return _scrollView.get(); }
  const WOFMapContext& getWOFContext() const { return _context; }
  const WOFLayerManager& getLayers() const { return _layers; }
  void setMapDelegate(WOFMapDelegate delegate) { _context.delegate = std::move(delegate); }

  void setWindow(const Rect& window);
  // Moves the camera to a cell, or to a point between cells.
  void goToLogic(Vec2 logic);
  void goToLogic(WOFCell cell) { goToLogic(WOFToPoint(cell)); }
  // Updates cells, buildings, items and fog from the model and the camera.
  void refreshViews();
  void applyMapData();

 protected:
  void onDispose() override;

 private:
  template <class Layer, class... Args>
  Ref<Layer> addLayer(std::string_view name, Args&... args) {
    const auto layer = make<Layer>(args...);
    layer->setName(name);
    _scrollView->addChild(layer);
    return layer;
  }
  void onScrolled();

  Ref<Node> _view = make<Node>();
  Ref<ScrollView> _scrollView = make<ScrollView>();
  WOFMapContext _context;
  WOFCamera _camera;
  WOFLayerManager _layers;
  WOFCell _shownCenter, _askedCenter;
  // True from a drag on, until the camera is sent somewhere.
  bool _isMovedByHand = false;
};
