#pragma once

#include <map>

#include "qel/battle/core/guide/GuideBattleLogic.h"

// What guide programs are written with. It tells the scene what to show, waits in battle time, and takes over what the
// player does.
//
//   battle.newTimeline(kBRGuideLine, kGuideTimeline);
//   co_await battle.waitBattleEvent(BattleEvent::kGoFighting);
//   battle.addObjectEvent(kBRGuideLine, "PlayMusic", Value::map({{"music", "Mus_Story_1"}}));
class GuideBattleBuilder {
 public:
  explicit GuideBattleBuilder(GuideBattleLogic& guide) : _guide(guide) {}

  GuideBattleLogic& getGuideLogic() const { return _guide; }
  CommonBattleLogic& getBattleLogic() const { return _guide.getAttachedBattleLogic(); }
  BattleContext& getBattleContext() const { return getBattleLogic().getContext(); }
  bool finishBattle(BattleResult result, const char* reason) { return _guide.finish(result, reason); }

  // Both do nothing in a battle that isn't recorded.
  GuideBattleBuilder& newTimeline(std::string_view objectId, std::string_view type);
  GuideBattleBuilder& addObjectEvent(std::string_view objectId, std::string_view event, Value data = {});

  GuideBattleLogic::Wait sleepForTime(int64_t ms) { return wait(GuideSignal::afterTime(ms)); }
  GuideBattleLogic::Wait sleepForFrames(int64_t frames) { return wait(GuideSignal::afterFrames(frames)); }
  GuideBattleLogic::Wait waitBattleEvent(BattleEvent event) { return wait(GuideSignal::onEvent(event)); }
  // Waits until one of the signals comes.
  template <class... Signals>
  GuideBattleLogic::Wait wait(Signals... signals) {
    std::vector<GuideSignal> list;
    (list.push_back(std::move(signals)), ...);
    return _guide.wait(std::move(list));
  }

  // The answer to the player who has sent an input.
  struct Answer {
    bool isAccepted = true;
    Value reason = {};
  };
  using InputHandler = Callback<Answer(GuideBattleBuilder&, const BattleInput&)>;
  // Waits for the next input that has a handler, and calls the handler in place of the battle. `cases` has the handlers
  // by operation, and `otherwise` handles all other operations. Without any handler it doesn't wait.
  GuideTask processPlayerInput(std::map<std::string, InputHandler, std::less<>> cases, InputHandler otherwise = {});

 private:
  GuideBattleLogic& _guide;
};
