/*
 * Fills two gallery pages with feedback for the player: marks and numbers that replay by
 * themselves, and toasts and waiting overlays that mostly wait for a tap. In showMarks the helpers
 * put a label into a place on the page and then run a loop on that place, which restarts the
 * label's own animation. In showToasts two tips are built at once, while the buttons either
 * dispatch an event through the page or ask its injector for the waiting view. Their callbacks
 * hold the page by reference, so the page has to outlive the buttons.
 */
#include "dev/gallery/Gallery.h"
#include "engine/nodes/Image.h"
#include "engine/nodes/Text.h"
#include "qel/assets/actions/ActionLibrary.h"
#include "qel/assets/style/Motion.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/assets/widgets/CombatChangeWidget.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/assets/widgets/TextFloatWidget.h"
#include "qel/utils/WaitingView.h"
#include "qel/utils/toast/ToastEvent.h"
#include "vosk/Injector.h"

namespace {

// The name goes on the place and not on the button's text, so the node can be looked up by a name
// that stays the same when the text changes.
void putAction(Gallery& page, std::string_view name, std::string_view text, Callback<void()> onClick) {
  Node* place = page.makePlace({200, 62});
  place->setName(name);
  page.bindWidget<TwoLevelViceButton>(place, {.text = std::string(text), .onClick = std::move(onClick)});
}

// Calls `play` now and every 2.5 seconds, for as long as the node exists.
void keepPlaying(Node* node, Callback<void()> play) {
  node->runAction(act::repeatForever(act::sequence({act::call(std::move(play)), act::delay(2.5f)})));
}

// Returns a plain pointer: the label lives on as a child of its place, so it may be used only
// while that place exists. The position (100, 25) is the middle of the 200 by 50 place.
Text* putNumber(Gallery& page, std::string_view caption) {
  auto number = make<Text>("10", 36);
  number->setFont("primary");
  number->setPosition(100, 25);
  page.makePlace({200, 50}, caption)->addChild(number);
  return number.get();
}

void showGamePlayToast(Gallery& page) {
  auto panel = make<Image>("asset/ui/common/bg_tip.png");
  panel->setContentSize({420, 80});
  auto text = make<Text>("Task done: win three battles", 24);
  text->setPosition(210, 40);
  panel->addChild(text);
  // The reference to the new widget is a temporary that lasts until this statement ends, so the
  // widget exists for the whole dispatch.
  page.dispatch(GamePlayToastEvent(make<BaseWidget>(panel.get()).get()));
}

// The callback keeps a plain pointer to the view, so the injector has to hold on to the instance
// after this function returns. The same hide serves as the touch handler, which is how a second
// tap ends the overlay.
void showWaiting(Gallery& page, WaitingStyle style) {
  WaitingView* waiting = page.getInjector()->getInstance<WaitingView>().get();
  auto hide = [waiting] { waiting->hide(); };
  waiting->show(style, WaitingData{.onTouch = hide, .tip = "Connecting to the server..."});
}

}  // namespace

void showMarks(Gallery& page) {
  page.beginRow("Red points");
  page.put(RedPoint::createDefaultNode());
  // The counts have one, two and three digits, to show how the mark copes with each width.
  for (int count : {3, 42, 100})
    NumberRedPoint::addTo(page.makePlace({40, 32}), [count] { return count; })->posite(20, 16);

  page.beginRow("Number rolls");
  Text* single = putNumber(page, "ScrollNumberAction");
  // The loop runs on the parent and the roll on the label, so the two actions belong to different
  // nodes. The label is a child of the node that runs the loop, which keeps the captured pointer
  // valid.
  keepPlaying(single->getParent(), [single] { single->runAction(ScrollNumberAction({single, 10, 15})); });
  Text* column = putNumber(page, "SimpleScrollNumberAction");
  keepPlaying(column->getParent(), [column] { column->runAction(SimpleScrollNumberAction({column, 15, 10})); });
  Text* counting = putNumber(page, "NumScrollAction");
  keepPlaying(counting->getParent(), [counting] { counting->runAction(NumScrollAction({counting, 10, 5000})); });
  Text* pulsing = putNumber(page, "NumLabelScaleAction");
  keepPlaying(pulsing->getParent(), [pulsing] { pulsing->runAction(NumLabelScaleAction(pulsing)); });

  page.beginRow("Numbers that changed");
  Node* place = page.makePlace({760, 130});
  auto* combat =
      page.bindWidget<CombatChangeWidget>(page.addTo(place, CombatChangeWidget::createWidgetNode(), {210, 60}));
  auto* floating =
      page.bindWidget<TextFloatWidget>(page.addTo(place, TextFloatWidget::createWidgetNode(), {600, 40}), {});
  // One loop on the shared place starts both widgets, so they play in step.
  keepPlaying(place, [combat, floating] {
    combat->runAnim(12000, 15800);
    floating->createAttrNodes({{"Attack", "+120"}, {"Defence", "+80"}});
  });

  page.beginRow("Tap to continue, and a text that is too long for its window");
  GameStyle::createTipsBreathingAnim(
      page.addTo(page.makePlace({300, 40}), make<Text>("Tap to continue", 24), {150, 20}));
  auto window = make<Panel>(Size{300, 40});
  window->setClipping(true);
  window->setBackgroundColor({16, 22, 44});
  auto news = make<Text>("News: the tournament begins on Friday, and everybody may apply until noon.", 22);
  // The window joins the page before the scrolling starts. The text gets no parent here; it is
  // only handed to the scroll action together with its window.
  page.put(window, "textHorizontalScrollAction");
  GameStyle::textHorizontalScrollAction(window.get(), news.get(), "news");
}

void showToasts(Gallery& page) {
  page.beginRow("Toasts, short and long");
  page.addTo(page.makePlace({240, 90}), tipView("Claimed"), {120, -36});
  page.addTo(page.makePlace({564, 90}),
             tipView("The season has not ended yet, and the rewards are still being counted."), {282, -36});
  page.beginRow("Tap to see one");
  putAction(page, "btn_tip", "Tip", [&page] { page.dispatch(ShowTipEvent("Claimed")); });
  putAction(page, "btn_game_play", "Game play", [&page] { showGamePlayToast(page); });
  page.beginRow("The waiting overlay; another tap ends it");
  putAction(page, "btn_loading", "Loading", [&page] { showWaiting(page, WaitingStyle::kLoading); });
  putAction(page, "btn_tip_info", "With a tip", [&page] { showWaiting(page, WaitingStyle::kTipInfo); });
  putAction(page, "btn_both", "Both", [&page] { showWaiting(page, WaitingStyle::kLoadingAndTip); });
}
