#include "qel/battle/view/behavior/BattleBehaviorNodes.h"

#include "qel/battle/view/BattleViewContext.h"

std::optional<BehaviorResult> BattleMoveBehaviorNode::start() {
  const Value& to = _record["dst"];
  if (to.size() < 3) return BehaviorResult::Success;
  BehaviorActor* actor = getContext();
  const Value& onTheWay = _record["anim"];
  const double zone = to[0].asNumber() * (actor->isTeamFlipped() ? -1 : 1);
  actor->moveWithDuration(actor->relPosWithZoneAndOffset(zone, to[1].asNumber(), to[2].asNumber()),
                          _record["dur"].asNumber() / 1000, (onTheWay.isMap() ? onTheWay["name"] : onTheWay).asText(),
                          [self = Ref<BattleMoveBehaviorNode>(this)] { self->finish(BehaviorResult::Success); });
  return {};
}

std::optional<BehaviorResult> BattleActionBehaviorNode::start() {
  std::string name = _record["name"].asText();
  // This is a copy, since the battle's records must stay as they are.
  Value record = _record;
  const size_t colon = name.find(':');
  if (colon != name.npos && name.find(':', colon + 1) == name.npos) {
    record.set("specialEvts", name.substr(colon + 1));
    name.resize(colon);
  }
  getContext()->switchState(name, record, true,
                            [self = Ref<BattleActionBehaviorNode>(this)] { self->finish(BehaviorResult::Success); });
  return {};
}

std::optional<BehaviorResult> BattleDelayBehaviorNode::start() {
  if (_left <= 0 || !_viewContext) return DecorateBehaviorNode::start();
  _timer = _viewContext->scalableSchedule(
      [self = Ref<BattleDelayBehaviorNode>(this)](ScheduledTask*, double dt) { self->wait(dt); });
  return {};
}

void BattleDelayBehaviorNode::wait(double seconds) {
  _left -= seconds;
  if (_left > 0 || !_timer) return;
  _timer->stop();
  _timer = nullptr;
  if (!isRunning()) return;
  if (std::optional<BehaviorResult> end = DecorateBehaviorNode::start()) finish(*end);
}

void BattleDelayBehaviorNode::stop() {
  if (_timer) _timer->stop();
  _timer = nullptr;
  DecorateBehaviorNode::stop();
}
