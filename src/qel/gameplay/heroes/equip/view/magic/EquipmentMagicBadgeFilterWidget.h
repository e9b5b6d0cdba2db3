#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class EquipmentMagicBadgeListMediator;

// The list of suits that drops down over the badge list. A tap on a suit leaves only its badges in the badge list.
class EquipmentMagicBadgeFilterWidget : public BaseWidget {
 public:
  static constexpr std::string_view kAllSuits = "All";
  struct Options {
    EquipmentMagicBadgeListMediator* parent;
  };
  EquipmentMagicBadgeFilterWidget(Node* node, const Options& options) : BaseWidget(node), _parent(options.parent) {}
  static Ref<Node> createWidgetNode();

  // Shows the widget, or hides it if it is shown already.
  void show() { setVisible(!getView()->isVisible()); }

 protected:
  void userInject() override;

 private:
  void bindSuit(std::string_view path, const std::string& suitKey, const std::string& caption);

  EquipmentMagicBadgeListMediator* _parent;
};
