#pragma once

#include <deque>

#include "dev/console/DebugViewTemplate.h"
#include "engine/nodes/Node.h"
#include "vosk/Injectable.h"

class BaseSceneMediator;
class DebugSheet;
class DistanceRuler;
struct Response;

namespace DebugBoxTool {
inline std::string getResPath(std::string_view fileName) { return "asset/ui/dev/" + std::string(fileName); }
}  // namespace DebugBoxTool

// The developer console: its entries, its line to the server, and its log. F12 or the tab at the left edge opens it,
// over whatever the game shows. Only the program's own options make one.
class DebugBox : public Injectable {
 public:
  static constexpr int kKeyF12 = 0x40000045;

  static Ref<DebugBox> attach(Injector& injector, std::string key);
  explicit DebugBox(std::string key);
  ~DebugBox() override;

  bool isOpen() const;
  void setOpen(bool isOpen);

  // Made when first asked for; their defaults are fixed then.
  const std::vector<DebugGroup>& getGroups();
  // Throws for an unknown name.
  const DebugViewTemplate& getEntry(std::string_view name);
  bool canUse(const DebugViewTemplate& entry) const;
  // `typed` are texts by the names of fields; the others have their defaults.
  void use(const DebugViewTemplate& entry, const Value& typed = {});
  // Who he is, the server's time, and whether the right is held.
  std::string describeState() const;

  struct LogLine {
    std::string text;
    bool isRefusal = false;
  };
  const std::deque<LogLine>& getLog() const { return _log; }
  // Also into the game's log.
  void print(std::string text, bool isRefusal = false);

  // For entries.
  void toast(std::string_view text);
  // Shows the server the key first.
  void withRight(Callback<void()> then);
  BaseSceneMediator* getCurrentScene() const;
  bool getUIDistance() const { return !_ruler.empty(); }
  void setUIDistanceState(bool isOn);
  // Over the game, in place of the box, until it leaves the stage.
  void showInstead(const Ref<Node>& panel);

  // What gets the route's answer; a test has its own.
  Callback<void(const Value& payload, Callback<void()> onInstalled)> installPatch;

 protected:
  void userInject() override;
  void onDispose() override;

 private:
  void addTab();
  void onKey(const Event& event);
  std::string getRid() const;
  std::optional<Value> readValues(const DebugViewTemplate& entry, const Value& typed);
  void unlockAndSend(const DebugViewTemplate& entry, const Value& values);
  void send(const DebugViewTemplate& entry, const Value& values, bool mayUnlock);
  void onAnswer(const DebugViewTemplate& entry, const Response& response);

  std::string _key;
  bool _holdsRight = false;
  std::vector<DebugGroup> _groups;
  std::deque<LogLine> _log;
  Ref<Node> _root;
  Ref<DebugSheet> _sheet;
  Ref<DistanceRuler> _ruler;
};
