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

// Event points, also called eggs (docs/campaign.md). A screen shows its own with an `EventPointLayer`. `ids` are lists
// of "StageEventPoint".
class EventPointsSystem : public Actor {
 public:
  // Null for an id that the table lacks.
  BaseEventPoint* getEventPointDataById(std::string_view id) const;
  int getCanShowCount(const Value& ids) const;
  bool hasRipePot(const Value& ids) const;
  // One that starts a guide is still to be triggered.
  bool hasOpenGuide(const Value& ids) const;
  // They live as long as the caller keeps them.
  std::vector<Ref<EventPointWidget>> createEventPointToView(const Value& ids, Node* parent) const;

  // The callback gets {`rewards`, `skills`}, after a success only.
  void requestTriggerEventPoint(std::string_view id, std::string_view param,
                                Callback<void(const Value& gains)> callback);
  // The same, and shows what came.
  void trigger(std::string_view id, std::string_view param = {});
  // After its story, which may be told again. Only the first end pays, and a quiz waits for the right answer.
  void endStory(const BaseEventPoint& point, std::string_view answer);
  // The rewards, then each skill in a popup of its own.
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
  // Each is made when it is first asked for.
  mutable std::map<std::string, Ref<BaseEventPoint>, std::less<>> _points;
  SorveluEvent _sorvelu;
  ComboEvent _combo;
};
