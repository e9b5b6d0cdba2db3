#pragma once

#include <map>
#include <vector>

#include "qel/gameplay/campaign/eventPoint/model/BaseEventPoint.h"
#include "qel/gameplay/campaign/eventPoint/model/ComboEvent.h"
#include "qel/gameplay/campaign/eventPoint/model/SorveluEvent.h"
#include "vosk/Actor.h"

class EventPointWidget;
class EventPointsService;
class Node;

// Event points, also called eggs: small surprises on maps and other screens (docs/campaign.md). A screen shows its
// points with an `EventPointLayer`. Each `ids` is a list of ids of "StageEventPoint".
class EventPointsSystem : public Actor {
 public:
  // Returns null if "StageEventPoint" has no such record.
  BaseEventPoint* getEventPointDataById(std::string_view id) const;
  int getCanShowCount(const Value& ids) const;
  bool hasRipePot(const Value& ids) const;
  // True if one of the points starts a guide and hasn't been triggered yet.
  bool hasOpenGuide(const Value& ids) const;
  // Adds a widget to `parent` for each of the points that the player can see now or later. A widget works only as long
  // as the caller keeps it.
  std::vector<Ref<EventPointWidget>> createEventPointToView(const Value& ids, Node* parent) const;

  // Asks the server to trigger a point. `param` is the player's answer if the point asks something, else "". `callback`
  // gets {`rewards`, `skills`}, and isn't called if the server refuses.
  void requestTriggerEventPoint(std::string_view id, std::string_view param,
                                Callback<void(const Value& gains)> callback);
  // Triggers a point and shows what the player gets.
  void trigger(std::string_view id, std::string_view param = {});
  // Called when a point's story has ended. Stories can be played again, but only the first end pays, and a quiz pays
  // only for a right answer.
  void endStory(const BaseEventPoint& point, std::string_view answer);
  // Shows the rewards, then each skill in a popup of its own.
  void showGains(const Value& gains);

  SorveluEvent& getEventSorvelu() { return _sorvelu; }
  ComboEvent& getComboEvent() { return _combo; }
  void synchronizeStageSorvelu(const Value& globalEggs);
  void syncComboStatus(const Value& globalEggs) { _combo.syncStatus(globalEggs); }
  void syncComboArt(const Value& comboArt) { _combo.syncComboArt(comboArt); }
  void syncDiff(std::string_view part, const Value& globalEggs) override;
  void syncDel(std::string_view part, const Value& eventPoints) override;

 private:
  int countPoints(const Value& ids, bool (*holds)(const BaseEventPoint&)) const;
  void showBuffs(const Value& skills, size_t next);

  Inject<EventPointsService> _service{this};
  // The points by their ids. Each is made when it is first asked for.
  mutable std::map<std::string, Ref<BaseEventPoint>, std::less<>> _points;
  SorveluEvent _sorvelu;
  ComboEvent _combo;
};
