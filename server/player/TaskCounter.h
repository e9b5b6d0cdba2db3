#pragma once

#include <map>
#include <span>
#include <string>
#include <vector>

#include "server/player/Deeds.h"

// Counts deeds for the tasks of one table. Its column `Condition` lists what a task asks for, each with a `target`:
//
//   {"deed": "stageWon"}                          the amounts are summed
//   {"deed": "itemSpent", "subject": "IR_Gold"}   only those with that subject
//   {"operation": 10612}                          requests, times their `count`
//   {"path": "level"}                             a number of the player's record
//
// A task is {taskId, taskStatus, taskValues}. Tasks lie by id at some place of any record, a player's or a club's:
//
//   const TaskCounter kClubTasks("ClubTask");
//   void countForClub(const Deeds::Deed& deed) { ... kClubTasks.count(*club, "bonus.tasks", deed); }
class TaskCounter {
 public:
  static constexpr int kOpen = 0, kDone = 1, kTaken = 2;

  explicit TaskCounter(std::string table) : _table(std::move(table)) {}

  // Begins the task, or begins it anew. Numbers are read from the player.
  void open(Record& owner, const RecordPath& place, const std::string& taskId, const Record& player) const;

  // The tasks of the table that the deed may bring on; mostly none, which is found out at once.
  std::span<const std::string> findTasks(const Deeds::Deed& deed) const;
  // For those of them that lie open at the place; or for one.
  void count(Record& owner, const RecordPath& place, const Deeds::Deed& deed) const;
  void count(Record& owner, const RecordPath& place, const std::string& taskId, const Deeds::Deed& deed) const;

  // Marks it as taken. Refuses one that isn't there, isn't done, or was taken.
  static void take(Record& owner, const RecordPath& place, const std::string& taskId);

 private:
  // By the deed's name and subject; the empty subject stands for all others.
  using BySubject = std::map<std::string, std::vector<std::string>, std::less<>>;
  void makeIndex() const;
  Value advance(Value task, const Record& player, const Deeds::Deed* deed) const;

  std::string _table;
  mutable bool _isIndexed = false;
  mutable std::map<std::string, BySubject, std::less<>> _index;
};
