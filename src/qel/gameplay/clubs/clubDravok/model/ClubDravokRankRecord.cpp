#include "qel/gameplay/clubs/clubDravok/model/ClubDravokRankRecord.h"

#include "qel/base/config/ConfigReader.h"

void ClubDravokRankRecord::synchronize(const Value& data) {
  const auto take = [&](const char* key, std::string& field) {
    if (data[key] && data[key] != false) field = data[key].asText();
  };
  if (data["rank"].isNumber()) _rank = data["rank"].asInt();
  if (data["value"].isNumber()) _score = data["value"].asInt();
  take("headImg", _headImg);
  take("headFrame", _headFrame);
  take("nickname", _playerName);
  take("rid", _rid);
}

std::vector<ClubDravokRankRecord::GemInfo> ClubDravokRankRecord::getRankGemsInfo() const {
  std::vector<GemInfo> gems;
  int64_t remaining = _score;
  for (const Value& rule : ConfigReader::getConfigValue("DraVok_RankScoreRule").items()) {
    if (const int64_t count = remaining / rule["score"].asInt(); count > 0)
      gems.push_back({count, getGemQuality(rule["id"].text())});
    remaining %= rule["score"].asInt();
  }
  return gems;
}
