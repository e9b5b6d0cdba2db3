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

// The layers of a scene, from the lowest to the highest.
enum class SceneLayer { kAreas, kPopups, kTipToasts, kGuide, kGamePlayToasts, kTouchEffect };

// A scene of the game: a stack of full screens, popups over them, and layers for toasts, guides and touch effects.
// `getInstance<BaseSceneMediator>("activeScene")` returns the scene on the stage; the name of its view is the scene's
// name.
class BaseSceneMediator : public BaseViewMediator {
 public:
  BaseSceneMediator();

  void onRegister() override;
  void onRemove() override;
  // Opens the view that `data` names as `viewName`, if any, and passes all of the data on to it.
  void enterWithData(const Value& data) override;

  // Full screens: the top one is in sight, the others wait below it.
  Node* getTopView() const { return _views.getTop(); }
  std::string_view getTopViewName() const;
  void pushView(const Ref<Node>& view, const Value& data);
  // Shows the view in place of the top one.
  virtual void switchView(const Ref<Node>& view, const Value& data);
  // Dismisses the top view, so that the one below it comes back. The last view stays.
  void popView() { dismissView(getTopView(), {}); }
  virtual void dismissView(Node* view, const Value& data);

  // Returns an open popup: 0 is the one opened first, -1 the topmost one. Returns null if there is none.
  Node* getPopupViewAtIndex(int index) const { return _popups.getAt(index); }
  // Returns false if no popup is open.
  bool closeTopPopupView();
  // Closes the popups from the top down. Alerts that must be answered stay open, and so do popups that refuse to close.
  void closePopups();
  void showPopup(const Ref<Node>& view, const ViewOptions& options, const Value& data, const PopupDelegate& delegate);

  Mediator* getViewMediator(const Node* view) const { return getMediatorOfView(view); }
  // Returns a layer. Its origin is the lower left corner of the window; only that of the tip toasts is the middle.
  Node* getLayer(SceneLayer layer) const { return _layers[static_cast<size_t>(layer)].get(); }
  // Returns the window, with the margins that the device's cut-outs or the player's setting keep free.
  LayoutFrame getLayoutFrame() const;
  // Returns a new view by its registered name. Throws if no module brings it.
  Ref<Node> makeView(std::string_view viewName) const;
  // True if no screen is loading and no popup is opening or closing.
  bool isAtRest() const { return !_views.isPreloading() && !_popups.isMoving(); }

 protected:
  ViewStack& getViews() { return _views; }
  // Called when the only screen left is to be dismissed. The screen stays until the scene changes.
  virtual void onLastViewDismissed(const Value& /*data*/) {}
  // Returns the music for a first screen that has none of its own, since what still plays belongs to the scene before.
  // With "" the old music goes on.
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
