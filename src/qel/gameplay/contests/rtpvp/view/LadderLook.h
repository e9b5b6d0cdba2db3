#pragma once

#include <string>

#include "engine/nodes/Node.h"

class LadderGrade;
struct LadderPlayerInfo;
class LadderSeason;
class Task;

// What several of the ladder's screens show alike.
namespace LadderLook {

// The tier's emblem in its moving light, with a pip for each step. 200 x 200, around its middle.
Ref<Node> createEmblem(const LadderGrade& grade);
std::string getGradePicture(const LadderGrade& grade);
// "2030.05.04-2030.05.31"
std::string formatDates(const LadderSeason& season);
// Into a copy of the strip's template "round": the rounds of the running series, and how each went.
void fillSeries(Node* strip, const Node* roundTemplate, const LadderSeason& season);

// A panel with "portrait", "txt_name" and perhaps "emblem" and "txt_grade".
void showPlayer(Node* panel, const LadderPlayerInfo& player);
// For `IconFactory::createHeroIcon`, from "RTPKHeroBase".
Value describeHero(const std::string& heroId);
// Without level and stars, which tell nothing while all are equally strong.
Ref<Node> createPickIcon(const std::string& heroId);

LadderGrade getTaskGrade(const Task& task);
// Each of the task's conditions on a line of its own, the nodes `name`1, `name`2 and so on, which it never leaves.
// `color` is that of what isn't reached.
void showConditions(Node* place, std::string_view name, const Task& task, int fontSize, std::string_view color);

}  // namespace LadderLook
