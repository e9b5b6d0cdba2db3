#pragma once

#include "foundation/Callback.h"
#include "foundation/Value.h"

// Who looks after teams that aren't in the team book, for "TeamEmbattleMainView". Teams are lists of team data.
struct TeamKeeper : Object {
  using Done = Callback<void()>;
  using Show = Callback<void(const Value& teams)>;

  // Calls `done` once they are saved. `isAutoSave`: the player hasn't asked for it.
  Callback<void(const Value& teams, bool isAutoSave, Done done)> saveCallback;
  // Has them filled by the server, and calls `show` with them. Without it the screen fills them.
  Callback<void(Show show)> fillCallback;
  // The screen then has a start button: {`pos`, `subPos`}, each a place to a hero's id.
  Callback<void(const Value& lineUp)> battleCallback;
};
