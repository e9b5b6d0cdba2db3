#pragma once

#include "qel/gameplay/shared/entries/HubMediator.h"

// The three hubs behind the home screen. Their cards stand in their tables.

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
  // Whoever comes from a tournament's replay goes on to where he began it.
  void didFinishLaunching(ViewTransitionType transition) override {
    HubMediator::didFinishLaunching(transition);
    if (_replayRecord) enterCard("tournament", Value::map({{"viewData", _replayRecord}}));
  }

 private:
  Value _replayRecord;
};
