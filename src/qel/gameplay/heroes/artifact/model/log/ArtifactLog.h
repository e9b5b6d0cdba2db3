#pragma once

#include <map>
#include <optional>

#include "qel/gameplay/heroes/artifact/model/log/ArtifactLogRecord.h"

// An album, a record of "LogMain": the photos that the player has of it, and the rewards that were taken for them.
class ArtifactLog : public Object {
 public:
  using Records = std::map<std::string, ArtifactLogRecord, std::less<>>;
  explicit ArtifactLog(std::string_view id) : _id(id), _config(ConfigReader::requireRecordById("LogMain", id)) {}

  // Takes over {`alReward`, `artiLogDetail`}. Rewards and photos are only ever added.
  void synchronize(const Value& data);

  const std::string& getId() const { return _id; }
  // The key of the album's title.
  std::string getName() const { return _config["LogTitle"].asText(); }
  std::string getHero() const { return _config["Flower"].asText(); }
  struct Cover {
    std::string path;
    float scale = 1;
  };
  // Returns `std::nullopt` if the player has no photo of the album or the cover has no file.
  std::optional<Cover> getCover() const;

  // The ids of all photos that the album can hold, in page order.
  const Value& getResearchLog() const { return _config["ResearchLog"]; }
  int getResearchLogCount() const { return static_cast<int>(getResearchLog().size()); }
  const Records& getRecordList() const { return _recordList; }
  int getUnlockedLogCount() const { return static_cast<int>(_recordList.size()); }
  // Returns null for a photo that the player doesn't have.
  ArtifactLogRecord* getRecordById(std::string_view recordId);
  bool hasNewLog() const;

  // Maps the number of photos that a reward needs, as a text, to the reward's id in "Reward".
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
