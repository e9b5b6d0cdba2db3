#pragma once

enum class StageBoxState { kCannotReceive, kCanReceive, kHasReceived };

// The boxes that "stagePointBoxView" shows: a box beside a point, the chest from which a run box starts, or a map's
// star box.
enum class StageBoxType { kPointBox = 1, kRunBox, kMapBox };
