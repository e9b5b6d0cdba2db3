#pragma once

#include <optional>

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/rules/artifact/KidRules.h"

// The small pieces that the kids' screens share.

// A kid's name on a plate in the colour of its sex.
class ArtifactKidNameWidget : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;
  static Ref<Node> createWidgetNode();

  void setupData(ArtifactKidSex sexTag, std::string_view nameStr);
  void refreshSex(ArtifactKidSex sexTag);
};

class ArtifactKidRarityWidget : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;
  static Ref<Node> createWidgetNode();

  void setupData(std::optional<int> rarity);

 private:
  std::optional<int> _rarity;
};

// The kid itself, standing on its node.
class ArtifactKidRoleWidget : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;
  static Ref<Node> createWidgetNode() { return make<Node>(); }

  void setupData(ArtifactKidSex sexTag, const std::string& appearanceId);

 private:
  std::string _appearanceId;
};

// Base of what holds these pieces: `place<ArtifactKidNameWidget>(child("name"))` makes one on that node.
template <class Base>
class KidPieceHolder : public Base {
 protected:
  using Base::Base;

  template <class Widget>
  Widget* place(Node* parent) {
    const Ref<Node> node = Widget::createWidgetNode();
    parent->addChild(node);
    return this->template bindWidget<Widget>(node.get());
  }
};

namespace KidLines {

// A line of name and value for each attribute of the skill, after those that the place holds: downwards, or to the
// right. With `isAlign` each value follows its name; without, it stands at the line's right end.
void add(Node* place, const KidRules::Skill& skill, bool isVer, bool isAlign);
// "Attack +12"
std::string describe(const KidRules::Skill& skill);

}  // namespace KidLines
