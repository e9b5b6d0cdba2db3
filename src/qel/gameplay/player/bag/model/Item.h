#pragma once

#include <optional>
#include <string>

#include "qel/gameplay/player/bag/model/ItemKinds.h"

// One kind of item in the bag: its record in the table "Item", and when the player last got some of it.
class Item : public Object {
 public:
  explicit Item(std::string_view itemId);
  // Takes the server's {`acquireTime`, `recoverTime`}, each if it is there.
  void synchronize(const Value& data);

  const Value& getConfig() const { return _config; }
  std::string getId() const { return _config["Id"].asText(); }
  std::string getName() const;
  std::string getDesc() const;
  std::string getFunctionDesc() const;
  std::string getIcon() const { return _config["Icon"].asText(); }
  int getQuality() const { return _config["Quality"].asInt32(); }
  int getSort() const { return _config["Sort"].asInt32(); }

  std::string_view getType() const { return _config["SubType"].text(); }
  std::string_view getTabType() const { return _config["Page"].text(); }
  bool isVisible() const { return _config["Isvisible"].asInt(1) != 0; }

  BagUseType getUseType() const { return static_cast<BagUseType>(_config["UseType"].asInt()); }
  int getUseLevel() const { return _config["UseLevel"].asInt32(); }
  int getUseVipLevel() const { return _config["VipLevel"].asInt32(); }
  bool canBatchUse() const { return _config["MultiUse"].asInt() == 1; }
  std::string getLink() const { return _config["Link"].asText(); }
  const Value& getTargetId() const { return _config["TargetId"]; }
  std::string getFragmentID() const { return _config["FragmentID"].asText(); }
  int64_t getSellNumber() const { return _config["SellPrice"].asInt(); }  // -1: can't be sold
  int64_t getMaxNumber() const { return _config["MaxPile"].asInt(); }
  const Value& getRewardIds() const { return _config["Reward"]; }
  // Returns the record of the item's reward number `index`, counting from 1, or `Value()` if there is none.
  const Value& getReward(size_t index = 1) const;

  // When the player last got some of the item, in seconds of server time.
  int64_t getAcquireTime() const { return _acquireTime; }
  // When a resource that recovers by itself, such as energy, last recovered a point. In seconds of server time.
  int64_t getLastRecoverTime() const { return _recoverTime; }
  // Returns the seconds until the item can be used, 0 or less if it can be. The cool-down begins when the player gets
  // some of the item. `std::nullopt` for items without a cool-down.
  std::optional<int64_t> getResTime(int64_t now) const;
  // True if the item came or grew in number since the player last closed the bag.
  bool isNew() const { return _isNew; }
  void setNew(bool isNew) { _isNew = isNew; }

  static std::string getName(std::string_view itemId);
  static bool isItemType(std::string_view itemId, std::string_view type);
  static bool isItemHeroPiece(std::string_view itemId) { return isItemType(itemId, ItemType::kHeroPiece); }

 private:
  Value _config;
  int64_t _acquireTime = 0, _recoverTime = 0;
  bool _isNew = true;
};
