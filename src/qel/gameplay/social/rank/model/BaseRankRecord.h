/*
 * Holds one leaderboard row in memory and fills it from the server's data. `synchronize` reads the
 * keys, and the `take` helpers convert each field to the type of its member. Subclasses extend or
 * replace `synchronize`, and several give `_value` a getter with a name that suits their board.
 * The setters write directly, without the check in `isGiven`, so they can also clear a member.
 */
#pragma once

#include <optional>
#include <string>

#include "foundation/Value.h"
#include "qel/rules/RankType.h"

// What the rows of all leaderboards have in common: the place, and who holds it. A row may be filled again from a later
// page. Fields that are missing there, or false, keep their values; only `online` also takes false.
class BaseRankRecord : public Object {
 public:
  // An override that wants the shared members filled has to call this version. One that doesn't
  // call it reads its own keys, and the members it leaves out keep their defaults. `_rankType` and
  // `_combat1` aren't read from the row here; they change through their setters.
  virtual void synchronize(const Value& row);

  int64_t getRank() const { return _rank; }
  void setRank(int64_t rank) { _rank = rank; }
  // `std::nullopt` until a constructor or a caller sets it. Some subclasses, such as
  // `StagePointRankRecord`, leave it unset.
  std::optional<int64_t> getRankType() const { return _rankType; }
  void setRankType(std::optional<int64_t> rankType) { _rankType = rankType; }
  const std::string& getNickName() const { return _nickName; }
  void setNickName(std::string nickName) { _nickName = std::move(nickName); }
  const Value& getHeroes() const { return _heroes; }
  void setHeroes(Value heroes) { _heroes = std::move(heroes); }
  const std::string& getHeadId() const { return _headId; }
  void setHeadId(std::string headId) { _headId = std::move(headId); }
  const std::string& getHeadFrameId() const { return _headFrameId; }
  void setHeadFrameId(std::string headFrameId) { _headFrameId = std::move(headFrameId); }
  int64_t getVipLevel() const { return _vipLevel; }
  void setVipLevel(int64_t vipLevel) { _vipLevel = vipLevel; }
  int64_t getLevel() const { return _level; }
  void setLevel(int64_t level) { _level = level; }
  int64_t getValue() const { return _value; }
  void setValue(int64_t value) { _value = value; }
  int64_t getCombat() const { return _combat; }
  void setCombat(int64_t combat) { _combat = combat; }
  int64_t getCombat1() const { return _combat1; }
  void setCombat1(int64_t combat1) { _combat1 = combat1; }
  int64_t getTopHeroesCombat() const { return _topHeroesCombat; }
  void setTopHeroesCombat(int64_t topHeroesCombat) { _topHeroesCombat = topHeroesCombat; }
  const std::string& getUnionName() const { return _unionName; }
  void setUnionName(std::string unionName) { _unionName = std::move(unionName); }
  const std::string& getRid() const { return _rid; }
  void setRid(std::string rid) { _rid = std::move(rid); }
  const std::string& getSlogan() const { return _slogan; }
  void setSlogan(std::string slogan) { _slogan = std::move(slogan); }
  int64_t getRetainsDay() const { return _retainsDay; }
  void setRetainsDay(int64_t retainsDay) { _retainsDay = retainsDay; }
  int64_t getChangeNum() const { return _changeNum; }
  void setChangeNum(int64_t changeNum) { _changeNum = changeNum; }
  std::optional<int64_t> getLastOfflineTime() const { return _lastOfflineTime; }
  void setLastOfflineTime(std::optional<int64_t> lastOfflineTime) { _lastOfflineTime = lastOfflineTime; }
  std::optional<bool> getOnline() const { return _online; }
  void setOnline(std::optional<bool> online) { _online = online; }
  int64_t getIsFriend() const { return _isFriend; }
  void setIsFriend(int64_t isFriend) { _isFriend = isFriend; }
  int64_t getFamiliarity() const { return _familiarity; }
  void setFamiliarity(int64_t familiarity) { _familiarity = familiarity; }
  const std::string& getAvatarId() const { return _avatarId; }
  void setAvatarId(std::string avatarId) { _avatarId = std::move(avatarId); }
  const std::string& getCampId() const { return _campId; }
  void setCampId(std::string campId) { _campId = std::move(campId); }
  std::optional<bool> getIsBlack() const { return _isBlack; }
  void setIsBlack(std::optional<bool> isBlack) { _isBlack = isBlack; }
  const std::string& getAdventurePoint() const { return _adventurePoint; }
  void setAdventurePoint(std::string adventurePoint) { _adventurePoint = std::move(adventurePoint); }

 protected:
  // A missing field and an explicit false are both refused: after {isBlack: true}, a row with
  // {isBlack: false} leaves `_isBlack` true. Code that must see a false has to test the field
  // itself, as is done for `online`.
  static bool isGiven(const Value& field) { return field && field != Value(false); }
  // The member's type picks the overload. Changing a member from `int64_t` to
  // `std::optional<int64_t>` therefore also changes how its field is converted, as only the first
  // passes `isOn` to `asInt`.
  static void take(const Value& field, int64_t& member);
  static void take(const Value& field, std::string& member);
  static void take(const Value& field, Value& member);
  static void take(const Value& field, std::optional<int64_t>& member);
  static void take(const Value& field, std::optional<bool>& member);

  int64_t _rank = 0;
  std::optional<int64_t> _rankType;
  std::string _nickName;
  Value _heroes = Value::map();
  std::string _headId = "0";
  std::string _headFrameId;
  int64_t _vipLevel = 0;
  int64_t _level = 0;
  // Subclasses return this as stars, a floor, damage or points, so a change to how it is filled
  // reaches all those getters.
  int64_t _value = 0;
  int64_t _combat = 0;
  int64_t _combat1 = 0;
  int64_t _topHeroesCombat = 0;
  std::string _unionName;
  std::string _rid;
  std::string _slogan;
  int64_t _retainsDay = 0;
  int64_t _changeNum = 0;
  std::optional<int64_t> _lastOfflineTime;
  std::optional<bool> _online;
  int64_t _isFriend = 0;
  int64_t _familiarity = 0;
  // Kept until a row brings "avatar". `ArenaRankRecord` clears it in its constructor.
  std::string _avatarId = "Model_H001";
  std::string _campId;
  std::optional<bool> _isBlack;
  std::string _adventurePoint = "132";
};
