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

// The developer console: its entries, its requests to the server, and its log. F12 or the tab at the left edge opens it
// over whatever the game shows. It exists only if the program was started with `--console` or a key file.
class DebugBox : public Injectable {
 public:
  static constexpr int kKeyF12 = 0x40000045;

  static Ref<DebugBox> attach(Injector& injector, std::string key);
  explicit DebugBox(std::string key);
  ~DebugBox() override;

  bool isOpen() const;
  void setOpen(bool isOpen);

  // Returns all entries. They are made at the first call, which also fixes their default values.
  const std::vector<DebugGroup>& getGroups();
  // Throws if there is no entry with that name.
  const DebugViewTemplate& getEntry(std::string_view name);
  // False before the login if the entry needs a player.
  bool canUse(const DebugViewTemplate& entry) const;
  // Carries out an entry. `typed` holds texts by field name. Missing fields have their default value.
  void use(const DebugViewTemplate& entry, const Value& typed = {});
  // Returns a line with the player's id, the server's time, and whether the server has accepted the console's key.
  // Before the login, it is "Not logged in".
  std::string describeState() const;

  struct LogLine {
    std::string text;
    bool isRefusal = false;
  };
  const std::deque<LogLine>& getLog() const { return _log; }
  // Adds a line to the console's log and to the game's.
  void print(std::string text, bool isRefusal = false);

  // The methods from here on are called by entries.
  void toast(std::string_view text);
  // Sends the console's key to the server. Calls `then` if the server accepts it.
  void withRight(Callback<void()> then);
  BaseSceneMediator* getCurrentScene() const;
  bool getUIDistance() const { return !_ruler.empty(); }
  void setUIDistanceState(bool isOn);
  // Closes the console and shows the panel over the game. When the panel leaves the stage, the console opens again if
  // it was open before.
  void showInstead(const Ref<Node>& panel);

  // Installs the patch that the server has answered with. Set by tests. Without it, `GameUpdater` gets the patch.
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
