/*
 * Shows a view's name and its opening data as JSON, with a close button that leaves in the way
 * that suits how the view was opened.
 */
#include "qel/base/view/StandInMediator.h"

#include "engine/nodes/Text.h"
#include "foundation/Json.h"
#include "qel/base/scene/BaseSceneMediator.h"

void StandInMediator::onRegister() {
  QelPopupViewMediator::onRegister();
  static constexpr ButtonHandler<StandInMediator> kBtnHandlers[] = {
      {"main.btn_close", &StandInMediator::onClickClose},
  };
  mapButtonHandlers(kBtnHandlers);
  setText("main.txt_title", getViewName());
}

void StandInMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  setText("main.txt_data", data.isNothing() ? "" : writeJson(data));
  child("bg")->setVisible(isFullScreen());
}

// As a popup, the view isn't the scene's top view. This decides whether "bg" is shown and whether
// the scene dismisses the view or it closes itself.
bool StandInMediator::isFullScreen() const {
  BaseSceneMediator* scene = getCurrentSceneMediator();
  return scene && scene->getTopView() == getView();
}

void StandInMediator::onClickClose() {
  if (isFullScreen())
    getCurrentSceneMediator()->dismissView(getView(), {});
  else
    close();
}
