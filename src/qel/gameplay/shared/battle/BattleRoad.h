#pragma once

#include <optional>
#include <set>
#include <vector>

#include "qel/base/server/Request.h"
#include "qel/gameplay/shared/battle/ModeBattle.h"

class BattleRoad;

// What a mode says about a battle that the player fights.
struct BattlePlan {
  // The battle. `BattleRoad` calls its `buildAll`.
  Ref<DualPlayerBattleSession> session;
  BattlePlace place;
  // Sends the summary to the server as soon as the fight is decided. Without it, the server isn't told.
  Callback<void(const Value& summary, ResponseCallback answered)> requestFinish;
  // Tells the server that the player has left the battle. What the server answers makes no difference.
  Callback<void(ResponseCallback answered)> requestExit;
  // Opens the mode's own result popup, once the server has accepted the result and the fight has been shown. Without
  // it, the shared popup shows the `rewards` of the answer.
  Callback<void(BattleRoad& road, const Value& answer)> showResult;
  // Called if the server has refused the result, other than with `GS_KickOut`, or hasn't answered in time. Without it,
  // the player goes back.
  Callback<void(BattleRoad& road, const Response& answer)> onRefused;

  // Called when the player has left before the end of the fight and the server has been told. Without it, the player
  // goes back.
  Callback<void()> onLeft;
  // Called when the player's first wave stands and the fight is about to begin.
  Callback<void(BattleMainMediator& screen)> onReady;

  // If true, a combo effect that the player hasn't seen yet gets a banner that says what it does.
  bool explainsComboEffects = true;

  std::vector<std::string> storiesBefore, storiesAfterWin;
  // If false, there is no skip button.
  bool canSkip = true;
  bool asksBeforeLeaving = true;
  // The text key of the question before leaving. If the battle has already cost the player something, the text should
  // say so.
  std::string leaveQuestion = "SPECIAL_STAGE_TEXT_30";
  // If true, the result opens as soon as the server has answered, over the last moments of the fight.
  bool showsResultAtOnce = false;
};

// The way through a battle: enter, fight, tell the server, show the result. Each battle has its own `BattleRoad`, so
// nothing of one battle is left for the next.
//
//   BattleRoad::enter(*this, [=, this](ResponseCallback answered) { _service->requestEnter(params, true, answered); },
//                     [=, this](const Value& data) { return BattlePlan{.session = ..., .requestFinish = ...}; });
class BattleRoad : public ModeBattle {
 public:
  using RequestEnter = Callback<void(ResponseCallback answered)>;
  using MakePlan = Callback<BattlePlan(const Value& answer)>;

  // Requests to enter a battle, and begins it with the plan that `makePlan` returns for the answer. If the server
  // refuses, or if `mayBeginBattle` forbids battles, the player stays where they are.
  static void enter(Injectable& mode, RequestEnter requestEnter, MakePlan makePlan);
  // Begins a battle that needs no request, or for which the server has already been asked. Unlike `enter`, it doesn't
  // ask `mayBeginBattle`.
  static void start(Injectable& mode, BattlePlan plan) { make<BattleRoad>(mode, std::move(plan))->begin(); }

  BattleRoad(Injectable& mode, BattlePlan plan) : ModeBattle(mode, plan.place), _plan(std::move(plan)) {}
  // Builds the battle, and returns the data that its scene opens with. `start` and `enter` call it themselves; it must
  // not be called twice.
  Ref<BattleSceneData> buildScene();

  // True if the server has fought the battle again and come to another result. That must not be shown as a defeat.
  static bool isDisputed(const Response& finish) {
    return finish.resCode == GS_BATTLE_VERIFY_ERROR2 || finish.resCode == GS_BATTLE_VERIFY_ERROR3;
  }
  bool hasWon() const { return _hasWon; }
  DualPlayerBattleSession& getSession() const { return *_plan.session; }
  const Value& getWayBack() const { return _place.wayBack; }
  // Sends the request to enter once more, and begins the battle anew. Calls `onRefused` if the server refuses, if
  // `mayBeginBattle` forbids battles, or if the battle was begun by `start`.
  void enterAgain(Callback<void()> onRefused = {}) const;

  void onReadyEvent(BattleMainMediator& sender) override { std::exchange(_plan.onReady, {})(sender); }
  void onGainFinishData(BattleMainMediator& sender, const FinishRecord& finish) override;
  void onBattleFinished(BattleMainMediator& sender, const FinishRecord& finish) override;
  bool onComboEffect(BattleMainMediator& sender, const std::string& effectId) override;
  void tryLeaving(BattleMainMediator& sender, LeaveAnswer answer) override;
  void onLeavingBattle(BattleMainMediator& sender) override;
  // Asks the player, then enters the battle again.
  void onRestart(BattleMainMediator& sender, const Callback<void()>& resume) override;

 private:
  struct Entrance {
    RequestEnter request;
    MakePlan makePlan;
  };
  static void enterBy(Injectable& mode, const Entrance& entrance, Callback<void()> onRefused);
  void begin();
  void setupButtons(BattleSceneData& scene) const;
  void playStories(std::vector<std::string> stories, Callback<void()> done);
  void tryDisplayResult();
  void tellRefusal();
  void showResult(const Value& answer);
  void offerToEnterAgain();

  BattlePlan _plan;
  Entrance _entrance;
  std::optional<Response> _finishAnswer;
  bool _hasWon = false, _isFightShown = false, _isOver = false;
  std::set<std::string> _announcedEffects;
};
