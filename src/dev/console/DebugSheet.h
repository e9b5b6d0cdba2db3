#pragma once

#include <map>

#include "dev/console/DebugViewTemplate.h"
#include "engine/nodes/Node.h"
#include "vosk/Injectable.h"

class ScheduledTask;

// The console's window: the entries at the left, the form of the chosen one beside them, and the log below.
class DebugSheet : public Injectable {
 public:
  DebugSheet(DebugBox& box, Node& parent);
  ~DebugSheet() override;

  bool isShown() const { return _view->isVisible(); }
  void show(bool isShown);
  // Updates the state, the log, and which entries can be used.
  void refresh();

 protected:
  void onDispose() override;

 private:
  void fitWindow();
  void showEntries();
  Ref<Node> makeRow(const DebugViewTemplate& entry);
  void choose(const DebugViewTemplate& entry);
  Ref<Node> makeField(const DebugViewTemplate::Element& element);

  DebugBox& _box;
  Ref<Node> _view;
  const DebugViewTemplate* _chosen = nullptr;
  // What was typed into the forms: a map from field name to text, by the entry's name.
  std::map<std::string, Value> _typed;
  std::vector<std::pair<Node*, const DebugViewTemplate*>> _rows;
  // Calls `refresh` each second of real time, whatever the game's speed.
  Ref<ScheduledTask> _ticking;
};
