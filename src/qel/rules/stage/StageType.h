#pragma once

// The kinds of stages. `kActivity` stands for the stages of events, which have no map in the campaign.
enum class StageType { kMain = 1, kElite, kHard, kAdventure, kActivity };

// What can stand beside a point on a map: the `type` of an entry in its "Element".
enum class ElementKind { kNone, kBox, kMario, kRun, kQuestion, kSpine, kTimes, kTrap, kBoard };
