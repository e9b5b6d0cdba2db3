/*
 * Defines the rows of boards about players' heroes, combat power, schools, heritage and honour.
 * Each `synchronize` runs the base's first and then takes the keys that its board adds.
 * `HeroSumRankRecord` also serves as the base of several event boards, so a change to it reaches
 * them. Hero data stays a raw `Value`, and `HeroRecord` turns one hero of it into named fields for
 * an icon.
 */
#pragma once

#include "qel/gameplay/social/rank/model/BaseRankRecord.h"

// A player's score. For combat power also the number of heroes that the player has, otherwise 0.
class HeroSumRankRecord : public BaseRankRecord {
 public:
  void synchronize(const Value& row) override {
    BaseRankRecord::synchronize(row);
    // A second copy of what the base keeps as `_value`. It is `std::nullopt` until a row gives it,
    // and `setRankCombat` doesn't touch `_value`.
    take(row["value"], _rankCombat);
    take(row["heroSum"], _heroSum);
  }

  std::optional<int64_t> getRankCombat() const { return _rankCombat; }
  void setRankCombat(std::optional<int64_t> rankCombat) { _rankCombat = rankCombat; }
  int64_t getHeroSum() const { return _heroSum; }
  void setHeroSum(int64_t heroSum) { _heroSum = heroSum; }

 private:
  std::optional<int64_t> _rankCombat;
  int64_t _heroSum = 0;
};

class CombatRankRecord : public HeroSumRankRecord {
 public:
  CombatRankRecord() { setRankType(RankType::kCombat); }
};

// A player with their strongest hero.
class HeroCombatRecord : public BaseRankRecord {
 public:
  HeroCombatRecord() { setRankType(RankType::kHeroCombat); }
  void synchronize(const Value& row) override {
    BaseRankRecord::synchronize(row);
    // The base also keeps this key, as `_topHeroesCombat`, where a missing value looks like 0.
    // Here it stays `std::nullopt`.
    take(row["topHeroesCombat"], _heroCombat);
    take(row["maxHero"], _heroInfo);
  }

  std::optional<int64_t> getHeroCombat() const { return _heroCombat; }
  void setHeroCombat(std::optional<int64_t> heroCombat) { _heroCombat = heroCombat; }
  const Value& getHeroInfo() const { return _heroInfo; }
  void setHeroInfo(Value heroInfo) { _heroInfo = std::move(heroInfo); }

 private:
  std::optional<int64_t> _heroCombat;
  Value _heroInfo;
};

class HeroRecord : public BaseRankRecord {
 public:
  HeroRecord() { setRankType(RankType::kHero); }
  void synchronize(const Value& row) override {
    BaseRankRecord::synchronize(row);
    take(row["heroInfo"], _heroInfo);
  }

  // This is the ranked "value", whereas `HeroCombatRecord` takes its number from
  // "topHeroesCombat".
  int64_t getHeroCombat() const { return _value; }
  const Value& getHeroInfo() const { return _heroInfo; }
  // Returns what the hero's icon needs, {id, level, star, quality, page, innerAttrFull, modelId, awakeLevel}, or
  // `Value()` if the row lacks that hero.
  Value getHeadIconInfoByHeroId(std::string_view heroId) const {
    // `_heroInfo` is looked up by hero id, and each entry is a list whose meaning lies in the
    // positions.
    const Value& hero = _heroInfo[heroId];
    if (!hero) return {};
    // The positions must match the server's list: a hero whose list starts with "a", 30, 5, 4 gets
    // id "a", level 30, star 5 and quality 4. Positions 4 to 6 and 9 aren't used. The fields
    // without `asInt` are passed on as they came.
    return Value::map({{"id", hero[0]},
                       {"level", hero[1].asInt()},
                       {"star", hero[2].asInt()},
                       {"quality", hero[3].asInt()},
                       {"page", hero[7].asInt()},
                       {"innerAttrFull", hero[8]},
                       {"modelId", hero[10]},
                       {"awakeLevel", hero[11]}});
  }

 private:
  Value _heroInfo = "";
};

// A row on the leaderboard of any of the four schools.
class SchoolRankRecord : public BaseRankRecord {
 public:
  // The constructor can name only one school. For a row of another school, `setRankType` has to be
  // called afterwards, or `getRankType` still returns this one.
  SchoolRankRecord() { setRankType(RankType::kSchoolNanHai); }
  void synchronize(const Value& row) override {
    BaseRankRecord::synchronize(row);
    take(row["heroSum"], _heroSum);
  }

  int64_t getHeroCombat() const { return _value; }
  int64_t getHeroSum() const { return _heroSum; }

 private:
  int64_t _heroSum = 0;
};

class HeritageRecord : public BaseRankRecord {
 public:
  HeritageRecord() { setRankType(RankType::kHeritage); }
  void synchronize(const Value& row) override {
    BaseRankRecord::synchronize(row);
    // The number is separate from the total value, which is the ranked "value" kept by the base.
    take(row["number"], _totalNumber);
  }

  int64_t getTotalValue() const { return _value; }
  int64_t getTotalNumber() const { return _totalNumber; }

 private:
  int64_t _totalNumber = 0;
};

class HonourRankRecord : public BaseRankRecord {
 public:
  HonourRankRecord() { setRankType(RankType::kHonour); }
  int64_t getPoints() const { return _value; }
  // Overwrites the base's `_value`, so `getValue` and `getPoints` can't differ.
  void setPoints(int64_t points) { _value = points; }
};
