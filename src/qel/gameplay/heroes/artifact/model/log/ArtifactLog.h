#pragma once

#include <map>
#include <optional>

#include "qel/gameplay/heroes/artifact/model/log/ArtifactLogRecord.h"

// An album, a record of "LogMain": the photos of it that the player has, and the rewards that he took for them.
class ArtifactLog : public Object {
 public:
  using Records = std::map<std::string, ArtifactLogRecord, std::less<>>;
  explicit ArtifactLog(std::string_view id) : _id(id), _config(ConfigReader::requireRecordById("LogMain", id)) {}

  // {`alReward`, `artiLogDetail`}; both only ever grow.
  void synchronize(const Value& data);

  const std::string& getId() const { return _id; }
  // The key of its title.
  std::string getName() const { return _config["LogTitle"].asText(); }
  std::string getHero() const { return _config["Flower"].asText(); }
  struct Cover {
    std::string path;
    float scale = 1;
  };
  // Nothing while it is empty.
  std::optional<Cover> getCover() const;

  // The ids of all its photos, in page order.
  const Value& getResearchLog() const { return _config["ResearchLog"]; }
  int getResearchLogCount() const { return static_cast<int>(getResearchLog().size()); }
  const Records& getRecordList() const { return _recordList; }
  int getUnlockedLogCount() const { return static_cast<int>(_recordList.size()); }
  // Null for one that he lacks.
  ArtifactLogRecord* getRecordById(std::string_view recordId);
  bool hasNewLog() const;

  // A number of photos, as a text, to a record of "Reward".
  const Value& getCollectReward() const { return _config["CollectReward"]; }
  const Value& getRewardList() const { return _rewardList; }
  bool hasRewardReceived(const Value& count) const { return _rewardList.has(count.asText()); }
  bool canClaimReward() const;
  bool hasGetAllReward() const;

 private:
  std::string _id;
  Value _config;
  Records _recordList;
  Value _rewardList;
};
