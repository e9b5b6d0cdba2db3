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

// The kid's figure, standing on the widget's node.
class ArtifactKidRoleWidget : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;
  static Ref<Node> createWidgetNode() { return make<Node>(); }

  void setupData(ArtifactKidSex sexTag, const std::string& appearanceId);

 private:
  std::string _appearanceId;
};

// The base of widgets and screens that hold these pieces. `place<ArtifactKidNameWidget>(child("name"))` makes a piece
// on that node.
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

// Adds a line with name and value for each attribute of the skill, after the lines that the place already holds. With
// `isVer` the lines stand one below the other, otherwise side by side. With `isAlign` each value follows its name,
// otherwise it stands at the right end of the line.
void add(Node* place, const KidRules::Skill& skill, bool isVer, bool isAlign);
// Returns what the skill gives in words, such as "Attack +12". If it gives nothing, returns the text "No college
// skill".
std::string describe(const KidRules::Skill& skill);

}  // namespace KidLines
