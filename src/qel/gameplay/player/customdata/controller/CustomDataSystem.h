#pragma once

#include <map>
#include <string>
#include <vector>

#include "qel/gameplay/player/customdata/model/CustomData.h"
#include "qel/gameplay/player/customdata/service/CustomDataService.h"
#include "vosk/Facade.h"

class DevelopSystem;
class Sdk;

// Features that show a red point only after the player has opened them once.
namespace GameGlanceType {
inline constexpr std::string_view kArenaChallenge = "ArenaChallenge", kEquipStage = "EquipStage",
                                  kHeroRefine = "HeroRefine", kTeamBattle = "TeamBattle";
}
// Features that show something once a day.
namespace GamePerDayType {
inline constexpr std::string_view kSupply = "Supply";
}

// Small flags that the server keeps for the player, so that they hold on every device: which tips the player has seen,
// and which guides are finished.
//
//   _customData->setValue(PrefixType::kGlobal, "ChangeName", true);
//   if (!_customData->getValue(PrefixType::kGlobal, "ChangeName").isOn()) ...
class CustomDataSystem : public Facade<CustomDataService> {
 public:
  Value getValue(PrefixType type, std::string_view key, const Value& otherwise = {}) const;
  // Sets a flag. Nothing is sent if the server has the value already. `getValue` returns the new value once the server
  // has answered; with `immediately` at once, and then even if the request fails.
  void setValue(PrefixType type, std::string_view key, const Value& value, bool immediately = false);
  // Sets several flags in one request. `values` maps keys to values.
  void setValues(PrefixType type, const Value& values);
  void delValues(PrefixType type, const std::vector<std::string>& keys);
  void clearValuesByType(PrefixType type);

  // Notes for good that the player has opened the feature.
  void markGameGlanceByTag(std::string_view tag);
  bool getGameGlanceByTag(std::string_view tag) const;
  // Returns true if it was called before with this tag on the same game day.
  bool getDateGlanceByTag(std::string_view tag);

  // Reads all flags from the server anew.
  void requestGetData(bool notShowWaiting, const Callback<void()>& callback = {});

  void syncDiff(std::string_view part, const Value& data) override;

 private:
  // A value that was sent to the server and isn't answered yet. `Value()` for a flag that is being deleted.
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
