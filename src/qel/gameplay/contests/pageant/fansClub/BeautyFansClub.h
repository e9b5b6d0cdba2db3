#pragma once

#include <array>
#include <string>

#include "foundation/Ref.h"
#include "foundation/Value.h"
#include "qel/rules/PageantRules.h"

inline constexpr int FansClubSlotCount = PageantRules::kMemberSlots;
enum class FansClubLVRewardStatus { notFinish, canGet, alreadyGet };

// A slot for a member of a fans club.
class FansClubSlot {
 public:
  void synchronize(const Value& data);
  // Returns "" if the slot is empty.
  const std::string& getHeroId() const { return _heroId; }
  bool getUnlock() const { return _unlock; }

 private:
  std::string _heroId;
  bool _unlock = false;
};

// A heroine's fans club. Its level is 0 until it opens. Its skill strengthens the player's heroes
// (`kFansClubStrength`). Two heroes hold its posts, as president and vice-president, once the player has activated
// these.
class BeautyFansClub : public Object {
 public:
  explicit BeautyFansClub(const std::string& id);
  // Takes over the data. Fields that are missing stay as they were, and a post never becomes inactive again.
  void sync(const Value& data);

  std::string getId() const { return _config["Id"].asText(); }
  int getLevel() const { return _level; }
  int64_t getExp() const { return _exp; }
  bool isOpen() const { return _level > 0; }
  bool isTopLevel() const;
  static int64_t getFansClubExpByLv(int level);

  bool getLeaderActive() const { return _leaderActive; }
  bool getViceLeaderActive() const { return _viceLeaderActive; }
  const std::array<FansClubSlot, FansClubSlotCount>& getMembers() const { return _members; }

  // What the club makes in an hour: the flowers, and a map from item ids to amounts.
  double getFlowerProduce() const { return _flowerProduce; }
  const Value& getHangUpProduce() const { return _hangUpProduce; }
  // Returns an item that the club makes beside flowers, or "" if there is none.
  std::string getExtraItemId() const;
  // Returns the id of the effect that stands for the club's skill.
  const Value& getSkill() const;

  const Value& getHeroShowData() const { return _config["HeroShow"][0]; }
  std::string getPresidentId() const { return _config["President"].asText(); }
  std::string getVicePresidentId() const { return _config["VicePresident"].asText(); }
  double getPresidentFactor() const { return _config["PresidentFactor"].asNumber(); }
  double getVicePresidentFactor() const { return _config["VicePresidentFactor"].asNumber(); }
  std::string getPresidentReward() const { return _config["PresidentReward"].asText(); }
  std::string getVicePresidentReward() const { return _config["VicePresidentReward"].asText(); }
  const Value& getUnlockCondition() const { return _config["Condition"]; }
  int64_t getSort() const { return _config["Sort"].asInt(); }
  std::string getFlowerId() const { return _config["FlowerId"].asText(); }
  std::string getBigBg() const { return _config["BigIcon"].asText(); }
  std::string getSmallIncomeBg() const { return _config["SmallIcon"].asText(); }
  const Value& getMemberUnlock() const { return _config["MemberUnlock"]; }
  const Value& getShowItem() const { return _config["ShowItem"]; }
  const Value& getOutputItem() const { return _config["OutputItem"]; }
  std::string getSkillId() const { return _config["Skill"].asText(); }

 private:
  Value _config;
  int _level = 0;
  int64_t _exp = 0;
  bool _leaderActive = false, _viceLeaderActive = false;
  std::array<FansClubSlot, FansClubSlotCount> _members;
  double _flowerProduce = 0;
  Value _hangUpProduce = Value::map();
};
