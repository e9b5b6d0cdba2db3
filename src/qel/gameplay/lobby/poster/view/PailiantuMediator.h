#pragma once

#include "engine/nodes/Image.h"
#include "qel/base/view/QelPopupViewMediator.h"

class PailiantuContext;
class PailiantuSystem;
enum class PailiantuStatus;

// Shows the posters one after the other. Posters whose picture can't be loaded are skipped. Opens with {`closeFunc`:
// called when the popup has closed, optional}.
class PailiantuMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
  void didFinishExitTransition(ViewTransitionType transition) override;
  // A tap beside the poster does nothing. Only the button leads to the next one.
  void onTouchMaskLayer() override {}

 protected:
  void onDispose() override;

 private:
  void showContext(PailiantuContext* poster);
  void onStatus(PailiantuStatus status);
  void refreshUI(const PailiantuContext& poster);
  void addCaption(const Value& caption);
  void addButton(const PailiantuContext& poster);
  // Shows the next poster. Returns false if there is none.
  bool nextUI();

  Inject<PailiantuSystem> _pailiantuSystem{this};
  Value::Function _closeFunc;
  Ref<Image> _picture;
};
