#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class EquipmentMagicBadgeListMediator;

// The suits, dropping over the badge list; a tap on one lets the list show only that.
class EquipmentMagicBadgeFilterWidget : public BaseWidget {
 public:
  static constexpr std::string_view kAllSuits = "All";
  struct Options {
    EquipmentMagicBadgeListMediator* parent;
  };
  EquipmentMagicBadgeFilterWidget(Node* node, const Options& options) : BaseWidget(node), _parent(options.parent) {}
  static Ref<Node> createWidgetNode();

  // Hides it when it is shown.
  void show() { setVisible(!getView()->isVisible()); }

 protected:
  void userInject() override;

 private:
  void bindSuit(std::string_view path, const std::string& suitKey, const std::string& caption);

  EquipmentMagicBadgeListMediator* _parent;
};
