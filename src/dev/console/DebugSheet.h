#pragma once

#include <map>

#include "dev/console/DebugViewTemplate.h"
#include "engine/nodes/Node.h"
#include "vosk/Injectable.h"

class ScheduledTask;

// What the console looks like: the entries at the left, the chosen one's form beside them, the log below.
class DebugSheet : public Injectable {
 public:
  DebugSheet(DebugBox& box, Node& parent);
  ~DebugSheet() override;

  bool isShown() const { return _view->isVisible(); }
  void show(bool isShown);
  // State and log.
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
  // By entry and field.
  std::map<std::string, Value> _typed;
  std::vector<std::pair<Node*, const DebugViewTemplate*>> _rows;
  // It keeps real time, whatever the game's speed.
  Ref<ScheduledTask> _ticking;
};
