#include "qel/gameplay/shared/popups/HomePopupQueue.h"

#include <algorithm>

#include "engine/nodes/Node.h"
#include "qel/base/config/GameConfigs.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/base/server/WaitingManager.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/utils/Guide.h"
#include "qel/utils/GuideState.h"
#include "vosk/Injector.h"

void HomePopupQueue::userInject() { mapEventListener(EVT_GUIDE_WAITING, &HomePopupQueue::onReport); }

// After the popup of a new player level, announces the new features. That popup has already named those that the level
// has opened.
void HomePopupQueue::onReport(const Event& event) {
  if (event.getData()["name"].text() != "exit_playerlevelup_view") return;
  std::vector<Value> features = _systemKeeper->getUnlockSystemsByType(UnlockAnimView::kHome);
  const auto rest =
      std::ranges::stable_partition(features, [](const Value& feature) { return feature["Condition"].has("LEVEL"); });
  const std::vector<Value> others(rest.begin(), rest.end());
  features.erase(rest.begin(), features.end());
  if (!features.empty()) add(HomePopup::kNewFeature, [this, features] { announce(features, true); });
  if (!others.empty()) add(HomePopup::kNewFeature, [this, others] { announce(others, false); });
}

void HomePopupQueue::addForEveryVisit(HomePopup kind, Callback<void()> open) {
  _regulars.push_back({kind, open});
  add(kind, open);
}

void HomePopupQueue::beginVisit(FindEntry findEntry) {
  _findEntry = std::move(findEntry);
  for (const Turn& regular : _regulars)
    if (std::ranges::find(_waiting, regular.open, &Turn::open) == _waiting.end()) _waiting.push_back(regular);
}

void HomePopupQueue::openNext() {
  if ((_waiting.empty() && !hasNewFeature()) || !isHomeFree()) return;
  if (const std::vector<Value> features = _systemKeeper->getUnlockSystemsByType(UnlockAnimView::kHome);
      !features.empty())
    add(HomePopup::kNewFeature, [this, features] { announce(features, false); });
  const auto next = std::ranges::min_element(_waiting, {}, &Turn::kind);
  if (next->kind > HomePopup::kNewFeature && isGuiding(*this)) return;
  const Callback<void()> open = next->open;
  _waiting.erase(next);
  open();
}

bool HomePopupQueue::isHomeFree() const {
  if (GameConfigs::isOn("noHomePopups") || _waitingManager->isWaiting()) return false;
  const auto scene = getInjector()->getInstance<BaseSceneMediator>("activeScene");
  return scene && scene->getTopViewName() == "homeView" && !scene->getPopupViewAtIndex(-1) && scene->isAtRest();
}

bool HomePopupQueue::hasNewFeature() const {
  return _systemKeeper->hasNewSystem(UnlockAnimView::kHome) ||
         std::ranges::find(_waiting, HomePopup::kNewFeature, &Turn::kind) != _waiting.end();
}

void HomePopupQueue::announce(const std::vector<Value>& features, bool wereTold) {
  const auto describe = [this](const Value& feature) {
    Value data = Value::map({{"systemData", feature}});
    Node* entry = _findEntry ? _findEntry(feature["Id"].text()) : nullptr;
    return entry ? data.set("targetNode", Ref<Node>(entry)) : data;
  };
  Value more = Value::list();
  for (size_t i = 1; i < features.size(); ++i) more.add(describe(features[i]));
  dispatch(
      PopupEvent("NewSystemView",
                 describe(features[0]).set("type", UnlockAnimView::kHome).set("more", more).set("wereTold", wereTold)));
}
