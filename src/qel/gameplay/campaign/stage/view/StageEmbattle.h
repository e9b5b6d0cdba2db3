#pragma once

class BaseStage;
class Injectable;
class PopupViewMediator;
class Value;

// Opens the line-up of that stage's team: alone for a newcomer, later among the tabs of all teams.
void openStageEmbattle(Injectable& screen, const BaseStage& stage);
// From a popup of the map, which would lie over it: it closes, and comes back with this data when the player does.
void openStageEmbattle(PopupViewMediator& popup, const BaseStage& stage, const Value& popupData);
