#pragma once

#include <string_view>

#include "engine/nodes/Node.h"
#include "foundation/Value.h"
#include "vosk/Injectable.h"

// The pause of every game: its popup, and the count with which a run begins and goes on. The screen's layout has
// "asset/ui/miniGame/count" for it.
namespace GamePause {

// One of the views of `MiniGamePauseMediator`, with its data.
void show(Injectable& screen, std::string_view view, const Value& data, Callback<void()> onContinue,
          Callback<void()> onLeave);
// 3, 2, 1.
void countIn(Injectable& screen, Node* count, Callback<void()> onGo);

}  // namespace GamePause
