#pragma once

#include <map>

#include "qel/gameplay/clubs/clubDuel/model/ClubDuelMainData.h"

// One match of the duel, over or yet to come.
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
  // Without a club that was dissolved before its end.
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
  // All but the times, which the rules popup goes on reading.
  void cleanup();

  // A record of "CrossBusiness"; empty while nothing is known.
  const std::string& getConfigId() const { return _configId; }
  int64_t getStartTime() const { return _startTime; }
  int64_t getEndTime() const { return _endTime; }
  const ClubDuelMainData& getMainData() const { return _mainData; }
  // Null for a match that it doesn't know.
  const ClubDuelReportRecord* getReportRecordById(std::string_view matchId) const;
  // As `RankPage::fromServer` takes it.
  const Value& getRankPage() const { return _rankPage; }

 private:
  std::string _configId;
  int64_t _startTime = 0, _endTime = 0;
  ClubDuelMainData _mainData{Value()};
  std::map<std::string, ClubDuelReportRecord, std::less<>> _reports;
  Value _rankPage;
};
