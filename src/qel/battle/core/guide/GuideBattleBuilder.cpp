#include "qel/battle/core/guide/GuideBattleBuilder.h"

GuideBattleBuilder& GuideBattleBuilder::newTimeline(std::string_view objectId, std::string_view type) {
  if (BattleRecorder* recorder = _guide.getBattleRecorder()) recorder->newTimeline(objectId, type);
  return *this;
}

GuideBattleBuilder& GuideBattleBuilder::addObjectEvent(std::string_view objectId, std::string_view event, Value data) {
  if (BattleRecorder* recorder = _guide.getBattleRecorder()) recorder->recordEvent(objectId, event, std::move(data));
  return *this;
}

GuideTask GuideBattleBuilder::processPlayerInput(std::map<std::string, InputHandler, std::less<>> cases,
                                                 InputHandler otherwise) {
  if (cases.empty() && !otherwise) co_return true;
  const auto handlerOf = [&](const BattleInput& input) {
    const auto found = cases.find(input.operation.text());
    return found == cases.end() ? otherwise : found->second;
  };
  const GuideWakeup wakeup =
      co_await wait(GuideSignal::onInput([&](const BattleInput& input) { return bool(handlerOf(input)); }));
  wakeup.input->isClaimed = true;
  const Answer answer = handlerOf(*wakeup.input)(*this, *wakeup.input);
  wakeup.input->callback(answer.isAccepted, answer.reason);
  co_return true;
}
