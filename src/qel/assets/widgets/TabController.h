#pragma once

#include <string>
#include <vector>

#include "engine/nodes/Node.h"
#include "foundation/DisposableObject.h"

// Says whether a touch may select its tab. Only the answer at the end of the touch counts.
enum class TabAnswer { kSelect, kRefuse };
using TabHandler = Callback<TabAnswer(Node* button, TouchEventType type, int tab)>;

// Returns a handler for screens that only change their page: `onTab([this](int tab) { showPage(tab); })`.
TabHandler onTab(Callback<void(int tab)> select);

struct TabOptions {
  std::string soundId = "Se_Click_Common_Tab";
  // Locked buttons: the handler gets their touches, but neither a touch nor `selectTabByTag` selects them.
  std::vector<Node*> invalidButtons;
  // False for owners that show the selected tab in their own way.
  bool switchesLooks = true;
};

// Makes buttons one group, of which one is selected. Each button's tag is its tab number. Children named "light..." are
// shown on the selected button, children named "dark..." on the others.
class TabController : public DisposableObject {
 public:
  TabController(std::vector<Node*> buttons, TabHandler handler, TabOptions options = {});

  // Selects the tab as if the player had tapped it, so that the handler opens its page.
  void selectTabByTag(int tab);
  // Selects the button without calling the handler.
  void refreshSelectBtn(Node* button);
  void setInvalidButtons(std::vector<Node*> buttons) { _options.invalidButtons = std::move(buttons); }
  // Returns the selected tab, or 0 before the first selection.
  int getSelectedTab() const { return _selected; }

 protected:
  void onDispose() override;

 private:
  void onTouch(Node* button, TouchEventType type);
  void tell(Node* button, TouchEventType type);
  bool isLocked(const Node* button) const;
  void showLooks();

  std::vector<Ref<Node>> _buttons;
  TabHandler _handler;
  TabOptions _options;
  int _selected = 0;
};

// Writes the caption into both looks of a tab, the selected one and the other.
void setTabText(Node* button, std::string_view text);
