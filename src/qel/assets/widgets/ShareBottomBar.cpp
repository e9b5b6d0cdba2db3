#include "qel/assets/widgets/ShareBottomBar.h"

#include "engine/files/Files.h"
#include "engine/stage/Stage.h"
#include "foundation/Format.h"
#include "foundation/TimeUtil.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/base/server/ServerClock.h"
#include "qel/base/text/Strings.h"
#include "qel/utils/toast/ToastEvent.h"
#include "vosk/BaseViewMediator.h"
#include "vosk/Injector.h"

ShareBottomBar::ShareBottomBar(Node* node, const Options&) : BaseWidget(node) {
  GameStyle::dressWithLayout(node, "asset/ui/common/share_bar");
}

void ShareBottomBar::userInject() {
  bindWidget<TwoLevelMainButton>("btn_save",
                                 {.text = Strings::get("Share_Save"), .onClick = bind(&ShareBottomBar::onClickSave)});
}

void ShareBottomBar::adjustLayout(const LayoutFrame& frame) {
  GameStyle::resizeWithParts(getView(), {frame.width, getView()->getHeight()});
}

void ShareBottomBar::onClickSave() {
  std::string name =
      StringFormat("pictures/{}.png", TimeUtil::localDate("%Y-%m-%d_%H%M%S", ServerClock::nowMs() / 1000));
  std::string place = Files::makeFolder("pictures") ? Files::placeToWrite(name) : "";
  // The picture shows the screen without this bar, the tap's ring and toasts.
  const auto scene = getInjector()->getInstance<BaseSceneMediator>("activeScene");
  const auto showOthers = [this, &scene](bool isShown) {
    setVisible(isShown);
    for (const SceneLayer layer : {SceneLayer::kTipToasts, SceneLayer::kGamePlayToasts, SceneLayer::kTouchEffect})
      scene->getLayer(layer)->setVisible(isShown);
  };
  showOthers(false);
  bool isSaved = !place.empty() && Stage::saveScreenshot(place);
  showOthers(true);
  if (!isSaved) return void(dispatch(ShowTipEvent(Strings::get("Share_NotSaved"))));
  dispatch(ShowTipEvent(Strings::get("Share_Saved", {{"file", place}})));
  dispatch(Event(EVT_PICTURE_SHARED, _data));
}
