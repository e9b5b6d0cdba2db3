#pragma once

#include "qel/base/view/ViewEvents.h"
#include "vosk/BaseViewMediator.h"

namespace dunmar {
class Task;
}

// Base of full screens. The scene calls the steps in this order; an override calls the base's first:
//
//   onRegister                  the view is on the stage: map buttons and listeners
//   adjustLayout(frame)
//   enterWithData(data)         what the opener sent
//   buildUIAssetsPreloadTask    the screen before stays in sight until the task is done
//   setupUIViewHierarchy(data)  fill the screen
//   didFinishLaunching          it is in sight
//   resumeWithData(data)        each time it is on top again, with the data of the dismissed screen or of the way home
//   onRemove, onDispose
class QelAreaViewMediator : public BaseViewMediator {
 public:
  // Also makes the picture named "bg" cover the window.
  void adjustLayout(const LayoutFrame& frame) override;
  // Returns the task that loads the screen's pictures, or null if there is nothing to wait for.
  virtual Ref<dunmar::Task> buildUIAssetsPreloadTask();
  virtual void setupUIViewHierarchy(const Value& /*data*/) {}
  virtual void didFinishLaunching(ViewTransitionType) {}
  virtual void resumeWithData(const Value& /*data*/) {}
  // Returns the music that plays while the screen is on top. With "", that of the screen below it goes on.
  virtual std::string getMusicId() const { return {}; }
  // Never called so far: a tap beside a view reaches popups only.
  virtual void onTouchMaskLayer() {}

  // Closes the screen and shows the one below it, which gets the data by `resumeWithData`.
  void dismiss(const Value& data = {});

 protected:
  static void coverWindow(Node* background);
};
