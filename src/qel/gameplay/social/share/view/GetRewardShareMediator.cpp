/*
 * Plays the reward animation and puts the popup's own panel and buttons into it. `enterWithData`
 * binds the buttons first, because `playReward` moves them into slots of the clip. They can't be
 * touched until the clip reaches frame 30; OK then closes the popup.
 */
#include "qel/gameplay/social/share/view/GetRewardShareMediator.h"

#include "engine/anim/Clip.h"
#include "engine/nodes/Image.h"
#include "engine/nodes/Text.h"
#include "engine/widgets/Widgets.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/AlertResponse.h"
#include "qel/utils/Guide.h"
#include "qel/utils/qelAudio.h"
#include "qel/utils/toast/ToastEvent.h"

namespace {

constexpr float kButtonWidth = 163;
constexpr int kSoundFrame = 5, kStandingFrame = 30;

}  // namespace

void GetRewardShareMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  _ok = bindWidget<OneLevelMainButton>(
      "main.btn_ok", {.text = Strings::get("Common_OK"), .onClick = bind(&GetRewardShareMediator::onClickOk)});
  _share = bindWidget<OneLevelViceButton>("main.btn_share", {.text = Strings::get("SignIn_Share"), .onClick = [this] {
                                                               dispatch(ShowTipEvent(Strings::get("Item_PleaseWait")));
                                                             }});
  playReward(data["amount"]);
}

void GetRewardShareMediator::playReward(const Value& amount) {
  Node* main = child("main");
  // The `Ref` keeps the panel alive while it moves from the layout into the clip.
  Ref<Node> panel(child("main.iconpanel"));
  panel->child("icon")->addChild(IconFactory::createSimplePic("IR_Diamond", 72));

  Ref<Clip> clip = Clip::create("gxhd_gongxihuode");
  clip->setPosition(main->getWidth() / 2, main->getHeight() / 2 + 25);
  main->addChild(clip);
  clip->putInSlot("bg", make<Image>("asset/ui/bg/diban_gongxihuodeimage.png"));
  clip->putInSlot("bg", panel);
  panel->setPosition(panel->getPosition() - Vec2{0, 30});
  placeButton(clip.get(), _ok, 150);
  placeButton(clip.get(), _share, -140);

  // The amount is copied into the callback, since it is written at frame 5, after `enterWithData`
  // has returned. The sound starts with it.
  clip->addFrameCallback(kSoundFrame, [label = panel->child<Text>("get_num"), amount] {
    qelAudio::play("Se_Alert_New_Reward");
    label->setString(amount.asText());
  });
  clip->addFrameCallback(kStandingFrame, whileAlive([this] {
                           _ok->getButton()->setTouchEnabled(true);
                           _share->getButton()->setTouchEnabled(true);
                         }));
  // Takes a plain pointer, because a `Ref` held by the clip's own callback would keep the clip
  // alive for good.
  clip->addEndCallback([clip = clip.get()] { clip->stop(); });
  clip->playFrom(1);
}

void GetRewardShareMediator::placeButton(Clip* clip, ButtonWidget* button, float x) {
  Ref<Node> node(button->getView());
  button->setContentWidth(kButtonWidth);
  // Undone by the callback at frame 30.
  button->getButton()->setTouchEnabled(false);
  clip->putInSlot("wupin", node);
  // `x` is added to the node's own position, which sets the two buttons apart: 150 to one side for
  // OK, 140 to the other for sharing.
  node->setPosition(node->getPosition() + Vec2{x, 0});
  node->setVisible(true);
}

void GetRewardShareMediator::onClickOk() {
  qelAudio::play("Se_Click_Common_1");
  close(Value::map({{"response", AlertResponse::kOK}}));
}

void GetRewardShareMediator::onDispose() {
  // Sent here rather than in `onClickOk`, so it goes out however the popup is closed.
  dispatch(Event(EVT_GUIDE_CHECK));
  QelPopupViewMediator::onDispose();
}
