#pragma once

#include <map>
#include <string>
#include <vector>

#include "qel/gameplay/player/customdata/model/CustomData.h"
#include "qel/gameplay/player/customdata/service/CustomDataService.h"
#include "vosk/Facade.h"

class DevelopSystem;
class Sdk;

// Features whose red points wait until the player has looked at them.
namespace GameGlanceType {
inline constexpr std::string_view kArenaChallenge = "ArenaChallenge", kEquipStage = "EquipStage",
                                  kHeroRefine = "HeroRefine", kTeamBattle = "TeamBattle";
}
namespace GamePerDayType {
inline constexpr std::string_view kSupply = "Supply";
}

// Small flags that follow the player from device to device: which tips he has seen, which guides he finished.
//
//   _customData->setValue(PrefixType::kGlobal, "ChangeName", true);
//   if (!_customData->getValue(PrefixType::kGlobal, "ChangeName").isOn()) ...
class CustomDataSystem : public Facade<CustomDataService> {
 public:
  Value getValue(PrefixType type, std::string_view key, const Value& otherwise = {}) const;
  // Sends only what the server doesn't know yet. With `immediately` the value also counts before the answer,
  // and stays even if the server never hears of it.
  void setValue(PrefixType type, std::string_view key, const Value& value, bool immediately = false);
  // Key to value, in one request.
  void setValues(PrefixType type, const Value& values);
  void delValues(PrefixType type, const std::vector<std::string>& keys);
  void clearValuesByType(PrefixType type);

  void markGameGlanceByTag(std::string_view tag);
  bool getGameGlanceByTag(std::string_view tag) const;
  // True from the second call of a game day on.
  bool getDateGlanceByTag(std::string_view tag);

  // Reads all flags from the server again.
  void requestGetData(bool notShowWaiting, const Callback<void()>& callback = {});

  void syncDiff(std::string_view part, const Value& data) override;

 private:
  // On its way to the server; nothing for a flag that is being deleted.
  struct Sent {
    Value value;
    int request = 0;
  };
  bool isSaved(const std::string& serverKey, const Value& value) const;
  void save(const Value& updateData);
  int noteSent(const Value& flags);
  void onAnswered(const Value& flags, int request, bool isSuccess);
  void trackGuide(std::string_view name) const;

  Inject<DevelopSystem> _developSystem{this};
  Inject<Sdk> _sdk{this};
  Ref<CustomData> _data = make<CustomData>();
  std::map<std::string, Sent, std::less<>> _sent;
  int _requests = 0;
};
