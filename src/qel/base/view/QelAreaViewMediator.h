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
//   resumeWithData(data)        each time the screen above it was dismissed, with that screen's data
//   onRemove, onDispose
class QelAreaViewMediator : public BaseViewMediator {
 public:
  // The picture named "bg" reaches every edge of the window.
  void adjustLayout(const LayoutFrame& frame) override;
  // Nothing: no waiting.
  virtual Ref<dunmar::Task> buildUIAssetsPreloadTask();
  virtual void setupUIViewHierarchy(const Value& /*data*/) {}
  virtual void didFinishLaunching(ViewTransitionType) {}
  virtual void resumeWithData(const Value& /*data*/) {}
  // Played while the screen is on top; "" leaves the music as it is.
  virtual std::string getMusicId() const { return {}; }
  // For screens that are also shown over a mask.
  virtual void onTouchMaskLayer() {}

  // Leaves the screen and shows the one beneath, which gets the data.
  void dismiss(const Value& data = {});

 protected:
  static void coverWindow(Node* background);
};
