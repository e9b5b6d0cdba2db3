#pragma once

#include <map>
#include <span>
#include <string>
#include <vector>

#include "server/player/Deeds.h"

// Counts deeds for the tasks of one table. The column `Condition` lists what a task asks for, each with a `target`:
//
//   {"deed": "stageWon"}                          the amounts are summed
//   {"deed": "itemSpent", "subject": "IR_Gold"}   only deeds with that subject
//   {"operation": 10612}                          requests, times their `count`
//   {"path": "level"}                             a number of the player's record
//
// A task is {taskId, taskStatus, taskValues}. Tasks are kept by id at a place of any record, such as a player's or a
// club's:
//
//   const TaskCounter kClubTasks("ClubTask");
//   void countForClub(const Deeds::Deed& deed) { ... kClubTasks.count(*club, "bonus.tasks", deed); }
class TaskCounter {
 public:
  static constexpr int kOpen = 0, kDone = 1, kTaken = 2;

  explicit TaskCounter(std::string table) : _table(std::move(table)) {}

  // Begins the task, or starts it over. Numbers of conditions with a `path` are read from `player`.
  void open(Record& owner, const RecordPath& place, const std::string& taskId, const Record& player) const;

  // Returns the tasks of the table that the deed may advance. For most deeds that is quickly found to be none.
  std::span<const std::string> findTasks(const Deeds::Deed& deed) const;
  // Counts the deed for the tasks that `findTasks` returns and that are open at the place, or for one task only.
  void count(Record& owner, const RecordPath& place, const Deeds::Deed& deed) const;
  void count(Record& owner, const RecordPath& place, const std::string& taskId, const Deeds::Deed& deed) const;

  // Marks the task's reward as taken. Refuses the request if there is no such task, if it isn't done, or if its reward
  // has been taken.
  static void take(Record& owner, const RecordPath& place, const std::string& taskId);

 private:
  // Task ids by the subject of the deed that the tasks ask for. The empty subject stands for all that aren't listed.
  using BySubject = std::map<std::string, std::vector<std::string>, std::less<>>;
  void makeIndex() const;
  Value advance(Value task, const Record& player, const Deeds::Deed* deed) const;

  std::string _table;
  mutable bool _isIndexed = false;
  mutable std::map<std::string, BySubject, std::less<>> _index;
};
