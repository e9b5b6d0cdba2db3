/*
 * Carries out a link to a view. `checkEnabled` tests the feature lock and then the link's own
 * check. `response` prepares a function that opens the view, and either calls it directly or
 * leaves that to the view's `TryEnter`, which may do so much later. `gotoView` finally picks the
 * event to dispatch from the link's parameters and the active scene.
 */
#include "qel/utils/links/ViewAreaEntry.h"

#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/utils/links/UrlEntryManage.h"
#include "vosk/Injector.h"

namespace {

// Copies a link's parameters, except for a delegate: only the caller's data may bring one.
void copyInto(Value& data, const Value& params) {
  for (const Value::Entry& entry : params.entries())
    if (entry.key != "delegate") data.set(entry.key, entry.value);
}

}  // namespace

LinkAnswer ViewAreaEntry::checkEnabled(URLContext& context, const Value& params) const {
  Ref<SystemKeeper> keeper = context.getInjector()->getInstance<SystemKeeper>();
  if (keeper && !_unlockId.empty())
    if (auto unlock = keeper->isUnlock(_unlockId); !unlock) return {false, unlock.tip, unlock.lockTip};
  // Reached only if no lock applies; without a check the link is then open.
  return _check ? _check(context, params) : LinkAnswer{};
}

void ViewAreaEntry::response(URLContext& context, const Value& params, const Value& extraData) {
  Callback<void(Value)> go;
  // The scene opens the view: the popup with the link may be gone when the server has answered.
  const Ref<BaseSceneMediator> scene = context.getInjector()->getInstance<BaseSceneMediator>("activeScene");
  URLContext* opener = scene ? scene.get() : &context;
  if (params.has("viewType"))
    go = [entry = Ref<ViewAreaEntry>(this), weak = WeakRef<URLContext>(opener), params,
          wayBack = extraData["wayBack"]](Value data) {
      if (wayBack) data.set("wayBack", wayBack);
      if (Ref<URLContext> alive = weak.lock()) entry->gotoView(*alive, params, data);
    };

  const UrlEntryManage::TryEnter& tryEnter = UrlEntryManage::getTryEnter(_viewName);
  // Without a `TryEnter` the view gets just the delegate from the caller's data; `go` adds the
  // `wayBack`.
  if (!tryEnter) return go(extraData.has("delegate") ? Value::map({{"delegate", extraData["delegate"]}}) : Value());
  Value data = extraData;
  // Where both have a field of the same name, the link's value wins.
  copyInto(data, params);
  tryEnter(*opener, data, go);
}

void ViewAreaEntry::gotoView(URLContext& context, const Value& params, Value data) const {
  copyInto(data, params);
  std::string_view type = params["viewType"].text(), sceneName = params["scene"].text();
  Ref<BaseSceneMediator> scene = context.getInjector()->getInstance<BaseSceneMediator>("activeScene");
  // A view in another scene travels as `viewName` in the data of the scene switch. Popups open
  // over the current scene, whatever `scene` says.
  if (!sceneName.empty() && type != "popup" && scene && scene->getViewName() != sceneName) {
    data.set("viewName", _viewName);
    context.dispatch(SceneEvent(EVT_SWITCH_SCENE, sceneName, {}, data));
  } else if (type == "switch") {
    context.dispatch(ViewEvent(EVT_SWITCH_VIEW, _viewName, {}, data));
  } else if (type == "push") {
    // If the screen is already open, a link without further parameters replaces it and opens no second one.
    const bool isThere = scene && params.size() == 1 && scene->getTopViewName() == _viewName;
    context.dispatch(ViewEvent(isThere ? EVT_SWITCH_VIEW : EVT_PUSH_VIEW, _viewName, {}, data));
  } else if (type == "popup") {
    context.dispatch(PopupEvent(
        _viewName, data, [willClose = data["delegate"].asFunction()](const Value& answer) { willClose(answer); }));
  }
}
