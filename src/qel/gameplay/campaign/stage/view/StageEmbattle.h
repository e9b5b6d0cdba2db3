#pragma once

class BaseStage;
class Injectable;
class PopupViewMediator;
class Value;

// Opens the line-up of the stage's team: alone for newcomers, and later among the tabs of all teams.
void openStageEmbattle(Injectable& screen, const BaseStage& stage);
// For a popup of the map, which would lie over the line-up: it closes, and opens again with `popupData` when the player
// comes back.
void openStageEmbattle(PopupViewMediator& popup, const BaseStage& stage, const Value& popupData);
