#pragma once

#include <array>
#include <string>
#include <string_view>

#include "qel/base/scene/PopupStack.h"
#include "qel/base/scene/ViewStack.h"
#include "vosk/BaseViewMediator.h"
#include "vosk/PopupDelegate.h"

class WaitingManager;
struct ViewOptions;

// From below.
enum class SceneLayer { kAreas, kPopups, kTipToasts, kGuide, kGamePlayToasts, kTouchEffect };

// A scene of the game: full screens that lie on each other, popups over them, and the layers above.
// The one on the stage is known to all as `getInstance<BaseSceneMediator>("activeScene")`; its view name is
// the scene's name.
class BaseSceneMediator : public BaseViewMediator {
 public:
  BaseSceneMediator();

  void onRegister() override;
  void onRemove() override;
  // Opens the view that `viewName` in the scene's data names, with all of the data.
  void enterWithData(const Value& data) override;

  // Full screens.
  Node* getTopView() const { return _views.getTop(); }
  std::string_view getTopViewName() const;
  void pushView(const Ref<Node>& view, const Value& data);
  // In place of the top one.
  virtual void switchView(const Ref<Node>& view, const Value& data);
  // Goes back one view.
  void popView() { dismissView(getTopView(), {}); }
  virtual void dismissView(Node* view, const Value& data);

  // Popups: 0 is the first one opened, -1 the topmost; nothing when there is none.
  Node* getPopupViewAtIndex(int index) const { return _popups.getAt(index); }
  // False when none is open.
  bool closeTopPopupView();
  // From the top down; one that refuses stays.
  void closePopups();
  void showPopup(const Ref<Node>& view, const ViewOptions& options, const Value& data, const PopupDelegate& delegate);

  Mediator* getViewMediator(const Node* view) const { return getMediatorOfView(view); }
  // The layers' origin is the lower left of the window; that of the tip toasts is its middle.
  Node* getLayer(SceneLayer layer) const { return _layers[static_cast<size_t>(layer)].get(); }
  LayoutFrame getLayoutFrame() const;
  // A new view by its registered name. Throws for an unknown one.
  Ref<Node> makeView(std::string_view viewName) const;
  // Nothing loads and no popup is moving.
  bool isAtRest() const { return !_views.isPreloading() && !_popups.isMoving(); }

 protected:
  ViewStack& getViews() { return _views; }
  // The only screen left asks to be dismissed.
  virtual void onLastViewDismissed(const Value& /*data*/) {}
  // For a first screen without music of its own: what plays belongs to the scene before. "" leaves it as it is.
  virtual std::string_view getMusicId() const { return {}; }

 private:
  friend class ViewStack;
  void onPreloadingChanged();
  void onTopViewChanged(Node* view);
  void onClosePopup(const Event& event);

  std::array<Ref<Node>, 6> _layers;
  Inject<WaitingManager> _waitingManager{this};
  bool _isWaiting = false, _hasShownView = false;
  ViewStack _views{*this};
  PopupStack _popups{*this};
};
