/*
 * Plays a battle's records by handing them to one interpreter for each timeline. The records come
 * from a provider, either a live one that is set from outside or a stored recording that this
 * class owns. For each frame, new timelines get their interpreters first, and then the frame's
 * events are sent to them by timeline id. The same path serves live battles and replays.
 */
#include "qel/battle/view/records/BattleInterpreter.h"

#include <algorithm>

#include "foundation/ErrorTrap.h"
#include "qel/battle/view/BattleMainMediator.h"
#include "qel/battle/view/BattleViewContext.h"
#include "qel/battle/view/guide/GuideTLInterpreter.h"
#include "qel/battle/view/records/EnvironmentTLInterpreter.h"
#include "qel/battle/view/records/MainTLInterpreter.h"
#include "qel/battle/view/records/PlayerTLInterpreter.h"
#include "qel/battle/view/records/UnitTLInterpreter.h"

namespace {

// Events with other names are dropped while skipping.
constexpr std::string_view kShownWhileSkipping[] = {"NewUnit",     "Died",       "Revived",  "Left",
                                                    "Transfigure", "WaveComing", "SyncTime", "Finish"};

}  // namespace

void BattleInterpreter::restoreRecords(const Value& records) {
  _replay = std::make_unique<BattleRecorder>();
  _replay->restoreRecords(records);
  // Points into the recorder held by `_replay`, so the two must be replaced together.
  _provider = _replay.get();
}

void BattleInterpreter::onDispose() {
  // The map is emptied before the interpreters are disposed, so a lookup during this finds nothing
  // and can't disturb the loop.
  for (auto& [id, interpreter] : std::exchange(_interpreters, {})) interpreter->dispose();
  _provider = nullptr;
  DisposableObject::onDispose();
}

void BattleInterpreter::startInterpreting() {
  if (_provider) _provider->startProviding();
}

// Without a provider, there is nothing to wait for. With 100 stored frames, frame 101 counts as
// the end.
bool BattleInterpreter::hasReachedEnding(int frame) const {
  // Stored records end with their last frame, even if the recording was never closed.
  return !_provider || _provider->hasReachedEnding(frame) || (_replay && frame > _replay->getTotalFrames());
}

void BattleInterpreter::interpretFrame(int frame) {
  if (!_provider) return;
  // An event may dispose this object and release its last owner. The reference keeps it alive
  // until the function returns.
  Ref<BattleInterpreter> keep(this);
  if (frame == 0)
    _context->get<BattleMainMediator>()->onRecordsBegan(fromValue<RecordsMeta>(_provider->getMetaInformation()));
  const std::vector<IRecordsProvider::Timeline>& timelines = _provider->getTimelines();
  // Done even while skipping, and before the events, so that a record in a timeline's first frame
  // finds its interpreter.
  for (int index : _provider->allNewTimelinesAtFrame(frame)) {
    Ref<TLInterpreter> interpreter = createInterpreter(timelines[index].type);
    interpreter->_id = timelines[index].id;
    interpreter->_interpreter = this;
    _interpreters[timelines[index].id] = interpreter;
  }
  for (const IRecordsProvider::Event& event : _provider->allRecordsAtFrame(frame)) {
    // Checked before each event, since the one before it may have ended the scene.
    if (isDisposed()) return;
    if (_isSkipping && std::find(std::begin(kShownWhileSkipping), std::end(kShownWhileSkipping), event.name) ==
                           std::end(kShownWhileSkipping))
      continue;
    // An event that can't be shown must not stop the rest of the battle.
    if (TLInterpreter* interpreter = getTLInterpreterById(timelines[event.timeline].id))
      trycall([&] { interpreter->doAction(event.name, event.data); });
  }
}

Ref<TLInterpreter> BattleInterpreter::createInterpreter(std::string_view type) const {
  if (type == kMainTimeline) return make<MainTLInterpreter>(_context);
  if (type == kPlayerTimeline) return make<PlayerTLInterpreter>(_context);
  if (type == kUnitTimeline) return make<UnitTLInterpreter>(_context);
  if (type == kGuideTimeline) return make<GuideTLInterpreter>(_context);
  if (type == kEnvironmentTimeline) return make<EnvironmentTLInterpreter>(_context);
  // Unknown types get the base interpreter, so their events still have a receiver.
  return make<TLInterpreter>(_context);
}

TLInterpreter* BattleInterpreter::getTLInterpreterById(const std::string& id) const {
  auto found = _interpreters.find(id);
  return found == _interpreters.end() ? nullptr : found->second.get();
}

// Looks at frame 0 alone, where the players are recorded. The id of the event's timeline serves as
// the player's id.
std::string BattleInterpreter::findPlayerOfSide(int side) const {
  if (!_provider) return "";
  for (const IRecordsProvider::Event& event : _provider->allRecordsAtFrame(0))
    if (event.name == NewPlayerRecord::kEvent && event.data["side"].asInt() == side)
      return _provider->getTimelines()[event.timeline].id;
  return "";
}
