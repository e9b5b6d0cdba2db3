#pragma once

#include <string>

#include "qel/rules/effects/AttrSum.h"

enum class HeritageHeroGroupState { kLock, kUnLock };

// One form that a slot's hero can take: a record of "HeritageHeroLib".
class HeritageHero {
 public:
  explicit HeritageHero(std::string_view id);
  // The server tells only of those that are unlocked.
  void sync(const Value&) { _isUnlocked = true; }

  const std::string& getId() const { return _id; }
  const Value& getConfig() const { return _config; }
  bool isUnlocked() const { return _isUnlocked; }
  // With its duty: "Adept Striker".
  std::string getName() const;
  // For all heroes while it is placed, before the slot's bonuses.
  AttrSum getAttrConfig() const { return AttrSum(_config["Attr"].text(), 1); }

 private:
  std::string _id;
  Value _config;
  bool _isUnlocked = false;
};

// One duty of a slot, with its forms. It is open from its first record on, and for good.
class HeritageHeroGroup {
 public:
  explicit HeritageHeroGroup(std::string_view id);
  void sync(const Value& data);

  const std::string& getId() const { return _id; }
  const Value& getConfig() const { return _config; }
  HeritageHeroGroupState getStatus() const { return _status; }
  bool isOpen() const { return _status != HeritageHeroGroupState::kLock; }
  const std::vector<HeritageHero>& getHeroList() const { return _heroList; }
  const Value& getHeritageHeros() const { return _config["Heritage"]; }
  int getUnlockLevel() const { return _config["UnlockLevel"].asInt32(); }
  std::string getGroupName() const;
  // The key of a text with "${level}".
  std::string_view getUnlockGroupNameTips() const { return _config["UnlockGroupName"].text(); }

 private:
  std::string _id;
  Value _config;
  HeritageHeroGroupState _status = HeritageHeroGroupState::kLock;
  std::vector<HeritageHero> _heroList;
};
