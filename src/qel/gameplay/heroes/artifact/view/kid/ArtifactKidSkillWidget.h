#pragma once

#include <variant>

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/rules/artifact/KidRules.h"

// Shows which heroes a kid's skills reach, its innate skill, and the skill that came later. The owner provides the
// node, which must have "target", "txt_target", "innate", "append" and "txt_empty".
class ArtifactKidSkillWidget : public BaseWidget {
 public:
  struct Style {
    // Passed on to `KidLines::add`, which explains them. The later skill's lines always stand one below the other.
    bool isVer = true, isAlign = false;
  };
  // The later skill, or a text in its place. `std::monostate` changes nothing.
  using Appended = std::variant<std::monostate, KidRules::Skill, std::string>;
  using BaseWidget::BaseWidget;

  void setupStyle(const Style& style) { _style = style; }
  // Adds the widget to the parent and gives it the parent's size.
  void setupView(Node* parent);
  using BaseWidget::setupView;

  // Shows a kid's skills. If `target` or `innateSkill` is empty, that part of the widget stays as it was.
  void setupData(const std::string& target, const KidRules::Skill& innateSkill, const Appended& appendSkill);
  void refreshTarget(const std::string& target);
  void refreshInnateSkill(const KidRules::Skill& skill);
  void refreshAppendSkill(const Appended& skill);

 private:
  Style _style;
  std::string _target;
  KidRules::Skill _innateSkill;
};
