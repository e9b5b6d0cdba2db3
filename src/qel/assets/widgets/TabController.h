#pragma once

#include <string>
#include <vector>

#include "engine/nodes/Node.h"
#include "foundation/DisposableObject.h"

// What the owner of a tab group says to a touch. Only the answer at the end of a touch counts.
enum class TabAnswer { kSelect, kRefuse };
using TabHandler = Callback<TabAnswer(Node* button, TouchEventType type, int tab)>;

// A handler for screens that only change their page: `onTab([this](int tab) { showPage(tab); })`.
TabHandler onTab(Callback<void(int tab)> select);

struct TabOptions {
  std::string soundId = "Se_Click_Common_Tab";
  // Locked: they tell the handler, but are never selected.
  std::vector<Node*> invalidButtons;
  // Off for owners that show the selected tab in their own way.
  bool switchesLooks = true;
};

// Makes buttons one group of which one is selected. Each button's tag is its tab number. Children named
// "light..." show on the selected one, those named "dark..." on the others.
class TabController : public DisposableObject {
 public:
  TabController(std::vector<Node*> buttons, TabHandler handler, TabOptions options = {});

  // As if the player tapped it: the handler opens its page.
  void selectTabByTag(int tab);
  // Marks it without telling the handler.
  void refreshSelectBtn(Node* button);
  void setInvalidButtons(std::vector<Node*> buttons) { _options.invalidButtons = std::move(buttons); }
  // 0 before the first selection.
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

// Writes the caption into both looks of a tab.
void setTabText(Node* button, std::string_view text);
