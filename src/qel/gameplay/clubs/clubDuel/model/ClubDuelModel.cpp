#include "qel/gameplay/clubs/clubDuel/model/ClubDuelModel.h"

ClubDuelReportRecord::ClubDuelReportRecord(const Value& data)
    : _startTime(data["startTime"].asInt()), _endTime(data["endTime"].asInt()) {
  for (const auto& [id, club] : data["clubs"].entries())
    _clubs[id] = {id, club["clubName"].asText(), club["clubIcon"].asText(), club["serverId"].asText(),
                  club["score"].asInt()};
}

void ClubDuelModel::synchronize(const Value& data) {
  _configId = data["configId"].asText();
  _startTime = data["startTime"].asInt();
  _endTime = data["endTime"].asInt();
  _mainData = ClubDuelMainData(data["main"]);
}

void ClubDuelModel::synchronizeReports(const Value& reports) {
  _reports.clear();
  for (const auto& [id, report] : reports.entries()) _reports.emplace(id, ClubDuelReportRecord(report));
}

void ClubDuelModel::cleanup() {
  _configId.clear();
  _mainData = ClubDuelMainData();
  _reports.clear();
  _rankPage = {};
}

const ClubDuelReportRecord* ClubDuelModel::getReportRecordById(std::string_view matchId) const {
  const auto found = _reports.find(matchId);
  return found == _reports.end() ? nullptr : &found->second;
}
