#pragma once

#include <map>

#include "qel/gameplay/clubs/clubDuel/model/ClubDuelMainData.h"

// A match of the duel. It may be over or yet to come.
class ClubDuelReportRecord {
 public:
  struct Result {
    std::string clubId, clubName, clubIcon, serverId;
    int64_t score = 0;
  };
  using Results = std::map<std::string, Result, std::less<>>;
  explicit ClubDuelReportRecord(const Value& data = {});

  int64_t getStartTime() const { return _startTime; }
  int64_t getEndTime() const { return _endTime; }
  // Returns the clubs' results by club id. A club that was dissolved before the end of the match is missing.
  const Results& getClubs() const { return _clubs; }

 private:
  int64_t _startTime, _endTime;
  Results _clubs;
};

// This week's duel of the player's club.
class ClubDuelModel {
 public:
  void synchronize(const Value& data);
  void synchronizeReports(const Value& reports);
  void setRankPage(const Value& page) { _rankPage = page; }
  // Clears everything but the start and end of the duel.
  void cleanup();

  // The id of a record of "CrossBusiness"; "" if no duel is known.
  const std::string& getConfigId() const { return _configId; }
  int64_t getStartTime() const { return _startTime; }
  int64_t getEndTime() const { return _endTime; }
  const ClubDuelMainData& getMainData() const { return _mainData; }
  // Returns null if there is no report of the match.
  const ClubDuelReportRecord* getReportRecordById(std::string_view matchId) const;
  // Returns a page of the leaderboard for `RankPage::fromServer`.
  const Value& getRankPage() const { return _rankPage; }

 private:
  std::string _configId;
  int64_t _startTime = 0, _endTime = 0;
  ClubDuelMainData _mainData{Value()};
  std::map<std::string, ClubDuelReportRecord, std::less<>> _reports;
  Value _rankPage;
};
