#include "qel/base/scene/ViewStack.h"

#include <algorithm>

#include "engine/stage/Aim.h"
#include "foundation/ErrorTrap.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/base/view/FitView.h"
#include "qel/base/view/QelAreaViewMediator.h"
#include "vosk/MediatorMap.h"

ViewStack::~ViewStack() = default;

void ViewStack::push(const Ref<Node>& view, const Value& data) {
  _entries.push_back({view, {}, data});
  enter(view, data);
}

void ViewStack::replaceTop(const Ref<Node>& view, const Value& data) {
  Ref<Node> replaced(getTop());
  _entries.push_back({view, {}, data, {}, replaced});
  enter(view, data);
}

void ViewStack::setBottom(std::string_view viewName) { _entries.insert(_entries.begin(), {{}, std::string(viewName)}); }

void ViewStack::returnToBottom(const Value& data) {
  while (_entries.size() > 1) remove(_entries.back().view.get());
  resumeTop(data);
}

bool ViewStack::dismiss(Node* view, const Value& data) {
  if (_entries.size() < 2 || !find(view)) return false;
  bool wasTop = view == getTop();
  remove(view);
  if (wasTop) resumeTop(data);
  return true;
}

Node* ViewStack::getTop() const { return _entries.empty() ? nullptr : _entries.back().view.get(); }

bool ViewStack::isPreloading() const {
  return std::any_of(_entries.begin(), _entries.end(), [](const Entry& entry) { return !entry.preload.empty(); });
}

ViewStack::Entry* ViewStack::find(const Node* view) {
  for (Entry& entry : _entries)
    if (entry.view == view) return &entry;
  return nullptr;
}

QelAreaViewMediator* ViewStack::getMediator(const Node* view) const {
  return _scene.getMediatorMap()->retrieveMediator<QelAreaViewMediator>(view);
}

// Each step may remove the view again, so the next steps check that it is still there.
void ViewStack::enter(const Ref<Node>& view, const Value& data) {
  view->setVisible(false);
  const Callback<void()> fit = fitWithWindow(_scene, *view);
  _scene.getLayer(SceneLayer::kAreas)->addChild(view);
  fit();
  Ref<BaseViewMediator> mediator(_scene.getMediatorMap()->retrieveMediator<BaseViewMediator>(view.get()));
  if (mediator && find(view.get())) trycall([&] { mediator->enterWithData(data); });

  if (!find(view.get())) return;
  Ref<dunmar::Task> preload;
  if (auto* area = getMediator(view.get())) trycall([&] { preload = area->buildUIAssetsPreloadTask(); });
  Entry* entry = find(view.get());
  if (!entry || !preload) return finishEntering(view);
  entry->preload = preload;
  _scene.onPreloadingChanged();
  auto listener = make<dunmar::TaskListener>();
  listener->onCompleted = _scene.whileAlive([this, view](dunmar::Task*) { finishEntering(view); });
  // The screen opens even if some of its pictures can't be loaded.
  listener->onError = _scene.whileAlive([this, view](dunmar::Task* task, const std::string&, dunmar::ErrorLevel level) {
    if (level == dunmar::kError || !task->isRunning()) finishEntering(view);
  });
  preload->setTaskListener(listener);
  preload->start();
}

void ViewStack::finishEntering(const Ref<Node>& view) {
  Entry* entry = find(view.get());
  if (!entry) return;
  const Value data = entry->data;
  if (entry->preload) {
    entry->preload = nullptr;
    _scene.onPreloadingChanged();
  }
  if (auto* area = getMediator(view.get())) trycall([&] { area->setupUIViewHierarchy(data); });
  entry = find(view.get());
  if (!entry) return;
  entry->isReady = true;
  for (Ref<Node> replaced = std::move(entry->replaced); replaced;) {
    // If the replaced view was still loading, it was itself to replace another one, which now has to go too.
    Entry* old = find(replaced.get());
    Ref<Node> next = old ? std::move(old->replaced) : nullptr;
    remove(replaced.get());
    replaced = next;
  }
  showTop();
  if (auto* area = getMediator(view.get())) trycall([&] { area->didFinishLaunching(ViewTransitionType::kNone); });
}

void ViewStack::remove(Node* view) {
  Entry* entry = find(view);
  if (!entry) return;
  Ref<Node> keep = entry->view;
  if (entry->preload) {
    entry->preload->breakTask();
    entry->preload = nullptr;
    _scene.onPreloadingChanged();
  }
  _entries.erase(_entries.begin() + (entry - _entries.data()));
  if (keep) keep->removeFromParent();
}

void ViewStack::showTop() {
  Ref<Node> top;
  for (const Entry& entry : _entries)
    if (entry.isReady) top = entry.view;
  for (const Entry& entry : _entries)
    if (entry.view) entry.view->setVisible(entry.view == top);
  if (top == _shown) return;
  _shown = top;
  Aim::changeView();
  if (top) _scene.onTopViewChanged(top.get());
}

void ViewStack::resumeTop(const Value& data) {
  if (_entries.empty()) return;
  Entry& top = _entries.back();
  if (!top.view) {
    top.view = _scene.makeView(top.lazyName);
    top.data = data;
    return enter(Ref<Node>(top.view), data);
  }
  Ref<Node> view = top.view;
  showTop();
  if (auto* area = getMediator(view.get())) trycall([&] { area->resumeWithData(data); });
}
