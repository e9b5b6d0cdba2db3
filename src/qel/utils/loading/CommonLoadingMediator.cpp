/*
 * Shows the loading screen while a task runs. `onRegister` builds the nodes, `adjustLayout` places
 * them and works out the bar's scale, and `enterWithData` takes the task from the data, listens to
 * it and starts it. Progress moves the bar and the percentage; the end of the task calls one of
 * the two functions that came with it.
 */
#include "qel/utils/loading/CommonLoadingMediator.h"

#include "engine/anim/Clip.h"
#include "engine/nodes/Image.h"
#include "engine/nodes/Text.h"
#include "engine/stage/Scheduler.h"
#include "foundation/Floor.h"
#include "qel/base/view/FitView.h"

namespace {

// The bar's clip is drawn for the widest screen, a frame for each percent.
constexpr float kBarWidth = 1386;

}  // namespace

void CommonLoadingMediator::onRegister() {
  QelAreaViewMediator::onRegister();
  _background = make<Image>("asset/scene/bg_jiazaiyemianimage.png");
  _background->setName("backgroundBG");
  getView()->addChild(_background, -1);
  _scenery = Clip::create("zongdh_jiazaiyemian");
  getView()->addChild(_scenery);
  if (Node* light = _scenery->getSlot("guang")) {
    // Moves the light up by half of what the background has beyond 640: a height of 800 gives 80.
    light->setPosition(light->getPosition() + Vec2{0, (_background->getHeight() - 640) / 2});
    moveWithWindow(*light, {0, -0.5f});
  }
  _bar = Clip::create("bar_jiazaiyemian");
  _bar->stopAt(1);
  getView()->addChild(_bar);
  _percent = make<Text>("0%", 20.f);
  _percent->setLook({.outline = TextLook::Outline{{0, 0, 0, 127.5f}, 2}});
  _percent->setSkew({15, 0});
  getView()->addChild(_percent);
}

void CommonLoadingMediator::adjustLayout(const LayoutFrame& frame) {
  QelAreaViewMediator::adjustLayout(frame);
  const float dx = (_background->getWidth() - frame.width) / 2;
  const Vec2 corner = getView()->convertToNodeSpace({frame.x, frame.y});
  const Vec2 centre = corner + Vec2{frame.width / 2, frame.height / 2};
  _background->setPosition(centre);
  coverWindow(_background.get());
  _scenery->setPosition(centre);
  _bar->setPosition(corner + Vec2{frame.width / 2 + dx, 6});
  _percent->setPosition(corner + Vec2{frame.width / 2, 31});
  // With a background of 1386 and a frame of 1136, `dx` is 125 and the scale 1261 / 1386, about
  // 0.91. The bar then ends near frame 91 instead of 100.
  _barScale = (frame.width + dx) / kBarWidth;
}

void CommonLoadingMediator::enterWithData(const Value& data) {
  _task = Ref<dunmar::Task>(data["loadingTask"].asObject<dunmar::Task>());
  // Without a task the screen stays at 0%, and neither function is called.
  if (!_task) return;
  auto callLater = [this](const Value& function, const Value& result) {
    // Waits for the scheduler, so that the task's own callback has returned before the function
    // runs, which may close this screen.
    delayCallByTime(0, whileAlive([=] { function.asFunction()(result); }));
  };
  // The listener keeps only the two functions: all of the data would include the task, which would then keep itself
  // alive.
  const Value done = data["onCompleted"], failed = data["onFailed"];
  auto listener = make<dunmar::TaskListener>();
  listener->onProgress = whileAlive([this](dunmar::Task*, double progress) { showProgress(progress); });
  listener->onCompleted = whileAlive([=](dunmar::Task*) { callLater(done, {}); });
  listener->onError = whileAlive([=](dunmar::Task*, const std::string& error, dunmar::ErrorLevel level) {
    // Errors of other levels don't call `onFailed`.
    if (level == dunmar::kError) callLater(failed, error);
  });
  // The listener must be in place before the start, or early progress could be missed.
  _task->setTaskListener(listener);
  _task->start();
}

void CommonLoadingMediator::showProgress(double progress) {
  _bar->stopAt(static_cast<float>(progress * 100) * _barScale);
  // A product such as 0.29 * 100 comes out just below 29, and a bare cast would show 28%.
  _percent->setString(std::to_string(static_cast<int>(tolerantFloor(progress * 100))) + "%");
}

void CommonLoadingMediator::onDispose() {
  // A task that still runs is stopped with the screen that shows it.
  if (_task && _task->isRunning()) _task->abort();
  QelAreaViewMediator::onDispose();
}
