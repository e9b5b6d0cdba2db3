#pragma once

enum class StageBoxState { kCannotReceive, kCanReceive, kHasReceived };

// What "stagePointBoxView" shows: a point's element, the first box of a run box, or a map's star box.
enum class StageBoxType { kPointBox = 1, kRunBox, kMapBox };
