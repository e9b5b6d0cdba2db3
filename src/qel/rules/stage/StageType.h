#pragma once

// The kinds of stages. `kActivity` is that of events, which have no map in the campaign.
enum class StageType { kMain = 1, kElite, kHard, kAdventure, kActivity };

// What stands beside a point: the `type` of its "Element".
enum class ElementKind { kNone, kBox, kMario, kRun, kQuestion, kSpine, kTimes, kTrap, kBoard };
