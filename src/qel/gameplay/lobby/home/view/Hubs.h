#pragma once

#include "qel/gameplay/shared/entries/HubMediator.h"

// The three hubs that open from the home screen. Each shows the cards of its table.

class TeamEntranceMediator : public HubMediator {
 public:
  TeamEntranceMediator()
      : HubMediator({"TeamEntry", "Home_Team", "asset/scene/bg_hub_team.png", "enter_team_entrance_view"}) {}
};

class PracticeEntranceMediator : public HubMediator {
 public:
  PracticeEntranceMediator()
      : HubMediator({"ChallengeEntry", "Home_Challenge", "asset/scene/bg_hub_challenge.png", "enter_practice_view"}) {}
};

class ArenaEntranceMediator : public HubMediator {
 public:
  ArenaEntranceMediator() : HubMediator({"ArenaEntry", "Home_Arena", "asset/scene/bg_hub_arena.png"}) {}

  void enterWithData(const Value& data) override {
    HubMediator::enterWithData(data);
    _replayRecord = data["viewData"];
  }
  // A player who has watched a replay of the tournament is led back to where they began it.
  void didFinishLaunching(ViewTransitionType transition) override {
    HubMediator::didFinishLaunching(transition);
    if (_replayRecord) enterCard("tournament", Value::map({{"viewData", _replayRecord}}));
  }

 private:
  Value _replayRecord;
};
