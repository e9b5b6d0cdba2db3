#pragma once

#include <string_view>

#include "engine/nodes/Node.h"
#include "foundation/Value.h"
#include "vosk/Injectable.h"

// The pause of all games: its popup, and the countdown after which a run goes on. Runs of the plane war also begin with
// the countdown. For it, the screen's layout contains "asset/ui/miniGame/count".
namespace GamePause {

// Opens the pause. `view` is one of the views of `MiniGamePauseMediator`, and `data` what that takes.
void show(Injectable& screen, std::string_view view, const Value& data, Callback<void()> onContinue,
          Callback<void()> onLeave);
// Counts 3, 2, 1 on the node `count`, then calls `onGo`.
void countIn(Injectable& screen, Node* count, Callback<void()> onGo);

}  // namespace GamePause
