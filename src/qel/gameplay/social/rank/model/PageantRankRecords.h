/*
 * Defines the rows of the beauty pageant's boards. `CrossServerRecord` is a layer that can be put
 * on any row type with a matching `synchronize`; it runs that type's reading first and then adds
 * the server. Contribution and count are second, optional copies of the ranked "value", so they
 * can tell "not given" from 0.
 */
#pragma once

#include "qel/gameplay/social/rank/model/BaseRankRecord.h"

class BeautyPageantFansRecord : public BaseRankRecord {
 public:
  BeautyPageantFansRecord() { setRankType(RankType::kBeautyPageantFans); }
  void synchronize(const Value& row) override {
    BaseRankRecord::synchronize(row);
    take(row["value"], _contribution);
  }

  std::optional<int64_t> getContribution() const { return _contribution; }
  // Changes only this copy; `getValue` still returns the number from the row.
  void setContribution(std::optional<int64_t> contribution) { _contribution = contribution; }

 private:
  std::optional<int64_t> _contribution;
};

// A row that also names the server on which its player is.
template <class Base>
class CrossServerRecord : public Base {
 public:
  void synchronize(const Value& row) override {
    Base::synchronize(row);
    // `Base::` is required: `Base` is a template parameter, and the compiler doesn't look up a
    // plain `take` in such a base class.
    Base::take(row["serverId"], _serverId);
    Base::take(row["serverName"], _serverName);
  }

  const std::string& getServerId() const { return _serverId; }
  void setServerId(std::string serverId) { _serverId = std::move(serverId); }
  const std::string& getServerName() const { return _serverName; }
  void setServerName(std::string serverName) { _serverName = std::move(serverName); }

 private:
  std::string _serverId;
  std::string _serverName;
};

class BeautyPageantFansPerson : public CrossServerRecord<BeautyPageantFansRecord> {
 public:
  BeautyPageantFansPerson() { setRankType(RankType::kBeautyPageantFansPerson); }
};

// Three constructors in the chain set a rank type, for fans, person and server. The most derived
// one runs last, so its type holds.
class BeautyPageantFansServer : public BeautyPageantFansPerson {
 public:
  BeautyPageantFansServer() { setRankType(RankType::kBeautyPageantFansServer); }
};

class BeautyPageantClubBuff : public BaseRankRecord {
 public:
  BeautyPageantClubBuff() { setRankType(RankType::kBeautyPageantClubBuff); }
  void synchronize(const Value& row) override {
    BaseRankRecord::synchronize(row);
    take(row["value"], _count);
    // The score comes from "popularity", not from the ranked "value", which is the count here.
    take(row["popularity"], _score);
  }

  std::optional<int64_t> getCount() const { return _count; }
  void setCount(std::optional<int64_t> count) { _count = count; }
  std::optional<int64_t> getScore() const { return _score; }
  void setScore(std::optional<int64_t> score) { _score = score; }

 private:
  std::optional<int64_t> _count;
  std::optional<int64_t> _score;
};

class BeautyPageantThroneRecord : public CrossServerRecord<BaseRankRecord> {
 public:
  BeautyPageantThroneRecord() { setRankType(RankType::kBeautyPageantThrone); }
};
