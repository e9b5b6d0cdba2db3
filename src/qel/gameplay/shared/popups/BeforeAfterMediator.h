#pragma once

#include "qel/gameplay/shared/popups/ChangeRows.h"
#include "qel/gameplay/shared/popups/ContentPopup.h"

// Something rose: how it was, and how it is.
struct BeforeAfter {
  static constexpr const char* kView = "beforeAfterView";
  static constexpr float kMaskOpacity = 210;

  std::string title;
  // Icons of 104, anchored at the centre; `after` alone stands in the middle.
  Ref<Node> before, after;
  std::string nameBefore, nameAfter;
  std::vector<ChangeRow> rows;
  // What else it brought; may be markup.
  std::string note;
  std::string sound = "Se_Effect_Common_Levelup";
};

// A tap anywhere closes it, once it has been seen.
class BeforeAfterMediator : public ContentPopup<BeforeAfter> {
 public:
  static constexpr const char* kLayout = "asset/ui/shared/before_after.csb";

  void onTouchMaskLayer() override;

 protected:
  void showContent() override;

 private:
  void showThing(std::string_view path, const Ref<Node>& icon, const std::string& name);

  bool _isStanding = false;
};
