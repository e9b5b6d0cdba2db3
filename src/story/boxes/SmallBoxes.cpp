/*
 * Builds a skip button, a sliding notice of a call and a banner with rewards. A script's verb
 * "show" reaches the notice and the banner through node actions. The notice lets the script go on
 * at once, while the banner keeps it waiting until hide() runs the stored callback. Both hide()
 * methods take their callback out before they call it, so a second hide() doesn't report the same
 * end again.
 */
#include "story/boxes/SmallBoxes.h"

#include "engine/nodes/Actions.h"
#include "engine/stage/Stage.h"
#include "engine/widgets/Layouts.h"
#include "qel/assets/icons/IconGroupWidget.h"
#include "qel/assets/style/Motion.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/utils/qelAudio.h"
#include "story/boxes/StoryTexts.h"
#include "story/steps/ScriptContext.h"

namespace story {
namespace {

// Distances from the window's upper right corner. The skip button keeps clear of the bubbles over people's heads.
constexpr Vec2 kSkipPlace{-58, -20}, kTipPlace{-190, -130};
constexpr float kTipSlide = 380, kTipSlideSeconds = 0.25f, kTipSeconds = 3;

// The window's height is the y of its upper edge, so negative offsets lead left and down. In a
// window of 1136 x 640 without insets, kSkipPlace gives (1078, 620).
Vec2 fromUpperRight(Vec2 offset) {
  const Size window = Stage::getWindowSize();
  return Vec2{window.width - Stage::getSafeInsets().right, window.height} + offset;
}

class PhoneTipsShow : public NodeAction<PhoneTipsNode> {
  Outcome perform(PhoneTipsNode& tips, const Value& args) override {
    tips.show(getContext().withTexts(args));
    return kDone;
  }
};

class RewardShow : public NodeAction<RewardNode> {
  Outcome perform(RewardNode& banner, const Value& args) override {
    const Value& rewards = ConfigReader::getDataByNameIdAndKey("Reward", args["reward"].text(), "Content");
    // Without items there would be no banner to tap, so the step ends here instead of waiting.
    if (rewards.empty()) return kDone;
    banner.show(rewards, whenDone());
    return kLater;
  }
  void cancel(RewardNode& banner) override { banner.hide(); }
};

}  // namespace

Ref<Node> SkipButtonNode::createRenderNode(const Value&) {
  Ref<Node> view = Layouts::load("asset/ui/story/skip");
  GameStyle::setBtnClickEffect(view->child("btn_skip"), whileAlive([this](Node*, TouchEventType) { onSkip(); }));
  return view;
}

void SkipButtonNode::refreshLayout() {
  // Reads the window's size anew at each call, so the same function serves for the first placing
  // and for later changes of shape.
  const auto place = [button = getRenderNode()] { button->setPosition(fromUpperRight(kSkipPlace)); };
  place();
  Stage::followShape(*getRenderNode(), place);
}

Ref<Node> PhoneTipsNode::createRenderNode(const Value&) { return Layouts::load("asset/ui/story/phone_tip"); }

ActionDefinition PhoneTipsNode::getActionDefinition(std::string_view verb) const {
  return verb == "show" ? ACTION<PhoneTipsShow>() : StageNode::getActionDefinition(verb);
}

void PhoneTipsNode::show(const Value& args) {
  Node* card = getRenderNode();
  showHead(*card->child("main.role_icon"), args["modelId"].text());
  StoryTexts(args).fill(*card->child<RichText>("main.content_text"), args["text"].text(), kPhoneTipBox);
  const Vec2 place = fromUpperRight(kTipPlace), outside = place + Vec2{kTipSlide, 0};
  // An earlier notice may still be moving. Its sequence would go on to shift the new card and hide
  // it too early.
  card->stopAllActions();
  card->setPosition(outside);
  card->setVisible(true);
  // The 3 seconds include both slides, so the card stands still for 3 - 2 * 0.25 = 2.5 seconds.
  // The last action calls hide(), which also runs `onGone`.
  card->runAction(act::sequence({act::easeBackOut(act::moveTo(kTipSlideSeconds, place)),
                                 act::delay(kTipSeconds - 2 * kTipSlideSeconds), act::moveTo(kTipSlideSeconds, outside),
                                 act::call(bind(&PhoneTipsNode::hide))}));
}

void PhoneTipsNode::hide() {
  getRenderNode()->stopAllActions();
  StageNode::hide();
  std::exchange(onGone, {})();
}

Ref<Node> RewardNode::createRenderNode(const Value&) {
  Ref<Node> view = loadBox("reward");
  onTap(*view->child("touch_layer"), bind(&RewardNode::hide));
  return view;
}

ActionDefinition RewardNode::getActionDefinition(std::string_view verb) const {
  return verb == "show" ? ACTION<RewardShow>() : StageNode::getActionDefinition(verb);
}

void RewardNode::show(const Value& rewards, Callback<void()> onEnd) {
  const auto icons = make<IconGroupWidget>();
  icons->refresh(rewards, IconGroupWidget::Style{.seqTime = 0.3f});
  icons->setAnchorPoint({0.5f, 0.5f});
  Node* place = getRenderNode()->child("main.icons");
  place->removeAllChildren();
  place->addChild(icons);
  getRenderNode()->setVisible(true);
  qelAudio::play("Se_Alert_Congratulate");
  // If an earlier banner still waits for its tap, its callback runs now, so that its step doesn't
  // wait forever. The new callback is stored before that.
  std::exchange(_onEnd, std::move(onEnd))();
}

void RewardNode::hide() {
  StageNode::hide();
  std::exchange(_onEnd, {})();
}

}  // namespace story
