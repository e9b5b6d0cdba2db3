#pragma once

#include "foundation/Callback.h"
#include "foundation/Value.h"

// Saves and fills teams that aren't in the team book, for "TeamEmbattleMainView". Teams are lists of team data.
struct TeamKeeper : Object {
  using Done = Callback<void()>;
  using Show = Callback<void(const Value& teams)>;

  // Saves the teams, then calls `done`. `isAutoSave` is false after a tap on "Save", and true when the player leaves
  // the screen or starts the fight.
  Callback<void(const Value& teams, bool isAutoSave, Done done)> saveCallback;
  // Lets the server fill the teams, then calls `show` with them. If it is null, the screen fills them.
  Callback<void(Show show)> fillCallback;
  // Starts a fight with {`pos`, `subPos`}, each a map from place to hero id. If it is null, there is no start button.
  Callback<void(const Value& lineUp)> battleCallback;
};
