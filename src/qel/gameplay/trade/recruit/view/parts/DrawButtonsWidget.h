#pragma once

#include <vector>

#include "qel/assets/widgets/BaseWidget.h"

class ButtonWidget;
class RecruitHeroBatchWidget;
class RecruitPool;
class RecruitSystem;
class SystemKeeper;

// The buttons of one kind of draw, "btn_one" and "btn_many", which follow the player: their prices "cost_one" and
// "cost_many", the mark "sale", and in "txt_free" his free draws or when the next one comes.
class DrawButtonsWidget : public BaseWidget {
 public:
  struct Options {
    // The single draw first. With more than two, and once fifty may be drawn, "btn_many" lets him choose.
    std::vector<RecruitPool*> pools;
    Callback<void(RecruitPool&)> onDraw;
    const char* sound = "Se_Click_Diamond_Draw";
    // His free draws aren't his yet.
    Callback<bool()> isLocked;
  };
  DrawButtonsWidget(Node* node, Options options) : BaseWidget(node), _options(std::move(options)) {}
  void refreshView() override;

 protected:
  void userInject() override;

 private:
  RecruitPool& getSingle() const { return *_options.pools[0]; }
  bool offersBatch() const;
  bool isFree() const;
  void showFreeDraws();
  void onClickMany();

  Inject<RecruitSystem> _recruitSystem{this};
  Inject<SystemKeeper> _systemKeeper{this};
  Options _options;
  ButtonWidget* _manyButton = nullptr;
  RecruitHeroBatchWidget* _chooser = nullptr;
  Node* _freeDot = nullptr;
};
