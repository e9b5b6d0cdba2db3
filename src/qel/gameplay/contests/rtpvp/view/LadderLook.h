#pragma once

#include <string>

#include "engine/nodes/Node.h"

class LadderGrade;
struct LadderPlayerInfo;
class LadderSeason;
class Task;

// Parts that several screens of the ladder share.
namespace LadderLook {

// Returns the emblem of the grade's tier in its moving light, with a pip for each step. It measures 200 x 200 points
// around its middle.
Ref<Node> createEmblem(const LadderGrade& grade);
std::string getGradePicture(const LadderGrade& grade);
// Returns the season's first and last day, such as "2030.05.04-2030.05.31".
std::string formatDates(const LadderSeason& season);
// Fills the strip with the rounds of the series that decides on the player's next grade, and marks how each one went.
// The rounds are copies of `roundTemplate`.
void fillSeries(Node* strip, const Node* roundTemplate, const LadderSeason& season);

// Shows a player on a panel that has the nodes "portrait", "txt_name" and perhaps "emblem" and "txt_grade".
void showPlayer(Node* panel, const LadderPlayerInfo& player);
// Returns the hero's values from "RTPKHeroBase", as `IconFactory::createHeroIcon` takes them.
Value describeHero(const std::string& heroId);
// Returns a hero's icon without level and stars, since the ladder sets these alike for all players.
Ref<Node> createPickIcon(const std::string& heroId);

LadderGrade getTaskGrade(const Task& task);
// Writes the task's conditions into the nodes `name`1, `name`2 and so on, one into each. Long texts shrink to fit.
// `color` is for conditions that aren't reached.
void showConditions(Node* place, std::string_view name, const Task& task, int fontSize, std::string_view color);

}  // namespace LadderLook
