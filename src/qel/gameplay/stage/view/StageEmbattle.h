#pragma once

class BaseStage;
class Injectable;

// Opens the line-up of that stage's team: alone for a newcomer, later among the tabs of all teams.
void openStageEmbattle(Injectable& screen, const BaseStage& stage);
