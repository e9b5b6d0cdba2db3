#pragma once

enum class StageBoxState { kCannotReceive, kCanReceive, kHasReceived };

// The boxes that "stagePointBoxView" shows: the element of a point, the first box of a run box, or a map's star box.
enum class StageBoxType { kPointBox = 1, kRunBox, kMapBox };
