#pragma once

#include "engine/nodes/Image.h"
#include "qel/base/view/QelPopupViewMediator.h"

class PailiantuContext;
class PailiantuSystem;
enum class PailiantuStatus;

// One poster after the other: {`closeFunc`}. Those whose picture doesn't come are passed over.
class PailiantuMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
  void didFinishExitTransition(ViewTransitionType transition) override;
  // Only the button leads on.
  void onTouchMaskLayer() override {}

 protected:
  void onDispose() override;

 private:
  void showContext(PailiantuContext* poster);
  void onStatus(PailiantuStatus status);
  void refreshUI(const PailiantuContext& poster);
  void addCaption(const Value& caption);
  void addButton(const PailiantuContext& poster);
  // Gives whether there was one.
  bool nextUI();

  Inject<PailiantuSystem> _pailiantuSystem{this};
  Value::Function _closeFunc;
  Ref<Image> _picture;
};
