#pragma once

#include <optional>
#include <set>
#include <vector>

#include "qel/base/server/Request.h"
#include "qel/gameplay/shared/battle/ModeBattle.h"

class BattleRoad;

// What a mode says about a battle that the player fights himself.
struct BattlePlan {
  // The road builds it.
  Ref<DualPlayerBattleSession> session;
  BattlePlace place;
  // Sends the summary as soon as the fight is decided. Without it the server isn't told.
  Callback<void(const Value& summary, ResponseCallback answered)> requestFinish;
  // For a battle that he leaves; he goes back whatever the answer.
  Callback<void(ResponseCallback answered)> requestExit;
  // Opens the mode's popup, once the server has taken the result and the fight has been shown. Without it: the shared
  // one, with the answer's `rewards`.
  Callback<void(BattleRoad& road, const Value& answer)> showResult;
  // A refused or lost finish, other than `GS_KickOut`. Without it he goes back.
  Callback<void(BattleRoad& road, const Response& answer)> onRefused;

  // He has left, and the server was told. Without it he goes back.
  Callback<void()> onLeft;
  // His first wave stands, and the fight is about to begin.
  Callback<void(BattleMainMediator& screen)> onReady;

  // A combo effect that he hasn't seen yet gets a banner, which says what it does.
  bool explainsComboEffects = true;

  std::vector<std::string> storiesBefore, storiesAfterWin;
  // As a rule: he has passed the point before.
  bool canSkip = true;
  bool asksBeforeLeaving = true;
  // The question's text: one that has cost something already names the price.
  std::string leaveQuestion = "SPECIAL_STAGE_TEXT_30";
  // The result opens with the server's answer, over the fight's last moments.
  bool showsResultAtOnce = false;
};

// Enter, fight, settle, result. Each battle has a road of its own, so nothing of one is left for the next:
//
//   BattleRoad::enter(*this, [=, this](ResponseCallback answered) { _service->requestEnter(params, true, answered); },
//                     [=, this](const Value& data) { return BattlePlan{.session = ..., .place = ..., .requestFinish =
//                     ...}; });
class BattleRoad : public ModeBattle {
 public:
  using RequestEnter = Callback<void(ResponseCallback answered)>;
  using MakePlan = Callback<BattlePlan(const Value& answer)>;

  // After a refusal the player stays where he is.
  static void enter(Injectable& mode, RequestEnter requestEnter, MakePlan makePlan);
  // For a battle that needs no request, or has had it.
  static void start(Injectable& mode, BattlePlan plan) { make<BattleRoad>(mode, std::move(plan))->begin(); }

  BattleRoad(Injectable& mode, BattlePlan plan) : ModeBattle(mode, plan.place), _plan(std::move(plan)) {}
  // Once; `start` and `enter` do it.
  Ref<BattleSceneData> buildScene();

  // The server has fought the battle too, and it went otherwise: that is no defeat.
  static bool isDisputed(const Response& finish) {
    return finish.resCode == GS_BATTLE_VERIFY_ERROR2 || finish.resCode == GS_BATTLE_VERIFY_ERROR3;
  }
  bool hasWon() const { return _hasWon; }
  DualPlayerBattleSession& getSession() const { return *_plan.session; }
  const Value& getWayBack() const { return _place.wayBack; }
  // The very same request once more.
  void enterAgain(Callback<void()> onRefused = {}) const;

  void onReadyEvent(BattleMainMediator& sender) override { std::exchange(_plan.onReady, {})(sender); }
  void onGainFinishData(BattleMainMediator& sender, const FinishRecord& finish) override;
  void onBattleFinished(BattleMainMediator& sender, const FinishRecord& finish) override;
  bool onComboEffect(BattleMainMediator& sender, const std::string& effectId) override;
  void tryLeaving(BattleMainMediator& sender, LeaveAnswer answer) override;
  void onLeavingBattle(BattleMainMediator& sender) override;
  // Asks, then enters again.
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
