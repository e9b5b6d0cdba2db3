#include "qel/gameplay/campaign/eventPoint/controller/EventPointsSystem.h"

#include <algorithm>

#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/campaign/eventPoint/EventPointEvents.h"
#include "qel/gameplay/campaign/eventPoint/model/EventPointKinds.h"
#include "qel/gameplay/campaign/eventPoint/service/EventPointsService.h"
#include "qel/gameplay/campaign/eventPoint/view/FlowerpotWidget.h"
#include "qel/utils/toast/ToastEvent.h"
#include "vosk/Injector.h"

namespace {

Ref<BaseEventPoint> makeEventPoint(const Value& config) {
  const std::string_view type = config["Event"]["type"].text();
  if (type == EventPointType::kFlowerpot) return make<FlowerpotEventPoint>(config);
  if (type == EventPointType::kBattle) return make<BattleEventPoint>(config);
  return make<BaseEventPoint>(config);
}

}  // namespace

BaseEventPoint* EventPointsSystem::getEventPointDataById(std::string_view id) const {
  if (const auto known = _points.find(id); known != _points.end()) return known->second.get();
  const Value& config = ConfigReader::getRecordById("StageEventPoint", id);
  return config ? _points.emplace(id, makeEventPoint(config)).first->second.get() : nullptr;
}

int EventPointsSystem::countPoints(const Value& ids, bool (*holds)(const BaseEventPoint&)) const {
  return static_cast<int>(std::ranges::count_if(ids.items(), [&](const Value& id) {
    const BaseEventPoint* point = getEventPointDataById(id.text());
    return point && point->isEndAndCanShow() && holds(*point);
  }));
}

int EventPointsSystem::getCanShowCount(const Value& ids) const {
  return countPoints(ids, [](const BaseEventPoint&) { return true; });
}

bool EventPointsSystem::hasRipePot(const Value& ids) const {
  return countPoints(ids, [](const BaseEventPoint& point) {
           const auto* pot = dynamic_cast<const FlowerpotEventPoint*>(&point);
           return pot && pot->isRipe();
         }) > 0;
}

bool EventPointsSystem::hasOpenGuide(const Value& ids) const {
  return countPoints(ids, [](const BaseEventPoint& point) {
           return point.getEvent()["guide"] && point.getStatus() == BaseEventPoint::kOpen;
         }) > 0;
}

std::vector<Ref<EventPointWidget>> EventPointsSystem::createEventPointToView(const Value& ids, Node* parent) const {
  std::vector<Ref<EventPointWidget>> widgets;
  for (const Value& id : ids.items()) {
    BaseEventPoint* point = getEventPointDataById(id.text());
    if (!point || !point->isCanCreate()) continue;
    const Ref<Node> node = EventPointWidget::createWidgetNode();
    parent->addChild(node);
    if (point->getType() == EventPointType::kFlowerpot)
      widgets.push_back(make<FlowerpotWidget>(node.get(), *point));
    else
      widgets.push_back(make<EventPointWidget>(node.get(), *point));
    getInjector()->injectInto(widgets.back().get());
  }
  return widgets;
}

// ---- triggering

void EventPointsSystem::requestTriggerEventPoint(std::string_view id, std::string_view param,
                                                 Callback<void(const Value&)> callback) {
  _service->requestTriggerEventPoint(Value::map({{"eventPointId", id}, {"param", param}}), true,
                                     onSuccess([callback](const Value& gains) { callback(gains); }));
}

void EventPointsSystem::trigger(std::string_view id, std::string_view param) {
  requestTriggerEventPoint(id, param, bind(&EventPointsSystem::showGains));
}

void EventPointsSystem::endStory(const BaseEventPoint& point, std::string_view answer) {
  if (point.getStatus() != BaseEventPoint::kOpen) return;
  if (!EventPointRules::isFinishedBy(point.getEvent(), answer))
    return void(dispatch(ShowTipEvent(Strings::get("EventPoint_TryAgain"))));
  if (!point.getEvent()["optionRewards"]) return trigger(point.getEventPointId(), answer);
  // The story itself has shown what this answer earns, so no popup follows.
  requestTriggerEventPoint(point.getEventPointId(), answer, {});
}

void EventPointsSystem::showGains(const Value& gains) {
  if (gains["rewards"].empty()) return showBuffs(gains["skills"], 0);
  dispatch(PopupEvent("getRewardView", Value::map({{"rewards", gains["rewards"]}}),
                      whileAlive([this, gains](const Value&) { showBuffs(gains["skills"], 0); })));
}

void EventPointsSystem::showBuffs(const Value& skills, size_t next) {
  constexpr float kMaskOpacity = 200;
  if (next >= skills.size()) return;
  dispatch(PopupEvent("EventPointsGetBuffView", Value::map({{"skillId", skills[next]}}),
                      whileAlive([=, this](const Value&) { showBuffs(skills, next + 1); }), kMaskOpacity));
}

// ---- the player's data

void EventPointsSystem::syncDiff(std::string_view, const Value& globalEggs) {
  for (const auto& [id, data] : globalEggs["eventPoints"].entries())
    if (BaseEventPoint* point = getEventPointDataById(id)) point->sync(data);
  synchronizeStageSorvelu(globalEggs);
  syncComboStatus(globalEggs);
}

void EventPointsSystem::syncDel(std::string_view, const Value& eventPoints) {
  for (const auto& [id, deleted] : eventPoints.entries())
    if (BaseEventPoint* point = getEventPointDataById(id); point && !deleted.isMap()) point->forget();
}

void EventPointsSystem::synchronizeStageSorvelu(const Value& globalEggs) {
  const int before = _sorvelu.getStatus();
  _sorvelu.sync(globalEggs);
  if (_sorvelu.getStatus() != before) dispatch(Event(EVT_SORVELU_REFRESH));
}
