#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/stage/Stage.h"
#include "engine/stage/StageProbe.h"
#include "qel/battle/view/BattleMainMediator.h"
#include "qel/battle/view/BattleViewContext.h"
#include "qel/battle/view/field/BattleGroundLayer.h"
#include "qel/battle/view/field/BattleRole.h"

// An operation that a lesson of the practice asks for, and the touches that do it.
struct LessonMove {
  // The name of the lesson's tile that asks for the operation.
  const char* tile;
  enum { kCard, kAim, kUnique, kSpawn } kind;
  std::string heroId;

  bool isAskedFor() const {
    const Node* asked = StageProbe::find("middle.training").child(std::string("row.") + tile);
    return asked && asked->getChildByTag(1);
  }

  void play(BattleMainMediator& battle) const {
    auto& ground = *battle.getContext()->get<BattleGroundLayer>();
    const auto tapCell = [&](int cell) {
      StageProbe::tapAt(ground.convertRelPos2WorldSpace(ground.relPositionFor(cell)) + Vec2{0, 10});
    };
    switch (kind) {
      case kCard: return StageProbe::tap("listnode." + heroId + ".card" + tile);
      case kAim: return StageProbe::tapAt(ground.getRoleByCellId(3)->getView()->convertToWorldSpace({0, 60}));
      case kUnique: return StageProbe::tap(*StageProbe::find("listnode." + heroId).findDescendant("unique"));
      case kSpawn:
        StageProbe::tap("right.hero1.card.main");
        Stage::step(0.1);
        return tapCell(1);
    }
  }
};

// The operations of each lesson, by the id of its point.
inline const std::map<std::string, std::vector<LessonMove>> kLessonMoves = {
    {"Lesson1", {{"1", LessonMove::kCard, "H001"}, {"1", LessonMove::kAim, ""}, {"1", LessonMove::kCard, "H003"}}},
    {"Lesson2",
     {{"1", LessonMove::kCard, "H001"},
      {"2", LessonMove::kCard, "H003"},
      {"1", LessonMove::kCard, "H003"},
      {"2", LessonMove::kCard, "H001"},
      {"3", LessonMove::kCard, "H003"}}},
    {"Lesson3",
     {{"1", LessonMove::kUnique, "H001"}, {"1", LessonMove::kCard, "H003"}, {"2", LessonMove::kUnique, "H001"}}},
    {"Lesson4", {{"1", LessonMove::kSpawn, "H006"}, {"1", LessonMove::kCard, "H006"}}},
};

// For each puzzle, a team that wins with all stars. The keys are places, and the values heroes.
inline const std::map<std::string, const char*> kPuzzleTeams = {
    {"Puzzle1", R"({"1":"H048","2":"H047","5":"H015"})"}, {"Puzzle2", R"({"1":"H033","4":"H001","5":"H047"})"},
    {"Puzzle3", R"({"2":"H003","4":"H042","5":"H023"})"}, {"Puzzle4", R"({"1":"H003","2":"H048","5":"H006"})"},
    {"Puzzle5", R"({"1":"H048","2":"H003","5":"H053"})"}, {"Puzzle6", R"({"1":"H003","2":"H047","5":"H053"})"},
    {"Puzzle7", R"({"2":"H002","4":"H023","5":"H001"})"}, {"Puzzle8", R"({"1":"H003","2":"H048","5":"H010"})"},
};
