#pragma once

#include <variant>

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/rules/artifact/KidRules.h"

// Whom a kid's skills reach, its innate skill, and the one that came later. Its node is the owner's, with "target",
// "txt_target", "innate", "append" and "txt_empty".
class ArtifactKidSkillWidget : public BaseWidget {
 public:
  struct Style {
    // The lines as rows from the top, and each value right after its name.
    bool isVer = true, isAlign = false;
  };
  // A skill, or a text in its place; neither leaves it as it is.
  using Appended = std::variant<std::monostate, KidRules::Skill, std::string>;
  using BaseWidget::BaseWidget;

  void setupStyle(const Style& style) { _style = style; }
  // It joins the parent, in its size.
  void setupView(Node* parent);
  using BaseWidget::setupView;

  // What is empty stays as it is.
  void setupData(const std::string& target, const KidRules::Skill& innateSkill, const Appended& appendSkill);
  void refreshTarget(const std::string& target);
  void refreshInnateSkill(const KidRules::Skill& skill);
  void refreshAppendSkill(const Appended& skill);

 private:
  Style _style;
  std::string _target;
  KidRules::Skill _innateSkill;
};
