#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "qel/assets/widgets/BaseWidget.h"

class Button;
class PlayerFacts;
class SystemKeeper;

// The player tapped the energy in a top bar: {`icon`, `direction` (of the tip)}.
DEFINE_EVENT(EVT_SHOW_POWERTIP);

// Stands in `currencyInfo` in place of an item id, and shows the server's time.
namespace CurrencyType {
constexpr std::string_view kTime = "current_time";
}
enum class CurrencyBarStyle { kNormal, kWOF };

// The bar along the top of a full screen: back button, title, and what the player holds of some currencies.
//
//   _topInfo = bindWidget<TopInfoWidget>("topinfo_node", {.title = Strings::get("Shop_Title"),
//                                                         .currencyInfo = {"IR_Diamond", "IR_Gold"},
//                                                         .onBack = [this] { dismiss(); }});
class TopInfoWidget : public BaseWidget {
 public:
  struct Options {
    std::string title;
    // Item ids, or `CurrencyType::kTime`, from left to right.
    std::vector<std::string> currencyInfo;
    Callback<void()> onBack;
    // Called at every change of a touch on the back button.
    Node::TouchHandler btnHandler;
    bool hideTitle = false;
    bool hasAnim = false;     // comes down from above
    bool showYellow = false;  // the shop's look
    CurrencyBarStyle currencyBarStyle = CurrencyBarStyle::kNormal;
  };
  TopInfoWidget(Node* node, const Options& options);
  static Ref<Node> createWidgetNode();

  void updateView(const Options& options);
  void updateTitle(std::string_view title);
  void setCurrencyVisible(bool visible);
  // Shows the amounts that the player holds now. Also called after every change of the player's data.
  void refreshView() override;

  Button* getBtnBack() const { return _backButton; }
  // Returns the node with a child for each currency: "currency_bar_1" and so on, with the picture in its "icon_node".
  Node* getBarNode() const { return _bars; }

 protected:
  void userInject() override;

 private:
  void showBars();
  Ref<Node> createBar(const std::string& currency);
  void onClickCurrency(const std::string& currency, Node* bar);
  void fitWidth();
  void enter();

  Inject<PlayerFacts> _player{this};
  Inject<SystemKeeper> _unlocks{this};
  Options _options;
  Button* _backButton;
  Node* _bars;
};
